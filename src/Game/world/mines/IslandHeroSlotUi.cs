/*
 * Draws one slot of an island's mine from the mine's saved data. Init ties the slot to an island,
 * decides whether it is unlocked and then calls Updated, which picks one of four states: blocked,
 * occupied, empty or locked. While enabled, the slot redraws itself when a hero in a mine changes.
 * It does not listen for invasions, so IslandInfoPanel calls Init again when one starts.
 */
namespace Game;

/// <summary>
/// A slot for a hero in an island's mine. Each slot belongs to a world tier and is blocked while the island is invaded at that tier.
/// </summary>
public sealed class IslandHeroSlotUi : WorkSlotUi
{
    public SceneObject? blockedIndicator;
    public int islandIndex;

    protected override HeroSelectPanelOpenPurpose Purpose => HeroSelectPanelOpenPurpose.HeroSelectForIslandMine;

    int Tier => index + 1;

    public void Init(int islandIndex)
    {
        this.islandIndex = islandIndex;
        // The first slot opens with the island's invasion mode, the others with cleared tiers. The
        // slot with index 2 stands for tier 3 and needs 2 < highest cleared tier, so at least tier
        // 3.
        isUnlocked =
            index == 0 ? EventManager.IsIslandInInvasionMode(islandIndex) : index < EventManager.GetHighestClearedTierOfIsland(islandIndex);
        Updated();
    }

    public void Updated()
    {
        // Read again on each call, because the stored ids can change while the slot is shown.
        characterData = WorkSlots.Hero(EventManager.GetIslandMineAssignedCharacterIds(islandIndex)[index]);
        ShowFrame();
        bool isBlocked = IslandsMineManager.IsTierInvaded(islandIndex, Tier);
        blockedIndicator?.SetActive(isBlocked);
        infoText.tmpUi!.Wraps = isBlocked;
        // The order of these cases matters: an invasion hides even an assigned hero, who stays in
        // characterData and yields nothing until the tier is free again.
        if (isBlocked)
            infoText.Apply(LocalizationTable.UI, "InvadedOnTier", ("XX", Tier.ToString().ConvertToRomanNumeral()));
        else if (characterData is not null)
            ShowHero(characterData, EventManager.GetAmountToEarnFromMineForCharacter(islandIndex, index), DescribeYield);
        else if (isUnlocked)
            ShowWords("Empty", "Slot");
        else
            ShowWords("Locked", "ClearTier_" + Tier);
    }

    protected override void Enabled() => EventManager.OnHeroInIslandMineChanged += Updated;

    protected override void Disabled() => EventManager.OnHeroInIslandMineChanged -= Updated;

    protected override void ShowMap(bool isShown)
    {
        base.ShowMap(isShown);
        // The flags run opposite ways: showing the map frees the camera and closes the top bar,
        // hiding it does the reverse.
        EventManager.DisableMapCameraMove(!isShown);
        // The top bar is hidden in the overview, but the screens about heroes show it.
        EventManager.CloseTopCurrencyAndSettings(isShown);
    }

    protected override void LayMarks(Ui ui) => blockedIndicator = ui.Box("Blocked", () =>
    {
        ui.Layer(Pieces.CardCover(Theme.Danger.Shade(.55f)), "Cover").Fill(new(1.6f));
        ui.Picture(Emblems.Medal(Signs.Skull, Theme.Danger)).At(Anchor.UpperCenter, 0, 19, 54, 54);
    }).Fill(new(1)).Hidden();

    static string DescribeYield(double amount)
    {
        // The hourly amount arrives without the event bonus, so it is multiplied here: 10 with a
        // factor of 1.5 is shown as 15, followed by the factor. A factor of 1 adds no note.
        double factor = IslandsMineManager.EventFactor;
        return factor > 1.001 ? $"+{Written(amount * factor)}<size=70%><color=#D3C9B0> (x{Written(factor)})</color></size>" : "+" + Written(amount);
    }
}
