namespace Engine;

/// <summary>
/// An asset that is being loaded. It is done in a later frame, on the main thread: await <see cref="Task"/>, wait for it in a routine,
/// or ask <see cref="IsDone"/>. Release it when the asset is no longer shown.
/// </summary>
public sealed class AssetHandle<T> where T : class
{
    readonly TaskCompletionSource<T?> _source = new();
    readonly Func<T?> _take;
    readonly Action _giveBack;

    internal AssetHandle(Func<T?> take, Action giveBack)
    {
        _take = take;
        _giveBack = giveBack;
        MainThread.Call(Finish);
    }

    /// <summary>False once released.</summary>
    public bool IsValid { get; private set; } = true;

    public bool IsDone => _source.Task.IsCompleted;

    /// <summary>Done, and there is a result.</summary>
    public bool Succeeded => Result is not null;

    public T? Result { get; private set; }

    /// <summary>Ends with the asset; with null when there is none or the handle was released before.</summary>
    public Task<T?> Task => _source.Task;

    /// <summary>Releasing twice does nothing.</summary>
    public void Release()
    {
        if (!IsValid)
            return;
        IsValid = false;
        if (Succeeded)
            _giveBack();
        Result = null;
    }

    void Finish()
    {
        try
        {
            Result = IsValid ? _take() : null;
        }
        catch (Exception error)
        {
            Log.Error(error);
        }
        _source.SetResult(Result);
    }
}
