/// <summary>
/// Runs in the second process that <see cref="Engine.Tests.SavingProcess"/> starts. .NET calls StartupHook.Initialize before the program if
/// the variable DOTNET_STARTUP_HOOKS contains the path of this assembly. The class must not be in a namespace.
/// </summary>
static class StartupHook
{
    public static void Initialize() => Engine.Tests.SavingProcess.SaveUntilKilled();
}
