namespace Game;

/// <summary>A value that a callback delivers, perhaps late, twice or never. Only the first value counts.</summary>
sealed class Answer<T>
{
    public bool IsGiven { get; private set; }

    public T? Value { get; private set; }

    public void Set(T value)
    {
        if (!IsGiven)
            (IsGiven, Value) = (true, value);
    }

    /// <summary>
    /// Waits for the value, but not longer than this many real seconds. Checks once per frame, so that only the game's clock counts.
    /// </summary>
    public async Task<(bool isAnswered, T? result)> WaitWithTimeout(double seconds)
    {
        for (double end = Clock.RealTime + seconds; !IsGiven && Clock.RealTime < end;)
            await Task.Yield();
        return (IsGiven, Value);
    }
}
