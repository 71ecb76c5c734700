namespace Game;

/// <summary>One hit on its way. Every step of dealing and taking it rewrites <see cref="damage"/>.</summary>
public class DamageData
{
    static readonly IReadOnlyList<ElementType>[] Pure = [.. Enum.GetValues<ElementType>().Select(static element => new[] { element })];
    static readonly Stack<DamageData> Spare = [];

    public int damage;
    public bool isCrit;

    /// <summary>Above 0, what a tick of damage over time does in place of its own percentage.</summary>
    public float statusEffectDamagePercentageOverride;
    public CombatTextType combatTextType;

    /// <summary>None for taps and falls.</summary>
    public Character_InGame? damageDealer;
    public IReadOnlyList<ElementType> elementalTypes = [];
    public Action? killingBlowCallback;

    /// <summary>After every hit that was taken, also a dodged or a deadly one.</summary>
    public Action<DamageData>? damageDealtCallback;
    public Attack_Base_SO? attack_SO;

    /// <summary>Threat of one point of damage, and of the hit as such.</summary>
    public float threatMultiplier = 1, threatFlat;

    /// <summary>The elements of a hit that has just this one.</summary>
    public static IReadOnlyList<ElementType> Only(ElementType element) => Pure[(int)element];

    /// <summary>A blank one until the loan is disposed: a fight has dozens of hits a second, and nobody keeps one that has been taken.</summary>
    public static Loan Borrow(out DamageData hit) => new(hit = Spare.TryPop(out var spare) ? spare : new());

    public readonly struct Loan(DamageData hit) : IDisposable
    {
        public void Dispose()
        {
            (hit.damage, hit.isCrit, hit.statusEffectDamagePercentageOverride, hit.combatTextType) = (0, false, 0, CombatTextType.NA);
            (hit.damageDealer, hit.elementalTypes, hit.killingBlowCallback, hit.damageDealtCallback) = (null, [], null, null);
            (hit.attack_SO, hit.threatMultiplier, hit.threatFlat) = (null, 1, 0);
            Spare.Push(hit);
        }
    }
}

/// <summary>What a skill adds to a stat while it lasts.</summary>
public class ActiveBuff
{
    /// <summary>A fighter has one buff of each name at most.</summary>
    public string skillName;
    public StatType buffType;
    public float buffPercentage;
    public ElementType attackType;
}

/// <summary>How much of an element a fighter withstands.</summary>
public class ResistanceData
{
    public float resistancePercentage;
    public ElementType resistanceType;
}
