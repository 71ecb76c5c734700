namespace Game;

/// <summary>Describes a cloud save, so that it can be compared with the local one before it is downloaded.</summary>
public sealed class CloudSaveMetadata(string description, TimeSpan totalTimePlayed)
{
    /// <summary>Names and values separated by bars, such as "savetime:...|goldAmount:...". Empty if there is no cloud save yet.</summary>
    public string Description { get; } = description;

    public TimeSpan TotalTimePlayed { get; } = totalTimePlayed;
}
