namespace Engine;

/// <summary>
/// Base class of definitions that are read from the JSON files of the content folder. The public fields are filled from the file, where the
/// name of another asset stands for that asset.
/// </summary>
public abstract class DataAsset : EngineObject
{
    /// <summary>Throws a <see cref="ContentException"/> if the asset breaks a rule. Called when all assets are complete.</summary>
    protected internal virtual void Check() { }

    /// <summary>
    /// Marks the asset as destroyed when the content is read again, so that outdated references can be recognised.
    /// </summary>
    internal void Forget() => IsDestroyed = true;
}

/// <summary>Base class of tables in the content folder from which many assets are made.</summary>
public abstract class AssetTable : DataAsset
{
    /// <summary>
    /// Order in which tables make their assets, the lowest first, so that a table can refer to assets from earlier tables. Tables with the
    /// same number keep the order of their files.
    /// </summary>
    protected internal virtual int Turn => 0;

    /// <summary>
    /// Returns the assets that are made from this table. The assets to which the table refers exist already, but may still be empty.
    /// </summary>
    protected internal abstract IEnumerable<DataAsset> Make();
}

/// <summary>Thrown when the content has mistakes. <see cref="Problems"/> has one text for each.</summary>
public sealed class ContentException : Exception
{
    public ContentException(string problem, Exception? inner = null) : base(problem, inner) => Problems = [problem];

    public ContentException(IReadOnlyList<string> problems) : base(string.Join('\n', problems)) => Problems = problems;

    public IReadOnlyList<string> Problems { get; }
}
