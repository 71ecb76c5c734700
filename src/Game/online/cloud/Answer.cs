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

    /// <summary>Waits for the value, for at most this many real seconds. Returns whether it has arrived, and the value.</summary>
    public async Task<(bool isAnswered, T? result)> WaitWithTimeout(double seconds)
    {
        for (double end = Clock.RealTime + seconds; !IsGiven && Clock.RealTime < end;)
            await Task.Yield();
        return (IsGiven, Value);
    }
}
