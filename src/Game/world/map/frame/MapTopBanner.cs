namespace Game;

/// <summary>Shows the name of the island in view, the world tier, and how many of the island's dungeons are won and invaded.</summary>
public sealed partial class MapTopBanner : Component
{
    public Image tierBannerImg, tierBg, invadedCountBg;
    public CustomLocalizedText tierText, islandName;
    public Label completedVsNotText, invadedCountText;
    public Sprite invadedCountBgRed, invadedCountBgGreen;
    public SceneObject invadedCountObj, nextInvasionObj;
    public ShineEffect tierShine;
    public Slider progress;
    public MapCameraRaycast ray;

    /// <summary>The tier that was shown last; -1 if none was shown yet.</summary>
    public int currentInvasionTier = -1;

    int _island;

    public void Init(int islandIndex)
    {
        _island = islandIndex;
        Object.SetActive(true);
        SetTier(EventManager.GetInvasionTier());
        islandName.Apply(LocalizationTable.Dungeons, GameConstants.Instance.islandNames[islandIndex].islandName);
        SetCounts();
    }

    /// <summary>
    /// Shows the island that is in view now. The event for a change of the island may have come while the banner was hidden.
    /// </summary>
    public void ShowIslandUnderCamera() => Init(ray.Look());

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void SetTier(int tier)
    {
        var images = GameConstants.Instance.ImagesOfTier(tier);
        (tierBannerImg.Sprite, tierBg.Sprite) = (images.tierBanner, images.tierMapIndicator);
        if (currentInvasionTier != -1 && currentInvasionTier != tier)
            tierShine.Restart();
        currentInvasionTier = tier;
        tierText.Apply(LocalizationTable.General, Writing.TierKey(tier));
    }

    void SetCounts()
    {
        int won = EventManager.GetNumberOfDungeonsCompletedInThisTierInIsland(_island), all = EventManager.GetNumberOfDungeonsInIsland(_island);
        int invaded = EventManager.GetNumberOfInvadedDungeonsInTierOnIsland(_island);
        (completedVsNotText.Text, progress.Value) = ($"{won}/{all}", (float)won / Math.Max(1, all));
        invadedCountText.Text = invaded.ToString();
        (invadedCountBg.Sprite, invadedCountText.Colour) = invaded > 0 ? (invadedCountBgRed, Theme.OnDark) : (invadedCountBgGreen, Theme.OnLight);
        bool isInvadable = EventManager.IsIslandInInvasionMode(_island);
        invadedCountObj.SetActive(isInvadable);
        nextInvasionObj.SetActive(isInvadable);
    }

    /// <summary>Updates the numbers. The banner stays with its island, even if the invasion is on another one.</summary>
    void InvasionStarted(DungeonData_SO dungeon) => SetCounts();

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnMapCameraIslandFocusChanged, Init, listens);
        EventManager.Listen(ref EventManager.OnInvasionStarted, InvasionStarted, listens);
    }
}
