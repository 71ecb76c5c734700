namespace Game;

/// <summary>Puts the attacker behind his target; beside it, where there is a wall or somebody else.</summary>
public sealed class ShadowStep : Component
{
    /// <summary>Metres between the two bodies.</summary>
    const float Gap = .45f;

    /// <summary>Degrees from straight behind, in the order in which they are tried.</summary>
    static readonly float[] Sides = [0, 50, -50, 100, -100];

    /// <summary>Shown where he vanishes.</summary>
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
