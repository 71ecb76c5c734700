namespace Engine;

/// <summary>Everybody who walks on the ground, and how they avoid each other.</summary>
static class Crowd
{
    /// <summary>Others are noticed from this far.</summary>
    const float Sight = 2.2f;

    /// <summary>Nobody makes himself thinner than this part of his width.</summary>
    const float Thinnest = .6f;

    internal static readonly List<WalkAgent> Members = [];

    /// <summary>Sorted from west to east, so that only neighbours meet.</summary>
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
        // Or the last who walked would keep their whole scene in memory.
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
                float touch = one.Width + other.Width + .2f;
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

    /// <summary>Whoever comes towards him is passed on the right, whoever stands on the shorter side.</summary>
    static void Avoid(WalkAgent who, WalkAgent other, Vector2 towards, float far, Surface ground)
    {
        // Somebody at the end of the path is the goal, not an obstacle.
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

    /// <summary>1 for the right, -1 for the left: the shorter way round, unless there is a wall.</summary>
    static float PassingSide(WalkAgent who, WalkAgent other, Vector2 towards, Surface ground)
    {
        var right = Right(who.Way);
        float side = Vector2.Dot(towards, right) > 0 ? -1 : 1;
        var spot = other.Place + right * (side * (who.Width + other.Width));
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
        // Whoever is stuck stops being polite.
        var way = Vector2.Normalize(walker.Way + Right(walker.Way) * (walker.Bend * MathF.Max(1 - walker.Stuck, 0)));
        float speed = walker.Going.Length();
        // Turning right round means starting anew; all else is a curve.
        if (Vector2.Dot(walker.Going, way) <= 0)
            speed = 0;
        else
            way = Vector2.Normalize(Vector2.Lerp(walker.Going / speed, way, .25f));
        walker.Going = way * MathF.Min(walker.Wish.Length(), speed + walker.Acceleration * Clock.StepLength);
        walker.Place = ground.Slide(walker.Place, walker.Place + walker.Going * Clock.StepLength, walker.AreaMask);
        // The next step adds what it sees: a bend builds up and fades over a few steps.
        walker.Bend *= .5f;
    }

    /// <summary>Seen from above, with x to the east and z to the north, a figure's right is what a map calls left.</summary>
    static Vector2 Right(Vector2 way) => new(-way.Y, way.X);

    static void Part(WalkAgent one, WalkAgent other, Surface ground)
    {
        var between = one.Place - other.Place;
        float room = one.Girth + other.Girth, far = between.LengthSquared();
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
    /// Whoever doesn't get on makes himself thin until he does. Going to and fro is no getting on:
    /// what counts is how the way left shrinks.
    /// </summary>
    static void Watch(WalkAgent walker)
    {
        float most = walker.Wish.Length() * Clock.StepLength;
        float got = Math.Clamp(walker.LeftBefore - walker.Left, most * -20, most);
        walker.Pace += (got - walker.Pace) * .2f;
        bool isStuck = walker.IsWalking && walker.Pace < most * .5f;
        walker.Stuck = isStuck ? MathF.Min(walker.Stuck + Clock.StepLength, 1.5f) : MathF.Max(walker.Stuck - Clock.StepLength * .5f, 0);
        walker.Girth = walker.Width * Math.Clamp(1.4f - walker.Stuck * 2, Thinnest, 1);
    }
}
