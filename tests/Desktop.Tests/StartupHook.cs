using System.Runtime.CompilerServices;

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
                DropTask();
                // The thread that ran it may hold it for a moment.
                for (int i = 0; i < 10; i++)
                {
                    GC.Collect();
                    GC.WaitForPendingFinalizers();
                    Thread.Sleep(50);
                }
                World.WantsToQuit = true;
                break;
        }
    }

    /// <summary>By itself, so that nobody above still knows the task.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static void DropTask() => Task.Run(Fail).ContinueWith(static _ => { }).Wait();

    static void Fail() => throw new InvalidOperationException(Words + Environment.GetFolderPath(Environment.SpecialFolder.UserProfile));
}
