namespace Game;

/// <summary>Ids of the retire upgrades, named after what they change. The bonus is a percentage unless noted otherwise.</summary>
public static class RetireBonus
{
    public const int SkillDamage = 0;

    /// <summary>Upgrade that adds damage to warriors and rogues, in points.</summary>
    public const int FighterDamage = 1;

    /// <summary>Upgrade that adds damage to mages, in points.</summary>
    public const int MageDamage = 2;

    /// <summary>Upgrade that adds health, in points.</summary>
    public const int Health = 4;

    /// <summary>Upgrade that adds defence, in points.</summary>
    public const int Defence = 5;

    public const int CriticalDamage = 3, DodgeChance = 6, Healing = 7, Passives = 8, CriticalChance = 9, UltimateCharge = 10, MineYield = 11,
        Experience = 12, Medals = 13, AttackSpeed = 14, MovementSpeed = 15, SkillCooldown = 16, GoldChance = 17, GoldAmount = 18, ItemChance = 19;

    /// <summary>Upgrade that adds Diamonds to the reward of each contract.</summary>
    public const int ContractReward = 20;

    public const int CombineChance = 21, ForgeDiscount = 22;

    /// <summary>Upgrade that raises the highest forge level of mythic items.</summary>
    public const int MythicForgeLevels = 23;

    /// <summary>Returns the player's current bonus from the retire upgrade with this id.</summary>
    public static double Get(int id) => EventManager.GetRetireUpgradeValue(id, -1);

    /// <summary>
    /// Returns a hero's current bonus from the retire upgrade with this id. Returns 0 for heroes of other players, because their upgrades
    /// are unknown.
    /// </summary>
    public static double Get(int id, Character_Data hero) => hero.isOfAnotherPlayer ? 0 : Get(id);
}
