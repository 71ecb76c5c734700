namespace Game;

/// <summary>Describes one hit. Each step of the calculation changes <see cref="damage"/>.</summary>
public class DamageData
{
    static readonly IReadOnlyList<ElementType>[] Singles = [.. Enum.GetValues<ElementType>().Select(static element => new[] { element })];
    static readonly Stack<DamageData> Pool = [];

    public int damage;
    public bool isCrit;

    /// <summary>Damage of each tick of a status effect, in per cent of this hit. If 0, the usual percentage is used.</summary>
    public float statusEffectDamagePercentageOverride;
    public CombatTextType combatTextType;

    /// <summary>The attacker. Null if no fighter deals the damage, for example if the player taps an enemy.</summary>
    public Character_InGame? damageDealer;
    public IReadOnlyList<ElementType> elementalTypes = [];
    public Action? killingBlowCallback;

    /// <summary>Called after the hit, even if it was dodged or deadly.</summary>
    public Action<DamageData>? damageDealtCallback;
    public Attack_Base_SO? attack_SO;

    /// <summary>Threat for each point of damage.</summary>
    public float threatMultiplier = 1;

    /// <summary>Threat for the hit itself, no matter how much damage it does.</summary>
    public float threatFlat;

    /// <summary>Returns a list that contains only this element. The same list is returned each time.</summary>
    public static IReadOnlyList<ElementType> Only(ElementType element) => Singles[(int)element];

    /// <summary>
    /// Takes an empty hit from a pool. Disposing of the loan puts the hit back, so nothing may keep a reference to the hit.
    /// </summary>
    public static Loan Borrow(out DamageData hit) => new(hit = Pool.TryPop(out var spare) ? spare : new());

    public readonly struct Loan(DamageData hit) : IDisposable
    {
        public void Dispose()
        {
            (hit.damage, hit.isCrit, hit.statusEffectDamagePercentageOverride, hit.combatTextType) = (0, false, 0, CombatTextType.NA);
            (hit.damageDealer, hit.elementalTypes, hit.killingBlowCallback, hit.damageDealtCallback) = (null, [], null, null);
            (hit.attack_SO, hit.threatMultiplier, hit.threatFlat) = (null, 1, 0);
            Pool.Push(hit);
        }
    }
}

/// <summary>A bonus to a stat, from a skill or from the rage of a boss.</summary>
public class ActiveBuff
{
    /// <summary>Name of the buff's source. A fighter has at most one buff from each source.</summary>
    public string skillName;
    public StatType buffType;
    public float buffPercentage;
    public ElementType attackType;
}

public class ResistanceData
{
    public float resistancePercentage;
    public ElementType resistanceType;
}
