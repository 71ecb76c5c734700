/// <summary>
/// If an environment variable asks for it, the runtime calls this class before the program. The class must have this name and no namespace.
/// </summary>
static class StartupHook
{
    public static void Initialize() => Game.Tests.SavingProcess.SaveUntilKilled();
}
