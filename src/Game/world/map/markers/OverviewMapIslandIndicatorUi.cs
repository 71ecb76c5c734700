/*
 * Fills one island's marker with the state that `EventManager` reports. `MapMarkers` calls `Init`
 * for a newly created marker, which binds the island and shows everything for the first time.
 * After that, each enabling, invasion and tier change runs `SetUis` again, while a tap on the
 * stone updates only the stone. The events are heard only while the component is enabled.
 */
namespace Game;

/// <summary>
/// Marks an island in the overview. Shows how many of its dungeons are won, whether it is invaded, and whether its mine has Darizavare to
/// claim.
/// </summary>
public sealed partial class OverviewMapIslandIndicatorUi : Component
{
    /// <summary>
    /// Is 0 until `Init`, which is also the first island's index, so only `overviewMapIsland` tells
    /// whether the marker is bound.
    /// </summary>
    public int islandIndex;
    public OverviewMapIsland? overviewMapIsland;
    public SceneObject invadedIcon, stoneIcon, communityEventNotificationIcon;
    public Image invadedStatusImage;

    /// <summary>Backgrounds of the marker: the first one is for a free island, the second one for an invaded island.</summary>
    public List<Sprite> invadedSprites = [];
    public Label totalDungeonCountText, completedDungeonCountText;
    public CustomLocalizedText islandName;

    public int IslandIndex => islandIndex;

    public void Init(OverviewMapIsland overviewMapIsland)
    {
        (this.overviewMapIsland, islandIndex) = (overviewMapIsland, overviewMapIsland.islandIndex);
        CustomDebug.Log("inited");
        islandName.Apply(LocalizationTable.Dungeons, GameConstants.Instance.islandNames[islandIndex].islandName);
        SetUis();
    }

    public void OnClickIslandInfo()
    {
        EventManager.OpenIslandInfoPanel(islandIndex);
        // `MapSmall` answers this camera type with the island's close-up, while `MapController`
        // only ends its own.
        EventManager.ActivateMapIndicatorCamera(overviewMapIsland!.camLookAt, MapVirtualCameraType.IslandOverview);
    }

    public void OnClickStoneIcon()
    {
        EventManager.OpenContextualCurrencyPanel(CurrencyType.Darizavare);
        ClaimStoneAndPlayParticle();
        // Reads the amount again after the claim, so that the button matches what is left.
        SetStone();
    }

    public void ClaimStoneAndPlayParticle()
    {
        EventManager.ClaimDarizavare(islandIndex);
        EventManager.PlayClaimCurrencyParticle(stoneIcon.Transform, CurrencyType.Darizavare);
    }

    protected override void Enabled()
    {
        Listen(true);
        // Skips an enabling before `Init`, when there is no island yet. Later ones catch up on
        // events missed while disabled.
        if (overviewMapIsland is not null)
            SetUis();
    }

    protected override void Disabled() => Listen(false);

    void SetUis()
    {
        bool isInvaded = EventManager.IsIslandInvadedInTier(islandIndex);
        invadedIcon.SetActive(isInvaded);
        invadedStatusImage.Sprite = invadedSprites[isInvaded ? 1 : 0];
        totalDungeonCountText.Text = EventManager.GetNumberOfDungeonsInIsland(islandIndex).ToString();
        completedDungeonCountText.Text = EventManager.GetNumberOfDungeonsCompletedInThisTierInIsland(islandIndex).ToString();
        communityEventNotificationIcon.SetActive(EventTargets.MarksIsland(islandIndex));
        SetStone();
    }

    /// <summary>
    /// The limit itself doesn't count: an amount of 1 keeps the button hidden, and 2 shows it.
    /// </summary>
    void SetStone() => stoneIcon.SetActive(EventManager.GetDarizavareAmount(islandIndex) > 1);

    void InvasionStarted(DungeonData_SO dungeon) => SetUis();

    void TierChanged(int tier) => SetUis();

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnInvasionStarted, InvasionStarted, listens);
        EventManager.Listen(ref EventManager.OnInvasionTierChanged, TierChanged, listens);
    }
}
