namespace Engine;

/// <summary>
/// A typed definition from the content folder. Public fields are filled from JSON; a field of another asset's type holds that asset,
/// written in the file as its name.
/// </summary>
public abstract class DataAsset : EngineObject
{
    /// <summary>Called once all assets are read and refer to each other. Throws a <see cref="ContentException"/> for a broken rule.</summary>
    protected internal virtual void Check() { }

    /// <summary>Whoever still holds it finds it missing and looks the new one up.</summary>
    internal void Forget() => IsDestroyed = true;
}

/// <summary>A short table that stands for a long series of assets.</summary>
public abstract class AssetTable : DataAsset
{
    /// <summary>Tables with a lower turn make theirs first, so that this one can refer to them. Within a turn, files go in order.</summary>
    protected internal virtual int Turn => 0;

    /// <summary>
    /// The assets that follow from the table. It runs before the other assets are filled, so they can refer to what it makes;
    /// those that the table refers to exist already, but may still be empty.
    /// </summary>
    protected internal abstract IEnumerable<DataAsset> Make();
}

/// <summary>Something in the content is wrong. Each problem names the place and the mend.</summary>
public sealed class ContentException : Exception
{
    public ContentException(string problem, Exception? inner = null) : base(problem, inner) => Problems = [problem];

    public ContentException(IReadOnlyList<string> problems) : base(string.Join('\n', problems)) => Problems = problems;

    public IReadOnlyList<string> Problems { get; }
}
