namespace Game;

/// <summary>An island in the overview: its marker, and the line to the next one, which is a close chain of gold once the island is won.</summary>
public sealed class OverviewMapIsland : Component
{
    public int islandIndex;
    public SceneObject dashedLine, normalLine;
    public SceneObject? intersection;
    public Transform camLookAt;
    public MarkerTarget marker;

    /// <summary>Seen until the island is reached. The first one has none.</summary>
    public SceneObject? clouds;

    public int IslandIndex => islandIndex;

    public Transform CamLookAt => camLookAt;

    /// <summary>The land is as good to tap as its marker. Under the clouds it has none.</summary>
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
        // The campaign has won it at the first tier, whatever invaders have taken back since.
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

/// <summary>The expedition's island stays in sight in the overview, once it has risen. Nothing of it can be tapped there.</summary>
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
