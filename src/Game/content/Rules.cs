namespace Game;

/// <summary>
/// Collects the problems of an asset, so that all of them are reported at once. The
/// text of a problem says how to fix it; the loader adds the file and the entry.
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

    /// <summary>Requires that no other asset of the kind has the same numbers. Such an asset is probably an unchanged copy.</summary>
    public Rules Unlike<T>(T one, IEnumerable<T> others, Func<T, object> numbers) where T : DataAsset
    {
        object own = numbers(one);
        var twin = others.TakeWhile(other => other != one).FirstOrDefault(other => numbers(other).Equals(own));
        return Must(twin is null, $"{one.Name} has the same numbers as {twin?.Name}: {own}; change one of them.");
    }

    /// <summary>Requires that a table has exactly one row for each wanted key, in any order.</summary>
    public Rules OneForEach<TRow, TKey>(string table, IEnumerable<TRow> rows, Func<TRow, TKey> key, IEnumerable<TKey> wanted) =>
        Must(rows.Select(key).Order().SequenceEqual(wanted.Order()), $"{table} needs one row for each of {string.Join(", ", wanted)}.");

    public void End()
    {
        if (_problems.Count > 0)
            throw new ContentException(_problems);
    }
}
