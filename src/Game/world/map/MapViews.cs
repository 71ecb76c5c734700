namespace Game;

/// <summary>What the map's camera goes close to.</summary>
public enum MapVirtualCameraType { Normal, OfflineEarnings, IslandOverview }

/// <summary>One island, or all of them.</summary>
public enum MapUiViewState { Normal, Overview }
