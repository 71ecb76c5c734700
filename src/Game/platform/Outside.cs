namespace Game;

/// <summary>Finds the service that the first scene has put in place.</summary>
public static class Outside
{
    public static T Service<T>() where T : class =>
        Scenes.Find<T>() ?? throw new InvalidOperationException($"Nothing serves as {typeof(T).Name}; add it to the first scene.");
}

/// <summary>Failures that the makers should hear of. Without a service they are only what their caller has logged.</summary>
public static class CrashReports
{
    public static void Report(Exception error) => Scenes.Find<ICrashReports>()?.Report(error);
}
