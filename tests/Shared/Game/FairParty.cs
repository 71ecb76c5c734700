namespace Game.Tests;

/// <summary>
/// Creates heroes like those that the simulated player has when he wins a dungeon for the first time. In the real game, that takes days.
/// </summary>
static class FairParty
{
    /// <summary>
    /// The party's rating by dungeon, as a share of the recommended rating. It is high at first, because the tutorials make the heroes
    /// strong. Later, the player enters a dungeon as soon as he can win it.
    /// </summary>
    static readonly Curve Share = new((0, 1.1f), (1, 1.35f), (2, 1.2f), (5, 1.08f), (14, 1.05f), (20, .92f), (30, .9f), (60, .85f));

    // Levels and rarities of the heroes, by dungeon. They come from the benchmark WholeCampaign, which lists them with "runs=1".
    static readonly Curve Level = new((0, 1), (4, 5), (9, 7), (17, 10), (28, 16), (39, 21), (50, 27), (61, 32), (72, 36));
    static readonly Curve HeroRarity = new((10, 0), (20, 1), (30, 2));

    // Average rarity of the equipment, by dungeon. It rises at dungeon 10, because Mage and Rogue get rare weapons for winning dungeon 9.
    static readonly Curve GearRarity = new((0, 0), (9, .4f), (10, .53f), (17, .9f), (28, 1.4f), (39, 1.8f), (50, 1.9f), (61, 2.2f), (72, 2.7f));

    /// <summary>
    /// Level of the equipment, as a share of the level that the dungeon drops.
    /// It is lower, because the items were found some dungeons earlier.
    /// </summary>
    const float ItemLevelShare = .85f;

    const int TutorialTrainings = 3;

    /// <summary>
    /// The simulated player's favourite skills, in the order in which he learns them. Further
    /// points go to the skill with the lowest level, but not to <see cref="OnlyOnTheWay"/>.
    /// </summary>
    public static readonly Dictionary<CharacterClass, string[]> Favourites = new()
    {
        [CharacterClass.Warrior] =
            ["Shield Bash", "Cleave", "Ember Strike", "Reaping Swing", "Leaping Slam", "Whirlwind", "Iron Skin", "Rallying Banner"],
        [CharacterClass.Mage] = ["Fire Bolt", "Frost Nova", "Mending Light", "Quick Thinking", "Kindling", "Falling Stars"],
        [CharacterClass.Rogue] = ["Twin Fangs", "Poisoned Edge", "Open Vein", "Shadow Step", "Dance of Knives", "Quick Hands"],
    };

    public static readonly string[] OnlyOnTheWay = ["Reaping Swing", "Leaping Slam", "Shadow Step"];

    /// <summary>
    /// Returns the classes in the party. The Warrior is alone at first. The
    /// first quest gives the player a Mage, and the second one a Rogue.
    /// </summary>
    public static CharacterClass[] Classes(int dungeon) =>
        [.. new[] { CharacterClass.Warrior, CharacterClass.Mage, CharacterClass.Rogue }.Take(dungeon + 1)];

    /// <param name="skills">
    /// Names of all skills that the hero knows, each at level 1. Null: the favourites of the hero's class, with all points spent.
    /// </param>
    /// <param name="build">
    /// Names of other favourites, the best first. A "+" marks skills that are only learned because others need them.
    /// </param>
    public static Character_Data Recruit(CharacterClass characterClass, DungeonData_SO dungeon, string[]? skills, string[]? build = null)
    {
        var rarity = (Rarity)(int)MathF.Round(HeroRarity.Evaluate(dungeon.id));
        var hero = new CharacterCreator().CreateCharacterForPurchase(characterClass, rarity, 1, 0, characterClass.ToString());
        EventManager.InitCharacterForPurchase(hero, null);
        int level = hero.levelData.currentLevel = (int)MathF.Round(Level.Evaluate(dungeon.id));
        EventManager.SetRequiredXpForNextLevelAtStart(hero);
        for (int step = dungeon.id < 10 ? TutorialTrainings : 5 * level; step > 0; step--)
            EventManager.Upgrade(hero);
        Teach(hero, skills, build);

        // The hero gets one new item after the other, and then all items are enhanced in turn, until he is strong enough.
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

    /// <param name="luck">
    /// Added to the average rarity before rounding down, from 0 to 1. So some slots get a higher rarity than others.
    /// </param>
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
