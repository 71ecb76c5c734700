namespace Game;

/// <summary>Moves the attacker behind his target, or beside it if a wall or another fighter is in the way.</summary>
public sealed class ShadowStep : Component
{
    /// <summary>Free space between the attacker and his target, in metres.</summary>
    const float Gap = .45f;

    /// <summary>Directions in which a free place is searched, in degrees from straight behind the target.</summary>
    static readonly float[] Sides = [0, 50, -50, 100, -100];

    /// <summary>Effect that appears where the attacker vanishes.</summary>
    public Template? smoke;

    protected override void Started()
    {
        var data = Get<AttackCustomLogicData>()!.attackData;
        if (data.targetCharacter.OrNull()?.Get<WalkAgent>() is not { } victim || data.attackerCharacter.Get<WalkAgent>() is not { } rogue)
            return;
        var (from, centre) = (rogue.Transform.Position, victim.Transform.Position);
        foreach (float side in Sides)
        {
            var place = centre - Vector3.Transform(victim.Transform.Forward, Euler(0, side, 0)) * (victim.Radius + rogue.Radius + Gap);
            if (Ground.Ray(centre, place, out _) || IsTaken(place, rogue) || !rogue.Warp(place))
                continue;
            rogue.Transform.LookAt(centre with { Y = rogue.Transform.Position.Y });
            if (smoke is not null)
                Instantiate(smoke, from, Quaternion.Identity);
            return;
        }
    }

    static bool IsTaken(Vector3 place, WalkAgent rogue) => Character_InGame.allBodies.Exists(body =>
        body.IsRunning && body.Object != rogue.Object && FlatDistance(body.Transform.Position, place) < body.Radius + rogue.Radius);
}
