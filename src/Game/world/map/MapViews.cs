namespace Game;

/// <summary>
/// What a close-up of the map shows: a dungeon or the expedition's island, a stage of the expedition, or an island in the overview.
/// </summary>
public enum MapVirtualCameraType { Normal, OfflineEarnings, IslandOverview }

/// <summary>The two views of the map: a part of the islands from near, or an overview of all.</summary>
public enum MapUiViewState { Normal, Overview }
