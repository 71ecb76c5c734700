namespace Game;

/// <summary>
/// Works out a hero's stats from its rarity, level, training, items, passive skills and the player's retire upgrades.
/// Sits beside the <see cref="UpgradeManager"/>.
/// </summary>
public sealed partial class CharacterStatCalculator : Component
{
    static readonly StatType[] AllStats = Enum.GetValues<StatType>();

    /// <summary>The one that answers; none while it is switched off.</summary>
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
        CustomDebug.Log("Damage from equipment : " + GetTotalValueFromEquipments(StatType.Damage, character));
        foreach (var stat in AllStats)
            CalculateStat(stat, character);
    }

    /// <summary>Training, items and the like, and on top what timed affixes give for the moment.</summary>
    public void CalculateStat(StatType stat, Character_Data character) =>
        character.GetStat(stat).value = stat switch
        {
            StatType.Damage or StatType.Defence or StatType.Health =>
                CalculateMainStat(stat, character, GetTotalValueFromEquipments(stat, character), GetTrainingValue(stat, character)),
            // Sums of percentages in single precision: the power that players see depends on it.
            StatType.CriticalStrikeChance => SumPercent(stat, character, Affix.CriticalChance, RetireBonus.CriticalChance) + 2.0,
            StatType.CriticalStrikeDamage => SumPercent(stat, character, Affix.CriticalDamage, RetireBonus.CriticalDamage) + 50.0,
            StatType.AttackSpeed => SumPercent(stat, character, Affix.AttackSpeed, RetireBonus.AttackSpeed) / 100.0 + 1,
            StatType.BlockChance => GetTotalValueFromPassives(stat, character) + 2.0 + GetBonusStatFromItems(character, Affix.BlockChance),
            StatType.DodgeChance => RetireBonus.Get(RetireBonus.DodgeChance, character)
                + (GetTotalValueFromPassives(stat, character) + 1.0 + GetBonusStatFromItems(character, Affix.DodgeChance)),
            _ => throw new ArgumentOutOfRangeException(nameof(stat), stat, null),
        } + GetTimedPercentageOffset(character, stat);

    // ------------------------------------------------------------ questions of the hero screens

    /// <summary>With the item in the slot; with none, as if the slot were empty. Only for damage, defence and health.</summary>
    public double GetStatForCompare(Character_Data character, Item? item, EquipmentSlotType slotType, StatType statType)
    {
        if (!IsMainStat(statType))
        {
            CustomDebug.LogError("Boyle bir stat bulunamadi");
            return 0;
        }
        long fromItems = GetTotalValueFromEquipmentsForCompare(statType, character, slotType, item);
        return CalculateMainStat(statType, character, fromItems, GetTrainingValue(statType, character));
    }

    /// <summary>After one more step of training, which changes only damage, defence and health.</summary>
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
        return CalculateMainStat(statType, characterData, GetTotalValueFromEquipments(statType, characterData), trained);
    }

    /// <summary>The power of an untrained hero of this rarity, in simple clothes.</summary>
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

    /// <summary>Rarity counts twice: in what the percentages raise, and beside it.</summary>
    static double CalculateMainStat(StatType stat, Character_Data hero, double fromItems, double fromTraining)
    {
        int rarity = (int)hero.characterRarity;
        double ofRarity = rarity * rarity, ofLevel = hero.levelData.currentLevel * (rarity + 1.0);
        double percent = GetTotalValueFromPassives(stat, hero);
        double sum = fromItems + fromTraining;
        switch (stat)
        {
            case StatType.Damage:
                int bonus = hero.characterClass == CharacterClass.Mage ? RetireBonus.MageDamage : RetireBonus.FighterDamage;
                sum += ofRarity + ofLevel + RetireBonus.Get(bonus, hero);
                break;
            case StatType.Defence:
                sum += RetireBonus.Get(RetireBonus.Defence, hero) + ofRarity + ofLevel;
                percent += GetBonusStatFromItems(hero, Affix.Defence);
                break;
            default:
                ofRarity *= 10;
                sum += 60 + RetireBonus.Get(RetireBonus.Health, hero) + ofRarity + 5 * ofLevel;
                percent += GetBonusStatFromItems(hero, Affix.Health);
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

    static long GetTotalValueFromEquipments(StatType stat, Character_Data hero)
    {
        long sum = 0;
        foreach (var slot in hero.equippedItems.slotsAndItems)
            sum += GetItemValue(stat, slot.item);
        return sum;
    }

    static long GetTotalValueFromEquipmentsForCompare(StatType stat, Character_Data hero, EquipmentSlotType slotType, Item? item)
    {
        long sum = 0;
        foreach (var slot in hero.equippedItems.slotsAndItems)
            sum += GetItemValue(stat, slot.slotType == slotType ? item : slot.item);
        return sum;
    }

    static int GetItemValue(StatType stat, Item? item) => item?.Get<int>(stat switch
    {
        StatType.Damage => "Damage",
        StatType.Health => "Health",
        _ => "Defence",
    }) ?? 0;

    /// <summary>In per cent. A hero's own passives of an element are for its attacks, not for its stats.</summary>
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
        passive.statType == stat ? passive.passiveBuffPercentage + passive.percentageIncreaseOnLevelUp * level : 0;

    static float SumPercent(StatType stat, Character_Data hero, int affix, int retireUpgrade) =>
        GetTotalValueFromPassives(stat, hero) + GetBonusStatFromItems(hero, affix) + (float)RetireBonus.Get(retireUpgrade, hero);

    static float GetBonusStatFromItems(Character_Data hero, int affix) => hero.equippedItems.GetBonusStatValue(affix, 0, false);
}
