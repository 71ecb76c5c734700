namespace Game;

/// <summary>Where the player stands in the campaign, and how cards name that dungeon.</summary>
static class Stages
{
    static GlobalVariables State => GlobalVariables.Instance;

    /// <summary>Of the campaign or of the expedition.</summary>
    public static DungeonData_SO? LastEntered => State.allDungeons
        .Concat(OfflineEarningsManager.Instance.dungeons.Select(static step => step.dungeonSO))
        .FirstOrDefault(static dungeon => dungeon.id == State.lastEnteredDungeonId);

    /// <summary>The open one that lies furthest ahead, or the campaign's last.</summary>
    public static DungeonData_SO Furthest => State.allDungeons.FindLast(IsOpen) ?? State.allDungeons[^1];

    /// <summary>Nobody enters a dungeon without one.</summary>
    public static bool PartyHasHero => State.selectedCharacterGroup.Exists(static hero => hero is not null);

    /// <summary>The number of the current main quest, as chapters are counted.</summary>
    public static string ChapterNumber => EventManager.GetMainQuest()!.questSo.index.ToString().ConvertToRomanNumeral();

    /// <summary>Can be entered, and hasn't been won yet.</summary>
    public static bool IsOpen(this DungeonData_SO dungeon) => dungeon is { isUnlocked: true, isBeforeDungeonUnlocked: true, isCompleted: false };

    public static bool IsExpedition(this DungeonData_SO dungeon) => dungeon.biome == Biome.OfflineEarnings;

    public static bool HasMainQuest(this DungeonData_SO dungeon) => MyTools.Instance.IsMainQuestDungeon(dungeon);

    public static bool HasSideQuest(this DungeonData_SO dungeon) => EventManager.GetActiveSideQuestSO()?.dungeonID == dungeon.id;

    /// <summary>Writes where it lies, and its chapter if the main quest leads there, or else what happens there.</summary>
    public static void Name(this DungeonData_SO dungeon, CustomLocalizedText place, CustomLocalizedText chapter)
    {
        place.Apply(LocalizationTable.Dungeons, dungeon.locationNameKey);
        if (dungeon.HasMainQuest())
            chapter.Apply(LocalizationTable.General, "Chapter", entrySuffix: " " + ChapterNumber);
        else
            chapter.Apply(LocalizationTable.Dungeons, dungeon.dungeonNameKey);
    }

    /// <summary>For layouts: the names with a button beside them, at the foot of the screen.</summary>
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

    /// <summary>For layouts: the band with the chapter, and the place below it. 46 units high.</summary>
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
