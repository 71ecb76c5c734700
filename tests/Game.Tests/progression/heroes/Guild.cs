namespace Game.Tests;

/// <summary>A small game for tests of heroes: three classes with short skill trees, and the managers that heroes need.</summary>
sealed class Guild : IDisposable
{
    public Guild()
    {
        Tables.rarityCharacterMaxLevels = [50, 60, 70, 80, 100];
        Tables.modularCharacters = [new() { ID = 1, gender = Gender.Male }, new() { ID = 2, gender = Gender.Female }];
        Tables.characterNames = new() { characterNames = [.. GearRules.Classes.SelectMany(_ => new[] { Gender.Male, Gender.Female }, Names)] };
        Tables.characterEquipmentSlots = [.. GearRules.Classes.Select(Slots)];
        Tables.equipmentSlotTypeItemTypeByCharacterClasses =
        [
            new() { slotType = EquipmentSlotType.Weapon, itemType = ItemType.Weapon, characterClassess = [.. GearRules.Classes] },
            new() { slotType = EquipmentSlotType.Misc, itemType = ItemType.Misc, characterClassess = [.. GearRules.Classes] },
        ];
        Tables.itemCategoryNamesByEnums.Add(new() { itemType = ItemType.Weapon, itemCategoryName = "Sword" });
        State.skillDatas = [.. GearRules.Classes.Select(characterClass => new SkillDatas_SO { characterClass = characterClass })];

        foreach (var (characterClass, items) in Character_Initer.StartingItems)
        {
            foreach (uint id in items)
                Smithy.Define($"Starting Item {id}", characterClass: characterClass, damage: 5).id = id;
        }

        EventManager.OnAddNotification += (type, amount, id) => Badges.Add((type, amount, (int)id));
        EventManager.OnSaveGame += Saves.Add;
        EventManager.OnGetCurrentTutorialStep += () => TutorialStep;
        EventManager.OnGetMainQuest += () => Quest;
        House.Add<CurrencyManager>();
        House.Add<UpgradeManager>();
        House.Add<CharacterStatCalculator>();
        House.Add<CharacterLevelManager>();
        House.Add<SkillsManager>();
        House.Add<OfflineEarningsManager>();
        Retired = House.Add<RetireManager>();
        Initer = House.Add<Character_Initer>();
    }

    public Smithy Smithy { get; } = new();

    public GlobalVariables State => Smithy.Game.State;

    public GameConstants Tables => Smithy.Tables;

    /// <summary>The object that has all managers as components.</summary>
    public SceneObject House { get; } = new("House", new SceneObject("Managers").Transform);

    public RetireManager Retired { get; }

    public Character_Initer Initer { get; }

    public List<(InGameNotificationType Type, int Amount, int Hero)> Badges { get; } = [];

    public List<SaveType> Saves { get; } = [];

    public Tutorial_SO? TutorialStep { get; set; }

    public MainQuest? Quest { get; set; }

    /// <summary>Creates a hero whose skills and stats are ready. He wears nothing.</summary>
    public Character_Data Hero(CharacterClass characterClass = CharacterClass.Warrior, Rarity rarity = Rarity.Common)
    {
        var hero = new CharacterCreator().CreateCharacter(characterClass, rarity, -1);
        Initer.InitCharacterForInspection(hero);
        return hero;
    }

    /// <summary>Adds a skill to the tree of a class. Heroes who were created earlier don't get it.</summary>
    public Skill_Data_SO Teach(
        int id, Attack_Base_SO attack, SkillType type = SkillType.Melee, CharacterClass characterClass = CharacterClass.Warrior)
    {
        var skill = new Skill_Data_SO
        {
            skillId = id,
            requiredPointsToUpgrade = 1,
            skill_SO = attack,
            skillType = type,
            isUltimate = type == SkillType.Ultimate,
        };
        State.skillDatas.Find(tree => tree.characterClass == characterClass)!.attacks.Add(skill);
        return skill;
    }

    /// <summary>Adds a Legacy upgrade. Its value is its level times <paramref name="valuePerLevel"/>.</summary>
    public RetireUpgrade_SO OfferUpgrade(int id, double valuePerLevel, int maxLevel = 100)
    {
        var upgrade = new RetireUpgrade_SO
        {
            ID = id,
            valueIncrease = valuePerLevel,
            valueCalculationFormula = CalculationFormula.Addition,
            priceCalculationFormula = CalculationFormula.Addition,
            maxLevel = maxLevel,
        };
        Tables.retireUpgrades.Add(upgrade);
        return upgrade;
    }

    public void Dispose() => Smithy.Dispose();

    static CharacterNames Names(CharacterClass characterClass, Gender gender) =>
        new() { characterClass = characterClass, gender = gender, names = [$"{gender}"], surnames = [$"{characterClass}"] };

    static CharacterEquipmentSlots_SO Slots(CharacterClass characterClass) => new()
    {
        characterClass = characterClass,
        equipmentSlots =
        [
            EquipmentSlotType.Weapon, EquipmentSlotType.Chest, EquipmentSlotType.Boots, EquipmentSlotType.Misc,
            MyTools.Instance.GetOffhandSlotTypeOfCharacterClass(characterClass),
        ],
    };
}
