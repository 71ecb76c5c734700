namespace Tests;

/// <summary>Keeps the errors that the log is told until this is disposed. Work beside the game tells some, too.</summary>
sealed class ErrorLog : List<string>, IDisposable
{
    public ErrorLog() => Log.Written += Hear;

    public void Dispose() => Log.Written -= Hear;

    void Hear(LogLevel level, string text)
    {
        if (level != LogLevel.Error)
            return;
        lock (this)
            Add(text);
    }
}
