namespace Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>The engine's log. Any thread may write to it.</summary>
public static class Log
{
    /// <summary>Raised for every log entry, on the thread that wrote it.</summary>
    public static event Action<LogLevel, string>? Written;

    /// <summary>Whether <see cref="Detail"/> also prints to the terminal, for debugging.</summary>
    public static bool PrintsDetails { get; set; }

    /// <summary>Logs information that the terminal only shows if <see cref="PrintsDetails"/> is set.</summary>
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

    /// <summary>Prints to the terminal only, without raising <see cref="Written"/>.</summary>
    public static void Print(LogLevel level, string text)
    {
        try
        {
            (level == LogLevel.Error ? Console.Error : Console.Out).WriteLine(text);
        }
        catch (IOException)
        {
            // Ignored: the output may go to a file on a full disk.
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
