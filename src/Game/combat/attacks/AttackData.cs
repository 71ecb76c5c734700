namespace Game;

/// <summary>Describes one use of an attack, from its start to its hits.</summary>
public sealed class AttackData
{
    /// <summary>Animator of the attacker. Null for the extra attacks of affixes, which have no animation.</summary>
    public AnimatorController? animator;
    public Character_InGame attackerCharacter;

    /// <summary>The fighter to hit. An attack on an area sets this anew for each fighter in the area.</summary>
    public Character_InGame? targetCharacter;
    public Attack_Base_SO attack_SO;

    /// <summary>Level of the skill. 0 for basic attacks.</summary>
    public int skillLevel;
    public bool animate = true;
    public float attackSpeed = 1;

    /// <summary>Position of the effect. Zero until a position has been chosen.</summary>
    public Vector3 position;

    /// <summary>Rotation of the effect in degrees. Zero until a rotation has been chosen.</summary>
    public Vector3 rotation;

    /// <summary>Strength of this use, in per cent of the skill's normal damage.</summary>
    public float effectiveness = 100;

    /// <summary>Fixed damage that replaces the calculated one. 0 means that the damage is calculated as usual.</summary>
    public double overrideDamage;

    /// <summary>Factor on the damage of the status effect.</summary>
    public float statusEffectDamageBonus = 1;
    public bool forceStun;

    /// <summary>If true, the effect appears at the attacker's position. Set when an ultimate has no target in reach.</summary>
    public bool positionOnCharacter;

    /// <summary>
    /// Returns the position of the target. If <c>onAttacker</c> is true or there is no target, returns the attacker's position.
    /// </summary>
    public Vector3 Centre(bool onAttacker) => (onAttacker || targetCharacter == null ? attackerCharacter : targetCharacter!).Transform.Position;
}

static class Scatter
{
    /// <summary>Returns a random position within the radius, at the same height.</summary>
    public static Vector3 Around(this Vector3 centre, float radius)
    {
        var way = Dice.InDisc() * radius;
        return centre + new Vector3(way.X, 0, way.Y);
    }
}
