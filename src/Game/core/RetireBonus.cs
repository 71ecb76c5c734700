namespace Game;

/// <summary>Ids of the retire upgrades, named after what they raise. Values are in per cent unless noted otherwise.</summary>
public static class RetireBonus
{
    public const int SkillDamage = 0;

    /// <summary>Extra damage of warriors and rogues, in points.</summary>
    public const int FighterDamage = 1;

    /// <summary>Extra damage of mages, health and defence, in points.</summary>
    public const int MageDamage = 2, Health = 4, Defence = 5;

    public const int CriticalDamage = 3, DodgeChance = 6, Healing = 7, Passives = 8, CriticalChance = 9, UltimateCharge = 10, MineYield = 11,
        Experience = 12, Medals = 13, AttackSpeed = 14, MovementSpeed = 15, SkillCooldown = 16, GoldChance = 17, GoldAmount = 18, ItemChance = 19;

    /// <summary>Extra Diamonds for each contract.</summary>
    public const int ContractReward = 20;

    public const int CombineChance = 21, ForgeDiscount = 22;

    /// <summary>Extra forge levels that mythic items can reach.</summary>
    public const int MythicForgeLevels = 23;

    /// <summary>Returns the player's current bonus from an upgrade.</summary>
    public static double Get(int id) => EventManager.GetRetireUpgradeValue(id, -1);

    /// <summary>
    /// Returns a hero's current bonus from an upgrade. For heroes of other players it is 0, because their upgrades are unknown.
    /// </summary>
    public static double Get(int id, Character_Data hero) => hero.isOfAnotherPlayer ? 0 : Get(id);
}
