namespace Game;

/// <summary>Something that may be told late, twice or never. Only the first telling counts.</summary>
sealed class Answer<T>
{
    public bool IsGiven { get; private set; }

    public T? Value { get; private set; }

    public void Set(T value)
    {
        if (!IsGiven)
            (IsGiven, Value) = (true, value);
    }

    /// <summary>Looks once in each frame, so it goes by the game's clock alone.</summary>
    public async Task<(bool isAnswered, T? result)> WaitWithTimeout(double seconds)
    {
        for (double end = Clock.RealTime + seconds; !IsGiven && Clock.RealTime < end;)
            await Task.Yield();
        return (IsGiven, Value);
    }
}
