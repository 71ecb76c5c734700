namespace Engine;

/// <summary>Moves all figures that walk on the ground, and makes them avoid each other.</summary>
static class Crowd
{
    /// <summary>Distance in metres at which walkers notice each other.</summary>
    const float Sight = 2.2f;

    /// <summary>Smallest share of a walker's radius that is left while he is stuck. Thinner walkers get past each other.</summary>
    const float Thinnest = .6f;

    internal static readonly List<WalkAgent> Members = [];

    /// <summary>All walkers on the ground, sorted by x, so that only neighbours have to be compared.</summary>
    static readonly List<WalkAgent> Row = [];
    static readonly List<(WalkAgent, WalkAgent)> Close = [];
    static int _step;

    internal static void Step()
    {
        if (Members.Count == 0 || Ground.Surface is not { } ground)
            return;
        _step++;
        for (int i = 0; i < Members.Count; i++)
            Members[i].Prepare(ground, looksAgain: (_step + i) % 25 == 0);
        LineUp();
        Meet(ground);
        foreach (var walker in Row)
            Go(walker, ground);
        for (int pass = 0; pass < 2; pass++)
        {
            foreach (var (one, other) in Close)
                Part(one, other, ground);
        }
        for (int i = 0; i < Members.Count; i++)
        {
            Watch(Members[i]);
            Members[i].Finish(ground);
        }
        // Clears both lists, because the last walkers would otherwise keep their whole scene in memory.
        Row.Clear();
        Close.Clear();
    }

    internal static void Reset()
    {
        Members.Clear();
        Row.Clear();
        Close.Clear();
        _step = 0;
        Ground.Reset();
    }

    static void LineUp()
    {
        Row.Clear();
        foreach (var member in Members)
        {
            if (!member.IsOnMesh)
                continue;
            int place = Row.Count;
            Row.Add(member);
            for (; place > 0 && Row[place - 1].Place.X > member.Place.X; place--)
                Row[place] = Row[place - 1];
            Row[place] = member;
        }
    }

    static void Meet(Surface ground)
    {
        Close.Clear();
        for (int i = 0; i < Row.Count; i++)
        {
            var one = Row[i];
            for (int j = i + 1; j < Row.Count && Row[j].Place.X - one.Place.X < Sight; j++)
            {
                var other = Row[j];
                var between = other.Place - one.Place;
                float far = between.LengthSquared();
                if (far >= Sight * Sight)
                    continue;
                float touch = one.FullRadius + other.FullRadius + .2f;
                if (far < touch * touch)
                    Close.Add((one, other));
                if (!one.IsWalking && !other.IsWalking || far < 1e-6f)
                    continue;
                far = MathF.Sqrt(far);
                Avoid(one, other, between / far, far, ground);
                Avoid(other, one, between / -far, far, ground);
            }
        }
    }

    /// <summary>
    /// Bends a walker's path around another one: to the right if both walk, otherwise to the side that <see cref="PassingSide"/> returns.
    /// </summary>
    static void Avoid(WalkAgent who, WalkAgent other, Vector2 towards, float far, Surface ground)
    {
        // Ignores walkers at the end of the path or beyond it: they are usually the goal and not an obstacle.
        if (!who.IsWalking || far > who.Left - .3f)
            return;
        float ahead = Vector2.Dot(towards, who.Way);
        if (ahead < .2f)
            return;
        float strength = ahead * (Sight - far);
        if (!other.IsWalking)
            who.Bend += strength * .6f * PassingSide(who, other, towards, ground);
        else
            who.Bend += strength * (Vector2.Dot(other.Way, who.Way) < 0 ? .5f : .1f);
    }

    /// <summary>Returns 1 to pass on the right, -1 to pass on the left. This is the shorter way round, unless there is a wall.</summary>
    static float PassingSide(WalkAgent who, WalkAgent other, Vector2 towards, Surface ground)
    {
        var right = Right(who.Way);
        float side = Vector2.Dot(towards, right) > 0 ? -1 : 1;
        var spot = other.Place + right * (side * (who.FullRadius + other.FullRadius));
        return ground.Find(spot, who.AreaMask) >= 0 ? side : -side;
    }

    static void Go(WalkAgent walker, Surface ground)
    {
        if (!walker.IsWalking)
        {
            walker.Going = default;
            walker.Bend = 0;
            return;
        }
        // The longer a walker is stuck, the less his path bends around others. After a second, it doesn't bend at all.
        var way = Vector2.Normalize(walker.Way + Right(walker.Way) * (walker.Bend * MathF.Max(1 - walker.Stuck, 0)));
        float speed = walker.Going.Length();
        // A walker who turns by a right angle or more starts again from a speed of 0. Any smaller turn becomes a curve.
        if (Vector2.Dot(walker.Going, way) <= 0)
            speed = 0;
        else
            way = Vector2.Normalize(Vector2.Lerp(walker.Going / speed, way, .25f));
        walker.Going = way * MathF.Min(walker.Wish.Length(), speed + walker.Acceleration * Clock.StepLength);
        walker.Place = ground.Slide(walker.Place, walker.Place + walker.Going * Clock.StepLength, walker.AreaMask);
        // The bend is halved and not cleared, so that it builds up and fades over several steps.
        walker.Bend *= .5f;
    }

    /// <summary>Returns the direction to the right of a walker. On a map with x to the right and z up, it looks like his left.</summary>
    static Vector2 Right(Vector2 way) => new(-way.Y, way.X);

    static void Part(WalkAgent one, WalkAgent other, Surface ground)
    {
        var between = one.Place - other.Place;
        float room = one.CurrentRadius + other.CurrentRadius, far = between.LengthSquared();
        if (far >= room * room)
            return;
        far = MathF.Sqrt(far);
        var push = (far > 1e-3f ? between / far : Vector2.UnitX) * (room - far);
        push += new Vector2(push.Y, -push.X) * .4f;
        float share = one.AvoidancePriority == other.AvoidancePriority ? .5f : one.AvoidancePriority < other.AvoidancePriority ? .1f : .9f;
        one.Place = ground.Slide(one.Place, one.Place + push * share, one.AreaMask);
        other.Place = ground.Slide(other.Place, other.Place - push * (1 - share), other.AreaMask);
    }

    /// <summary>
    /// Makes a walker thinner while he is stuck. He is stuck if his remaining path gets shorter at less than half his wanted speed.
    /// </summary>
    static void Watch(WalkAgent walker)
    {
        float most = walker.Wish.Length() * Clock.StepLength;
        float got = Math.Clamp(walker.LeftBefore - walker.Left, most * -20, most);
        walker.Pace += (got - walker.Pace) * .2f;
        bool isStuck = walker.IsWalking && walker.Pace < most * .5f;
        walker.Stuck = isStuck ? MathF.Min(walker.Stuck + Clock.StepLength, 1.5f) : MathF.Max(walker.Stuck - Clock.StepLength * .5f, 0);
        walker.CurrentRadius = walker.FullRadius * Math.Clamp(1.4f - walker.Stuck * 2, Thinnest, 1);
    }
}
