namespace Game;

/// <summary>
/// Makes an object fly from the attacker's hand to the effect. The object arrives when the attack hits. The attack must have a fixed hit
/// time.
/// </summary>
public sealed class Throw : Component
{
    /// <summary>Seconds before the hand lets go of the object.</summary>
    const float WindUp = .36f;

    public Impact impact;
    public Template thing;

    /// <summary>Greatest height of the flight above the straight line, in metres.</summary>
    public float arc;

    SceneObject? _flying;
    Vector3 _from;
    float _passed;

    protected override void Frame()
    {
        _passed += Clock.Delta;
        if (impact.HasLanded || impact.attackData is not { attack_SO: Attack_Particle_SO attack } data)
        {
            IsEnabled = false;
            return;
        }
        if (_passed < WindUp || _flying is null && data.attackerCharacter == null)
            return;
        if (_flying is null)
        {
            _from = data.attackerCharacter.characterLimbs!.rightHand.Transform.Position;
            _flying = Instantiate(thing, _from, Quaternion.Identity);
        }
        float share = MathF.Min((_passed - WindUp) / (attack.hitTime - WindUp), 1);
        _flying.Transform.Position = Vector3.Lerp(_from, Transform.Position + Vector3.UnitY * .4f, share)
            + Vector3.UnitY * (4 * arc * share * (1 - share));
        _flying.Transform.Rotation = Euler(share * 540, 0, share * 200);
    }

    protected override void Disabled() => Destroy(_flying);
}
