namespace Game;

/// <summary>Stores one copy of the save in a cloud.</summary>
public interface ICloudSaveBackend
{
    /// <summary>Tag at the beginning of log messages about this backend.</summary>
    string LogTag { get; }

    /// <param name="done">Gets the description of the cloud save, or null if it can't be opened.</param>
    void FetchMetadata(Action<CloudSaveMetadata?> done);

    /// <param name="done">Gets the cloud save, or null if there is none or it can't be read.</param>
    void Read(Action<byte[]?> done);

    /// <param name="mayReplace">
    /// Called with the description of the existing cloud save, just before it is replaced. If this returns false, nothing is written, and
    /// <paramref name="done"/> isn't called.
    /// </param>
    void Write(byte[] data, CloudSaveMetadata metadata, Action<bool> done, Func<CloudSaveMetadata, bool> mayReplace);
}
