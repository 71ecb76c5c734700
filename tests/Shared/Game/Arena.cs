using System.Globalization;
using Tests;

namespace Game.Tests;

/// <summary>
/// Describes a fight in the real game: dungeon, party, equipment, skills and enemies can be chosen. Everything else is as the simulated
/// player has it when he plays that dungeon. Tests, the gallery and benchmarks share this class. Options on a command line look like this:
/// <code>
/// dungeon=20 seed=3 party=Warrior,Mage gear=Mythic affixes=103,111 "skills=Cleave,Fire Bolt"
/// "enemies=Tusker,Ironhide,Lady Gloam" rooms=1 biome=Cemetery
/// </code>
/// </summary>
public sealed record Arena
{
    public const double Frame = 1 / 60.0;

    /// <summary>Number of the dungeon in the campaign, counted from 0. It decides how strong the party and the enemies are.</summary>
    public int Dungeon { get; init; } = 12;

    public int Seed { get; init; } = 7;

    public CharacterClass[]? Party { get; init; }

    /// <summary>Rarity of all equipment that the heroes wear. Null keeps their usual equipment.</summary>
    public Rarity? Gear { get; init; }

    /// <summary>Ids of affixes that every hero has on his weapon, all with their best roll.</summary>
    public int[] Affixes { get; init; } = [];

    /// <summary>Names of the skills that the heroes know. Each hero only learns the skills of his class. Null: the usual skills.</summary>
    public string[]? Skills { get; init; }

    /// <summary>Skills that a class learns instead of the simulated player's favourites. See <see cref="FairParty.Recruit"/>.</summary>
    public Dictionary<CharacterClass, string[]> Builds { get; init; } = [];

    /// <summary>
    /// Names of the enemies, which can have any rank. Elites appear as one
    /// group, and each miniboss appears once. Null: the dungeon's own enemies.
    /// </summary>
    public string[]? Enemies { get; init; }

    /// <summary>Number of rooms between the start and the boss. Null: the dungeon's usual layout.</summary>
    public int? Rooms { get; init; }

    public Biome? Biome { get; init; }

    static GlobalVariables State => GlobalVariables.Instance;

    /// <summary>Returns a copy with the options from a command line, such as "seed=3". Unknown words are ignored.</summary>
    public Arena With(IEnumerable<string> words) =>
        words.Select(static word => word.Split('=', 2)).Aggregate(this, static (arena, wish) => wish switch
        {
            ["dungeon", var id] => arena with { Dungeon = Number(id) },
            ["seed", var seed] => arena with { Seed = Number(seed) },
            ["party", var classes] => arena with { Party = [.. classes.Split(',').Select(Enum.Parse<CharacterClass>)] },
            ["gear", var rarity] => arena with { Gear = Enum.Parse<Rarity>(rarity) },
            ["affixes", var ids] => arena with { Affixes = [.. ids.Split(',').Select(Number)] },
            ["skills", var names] => arena with { Skills = names.Split(',') },
            ["enemies", var names] => arena with { Enemies = names.Split(',') },
            ["rooms", var count] => arena with { Rooms = Number(count) },
            ["biome", var name] => arena with { Biome = Enum.Parse<Biome>(name) },
            _ => arena,
        });

    /// <summary>Starts the game for a player who has finished the tutorials, and waits for the camp. The world must be new.</summary>
    public static void StartGame()
    {
        Novice.Graduate();
        Simulation.Tell("consent.answer", "accept");
        GameStart.Begin(Shortcut.Content);
        StepUntil(static () => State.gameState == GameState.InMainScene);
    }

    /// <summary>Creates the party in the camp, and enters the dungeon. Returns at the first moment of the fight.</summary>
    public Referee Enter()
    {
        var dungeon = State.allDungeons[Dungeon];
        var party = (Party ?? FairParty.Classes(Dungeon))
            .Select(kind => FairParty.Recruit(kind, dungeon, Skills, Builds.GetValueOrDefault(kind))).ToList();
        for (int slot = 0; slot < State.selectedCharacterGroup.Count; slot++)
            State.AddCharacterToSelectedCharacters(party.ElementAtOrDefault(slot), slot);
        foreach (var hero in party)
            Dress(hero, (float)dungeon.itemLevelToDrop);
        EventManager.StartDungeon(Furnish(dungeon));
        StepUntil(static () => State.gameState == GameState.InGameScene);
        return new();
    }

    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    static void StepUntil(Func<bool> isTrue)
    {
        for (double end = Clock.RealTime + 60; !isTrue(); World.Step(Frame))
        {
            if (Clock.RealTime > end)
                throw new TimeoutException($"The game stays at {State.gameState}.");
        }
    }

    DungeonData_SO Furnish(DungeonData_SO dungeon)
    {
        dungeon.biome = Biome ?? dungeon.biome;
        if (Enemies?.Select(Assets.Get<Enemy_SO>).ToList() is { } wished)
        {
            var others = wished.FindAll(static enemy => !enemy.IsBoss);
            bool hasMinions = others.Exists(static enemy => enemy.enemyType == EnemyType.Minion);
            dungeon.enemies = [.. others, .. dungeon.enemies.Where(enemy => !hasMinions && enemy.enemyType == EnemyType.Minion)];
            dungeon.bosses = [wished.Find(static enemy => enemy.IsBoss) ?? dungeon.bosses[0]];
            dungeon.numberOfEliteGroupsToSpawn = others.Exists(static enemy => enemy.enemyType == EnemyType.Elite) ? 1 : 0;
            dungeon.numberOfMiniBossesToSpawn = others.Count(static enemy => enemy.enemyType == EnemyType.MiniBoss);
        }
        if (Rooms is { } rooms)
        {
            dungeon.dungeonFlow = Shortcut.FlowOf(dungeon.biome, [.. Enumerable.Repeat(TileKind.Room, rooms)]);
            dungeon.customDungeon = true;
        }
        return dungeon;
    }

    // ------------------------------------------------------------ equipment

    void Dress(Character_Data hero, float itemLevel)
    {
        var worn = hero.equippedItems;
        hero.modularCharacterId = (int)hero.characterClass;
        var items = Assets.All<ItemDefinition>()
            .Where(kind => kind.Get<Rarity>("Rarity") == Gear && kind.Get<CharacterClass>("CharacterClass") is var whose
                && (whose == hero.characterClass || whose == CharacterClass.NA));
        foreach (var item in items.Select(kind => new ItemCreator().CreateItem(kind.id, itemLevel, true)!)
            .DistinctBy(GameConstants.Instance.GetItemSlotTypeByItem))
        {
            var slot = GameConstants.Instance.GetItemSlotTypeByItem(item);
            worn.EquipItem(slot, item);
            if (slot == EquipmentSlotType.Weapon && hero.characterClass == CharacterClass.Rogue)
                worn.EquipItem(EquipmentSlotType.OffhandWeapon, new ItemCreator().CreateItem(item.Definition.id, itemLevel, false));
        }
        if (Affixes.Length > 0)
        {
            var affixes = new ItemBonusStats { statids = [.. Affixes], statValues = [.. Affixes.Select(static _ => 1f)] };
            worn.GetItemBySlot(EquipmentSlotType.Weapon)!.Set("ItemBonusStats", affixes.ToJson());
        }
    }
}
