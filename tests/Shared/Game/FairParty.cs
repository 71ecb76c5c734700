namespace Game.Tests;

/// <summary>The heroes that the simulated player has when he wins a dungeon for the first time, without the days that it takes him.</summary>
static class FairParty
{
    /// <summary>Of the rating that the map recommends, by dungeon. With the guide he is ahead of it; later he goes as soon as he can win.</summary>
    static readonly Curve Share = new((0, 1.1f), (1, 1.35f), (2, 1.2f), (5, 1.08f), (14, 1.05f), (20, .92f), (30, .9f), (60, .85f));

    // As the benchmark WholeCampaign lists them with "runs=1", by dungeon.
    static readonly Curve Level = new((0, 1), (4, 5), (9, 7), (17, 10), (28, 16), (39, 21), (50, 27), (61, 32), (72, 36));
    static readonly Curve HeroRarity = new((10, 0), (20, 1), (30, 2));

    // Mage and Rogue get their Rare weapons for winning dungeon 9.
    static readonly Curve GearRarity = new((0, 0), (9, .4f), (10, .53f), (17, .9f), (28, 1.4f), (39, 1.8f), (50, 1.9f), (61, 2.2f), (72, 2.7f));

    /// <summary>What he wears was found some dungeons before.</summary>
    const float ItemLevelShare = .85f;

    const int TrainingOfTheGuide = 3;

    /// <summary>In the order in which he learns them. Further points go to the lowest, but not to those that are only on the way.</summary>
    public static readonly Dictionary<CharacterClass, string[]> Favourites = new()
    {
        [CharacterClass.Warrior] =
            ["Shield Bash", "Cleave", "Ember Strike", "Reaping Swing", "Leaping Slam", "Whirlwind", "Iron Skin", "Rallying Banner"],
        [CharacterClass.Mage] = ["Fire Bolt", "Frost Nova", "Mending Light", "Quick Thinking", "Kindling", "Falling Stars"],
        [CharacterClass.Rogue] = ["Twin Fangs", "Poisoned Edge", "Open Vein", "Shadow Step", "Dance of Knives", "Quick Hands"],
    };

    public static readonly string[] OnlyOnTheWay = ["Reaping Swing", "Leaping Slam", "Shadow Step"];

    /// <summary>The Warrior goes alone at first. The first quest brings the Mage, and the second the Rogue.</summary>
    public static CharacterClass[] Classes(int dungeon) =>
        [.. new[] { CharacterClass.Warrior, CharacterClass.Mage, CharacterClass.Rogue }.Take(dungeon + 1)];

    /// <param name="skills">All that he knows, each at its first level. None for the favourites.</param>
    /// <param name="build">Favourites of another kind, the best first; after a "+" those that are only on the way.</param>
    public static Character_Data Recruit(CharacterClass characterClass, DungeonData_SO dungeon, string[]? skills, string[]? build = null)
    {
        var rarity = (Rarity)(int)MathF.Round(HeroRarity.Evaluate(dungeon.id));
        var hero = new CharacterCreator().CreateCharacterForPurchase(characterClass, rarity, 1, 0, characterClass.ToString());
        EventManager.InitCharacterForPurchase(hero, null);
        int level = hero.levelData.currentLevel = (int)MathF.Round(Level.Evaluate(dungeon.id));
        EventManager.SetRequiredXpForNextLevelAtStart(hero);
        for (int step = dungeon.id < 10 ? TrainingOfTheGuide : 5 * level; step > 0; step--)
            EventManager.Upgrade(hero);
        Teach(hero, skills, build);

        // He finds one piece after the other and then enhances them all, until he is as strong as he should be.
        double goal = Share.Evaluate(dungeon.id) * dungeon.GetVisualDifficulty() / Classes(dungeon.id).Length;
        var slots = hero.equippedItems.slotsAndItems.Where(static slot => slot.slotType != EquipmentSlotType.TwoHandedSecondHand).ToList();
        foreach (var (place, slot) in slots.Index().TakeWhile(_ => dungeon.id > 0 && IsWeak()))
            hero.equippedItems.EquipItem(slot.slotType, Find(characterClass, slot.slotType, dungeon, place / (float)slots.Count));
        var worn = hero.equippedItems.slotsAndItems.Select(static slot => slot.item).OfType<Item>().Distinct().ToList();
        for (int step = 0; dungeon.id > 0 && IsWeak(); step++)
            EventManager.UpgradeItemLevel(worn[step % worn.Count]);
        EventManager.CalculateCharacterStats(hero);
        return hero;

        bool IsWeak()
        {
            EventManager.CalculateCharacterStats(hero);
            return hero.GetHeroPower() < goal;
        }
    }

    static void Teach(Character_Data hero, string[]? wished, string[]? build)
    {
        string[] onlyOnTheWay = build is null ? OnlyOnTheWay : [.. build.Where(static name => name[0] == '+').Select(static name => name[1..])];
        build = build?.Select(static name => name.TrimStart('+')).ToArray() ?? Favourites[hero.characterClass];
        hero.skillPoints = hero.levelData.currentLevel;
        var skills = (wished ?? build).SelectMany(name => hero.skillDatas.Where(skill => skill.skillName == name)).ToList();
        for (int left = wished is null ? hero.skillPoints : skills.Count; left > 0; left--)
        {
            EventManager.UpgradeSkill(hero, skills.Where(skill => skill.skillLevel == 0 || !onlyOnTheWay.Contains(skill.skillName))
                .MinBy(static skill => skill.skillLevel)!);
        }
    }

    /// <param name="luck">From 0 to 1. Between two rarities, the lucky slots have the higher one.</param>
    static Item Find(CharacterClass characterClass, EquipmentSlotType slot, DungeonData_SO dungeon, float luck)
    {
        var wanted = new InventoryFilterClass();
        wanted.SetClassFilter(characterClass);
        wanted.SetItemTypeFilter(slot == EquipmentSlotType.OffhandWeapon ? ItemType.Weapon : Enum.Parse<ItemType>($"{slot}"));
        wanted.SetRarityFilter((Rarity)(int)(GearRarity.Evaluate(dungeon.id) + luck));
        var kind = Dice.Pick(MyTools.Instance.GetItemsFromItemListWithFilter(dungeon.dropListData.GetDefaultList(), wanted));
        return new ItemCreator().CreateItem(kind.id, (float)dungeon.itemLevelToDrop * ItemLevelShare, true)!;
    }
}
