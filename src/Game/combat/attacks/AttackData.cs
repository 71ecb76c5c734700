namespace Game;

/// <summary>One use of an attack. It travels with the attack to its hits.</summary>
public sealed class AttackData
{
    /// <summary>The attacker's. None for what an affix lets loose: that has no move.</summary>
    public AnimatorController? animator;
    public Character_InGame attackerCharacter;

    /// <summary>Areas write each victim here before they hit him.</summary>
    public Character_InGame? targetCharacter;
    public Attack_Base_SO attack_SO;

    /// <summary>0 for basic attacks.</summary>
    public int skillLevel;
    public bool animate = true;
    public float attackSpeed = 1;

    /// <summary>Where the effect appears and how it is turned, in degrees. Zero: not chosen yet.</summary>
    public Vector3 position, rotation;

    /// <summary>Per cent of the skill's damage.</summary>
    public float effectiveness = 100;

    /// <summary>Unless it is 0, this replaces whatever the hit would do.</summary>
    public double overrideDamage;

    /// <summary>Factor on the damage of the status effect.</summary>
    public float statusEffectDamageBonus = 1;
    public bool forceStun;

    /// <summary>An ultimate has nobody in reach, so it happens where the attacker stands.</summary>
    public bool positionOnCharacter;

    /// <summary>Where the target stands; the attacker, if that is asked for or there is no target.</summary>
    public Vector3 Centre(bool onAttacker) => (onAttacker || targetCharacter == null ? attackerCharacter : targetCharacter!).Transform.Position;
}

static class Scatter
{
    /// <summary>Any place within the radius, at the same height.</summary>
    public static Vector3 Around(this Vector3 centre, float radius)
    {
        var way = Dice.InDisc() * radius;
        return centre + new Vector3(way.X, 0, way.Y);
    }
}
