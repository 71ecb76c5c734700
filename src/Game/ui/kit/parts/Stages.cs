namespace Game;

/// <summary>Finds out where the player is in the campaign, and writes the names of dungeons on cards.</summary>
static class Stages
{
    static GlobalVariables State => GlobalVariables.Instance;

    /// <summary>
    /// The dungeon that the player entered last, or the first one if there is none yet. Null if the last one belongs neither to the
    /// campaign nor to the expedition.
    /// </summary>
    public static DungeonData_SO? LastEntered => State.allDungeons
        .Concat(OfflineEarningsManager.Instance.dungeons.Select(static step => step.dungeonSO))
        .FirstOrDefault(static dungeon => dungeon.id == State.lastEnteredDungeonId);

    /// <summary>The last dungeon of the campaign that is open, or the very last one if none is open.</summary>
    public static DungeonData_SO Furthest => State.allDungeons.FindLast(IsOpen) ?? State.allDungeons[^1];

    /// <summary>Whether there is a hero in the party. Without one, no dungeon can be entered.</summary>
    public static bool PartyHasHero => State.selectedCharacterGroup.Exists(static hero => hero is not null);

    /// <summary>The number of the current chapter, as a Roman numeral. Only valid while there is a main quest.</summary>
    public static string ChapterNumber => EventManager.GetMainQuest()!.questSo.index.ToString().ConvertToRomanNumeral();

    /// <summary>Whether the dungeon can be entered and hasn't been won yet.</summary>
    public static bool IsOpen(this DungeonData_SO dungeon) => dungeon is { isUnlocked: true, isBeforeDungeonUnlocked: true, isCompleted: false };

    public static bool IsExpedition(this DungeonData_SO dungeon) => dungeon.biome == Biome.OfflineEarnings;

    public static bool HasMainQuest(this DungeonData_SO dungeon) => MyTools.Instance.IsMainQuestDungeon(dungeon);

    public static bool HasSideQuest(this DungeonData_SO dungeon) => EventManager.GetActiveSideQuestSO()?.dungeonID == dungeon.id;

    /// <summary>
    /// Writes the dungeon's place and name. If the main quest leads to the dungeon, writes the current chapter instead of the name.
    /// </summary>
    public static void Name(this DungeonData_SO dungeon, CustomLocalizedText place, CustomLocalizedText chapter)
    {
        place.Apply(LocalizationTable.Dungeons, dungeon.locationNameKey);
        if (dungeon.HasMainQuest())
            chapter.Apply(LocalizationTable.General, "Chapter", entrySuffix: " " + ChapterNumber);
        else
            chapter.Apply(LocalizationTable.Dungeons, dungeon.dungeonNameKey);
    }

    /// <summary>Builds a card at the bottom of the screen, with a dungeon's place and name, and a button to continue there.</summary>
    public static SceneObject Card(
        Ui ui, string name, Action onContinue, out Image band, out CustomLocalizedText chapter, out CustomLocalizedText place)
    {
        (Image band, CustomLocalizedText chapter, CustomLocalizedText place) made = (null!, null!, null!);
        var card = ui.Box(name, () =>
        {
            ui.Shade(Pieces.GoldPanel).CatchesPointer = true;
            Ui.Pressable(ui.Here, onContinue);
            Names(ui, out made.band, out made.chapter, out made.place).Fill(new(10, 126, 10, 9));
            ui.Button("Continue", onContinue, Theme.Confirm, height: 46).At(Anchor.MiddleRight, 10, 0, 108, 46);
        });
        (band, chapter, place) = made;
        return card.Bottom(66, up: Theme.Margin, aside: 30).Object;
    }

    /// <summary>Builds the labels for <see cref="Name"/>: a band with the chapter or the dungeon's name, and the place below it.</summary>
    public static RectTransform Names(Ui ui, out Image band, out CustomLocalizedText chapter, out CustomLocalizedText place)
    {
        (Image band, CustomLocalizedText chapter, CustomLocalizedText place) made = (null!, null!, null!);
        var box = ui.Box("Names", () =>
        {
            made.band = ui.Picture(StageBands.Normal).Top(20);
            made.chapter = ui.Localized(Text.Label.Sized(14).Of(Theme.OnLight)).Named("Chapter").Top(19, aside: 5);
            made.chapter.tmpUi!.WithoutOutline();
            made.place = ui.Localized(Text.Heading).Named("Place").Bottom(24);
        });
        (band, chapter, place) = made;
        return box;
    }
}
