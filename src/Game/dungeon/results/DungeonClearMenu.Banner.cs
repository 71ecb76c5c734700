/*
 * Chooses the words, colours and medallion of the banner that LayBanner has built, so Build must
 * have run before. SetUi handles the outcome and also tints the white sheets behind the first
 * page, while SetCurrentTierIndicator handles the tier beside the dungeon's name.
 */
namespace Game;

// The banner of the result, with its words and colours for a victory or a defeat.
partial class DungeonClearMenu
{
    sealed record Outcome(Colour Back, Colour Line, Colour Accent, Colour Sheet);

    static readonly Outcome
        Victory = new(Colour.Hex(0x101612, 110 / 255f), Colour.Hex(0x587c56), Colour.Hex(0xa9e673), Colour.Hex(0x1c2423)),
        Defeat = new(Colour.Hex(0x161010, 110 / 255f), Colour.Hex(0x66323b), Colour.Hex(0xdf112d), Colour.Hex(0x1f1817));

    public Image heroDetailsMaskA, heroDetailsMaskB;
    public SceneObject banner;
    public Image bannerGraphic, bannerBg, bannerSeperator, bannerAccent;
    public CustomLocalizedText firstHeaderText, secondHeaderTextNormal, secondHeaderTextInvasion, dungeonNameText;
    public Image tierIndicator;
    public Label tierIndicatorText;
    public Sprite mapDetailsTierIndicatorUnlocked, mapDetailsTierIndicatorCompleted, mapDetailsTierIndicatorInvaded;

    /// <summary>Images of the banner: first for a victory, then for a defeat.</summary>
    public List<Sprite> bannerImgs = [];

    void SetUi(DungeonData_SO dungeon, bool isCompleted, bool isInvaded)
    {
        firstHeaderText.Apply(LocalizationTable.UI, isInvaded ? "Invasion" : "Dungeon");
        // After a victory, the run's own flag decides. After a defeat, the dungeon's present state
        // does: if its current tier is invaded, the ribbon says InvasionRemains, even if isInvaded
        // is false and the header says Dungeon.
        bool tellsOfInvasion = isCompleted ? isInvaded : dungeon.InvasionModeData.IsInvadedInCurrentTier;
        secondHeaderTextInvasion.Object.SetActive(tellsOfInvasion);
        secondHeaderTextNormal.Object.SetActive(!tellsOfInvasion);
        if (tellsOfInvasion)
            secondHeaderTextInvasion.Apply(LocalizationTable.UI, isCompleted ? "InvasionCleared" : "InvasionRemains");
        else
            secondHeaderTextNormal.Apply(LocalizationTable.UI, isCompleted ? "DungeonClear" : "DungeonFailed");
        dungeonNameText.Apply(LocalizationTable.Dungeons, dungeon.dungeonNameKey);

        var colours = isCompleted ? Victory : Defeat;
        bannerGraphic.Sprite = bannerImgs[isCompleted ? 0 : 1];
        (bannerBg.Colour, bannerSeperator.Colour, bannerAccent.Colour) = (colours.Back, colours.Line, colours.Accent.Cover(100 / 255f));
        firstHeaderText.tmpUi!.Colour = colours.Accent;
        // Both take the same colour, so that the solid strip runs into the fade above it without a
        // seam.
        heroDetailsMaskA.Colour = heroDetailsMaskB.Colour = colours.Sheet;
    }

    void SetCurrentTierIndicator(DungeonData_SO dungeon, int tier)
    {
        var invasion = dungeon.InvasionModeData;
        // With a last completed tier of 3, tiers 1 to 3 are done and 4 is not. Done is tested
        // before an invasion, so a finished tier gets the completed medallion either way.
        bool isDone = invasion.lastCompletedTier >= tier;
        tierIndicator.Sprite = isDone ? mapDetailsTierIndicatorCompleted
            : invasion.IsInvadedInCurrentTier ? mapDetailsTierIndicatorInvaded : mapDetailsTierIndicatorUnlocked;
        tierIndicatorText.Text = tier.ToString().ConvertToRomanNumeral();
        tierIndicatorText.Colour = Colour.FromHtml(isDone ? Writing.Dark : Writing.Light);
    }
}
