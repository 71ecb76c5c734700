using System.Runtime.CompilerServices;

/// <summary>
/// Makes the real game fail, to test how it reports errors. .NET calls StartupHook.Initialize before the program if the variable
/// DOTNET_STARTUP_HOOKS contains the path of this assembly.
/// </summary>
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
                // The error is reported when the task is collected. The thread that ran the task may still hold it for a moment.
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

    /// <summary>Runs a task that fails. In a method of its own, so that no variable of the caller keeps the task alive.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static void DropTask() => Task.Run(Fail).ContinueWith(static _ => { }).Wait();

    static void Fail() => throw new InvalidOperationException(Words + Environment.GetFolderPath(Environment.SpecialFolder.UserProfile));
}
