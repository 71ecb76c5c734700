namespace Game;

/// <summary>Where the one copy of the save is kept.</summary>
public interface ICloudSaveBackend
{
    /// <summary>Begins the messages about its saves.</summary>
    string LogTag { get; }

    /// <param name="done">Hears none when the cloud can't be asked.</param>
    void FetchMetadata(Action<CloudSaveMetadata?> done);

    /// <param name="done">Hears none when there is no copy to be had.</param>
    void Read(Action<byte[]?> done);

    /// <param name="mayReplace">Is asked about the copy that is there, at the last moment. After a no nothing is written, and nobody hears.</param>
    void Write(byte[] data, CloudSaveMetadata metadata, Action<bool> done, Func<CloudSaveMetadata, bool> mayReplace);
}
