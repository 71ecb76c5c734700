namespace Game;

/// <summary>What a close-up of the map shows.</summary>
public enum MapVirtualCameraType
{
    /// <summary>A dungeon, or the whole island of the expedition.</summary>
    Normal,

    /// <summary>The island of the expedition, while the card of one of its stages is open.</summary>
    OfflineEarnings,

    /// <summary>An island in the overview.</summary>
    IslandOverview,
}

public enum MapUiViewState
{
    /// <summary>A part of the islands from near.</summary>
    Normal,

    /// <summary>All islands from far above.</summary>
    Overview,
}
