namespace Game;

/// <summary>
/// Logs what happens to the cloud save. The terminal only shows errors, unless <see cref="Engine.Log.PrintsDetails"/> is set.
/// </summary>
public static class CloudSaveLog
{
    const string Prefix = "[CloudSave] ";

    public static void Log(string message) => Engine.Log.Detail(Prefix + message);

    public static void Error(string message) => Engine.Log.Error(Prefix + message);

    /// <summary>
    /// Logs an error and sends a crash report about it. No prefix is added, because these messages begin with a tag of their own.
    /// </summary>
    internal static void Report(string message, Exception? cause = null)
    {
        CustomDebug.LogError(message);
        CrashReports.Report(new InvalidOperationException(message, cause));
    }
}
