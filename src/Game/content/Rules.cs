namespace Game;

/// <summary>
/// Gathers what is wrong with an asset, so that all of it is told at once. Loading adds the file and the entry; a problem says what to do.
/// </summary>
sealed class Rules(DataAsset asset)
{
    readonly List<string> _problems = [];

    public Rules Must(bool holds, string problem)
    {
        if (!holds)
            _problems.Add($"{asset.Name}: {problem}");
        return this;
    }

    /// <summary>Two of a kind with the same numbers are a copy that somebody forgot to change.</summary>
    public Rules Unlike<T>(T one, IEnumerable<T> others, Func<T, object> numbers) where T : DataAsset
    {
        object own = numbers(one);
        var twin = others.TakeWhile(other => other != one).FirstOrDefault(other => numbers(other).Equals(own));
        return Must(twin is null, $"{one.Name} has the same numbers as {twin?.Name}: {own}; change one of them.");
    }

    /// <summary>A table needs exactly one row for each of these, in any order.</summary>
    public Rules OneForEach<TRow, TKey>(string table, IEnumerable<TRow> rows, Func<TRow, TKey> key, IEnumerable<TKey> wanted) =>
        Must(rows.Select(key).Order().SequenceEqual(wanted.Order()), $"{table} needs one row for each of {string.Join(", ", wanted)}.");

    public void End()
    {
        if (_problems.Count > 0)
            throw new ContentException(_problems);
    }
}
