namespace Engine;

/// <summary>
/// An asset that is being loaded. Loading ends in a later frame, on the main thread: await <see cref="Task"/>, wait for it in a routine, or
/// check <see cref="IsDone"/>. Call <see cref="Release"/> when the asset is no longer needed.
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

    /// <summary>Whether the handle can still be used. False after <see cref="Release"/>.</summary>
    public bool IsValid { get; private set; } = true;

    public bool IsDone => _source.Task.IsCompleted;

    /// <summary>Whether the asset was loaded and hasn't been released.</summary>
    public bool Succeeded => Result is not null;

    public T? Result { get; private set; }

    /// <summary>Completes with the asset, or with null if loading failed or the handle was released first.</summary>
    public Task<T?> Task => _source.Task;

    /// <summary>Gives up the asset, so that its memory can be freed if nothing else uses the asset. A second call does nothing.</summary>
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
