using Tests;

namespace Game.Tests;

/// <summary>
/// Starts the real game with the smallest content that it can do with. A launch in the same folder finds what the last one has saved.
/// </summary>
sealed class Launch : IDisposable
{
    public const string Key = "1234567890123456";
    public const uint Dagger = 0x92DAAF49;

    readonly IDisposable _world;
    readonly ErrorLog _errors;

    /// <param name="folder">The folder for saved games. Null creates a new one, which is deleted in the end.</param>
    /// <param name="isReturning">Whether the player has already finished the first fight.</param>
    /// <param name="prepare">Changes the content or the saved data before the game reads them.</param>
    public Launch(string? folder = null, bool isReturning = true, Action<Launch>? prepare = null)
    {
        _world = World.Start(new() { DataFolder = folder, OutsideFolder = folder is null ? null : Path.Combine(folder, "outside") });
        _errors = new();
        EventManager.OnLoadFailed += CountFailure;
        if (isReturning)
            Novice.Graduate();
        Simulation.Tell("consent.answer", "accept");
        if (!HasPictures)
            GameStart.ReadContent(Shortcut.Content);
        HasPictures = true;
        Kinds.ForgetContent();
        GlobalVariables.instance = State;
        GameConstants.Instance = Tables;
        AddContent();
        prepare?.Invoke(this);
        GameStart.Begin();
        Scenes.Describe(GameManager.MainScene, static () => new SceneObject("Camp").Add<BareCamp>());
        Scenes.Describe("Meadow", static () => new SceneObject("Meadow").Add<BareDungeon>());
        World.Step(1 / 60.0);
    }

    /// <summary>
    /// Whether pictures, sounds and music were loaded. They stay in memory after a
    /// test. The first launch loads them, so that no test depends on those before it.
    /// </summary>
    public static bool HasPictures { get; set; }

    public GlobalVariables State { get; } = new() { Name = GlobalVariables.AssetName };

    public GameConstants Tables { get; } = new() { Name = GameConstants.AssetName };

    /// <summary>Errors of the log since the start.</summary>
    public List<string> Errors => _errors;

    public int LoadFailures { get; private set; }

    public static T Manager<T>() where T : Component => Scenes.Find<T>()!;

    public static string InventoryFile => SaveManager.GetSafePath(SaveManager.InventoryName);

    /// <summary>Gives a hero a new sword, and takes the old one out of his hand.</summary>
    public static Item Dress(Character_Data hero, Rarity rarity = Rarity.Common)
    {
        var item = new Item(Assets.Get<ItemDefinition>($"{rarity} Sword"));
        PlayerInventory.Items.Add(item);
        hero.equippedItems.EquipItem(EquipmentSlotType.Weapon, item);
        return item;
    }

    /// <summary>Lets the game run for this many seconds. Returns the states that it went through.</summary>
    public List<GameState> Watch(double seconds)
    {
        List<GameState> seen = [State.gameState];
        for (double time = 0; time < seconds; time += 1 / 60.0)
        {
            World.Step(1 / 60.0);
            if (State.gameState != seen[^1])
                seen.Add(State.gameState);
        }
        return seen;
    }

    /// <summary>Lets the game run until a save is finished.</summary>
    public static void Finish(Task saving)
    {
        for (int i = 0; i < 10_000 && !saving.IsCompleted; i++)
        {
            Thread.Sleep(1);
            World.Step(1 / 60.0);
        }
        Assert.True(saving.IsCompletedSuccessfully);
    }

    /// <summary>Quits the game as a player would.</summary>
    public void Dispose()
    {
        World.Quit();
        _world.Dispose();
        _errors.Dispose();
        CoreGame.ResetStatics();
    }

    /// <summary>An empty camp. The real one needs the whole content of the game.</summary>
    sealed class BareCamp : Component
    {
        protected override void Started() => EventManager.MainSceneLoaded();
    }

    sealed class BareDungeon : Component
    {
        protected override void Started() => EventManager.StartDungeonGameplay();
    }

    void CountFailure() => LoadFailures++;

    void AddContent()
    {
        Assets.Add(new SaveSettings { Name = SaveSettings.AssetName, cipherKey = Key });
        Assets.Add(State);
        Assets.Add(Tables);
        // The first step of this tutorial waits for the home screen, which the empty camp doesn't have.
        Assets.Add(new TutorialData_SO
        {
            Name = "Starting Tutorial",
            tutorialSteps = [new() { tutorialId = Lesson.TheCamp }, .. Enumerable.Repeat(new Tutorial_SO(), 35)],
        });
        AddDungeons();
        AddHeroes();
        AddItems();
    }

    void AddDungeons()
    {
        Tables.biomes = [new() { biomeType = Biome.Grasslands, sceneName = "Meadow" }];
        Tables.islandNames = [new() { islandName = "Green Isle" }];
        State.allDungeons = [.. Enumerable.Range(0, 4).Select(id => Dungeon(id, Biome.Grasslands))];
        for (int id = 1; id < 4; id++)
            State.allDungeons[id - 1].nextDungeons = [State.allDungeons[id]];
        State.firstGameStartDungeon = Dungeon(400, Biome.Grasslands);
        Assets.Add(new Expedition { Name = "Expedition", Ladder = { new() { dungeonSO = Dungeon(500, Biome.OfflineEarnings) } } });
    }

    void AddHeroes()
    {
        Tables.rarityCharacterMaxLevels = [50, 60, 70, 80, 100];
        Tables.modularCharacters = [new() { ID = 1 }];
        Tables.characterNames = new()
        {
            characterNames = [.. GearRules.Classes.Select(one => new CharacterNames { characterClass = one, names = ["Ann"], surnames = ["Ash"] })],
        };
        Tables.characterEquipmentSlots = [.. GearRules.Classes.Select(one => new CharacterEquipmentSlots_SO
        {
            characterClass = one,
            equipmentSlots = [EquipmentSlotType.Weapon, EquipmentSlotType.Misc, EquipmentSlotType.OffhandWeapon],
        })];
        State.skillDatas =
        [
            Tree(CharacterClass.Warrior, (1, SkillType.Melee), (2, SkillType.Melee), (3, SkillType.Buff),
                (4, SkillType.Ranged), (5, SkillType.Ultimate)),
            Tree(CharacterClass.Rogue, (31, SkillType.Melee), (32, SkillType.Melee), (33, SkillType.Melee),
                (34, SkillType.Ranged), (35, SkillType.Ultimate)),
            Tree(CharacterClass.Mage, (52, SkillType.Ranged), (53, SkillType.Ranged), (54, SkillType.Ranged),
                (55, SkillType.Ultimate), (56, SkillType.Ranged), (57, SkillType.Ranged)),
        ];
    }

    void AddItems()
    {
        Tables.itemMaxLevels = [.. Enum.GetValues<Rarity>().Select(rarity => new ItemMaxLevels { rarity = rarity, maxLevel = 20 })];
        Tables.itemCategoryNamesByEnums =
        [
            new() { itemType = ItemType.Weapon, itemCategoryName = "Weapon" },
            new() { itemType = ItemType.Misc, itemCategoryName = "Cape" },
            new() { itemType = ItemType.Weapon, itemCategoryName = "Sword" },
        ];
        Tables.equipmentSlotTypeItemTypeByCharacterClasses =
        [
            new() { slotType = EquipmentSlotType.Weapon, itemType = ItemType.Weapon, characterClassess = [.. GearRules.Classes, CharacterClass.NA] },
            new() { slotType = EquipmentSlotType.Misc, itemType = ItemType.Misc, characterClassess = [.. GearRules.Classes, CharacterClass.NA] },
        ];
        Tables.controlledRandomValues = [new() { randomName = "ItemAffixPerfectChance" }];

        Kinds.AddCategory("Equipable", 1);
        Kinds.AddCategory("Weapon", 2, "Equipable");
        Kinds.AddCategory("Sword", 3, "Weapon");
        Kinds.AddCategory("Cape", 4, "Equipable");
        Kinds.AddCategory("Potion", 5);
        foreach (var rarity in Enum.GetValues<Rarity>())
            Kinds.Add($"{rarity} Sword", 100 + (uint)rarity, "Sword", rarity, CharacterClass.NA, damage: 5);
        Kinds.Add("Potion", 99, "Potion", Rarity.Common, CharacterClass.NA);
        foreach (uint id in GameManager.FirstParty.SelectMany(member => member.items)
            .Concat(Character_Initer.StartingItems.Values.SelectMany(items => items)).Distinct())
            Kinds.Add($"Gear {id}", id, id == Dagger ? "Sword" : "Cape", Rarity.Common, CharacterClass.NA, damage: 5);
    }

    static DungeonData_SO Dungeon(int id, Biome biome)
    {
        var dungeon = new DungeonData_SO { Name = $"Dungeon {id}", id = id, biome = biome, dungeonDifficulty = 1, itemLevelToDrop = 1 };
        Assets.Add(dungeon);
        return dungeon;
    }

    static SkillDatas_SO Tree(CharacterClass characterClass, params (int id, SkillType type)[] skills) => new()
    {
        characterClass = characterClass,
        attacks = [.. skills.Select(skill =>
            new Skill_Data_SO { skillId = skill.id, skillType = skill.type, requiredPointsToUpgrade = 1, skill_SO = new() })],
    };
}
