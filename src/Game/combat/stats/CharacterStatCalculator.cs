namespace Game;

/// <summary>
/// Calculates a hero's stats from rarity, level, training, items, passive skills and the player's retire upgrades. Must be on the same
/// object as the <see cref="UpgradeManager"/>.
/// </summary>
public sealed partial class CharacterStatCalculator : Component
{
    static readonly StatType[] AllStats = Enum.GetValues<StatType>();

    /// <summary>The active calculator, or null if there is none.</summary>
    public static CharacterStatCalculator? Current { get; private set; }

    protected override void Enabled()
    {
        Current = this;
        EventManager.OnCalculateCharacterStats += CalculateStats;
        EventManager.OnAddTimedItemBonusStatToStat += AddTimedItemBonusStatToStat;
        EventManager.OnRemoveTimedItemBonusStatFromStat += RemoveTimedItemBonusStatFromStat;
        EventManager.OnGetStatValueAfterUpgrade += GetStatValueAfterUpgrade;
        EventManager.OnGetCharacterStatForCompare += GetStatForCompare;
        EventManager.OnGetBaseHeroPower += GetBaseHeroPower;
    }

    protected override void Disabled()
    {
        Current = Current == this ? null : Current;
        EventManager.OnCalculateCharacterStats -= CalculateStats;
        EventManager.OnAddTimedItemBonusStatToStat -= AddTimedItemBonusStatToStat;
        EventManager.OnRemoveTimedItemBonusStatFromStat -= RemoveTimedItemBonusStatFromStat;
        EventManager.OnGetStatValueAfterUpgrade -= GetStatValueAfterUpgrade;
        EventManager.OnGetCharacterStatForCompare -= GetStatForCompare;
        EventManager.OnGetBaseHeroPower -= GetBaseHeroPower;
    }

    public void CalculateStats(Character_Data character)
    {
        CustomDebug.Log("Damage from equipment : " + GetTotalValueFromEquipments(StatType.Damage, character.equippedItems));
        foreach (var stat in AllStats)
            CalculateStat(stat, character);
    }

    /// <summary>
    /// Calculates a stat with everything that adds to it, including temporary bonuses from affixes, and writes it into the hero's record.
    /// </summary>
    public void CalculateStat(StatType stat, Character_Data character) =>
        character.GetStat(stat).value = GetStatIn(character.equippedItems, stat, character) + GetTimedPercentageOffset(character, stat);

    /// <summary>Returns the value that a stat would have with this equipment and without temporary bonuses.</summary>
    internal static double GetStatIn(CharacterEquippedItems gear, StatType stat, Character_Data hero) => stat switch
    {
        StatType.Damage or StatType.Defence or StatType.Health => CalculateMainStat(stat, hero, gear, GetTrainingValue(stat, hero)),
        // SumPercent must add floats: with doubles, the power shown to players could change slightly.
        StatType.CriticalStrikeChance => SumPercent(stat, hero, gear, Affix.CriticalChance, RetireBonus.CriticalChance) + 2.0,
        StatType.CriticalStrikeDamage => SumPercent(stat, hero, gear, Affix.CriticalDamage, RetireBonus.CriticalDamage) + 50.0,
        StatType.AttackSpeed => SumPercent(stat, hero, gear, Affix.AttackSpeed, RetireBonus.AttackSpeed) / 100.0 + 1,
        StatType.BlockChance => GetTotalValueFromPassives(stat, hero) + 2.0 + GetBonusStatFromItems(gear, Affix.BlockChance),
        StatType.DodgeChance => RetireBonus.Get(RetireBonus.DodgeChance, hero)
            + (GetTotalValueFromPassives(stat, hero) + 1.0 + GetBonusStatFromItems(gear, Affix.DodgeChance)),
        _ => throw new ArgumentOutOfRangeException(nameof(stat), stat, null),
    };

    // ------------------------------------------------------------ values for the hero screens

    /// <summary>
    /// Returns a stat as it would be with this item in the slot, or with an empty slot if the item is
    /// null. Only for damage, defence and health.
    /// </summary>
    public double GetStatForCompare(Character_Data character, Item? item, EquipmentSlotType slotType, StatType statType)
    {
        if (!IsMainStat(statType))
        {
            CustomDebug.LogError("Boyle bir stat bulunamadi");
            return 0;
        }
        return GetStatIn(character.equippedItems.With(item, slotType), statType, character);
    }

    /// <summary>
    /// Returns a stat as it would be after the next training. Training only changes damage, defence and
    /// health: for all other stats, this returns 0.
    /// </summary>
    public double GetStatValueAfterUpgrade(Character_Data characterData, StatType statType)
    {
        if (!IsMainStat(statType))
            return 0;
        var training = Get<UpgradeManager>()!;
        double trained = FindTraining(statType, characterData) is not { } upgrade ? 0 : statType switch
        {
            StatType.Damage => training.GetNextLevelDamageIncreaseValue(upgrade, characterData),
            StatType.Defence => training.GetNextLevelDefenceIncreaseValue(upgrade, characterData),
            _ => training.GetNextLevelHealthIncreaseValue(upgrade, characterData),
        };
        return CalculateMainStat(statType, characterData, characterData.equippedItems, trained);
    }

    /// <summary>Returns the hero's base power, which depends only on his rarity.</summary>
    public double GetBaseHeroPower(Character_Data character)
    {
        int rarity = (int)character.characterRarity;
        float item = MathF.Sqrt(rarity + 1) + 1, itemHealth = 10 * MathF.Sqrt(rarity + 1) + 10;
        double damage = Math.Round(Math.Round(item / 2.0) + item + rarity * rarity + 1);
        double health = Math.Round(Math.Round(itemHealth / 2.0) + itemHealth + 10 * rarity * rarity + 60);
        double defence = Math.Round(Math.Round(item / 2.0) + item + rarity * rarity);
        return Math.Truncate(damage + health / 10 + defence + 50 + 2 + 1);
    }

    // ------------------------------------------------------------ damage, defence and health

    /// <summary>
    /// Calculates damage, defence or health. The bonus for rarity counts twice: percentages raise it
    /// once, and it is added once more unchanged.
    /// </summary>
    static double CalculateMainStat(StatType stat, Character_Data hero, CharacterEquippedItems gear, double fromTraining)
    {
        int rarity = (int)hero.characterRarity;
        double ofRarity = rarity * rarity, ofLevel = hero.levelData.currentLevel * (rarity + 1.0);
        double percent = GetTotalValueFromPassives(stat, hero);
        double sum = GetTotalValueFromEquipments(stat, gear) + fromTraining;
        switch (stat)
        {
            case StatType.Damage:
                int bonus = hero.characterClass == CharacterClass.Mage ? RetireBonus.MageDamage : RetireBonus.FighterDamage;
                sum += ofRarity + ofLevel + RetireBonus.Get(bonus, hero);
                break;
            case StatType.Defence:
                sum += RetireBonus.Get(RetireBonus.Defence, hero) + ofRarity + ofLevel;
                percent += GetBonusStatFromItems(gear, Affix.Defence);
                break;
            default:
                ofRarity *= 10;
                sum += 60 + RetireBonus.Get(RetireBonus.Health, hero) + ofRarity + 5 * ofLevel;
                percent += GetBonusStatFromItems(gear, Affix.Health);
                break;
        }
        return Math.Round(ofRarity + sum + sum / 100 * percent);
    }

    static bool IsMainStat(StatType stat) => stat is StatType.Damage or StatType.Defence or StatType.Health;

    static double GetTrainingValue(StatType stat, Character_Data hero) => FindTraining(stat, hero)?.value ?? 0;

    static Upgrade? FindTraining(StatType stat, Character_Data hero)
    {
        var type = stat switch
        {
            StatType.Damage => UpgradeType.DamageIncrease,
            StatType.Health => UpgradeType.HealthIncrease,
            _ => UpgradeType.DefenseIncrease,
        };
        foreach (var upgrade in hero.upgrades)
        {
            if (upgrade.upgradeType == type)
                return upgrade;
        }
        return null;
    }

    // ------------------------------------------------------------ what adds to a stat

    static long GetTotalValueFromEquipments(StatType stat, CharacterEquippedItems gear)
    {
        long sum = 0;
        foreach (var slot in gear.slotsAndItems)
            sum += GetItemValue(stat, slot.item);
        return sum;
    }

    static int GetItemValue(StatType stat, Item? item) => item?.Get<int>(stat switch
    {
        StatType.Damage => "Damage",
        StatType.Health => "Health",
        _ => "Defence",
    }) ?? 0;

    /// <summary>
    /// Returns the bonus from passive skills in per cent. The hero's own passive skills with an element are
    /// left out, because they only raise the damage of attacks with that element.
    /// </summary>
    static float GetTotalValueFromPassives(StatType stat, Character_Data hero)
    {
        float sum = 0;
        foreach (var skill in hero.activePassiveSkills)
        {
            if (skill.skill_SO is Attack_Passive_SO { elementType: ElementType.NA } passive)
                sum += GetPassiveValue(stat, passive, skill.skillLevel);
        }
        foreach (var skill in hero.passiveSkillsFromOtherPartyMembers)
        {
            if (skill.skill_SO is Attack_Passive_SO passive)
                sum += GetPassiveValue(stat, passive, skill.skillLevel);
        }
        return sum == 0 ? 0 : sum + (float)RetireBonus.Get(RetireBonus.Passives, hero);
    }

    static float GetPassiveValue(StatType stat, Attack_Passive_SO passive, int level) =>
        passive.statType == stat ? passive.GetStatBonus(level) : 0;

    static float SumPercent(StatType stat, Character_Data hero, CharacterEquippedItems gear, int affix, int retireUpgrade) =>
        GetTotalValueFromPassives(stat, hero) + GetBonusStatFromItems(gear, affix) + (float)RetireBonus.Get(retireUpgrade, hero);

    static float GetBonusStatFromItems(CharacterEquippedItems gear, int affix) => gear.GetBonusStatValue(affix, 0, false);
}
