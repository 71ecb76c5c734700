namespace Engine;

/// <summary>
/// A typed definition from the content folder. Fields are filled from JSON; a field of another asset's type holds that asset,
/// written in the file as its name.
/// </summary>
public abstract class DataAsset : EngineObject
{
    /// <summary>Called once all assets are read and refer to each other. Throws a <see cref="ContentException"/> for a broken rule.</summary>
    protected internal virtual void Check() { }
}

/// <summary>Something in the content is wrong. The message names the entry and the mend.</summary>
public sealed class ContentException(string message, Exception? inner = null) : Exception(message, inner);
