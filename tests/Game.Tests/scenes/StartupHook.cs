/// <summary>The runtime calls this before the program when it is told so by a variable. Its name and place are fixed.</summary>
static class StartupHook
{
    public static void Initialize() => Game.Tests.SavingProcess.SaveUntilKilled();
}
