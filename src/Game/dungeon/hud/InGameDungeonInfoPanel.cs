/*
 * Build lays out the region's heading and a plate for the line below it, and stores the three
 * possible bands. Started then fills both texts and picks the band, from the dungeon in
 * GlobalVariables. Nothing here listens for events, so a dungeon that is set later isn't picked
 * up.
 */
namespace Game;

/// <summary>Says where the party is: the region, and below it the chapter or the name of the dungeon.</summary>
public sealed class InGameDungeonInfoPanel : Component
{
    public CustomLocalizedText biomeText, chapterText;
    public Image stageBg;
    public Sprite stageBgMainQuest, stageBgNormal, stageBgOfflineEarnings;

    public static InGameDungeonInfoPanel Build(Ui ui) => ui.Part<InGameDungeonInfoPanel>("Dungeon Info", info =>
    {
        (info.stageBgMainQuest, info.stageBgNormal, info.stageBgOfflineEarnings) = (StageBands.MainQuest, StageBands.Normal, StageBands.Expedition);
        info.biomeText = ui.Localized(Text.Heading.Of(Theme.Cream)).Named("Region").Top(23);
        ui.Row(() =>
        {
            var plate = ui.Row(() => info.chapterText = ui.Localized(Text.Small).Named("Chapter"), padding: new(9, 9, 0, 0), name: "Plate");
            info.stageBg = plate.Object.Add<Image>(static image => image.CatchesPointer = false);
        }).Bottom(17, up: 2);
        info.chapterText.tmpUi!.WithoutOutline();
    });

    protected override void Started()
    {
        if (GlobalVariables.Instance.currentDungeon_SO is not { } dungeon)
            return;
        biomeText.Apply(LocalizationTable.Dungeons, dungeon.locationNameKey);
        // A main quest in the OfflineEarnings biome counts as a main quest, so the two flags are
        // never both true.
        bool isMainQuest = MyTools.Instance.IsMainQuestDungeon(dungeon), isExpedition = !isMainQuest && dungeon.biome == Biome.OfflineEarnings;
        if (isMainQuest)
        {
            // The index goes into the numeral unchanged, so 4 reads as IV. This relies on a main
            // quest existing whenever IsMainQuestDungeon returns true.
            string chapter = EventManager.GetMainQuest()!.mainQuestData.index.ToString().ConvertToRomanNumeral();
            chapterText.Apply("{XX} " + chapter, ("XX", new LocalizedString(LocalizationTable.General, "Chapter")));
        }
        else
        {
            chapterText.Apply(LocalizationTable.Dungeons, dungeon.dungeonNameKey);
        }
        // An invaded dungeon shares the band of the main quest but keeps its own name as text. An
        // expedition is tested first, so its band wins over an invasion.
        stageBg.Sprite = isExpedition ? stageBgOfflineEarnings
            : isMainQuest || dungeon.InvasionModeData.isInInvasionMode ? stageBgMainQuest : stageBgNormal;
        chapterText.tmpUi!.Colour = Colour.FromHtml(isExpedition ? Writing.Light : Writing.Dark);
    }
}
