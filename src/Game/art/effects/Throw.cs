namespace Game;

/// <summary>Lets something fly from the attacker's hand to the effect, so that it arrives when the attack strikes by its clock.</summary>
public sealed class Throw : Component
{
    /// <summary>Seconds from the start of a move until the hand lets go.</summary>
    const float WindUp = .36f;

    public Impact impact;
    public Template thing;

    /// <summary>Metres above the straight way, in the middle of it.</summary>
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
