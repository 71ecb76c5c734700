namespace Game;

/// <summary>What a cloud save holds, in short.</summary>
public sealed class CloudSaveMetadata(string description, TimeSpan totalTimePlayed)
{
    /// <summary>Tagged parts with a bar between them, such as savetime: and goldAmount:.</summary>
    public string Description { get; } = description;

    public TimeSpan TotalTimePlayed { get; } = totalTimePlayed;
}
