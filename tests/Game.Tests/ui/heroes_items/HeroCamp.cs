using Tests;

namespace Game.Tests;

/// <summary>
/// The real game in its camp, with helpers for tests of the screens about heroes and items. The test fails if the log contains an error.
/// </summary>
sealed class HeroCamp : IDisposable
{
    readonly SaveFolder _folder = new();
    RealGame _game;

    public HeroCamp()
    {
        _game = RealGame.InCamp(_folder);
        HeroTour.FinishQuests();
    }

    public static GlobalVariables State => GlobalVariables.Instance;

    public static MainCanvas_OpenPanelsByEvent Screens => Scenes.Find<MainCanvas_OpenPanelsByEvent>()!;

    /// <summary>The common warrior whom every player has from the beginning. He is in the middle of the party.</summary>
    public static Character_Data Starter => State.allCharacters[0];

    public static List<Character_Data?> Party => State.selectedCharacterGroup;

    public void Dispose()
    {
        _game.Dispose();
        _folder.Dispose();
        Assert.Empty(_game.Errors.Distinct());
    }

    public void Restart()
    {
        _game.Dispose();
        Assert.Empty(_game.Errors.Distinct());
        _game = RealGame.InCamp(_folder);
    }

    /// <summary>
    /// Starts the game again with the files that are on the disk now, as after a power cut. The old game can't save any more.
    /// </summary>
    public void Crash()
    {
        Preferences.Writing.Wait();
        string left = Directory.CreateDirectory(Path.Combine(_folder, "left")).FullName;
        foreach (string file in Directory.GetFiles(_folder))
        {
            try
            {
                File.Copy(file, Path.Combine(left, Path.GetFileName(file)));
            }
            catch (IOException)
            {
                // This file is being written at the moment, so it can't be copied.
            }
        }
        _game.Dispose();
        Assert.Empty(_game.Errors.Distinct());
        _game = RealGame.InCamp(left);
        HeroTour.FinishQuests();
    }

    public void EnterDungeon() => _game.Enter(RealGame.SmallDungeon());

    public void Remote(string name, string value) => _game.Remote(name, value);

    public static void Tap(params string[] steps) => HeroTour.Walk(steps);

    public static void Tap(Component thing) => Tap(thing.Object);

    public static void Tap(SceneObject thing)
    {
        Hand.Press(thing);
        World.Advance(seconds: .05);
    }

    public static void Open(string way) => Tap(HeroTour.Ways[way]);

    public static Character_Data Hire(CharacterClass characterClass, Rarity rarity = Rarity.Common, int level = 1) =>
        HeroTour.Hire(characterClass, rarity, level);

    public static Character_Data Join(Character_Data hero, int slot)
    {
        EventManager.CharacterInSelectedGroupChanged(hero, slot);
        return hero;
    }

    /// <summary>Returns a new item with these attributes and without affixes.</summary>
    public static Item Gear(CharacterClass characterClass, ItemType type, Rarity rarity, params (string name, int value)[] numbers)
    {
        var item = HeroTour.Find(characterClass, type, rarity);
        WithAffixes(item);
        foreach (var (name, value) in numbers)
            item.Set(name, value);
        return item;
    }

    public static Item WithAffixes(Item item, params (int id, float roll)[] affixes)
    {
        var stats = new ItemBonusStats();
        stats.statids.AddRange(affixes.Select(static one => one.id));
        stats.statValues.AddRange(affixes.Select(static one => one.roll));
        item.Set("ItemBonusStats", stats.ToJson());
        return item;
    }

    public static void InTutorialStep(int id) => EventManager.OnGetCurrentTutorialStep += () => new() { tutorialId = id };

    /// <summary>Returns a list that records every request to save from now on.</summary>
    public static List<SaveType> Saves()
    {
        List<SaveType> saves = [];
        EventManager.OnSaveGame += saves.Add;
        return saves;
    }

    public static HeroCardUi CardOf(Character_Data hero) =>
        Screens.heroSelectPanel.GetAllInChildren<HeroCardUi>().Single(card => card.CharacterData == hero);

    public static bool Shows(Component thing) => thing.Object.ActiveInHierarchy;
}
