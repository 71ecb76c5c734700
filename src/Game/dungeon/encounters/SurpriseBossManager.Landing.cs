namespace Game;

// Finds a place for the surprise boss to land, and stuns and pushes the heroes near it.
partial class SurpriseBossManager
{
    /// <summary>Distance in units below which two positions are too close to give a direction.</summary>
    const float TooClose = .01f;

    /// <summary>
    /// Predicts where the heroes will be after the given time, and finds a place to land among them. Returns false if no hero is alive.
    /// </summary>
    bool TryGetLandingSpot(float seconds, float bodyRadius, out Vector3 spot, out Quaternion facing)
    {
        (spot, facing) = (default, Quaternion.Identity);
        var places = CharacterInstantiator.LivingHeroes().ConvertAll(hero => PredictPosition(hero, seconds));
        if (places.Count == 0)
            return false;
        var centre = places.Aggregate(Vector3.Add) / places.Count;
        spot = HitFrom(centre) == places.Count && Ground.Nearest(centre, 1, out _)
            ? centre
            : places.OrderByDescending(HitFrom).ThenBy(place => FlatDistance(place, centre)).First();
        Ground.Nearest(spot, 2, out spot);
        spot = KeepAwayFromWalls(spot, bodyRadius);
        facing = FlatDistance(spot, centre) > .1f ? LookRotation((centre - spot) with { Y = 0 }) : Euler(0, Dice.Range(0f, 360f), 0);
        return true;

        int HitFrom(Vector3 point) => places.Count(place => FlatDistance(place, point) <= impactRadius);
    }

    static Vector3 PredictPosition(PlayableCharacter_Base hero, float seconds)
    {
        var place = hero.Transform.Position;
        if (seconds <= 0 || hero.Get<WalkAgent>() is not { IsEnabled: true, IsOnMesh: true, HasPath: true, IsStopped: false } agent)
            return place;
        float way = seconds * MathF.Max(hero.Get<CustomAgentController>()?.runSpeed ?? agent.Speed, agent.Velocity.Length());
        way = MathF.Min(way, MathF.Max(0, agent.RemainingDistance - agent.StoppingDistance));
        for (int i = agent.NextCorner; i < agent.Corners.Count && way > 0; i++)
        {
            var next = MoveTowards(place, agent.Corners[i], way);
            way -= Vector3.Distance(place, agent.Corners[i]);
            place = next;
        }
        return place;
    }

    static Vector3 KeepAwayFromWalls(Vector3 spot, float radius)
    {
        for (int move = 0; move < 3 && Ground.NearestEdge(spot, out var edge) && edge.Distance < radius; move++)
        {
            var away = (FlatDistance(spot, edge.Point) < TooClose ? edge.Normal : spot - edge.Point) with { Y = 0 };
            if (away.Length() < TooClose)
                break;
            Ground.Ray(spot, spot + Vector3.Normalize(away) * (radius - edge.Distance), out var reached);
            if (!Ground.Nearest(reached.Point, 1, out var moved))
                break;
            spot = moved;
        }
        return spot;
    }

    IEnumerator<Wait> KnockbackAndStun(Enemy_Base boss)
    {
        var impact = boss.Transform.Position;
        var stun = new Attack_Base_SO { Name = "SurpriseBossStun", statusEffect = StatusEffect.Stun, duration = stunDuration };
        List<(Body body, Vector3 start, Vector3 end)> pushes = [];
        foreach (var hero in CharacterInstantiator.LivingHeroes())
        {
            if (FlatDistance(hero.Transform.Position, impact) > impactRadius)
                continue;
            hero.ApplyStatusEffect(new() { attackerCharacter = boss, attack_SO = stun }, new(), StatusEffect.Stun);
            if (hero.Get<Body>() is { } body && TryGetPushEnd(body, impact, out var end))
                pushes.Add((body, body.Transform.Position, end));
        }
        for (float time = 0; pushes.Count > 0 && time < pushDuration;)
        {
            time += Clock.StepLength;
            float left = 1 - MathF.Min(1, time / pushDuration);
            foreach (var (body, start, end) in pushes)
                body.OrNull()?.MovePosition(Vector3.Lerp(start, end, 1 - left * left));
            yield return Wait.PhysicsStep;
        }
        yield return Wait.PhysicsStep;
        foreach (var (body, _, end) in pushes)
        {
            if (body != null && !Ground.Nearest(body.Transform.Position, .5f, out var _))
                (body.Velocity, body.Transform.Position) = (default, end);
        }
    }

    /// <summary>
    /// Finds where a body is after the push: <see cref="pushDistance"/> units from the impact, or nearer if the ground ends before that.
    /// Returns false if the body isn't pushed.
    /// </summary>
    bool TryGetPushEnd(Body body, Vector3 impact, out Vector3 end)
    {
        var place = end = body.Transform.Position;
        float distance = FlatDistance(place, impact);
        if (distance >= pushDistance || !Ground.Nearest(place, 1, out var start))
            return false;
        var away = distance < TooClose ? OnCircle(Dice.Range(0, MathF.Tau), 1) : (place - impact) with { Y = 0 } / distance;
        var goal = start + away * (pushDistance - distance);
        if (Ground.Ray(start, goal, out var edge))
            goal = edge.Point - away * MathF.Min(EnemySpawner.BodyRadius(body.Object, withoutAgent: .5f), edge.Distance);
        if (!Ground.Nearest(goal, 1, out end))
            return false;
        end.Y += place.Y - start.Y;
        return true;
    }
}
