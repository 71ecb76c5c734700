namespace Tests;

/// <summary>Collects all errors that are logged until this object is disposed. Other threads can log errors, too.</summary>
sealed class ErrorLog : List<string>, IDisposable
{
    public ErrorLog() => Log.Written += NoteError;

    public void Dispose() => Log.Written -= NoteError;

    void NoteError(LogLevel level, string text)
    {
        if (level != LogLevel.Error)
            return;
        lock (this)
            Add(text);
    }
}
