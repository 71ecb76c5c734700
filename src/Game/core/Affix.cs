namespace Game;

/// <summary>What the ordinary affixes give, by the ids that rules ask items for. Per cent, unless it says otherwise.</summary>
public static class Affix
{
    public const int GoldOfPiles = 1;

    /// <summary>Part of the item's own damage from the start.</summary>
    public const int WeaponDamage = 2;

    public const int Damage = 3, AttackSpeed = 4, CriticalChance = 5, CriticalDamage = 6, FireDamage = 7, ColdDamage = 8, LightningDamage = 9,
        PoisonDamage = 10, Health = 11;

    /// <summary>Of the whole health, each second.</summary>
    public const int Regeneration = 12;

    public const int HealOnAttack = 13, HealOnKill = 14, Healing = 15, Defence = 16, BlockChance = 17, DodgeChance = 18, FireResistance = 19,
        ColdResistance = 20, LightningResistance = 21, PoisonResistance = 22;

    /// <summary>Points for each enemy.</summary>
    public const int ExperienceOfEnemies = 23;

    public const int Experience = 24, Gold = 25, MovementSpeed = 26, SkillCooldown = 27, UltimateCharge = 28;
}
