namespace Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>The engine's log. May be written to from any thread.</summary>
public static class Log
{
    /// <summary>Hears every line, for a file, a debug page or a test.</summary>
    public static event Action<LogLevel, string>? Written;

    /// <summary>For somebody who looks for a fault.</summary>
    public static bool PrintsDetails { get; set; }

    /// <summary>Every listener hears it as information, but a player's terminal stays quiet.</summary>
    public static void Detail(string text)
    {
        if (PrintsDetails)
            Info(text);
        else
            Written?.Invoke(LogLevel.Info, text);
    }

    public static void Info(string text, EngineObject? about = null) => Write(LogLevel.Info, text, about);

    public static void Warning(string text, EngineObject? about = null) => Write(LogLevel.Warning, text, about);

    public static void Error(string text, EngineObject? about = null) => Write(LogLevel.Error, text, about);

    public static void Error(Exception error, EngineObject? about = null) => Write(LogLevel.Error, error.ToString(), about);

    /// <summary>On the terminal alone.</summary>
    public static void Print(LogLevel level, string text)
    {
        try
        {
            (level == LogLevel.Error ? Console.Error : Console.Out).WriteLine(text);
        }
        catch (IOException)
        {
            // A desktop often leads it into a file, and that disk may be full.
        }
    }

    static void Write(LogLevel level, string text, EngineObject? about)
    {
        string where = about switch
        {
            Component component when component.Object is not null => $"{component.Object.Path} ({component.GetType().Name}): ",
            SceneObject thing => $"{thing.Path}: ",
            null => "",
            _ => $"{about.Name}: ",
        };
        Print(level, where + text);
        Written?.Invoke(level, where + text);
    }
}
