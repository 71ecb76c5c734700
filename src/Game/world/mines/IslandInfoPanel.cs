/*
 * Fills the panel for one island and hands the view back to the map or the overview when it
 * closes. Init stores the island, fills in all parts and activates the object last, whereupon
 * Enabled subscribes to the events. While the panel is open, a new invasion refreshes counts,
 * slots and yield, and a changed hero refreshes the yield. There are two ways out: OnClickBack
 * returns to the overview, while a tap on the go button sets a flag that Disabled acts on once the
 * panel is closed.
 */
namespace Game;

/// <summary>
/// Panel about one island, which opens from the overview. It shows the island's story, the player's progress there and the mine.
/// </summary>
public sealed partial class IslandInfoPanel : TierCountsPanel
{
    /// <summary>Hourly yield below which the number is shown with a decimal place.</summary>
    const double FineYield = 30;

    public Label islandName1Txt, islandName2Txt;
    public CustomLocalizedText islandDesriptionText, rewardAmountText;
    public SceneObject invadedCountObj, nextInvasionObj, islandInvadedOverlay;
    public List<IslandHeroSlotUi> islandHeroSlotUis = [];

    /// <summary>
    /// Leads to the island on the map. <see cref="MapPanel"/> adds a <see cref="MapZoomButton"/> to this button, which moves the camera and
    /// closes this panel.
    /// </summary>
    public Button goToButton;

    // Parts of the map. The map sets them when it builds this panel.
    public SceneObject overviewPanel, map, closeButton;
    /// <summary>
    /// Looked up by island index, so it needs an entry for each island that the panel can show.
    /// </summary>
    public List<Transform> islandPositions = [];

    int islandIndex;
    /// <summary>
    /// Remembers the tap on the go button until Disabled uses it up.
    /// </summary>
    bool isGoToClicked;

    public void Init(int islandIndex)
    {
        // Must come first, because the two methods below read the field.
        this.islandIndex = islandIndex;
        SetInvasionUis();
        SetUis();
        overviewPanel.SetActive(false);
        EventManager.DisableMapZoomPanel(true);
        Object.SetActive(true);
    }

    public void SetInvasionUis()
    {
        ShowCounts(EventManager.GetNumberOfDungeonsCompletedInThisTierInIsland(islandIndex), EventManager.GetNumberOfDungeonsInIsland(islandIndex),
            EventManager.GetNumberOfInvadedDungeonsInTierOnIsland(islandIndex));
        // One free tier is enough to keep the overlay hidden. A dungeon with highest completed
        // tier 3 and last completed tier 1 blocks tiers 2 and 3 but not tier 1, so another dungeon
        // would have to block that one.
        islandInvadedOverlay.SetActive(Enumerable.Range(1, WorkSlots.Count).All(tier => IslandsMineManager.IsTierInvaded(islandIndex, tier)));
        bool isOpen = EventManager.IsIslandInInvasionMode(islandIndex);
        invadedCountObj.SetActive(isOpen);
        nextInvasionObj.SetActive(isOpen);
        UpdateHourlyGainText();
        foreach (var slot in islandHeroSlotUis)
            slot.Init(islandIndex);
    }

    public void SetUis()
    {
        // The index serves as a position in the list here, so the rows have to stand in the order
        // of their island indices.
        string key = GameConstants.Instance.islandNames[islandIndex].islandName;
        // A function rather than a stored array, so that each evaluation of the labels looks the
        // name up again in the current language.
        string[] Words() => Localizer.GetLocalizedString(LocalizationTable.Dungeons, key).Split();
        // A name of three words puts two here and the third in the other label. With a single word
        // this label is empty.
        islandName1Txt.Say(() => string.Join(' ', Words()[..^1]));
        islandName2Txt.Say(() => Words()[^1]);
        islandDesriptionText.Apply(LocalizationTable.Dungeons, $"IslandDescription_{islandIndex}");
    }

    public void UpdateHourlyGainText()
    {
        int tier = EventManager.GetCurrentHighestClearedTierOfIsland(islandIndex);
        // The rate per minute already includes the event bonus and leaves out slots blocked by an
        // invasion. A rate of 0.2 gives 12 per hour, which is below FineYield and so gets a
        // decimal place. The text keeps this amount until the method runs again.
        double amount = EventManager.GetAmountOfDarizavareToGainPerMinute(islandIndex, tier) * 60;
        rewardAmountText.Apply(
            "<size=60%><voffset=0.25em><sprite=34></voffset></size>{YIELD}<size=80%><voffset=0.05em>/</voffset>{XX}</size>",
            ("YIELD", () => CurrencyStringConverter.ConvertCurrencyToString(amount, amount < FineYield ? "#.#" : "")),
            ("XX", new LocalizedString(LocalizationTable.General, "Hours_Short")));
    }

    public void OnClickBack()
    {
        EventManager.DeactivateMapIndicatorCamera(Vector3.Zero);
        overviewPanel.SetActive(true);
        // Deactivating the object leads to Disabled, which stops early here because the go button
        // was not tapped.
        Object.SetActive(false);
    }

    public void OnClickGoTo() => isGoToClicked = true;

    protected override void Enabled()
    {
        Listen(true);
        SetActiveRewardPanel();
    }

    protected override void Disabled()
    {
        Listen(false);
        EventManager.DisableMapZoomPanel(false);
        if (!isGoToClicked)
            return;
        // Without this reset, the next close through the back button would also jump to the
        // island.
        isGoToClicked = false;
        EventManager.CloseTopCurrencyAndSettings(false);
        map.SetActive(true);
        closeButton.SetActive(true);
        EventManager.PanMapCameraToPosition(islandPositions[islandIndex].Position, false);
        EventManager.DisableMapCameraZoom(false);
    }

    void Listen(bool listens)
    {
        // The same list serves for adding and removing, so a handler added here is also removed
        // when the panel closes.
        EventManager.Listen(ref EventManager.OnInvasionStarted, InvasionStarted, listens);
        EventManager.Listen(ref EventManager.OnHeroInIslandMineChanged, UpdateHourlyGainText, listens);
        // Lets other code ask which island is in focus. This panel answers only while it is
        // enabled.
        EventManager.Listen(ref EventManager.OnGetCurrentFocusedIslandIndex, GiveIslandIndex, listens);
    }

    /// <summary>
    /// The dungeon is ignored: an invasion on another island also causes a refresh, which then just
    /// shows the same state.
    /// </summary>
    void InvasionStarted(DungeonData_SO dungeon) => SetInvasionUis();

    int GiveIslandIndex() => islandIndex;
}
