namespace Game;

/// <summary>Ids of the ordinary affixes, named after what they change. The bonus is a percentage unless noted otherwise.</summary>
public static class Affix
{
    public const int GoldOfPiles = 1;

    /// <summary>Affix that raises the damage of the item itself. The item's base damage already includes it.</summary>
    public const int WeaponDamage = 2;

    public const int Damage = 3, AttackSpeed = 4, CriticalChance = 5, CriticalDamage = 6, FireDamage = 7, ColdDamage = 8, LightningDamage = 9,
        PoisonDamage = 10, Health = 11;

    /// <summary>Affix that restores health each second, in per cent of full health.</summary>
    public const int Regeneration = 12;

    public const int HealOnAttack = 13, HealOnKill = 14, Healing = 15, Defence = 16, BlockChance = 17, DodgeChance = 18, FireResistance = 19,
        ColdResistance = 20, LightningResistance = 21, PoisonResistance = 22;

    /// <summary>Affix that adds experience for each killed enemy, in points.</summary>
    public const int ExperienceOfEnemies = 23;

    public const int Experience = 24, Gold = 25, MovementSpeed = 26, SkillCooldown = 27, UltimateCharge = 28;
}
