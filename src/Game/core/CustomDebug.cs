namespace Game;

/// <summary>
/// The game's way to the engine's log. Errors are always written, the rest only while somebody looks for one. Any thread.
/// Its messages keep their words, be they Turkish or a mere "girdiiixx": logs of all versions are searched for them.
/// </summary>
public static class CustomDebug
{
    public static bool shouldDebug;

    public static void Log(object? message, SceneObject? context = null)
    {
        if (shouldDebug)
            Engine.Log.Info(message?.ToString() ?? "", context);
    }

    public static void LogWarning(string message)
    {
        if (shouldDebug)
            Engine.Log.Warning(message);
    }

    public static void LogError(string message, SceneObject? context = null) => Engine.Log.Error(message, context);
}
