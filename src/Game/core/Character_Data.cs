namespace Game;

public sealed class CharacterLevelData
{
    public int currentLevel = 1;

    /// <summary>Gathered since the last level.</summary>
    public float currentXpAmount;
    public int requiredXpAmountToLevelUp;
    public int maxLevel;
}

/// <summary>A hero.</summary>
public class Character_Data
{
    /// <summary>Unique among the player's heroes.</summary>
    public int characterId;

    /// <summary>It only stands here to be looked at. Nothing that this player has earned counts for it.</summary>
    public bool isOfAnotherPlayer;
    public CharacterClass characterClass;
    public CharacterLevelData levelData = new();

    /// <summary>Not spent yet.</summary>
    public int skillPoints = 1;

    /// <summary>Completed dungeons when the hero was found, plus 1.</summary>
    public float stageCharacterCreatedAt = 1;

    /// <summary>First name and surname with a line break between them.</summary>
    public string characterName;
    public Rarity characterRarity;

    /// <summary>Place in the list of looks, from 1.</summary>
    public int modularCharacterId;
    public int skillResetUsedAmount;

    /// <summary>One for each kind of training.</summary>
    public List<Upgrade> upgrades = [];

    /// <summary>One for each kind of stat.</summary>
    public List<Stat> stats = [];

    /// <summary>The whole skill tree, learned or not.</summary>
    public List<Skill_Data> skillDatas = [];

    /// <summary>Four slots, the last one for the ultimate.</summary>
    public List<Skill_Data?> selectedSkills = [null, null, null, null];
    public List<Skill_Data> activePassiveSkills = [];
    public List<Skill_Data> passiveSkillsFromOtherPartyMembers = [];
    public CharacterEquippedItems equippedItems = new();

    /// <summary>As the hero was saved last.</summary>
    internal CharacterSaveData? description;

    public int CharacterId => characterId;
    public CharacterClass CharacterClass => characterClass;

    public void SetCharacterId(int id) => characterId = id;

    public double GetStatValue(StatType statType) => GetStat(statType).value;

    public Stat GetStat(StatType statType)
    {
        foreach (var stat in stats)
        {
            if (stat.statType == statType)
                return stat;
        }
        throw new InvalidOperationException($"{characterName} has no {statType}; give the hero its stats first.");
    }

    /// <summary>The power that heroes of this rarity start from.</summary>
    public double GetBaseHeroPower() => EventManager.GetBaseHeroPower(this);

    /// <summary>The one number that heroes are compared by, always whole.</summary>
    public double GetHeroPower() => GetHeroPower(static stat => stat.value);

    /// <summary>What it would be if the stats had these values.</summary>
    public double GetHeroPower(Func<Stat, double> valueOf)
    {
        double power = 0;
        foreach (var stat in stats)
            power += stat.statType == StatType.Health ? valueOf(stat) / 10 : valueOf(stat);

        // Each skill adds to what those before it have made of the stats.
        foreach (var skill in skillDatas)
            power += power / 100 * skill.skillLevel;

        // How much one per cent of each bonus is worth. Fixed: players know their heroes by this number.
        double percent = power / 100;
        power += percent * RetireBonus.Get(RetireBonus.SkillDamage, this) / 7;
        power += percent * RetireBonus.Get(RetireBonus.CriticalDamage, this) / 12;
        power += percent * RetireBonus.Get(RetireBonus.DodgeChance, this) / 3;
        power += percent * RetireBonus.Get(RetireBonus.CriticalChance, this) * .25;
        power += percent * RetireBonus.Get(RetireBonus.UltimateCharge, this) / 10;
        power += percent * RetireBonus.Get(RetireBonus.AttackSpeed, this) / 3;
        power += percent * RetireBonus.Get(RetireBonus.SkillCooldown, this) / 3;
        return (int)power;
    }
}
