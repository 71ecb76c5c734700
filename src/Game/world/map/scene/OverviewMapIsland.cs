namespace Game;

/// <summary>
/// An island in the overview, with its marker and the line to the next island. The line turns golden when the island is won.
/// </summary>
public sealed class OverviewMapIsland : Component
{
    public int islandIndex;
    public SceneObject dashedLine, normalLine;
    public SceneObject? intersection;
    public Transform camLookAt;
    public MarkerTarget marker;

    /// <summary>Clouds that cover the island until the player reaches it. The first island has none.</summary>
    public SceneObject? clouds;

    public int IslandIndex => islandIndex;

    public Transform CamLookAt => camLookAt;

    /// <summary>
    /// Opens the island's panel, like a tap on its marker. Does nothing while clouds cover the island, because there is no marker then.
    /// </summary>
    public void OnClick()
    {
        if (Scenes.FindAll<OverviewMapIslandIndicatorUi>().Find(sign => sign.overviewMapIsland == this) is not { } sign)
            return;
        MainSceneAudioManager.Instance?.PlayClickSound(0);
        sign.OnClickIslandInfo();
    }

    protected override void Enabled()
    {
        EventManager.OnInvasionTierChanged += Show;
        Show(EventManager.GetInvasionTier());
    }

    protected override void Disabled() => EventManager.OnInvasionTierChanged -= Show;

    void Show(int tier)
    {
        bool isReached = GlobalVariables.Instance.allDungeons.Exists(dungeon => dungeon.islandIndex == islandIndex && dungeon.isUnlocked);
        // At tier 1, a completed island counts as won, even if some of its dungeons are invaded.
        bool isWon = isReached && (tier == 1 && EventManager.IsIslandInInvasionMode(islandIndex) || AreAllWon());
        marker.IsEnabled = isReached;
        clouds?.SetActive(!isReached);
        normalLine.SetActive(isWon);
        dashedLine.SetActive(isReached && !isWon);
        if (isReached)
            intersection?.SetActive(true);
    }

    bool AreAllWon() =>
        EventManager.GetNumberOfDungeonsCompletedInThisTierInIsland(islandIndex) == EventManager.GetNumberOfDungeonsInIsland(islandIndex);
}

/// <summary>Shows the expedition's island in the overview, once it has risen from the sea. It can't be tapped there.</summary>
public sealed class OverviewExpedition : Component
{
    public OfflineEarningsIsland_MapObj original;

    SceneObject? _copy;

    protected override void Enabled()
    {
        if (_copy is not null || !original.isUnlocked)
            return;
        _copy = new("Expedition", Transform) { Layer = Object.Layer, Transform = { Position = original.Transform.Position } };
        _copy.Add<MeshRenderer>(land => land.Shape = original.GetInChildren<MeshRenderer>(inactive: true)!.Shape);
    }
}
