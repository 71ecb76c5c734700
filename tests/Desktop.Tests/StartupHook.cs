/// <summary>Brings the real game down. .NET looks for this name before the program begins, where DOTNET_STARTUP_HOOKS names this file.</summary>
static class StartupHook
{
    public const string Variable = "GLOOMKEEP_FAULT", Words = "Ann@example.org can't open ";

    public static void Initialize() => new Thread(BringDown) { IsBackground = true }.Start();

    static void BringDown()
    {
        while (Clock.RealTime < 1)
            Thread.Sleep(20);
        switch (Environment.GetEnvironmentVariable(Variable))
        {
            case "frame":
                World.Draw = Fail;
                break;
            case "thread":
                Fail();
                break;
            case "task":
                Task.Run(Fail).ContinueWith(static _ => { }).Wait();
                GC.Collect();
                GC.WaitForPendingFinalizers();
                World.WantsToQuit = true;
                break;
        }
    }

    static void Fail() => throw new InvalidOperationException(Words + Environment.GetFolderPath(Environment.SpecialFolder.UserProfile));
}
