namespace Game;

public sealed class CharacterLevelData
{
    public int currentLevel = 1;

    /// <summary>Experience gained since the last level-up.</summary>
    public float currentXpAmount;
    public int requiredXpAmountToLevelUp;
    public int maxLevel;
}

/// <summary>A hero with level, skills, stats and equipment.</summary>
public class Character_Data
{
    /// <summary>The hero's id, unique among the player's heroes.</summary>
    public int characterId;

    /// <summary>
    /// Whether the hero belongs to another player. The player's own retire upgrades don't apply to such heroes.
    /// </summary>
    public bool isOfAnotherPlayer;
    public CharacterClass characterClass;
    public CharacterLevelData levelData = new();

    /// <summary>Skill points that the hero can still spend.</summary>
    public int skillPoints = 1;

    /// <summary>Position in the campaign at which the hero counts as found. Only used to migrate saves of older versions.</summary>
    public float stageCharacterCreatedAt = 1;

    /// <summary>Usually a first name and a surname, separated by a line-break tag.</summary>
    public string characterName;
    public Rarity characterRarity;

    /// <summary>Id of the hero's look in <see cref="GameConstants.modularCharacters"/>.</summary>
    public int modularCharacterId;
    public int skillResetUsedAmount;

    /// <summary>The hero's training, with one entry for each kind.</summary>
    public List<Upgrade> upgrades = [];

    /// <summary>The hero's stats, with one entry for each type. Empty until the hero is initialised.</summary>
    public List<Stat> stats = [];

    /// <summary>All skills of the hero's skill tree, learned or not.</summary>
    public List<Skill_Data> skillDatas = [];

    /// <summary>The skills that the hero uses. The last of the four slots is for the ultimate; an empty slot is null.</summary>
    public List<Skill_Data?> selectedSkills = [null, null, null, null];
    public List<Skill_Data> activePassiveSkills = [];
    public List<Skill_Data> passiveSkillsFromOtherPartyMembers = [];
    public CharacterEquippedItems equippedItems = new();

    /// <summary>The hero's record from the last save. The next save uses it again if the hero hasn't changed.</summary>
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

    /// <summary>Returns the hero's base rating, which depends only on his rarity.</summary>
    public double GetBaseHeroPower() => EventManager.GetBaseHeroPower(this);

    /// <summary>Returns the hero's rating, by which heroes are compared. Fractions are cut off.</summary>
    public double GetHeroPower() => GetHeroPower(static stat => stat.value);

    /// <summary>Returns the rating that the hero would have if his stats had the values from <paramref name="valueOf"/>.</summary>
    public double GetHeroPower(Func<Stat, double> valueOf)
    {
        double power = 0;
        foreach (var stat in stats)
            power += stat.statType == StatType.Health ? valueOf(stat) / 10 : valueOf(stat);

        // Each skill adds 1% per level to the sum so far, including what earlier skills added.
        foreach (var skill in skillDatas)
            power += power / 100 * skill.skillLevel;

        // How much each bonus counts for the rating. Don't change these numbers: players know the ratings of their heroes.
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
