namespace Game;

/// <summary>Finds the services that the first scene has created.</summary>
public static class Outside
{
    public static T Service<T>() where T : class =>
        Scenes.Find<T>() ?? throw new InvalidOperationException($"Nothing serves as {typeof(T).Name}; add it to the first scene.");
}

/// <summary>Sends errors to the developers. Without a service for this, errors are not sent.</summary>
public static class CrashReports
{
    public static void Report(Exception error) => Scenes.Find<ICrashReports>()?.Report(error);
}
