namespace Game;

/// <summary>What becomes of the cloud's copy. A player's terminal and log file only tell the errors; with --debug the terminal has every step.</summary>
public static class CloudSaveLog
{
    const string Prefix = "[CloudSave] ";

    public static void Log(string message) => Engine.Log.Detail(Prefix + message);

    public static void Error(string message) => Engine.Log.Error(Prefix + message);

    /// <summary>For the log and for the makers. The message brings its own tag.</summary>
    internal static void Report(string message, Exception? cause = null)
    {
        CustomDebug.LogError(message);
        CrashReports.Report(new InvalidOperationException(message, cause));
    }
}
