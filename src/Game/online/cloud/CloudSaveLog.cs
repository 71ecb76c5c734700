namespace Game;

/// <summary>Always written, so that a lost game can be traced. The terminal shows its errors, and the rest only to developers.</summary>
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
