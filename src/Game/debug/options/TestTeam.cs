namespace Game;

/// <summary>Creates a party whose heroes and equipment match an item level. It replaces the party in the camp.</summary>
sealed class TestTeam(int itemLevel)
{
    const int LastStage = 145;

    /// <summary>
    /// Thresholds for the rarities of heroes and items (see <see cref="RarityOf"/>). The last row whose item level isn't above the party's
    /// applies.
    /// </summary>
    static readonly (int from, int[] heroes, int[] items)[] Chances =
    [
        (int.MinValue, [0, 0, 0], [0, 0, 0, 0]),
        (10, [0, 0, 0], [0, 0, 0, 33]),
        (18, [0, 0, 0], [0, 0, 0, 60]),
        (25, [0, 20, 80], [0, 0, 20, 80]),
        (40, [0, 40, 60], [0, 0, 40, 60]),
        (50, [20, 50, 30], [0, 20, 50, 30]),
        (60, [50, 40, 10], [0, 50, 40, 10]),
        (78, [100, 0, 0], [0, 100, 0, 0]),
        (83, [100, 0, 0], [20, 100, 0, 0]),
        (91, [100, 0, 0], [50, 100, 0, 0]),
        (100, [100, 0, 0], [100, 0, 0, 0]),
    ];

    /// <summary>Class of the hero in each slot of the party, and the upper limit of the random number that decides his rarity.</summary>
    static readonly (CharacterClass kind, float highestRoll)[] Members =
        [(CharacterClass.Warrior, 99.9f), (CharacterClass.Rogue, 99.98f), (CharacterClass.Mage, 100)];

    /// <summary>Returns the skills for a slot: either the ultimates, or all attacks that aren't in a slot yet.</summary>
    public static List<Skill_Data> SkillsFor(Character_Data hero, int slot) => hero.skillDatas.FindAll(skill => slot == Skills.UltimateSlot
        ? skill.skillType == SkillType.Ultimate
        : skill.skillType is SkillType.Melee or SkillType.Ranged && !hero.selectedSkills.Contains(skill));

    public Rarity HeroRarity(float roll) => RarityOf(Chances.Last(row => row.from <= itemLevel).heroes, roll);

    public Rarity ItemRarity(float roll) => RarityOf(Chances.Last(row => row.from <= itemLevel).items, roll);

    public void Create()
    {
        var reference = GlobalVariables.Instance.allDungeons
            .OrderBy(dungeon => Math.Abs((long)dungeon.itemLevelToDrop - itemLevel)).ThenBy(static dungeon => dungeon.itemLevelToDrop)
            .FirstOrDefault();
        if (reference is null)
            return;
        if (EventManager.OnCharacterInSelectedGroupChanged is null)
            throw new InvalidOperationException("A team can only be created in the camp.");
        int stage = (int)Math.Clamp(itemLevel * 2.1, 0, LastStage);
        var team = Members
            .Select(member => new CharacterCreator().CreateCharacter(member.kind, HeroRarity(Dice.Range(0, member.highestRoll)), stage)).ToList();
        team.ForEach(static hero => EventManager.InitCharacterAfterGameStarted(hero, null));
        foreach (var (slot, hero) in team.Index())
            EventManager.CharacterInSelectedGroupChanged(hero, slot);
        team.ForEach(hero => hero.equippedItems.slotsAndItems.ForEach(slot => Equip(hero, slot.slotType)));
        team.ForEach(hero => EventManager.AddXp(hero, reference.GetEarnedXpAmount() * reference.id * Square((int)hero.characterRarity + 1) / 3));
        team.ForEach(Train);
        team.ForEach(Teach);
        team.ForEach(EventManager.CalculateCharacterStats);
        EventManager.SaveGame(SaveType.SaveAll);
    }

    /// <summary>
    /// Returns the rarity of the first threshold above the random number, or Common if there is none. The last threshold is for Rare, the
    /// one before it for Epic, and so on.
    /// </summary>
    static Rarity RarityOf(int[] thresholds, float roll)
    {
        int passed = Array.FindIndex(thresholds, threshold => threshold > roll);
        return passed < 0 ? Rarity.Common : (Rarity)(thresholds.Length - passed);
    }

    static int Square(int number) => number * number;

    void Equip(Character_Data hero, EquipmentSlotType slot)
    {
        var rarity = ItemRarity(Dice.Range(0f, 100));
        var filter = hero.equippedItems.FilterFor(slot);
        filter.SetRarityFilter(rarity);
        if (MyTools.Instance.GetItemsFromAllItemsWithFilter(filter) is not { Count: > 0 } candidates)
            return;
        var item = new ItemCreator().CreateAndAddItemToInventory(Dice.Pick(candidates).Name, itemLevel)!;
        hero.equippedItems.EquipItem(slot, item);
        EventManager.CharacterEquippedItemsChanged(hero, slot);
        Enhance(item, (int)rarity * (itemLevel / 4));
    }

    static void Enhance(Item item, int times)
    {
        if (item.Rarity() != Rarity.Mythic)
        {
            Upgrade(Math.Min(times, GameConstants.Instance.GetItemMaxEnhanceLevel(item) - item.Get<int>("Upgrade")));
            return;
        }
        // A new item already has its first level, so it needs one enhancement less.
        Upgrade(GameConstants.EnhancementsPerForgeLevel - 1);
        for (int forged = 0; forged < times / GameConstants.EnhancementsPerForgeLevel; forged++)
        {
            item.Set("ForgeLevelUpgradeLevel", item.Get<int>("ForgeLevelUpgradeLevel") + 1);
            Upgrade(GameConstants.EnhancementsPerForgeLevel);
        }

        void Upgrade(int levels)
        {
            for (int i = 0; i < levels; i++)
                EventManager.UpgradeItemLevel(item);
        }
    }

    void Train(Character_Data hero)
    {
        for (int step = 0; step < itemLevel * Square((int)hero.characterRarity + 2) / 2 && Training.Level(hero) < Training.Cap(hero); step++)
            EventManager.Upgrade(hero);
    }

    static void Teach(Character_Data hero)
    {
        for (int step = 0; step < hero.skillPoints; step++)
            EventManager.UpgradeSkill(hero, Dice.Pick(hero.skillDatas));
        for (int slot = 0; slot < hero.selectedSkills.Count; slot++)
        {
            if (SkillsFor(hero, slot).FindAll(static skill => skill.skillLevel != 0) is { Count: > 0 } learned)
                hero.selectedSkills[slot] = Dice.Pick(learned);
        }
    }
}
