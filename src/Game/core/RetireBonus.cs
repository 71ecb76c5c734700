namespace Game;

/// <summary>What the retire upgrades give, by their ids. Per cent, unless it says otherwise.</summary>
public static class RetireBonus
{
    public const int SkillDamage = 0;

    /// <summary>Points, for warriors and rogues.</summary>
    public const int FighterDamage = 1;

    /// <summary>Points.</summary>
    public const int MageDamage = 2, Health = 4, Defence = 5;

    public const int CriticalDamage = 3, DodgeChance = 6, Healing = 7, Passives = 8, CriticalChance = 9, UltimateCharge = 10, MineYield = 11,
        Experience = 12, Medals = 13, AttackSpeed = 14, MovementSpeed = 15, SkillCooldown = 16, GoldChance = 17, GoldAmount = 18, ItemChance = 19;

    /// <summary>Diamonds.</summary>
    public const int ContractReward = 20;

    public const int CombineChance = 21, ForgeDiscount = 22;

    /// <summary>Levels.</summary>
    public const int MythicForgeLevels = 23;

    /// <summary>What the player has of it now.</summary>
    public static double Get(int id) => EventManager.GetRetireUpgradeValue(id, -1);

    /// <summary>What this hero has of it. Nobody knows what other players have bought for theirs.</summary>
    public static double Get(int id, Character_Data hero) => hero.isOfAnotherPlayer ? 0 : Get(id);
}
