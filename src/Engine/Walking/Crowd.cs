namespace Engine;

/// <summary>Everybody who walks on the ground, and how they avoid each other.</summary>
static class Crowd
{
    /// <summary>Others are noticed from this far.</summary>
    const float Sight = 2.2f;

    internal static readonly List<WalkAgent> Members = [];

    /// <summary>Sorted from west to east, so that only neighbours meet. Stays nearly sorted from step to step.</summary>
    static readonly List<WalkAgent> Row = [];
    static readonly List<(WalkAgent, WalkAgent)> Close = [];
    static int _step;
    public static float[] P = (Environment.GetEnvironmentVariable("P") ?? ".9 .9 .15 .5 1 .6 .2 .35 1").Split(' ').Select(float.Parse).ToArray();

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
                KeepRight(one, other, between / far, far, ground);
                KeepRight(other, one, between / -far, far, ground);
            }
        }
    }

    /// <summary>Whoever is ahead is passed on his left, clearly so when he comes the other way or stands.</summary>
    static void KeepRight(WalkAgent who, WalkAgent other, Vector2 towards, float far, Surface ground)
    {
        if (!who.IsWalking)
            return;
        float ahead = Vector2.Dot(towards, who.Way);
        if (ahead < .2f)
            return;
        var right = new Vector2(-who.Way.Y, who.Way.X);
        float strength = ahead * (Sight - far);
        if (!other.IsWalking)
            strength *= P[0] * PassingSide(who, other, right, Vector2.Dot(towards, right) > 0, ground);
        else
            strength *= Vector2.Dot(other.Way, who.Way) < 0 ? P[1] : P[2];
        who.Bend += right * strength;
    }

    /// <summary>1 to pass somebody who stands on the right, -1 on the left: the shorter way, unless there is a wall.</summary>
    static float PassingSide(WalkAgent who, WalkAgent other, Vector2 right, bool standsRight, Surface ground)
    {
        float side = standsRight ? -1 : 1;
        var spot = other.Place + right * (side * (who.Width + other.Width));
        return ground.Find(spot, who.AreaMask) >= 0 ? side : -side;
    }

    static void Go(WalkAgent walker, Surface ground)
    {
        if (!walker.IsWalking)
        {
            walker.Going = walker.Bend = default;
            return;
        }
        float speed = MathF.Min(walker.Wish.Length(), walker.Going.Length() + walker.Acceleration * Clock.StepLength);
        walker.Going = Vector2.Normalize(walker.Way + walker.Bend * MathF.Max(1 - walker.Stuck * P[8], 0)) * speed;
        walker.Place = ground.Slide(walker.Place, walker.Place + walker.Going * Clock.StepLength, walker.AreaMask);
        walker.Bend *= .5f;
    }

    static void Part(WalkAgent one, WalkAgent other, Surface ground)
    {
        var between = one.Place - other.Place;
        float room = one.Girth + other.Girth, far = between.LengthSquared();
        if (far >= room * room)
            return;
        far = MathF.Sqrt(far);
        var push = (far > 1e-3f ? between / far : Vector2.UnitX) * (room - far);
        push += new Vector2(push.Y, -push.X) * P[6];
        float share = one.AvoidancePriority == other.AvoidancePriority ? .5f : one.AvoidancePriority < other.AvoidancePriority ? .1f : .9f;
        one.Place = ground.Slide(one.Place, one.Place + push * share, one.AreaMask);
        other.Place = ground.Slide(other.Place, other.Place - push * (1 - share), other.AreaMask);
    }

    /// <summary>Whoever doesn't get on for half a second makes himself thin until he does.</summary>
    static void Watch(WalkAgent walker)
    {
        float got = Vector2.Dot(walker.Place - walker.Start, walker.Way);
        bool isStuck = walker.IsWalking && got < walker.Wish.Length() * Clock.StepLength * P[7];
        walker.Stuck = isStuck ? MathF.Min(walker.Stuck + Clock.StepLength, 1.5f) : MathF.Max(walker.Stuck - Clock.StepLength * .5f, 0);
        walker.Girth = walker.Width * Math.Clamp(1 - (walker.Stuck - P[3]) * P[4], P[5], 1);
    }
}
