namespace Game;

/// <summary>
/// Writes the game's messages to the engine's log. Errors are always written, other messages only while <see cref="shouldDebug"/> is true.
/// Don't reword existing messages, because developers search the logs for them.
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
