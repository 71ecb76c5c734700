namespace Game;

/// <summary>Builds floors and walls from single stones. Neighbouring stones differ a little in height, depth or colour.</summary>
public static class Masonry
{
    const float Joint = .015f;

    /// <summary>Greatest height of a wall, in rows of bricks.</summary>
    const int MostCourses = 16;

    /// <summary>Adds one square stone of a floor, with the joint around it. The top of the stone is at about y = 0.</summary>
    public static void Paver(Shape into, float x, float z, float size, Colour colour, Random random)
    {
        // With narrow, deep or very dark joints, the lines between the stones would look dashed from far away.
        const float Gap = .032f, Depth = .7f, Below = -.014f;
        float RandomHeight() => random.Between(-.004f, .002f);
        // Add the stone before the joint, so that the graphics chip can skip the part of the joint below the stone.
        into.Quad(At(x + Gap, RandomHeight(), z + Gap), At(x + Gap, RandomHeight(), z + size - Gap),
            At(x + size - Gap, RandomHeight(), z + size - Gap), At(x + size - Gap, RandomHeight(), z + Gap), colour);
        into.Quad(At(x, Below, z), At(x, Below, z + size), At(x + size, Below, z + size), At(x + size, Below, z), colour.Shade(Depth));
    }

    /// <summary>Builds a floor of square stones.</summary>
    public static Shape Floor(float fromX, float fromZ, int columns, int rows, float size, Func<float, float, Colour> colour, Random random)
    {
        var floor = new Shape();
        for (int i = 0; i < columns * rows; i++)
        {
            float x = fromX + i / rows * size, z = fromZ + i % rows * size;
            Paver(floor, x, z, size, colour(x, z), random);
        }
        return floor;
    }

    /// <summary>Builds a wall along x.</summary>
    /// <param name="top">Returns the wall's height at each x, so that ruins can be uneven.</param>
    /// <param name="brick">Length, height and depth of a brick.</param>
    public static Shape Wall(float from, float to, Func<float, float> top, Vector3 brick, Func<Colour> colour, Random random)
    {
        var wall = new Shape();
        for (int course = 0; course < MostCourses; course++)
        {
            for (float x = from - course % 2 * brick.X / 2; x < to; x += brick.X)
            {
                float left = MathF.Max(x, from), right = MathF.Min(x + brick.X, to), y = course * brick.Y;
                if (right - left < .15f * brick.X || y + .6f * brick.Y > top((left + right) / 2))
                    continue;
                float depth = brick.Z / 2 + random.Between(0, .08f);
                wall.Box(At(left + Joint, y + Joint, -depth), At(right - Joint, y + brick.Y - Joint, depth), colour());
            }
        }
        return wall;
    }

    /// <summary>Builds a gate with a round arch and steps in front.</summary>
    /// <param name="half">Half the width of the opening.</param>
    /// <param name="spring">Height of the pillars on which the arch rests.</param>
    public static Shape Arch(float half, float spring, float depth, Func<Colour> colour, Random random)
    {
        var gate = new Shape();
        float front = depth / 2;
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            float x = side * (half + .52f);
            for (int course = 0; course < 6; course++)
            {
                float bulge = random.Between(0, .05f), height = spring / 6;
                Vector3 low = At(x - .5f - bulge, course * height + Joint, -front - bulge);
                Vector3 high = At(x + .5f + bulge, (course + 1) * height - Joint, front + bulge);
                gate.Box(low, high, colour());
            }
            gate.Box(At(x - .66f, 0, -front - .14f), At(x + .66f, .34f, front + .16f), Colour.Hex(0xa39bb2));
            gate.Box(At(x - .64f, spring, -front - .12f), At(x + .64f, spring + .26f, front + .14f), Colour.Hex(0xaaa2b8));
        }

        const int Wedges = 11;
        for (int i = 0; i < Wedges; i++)
        {
            bool keystone = i == Wedges / 2;
            float rise = keystone ? .22f : random.Between(0, .05f);
            float from = MathF.PI * (i + .04f) / Wedges, to = MathF.PI * (i + .96f) / Wedges;
            Vector3 Point(float angle, float radius, float z) => At(MathF.Cos(angle) * radius, spring + .26f + MathF.Sin(angle) * radius, z);
            float outer = half + .82f + rise;
            Vector3[] Side(float z) => [Point(from, half, z), Point(from, outer, z), Point(to, outer, z), Point(to, half, z)];
            var stone = keystone ? Colour.Hex(0xc2b8cc) : colour();
            gate.Skin((_, _) => stone, Side(-front), Side(front + rise));
        }
        for (int step = 0; step < 3; step++)
        {
            float wide = half + .1f + step * .22f, edge = front + (step + 1) * .42f;
            gate.Box(At(-wide, 0, edge - .62f), At(wide, .42f - step * .14f, edge), Colour.Hex(step % 2 == 0 ? 0x8f88a0u : 0x9d95ac));
        }
        return gate;
    }

    /// <summary>Builds a gate of pointed iron bars with cross bars.</summary>
    /// <param name="half">Half the width of the gate.</param>
    /// <param name="top">Returns the height of the upper end of the bar at x.</param>
    public static Shape Portcullis(float half, float bottom, Func<float, float> top, int bars, Colour colour)
    {
        var gate = new Shape();
        for (int i = 0; i < bars; i++)
        {
            float x = half * ((i + .5f) * 2 / bars - 1);
            gate.Add(new Shape().Loft(colour, 4, 2, (bottom - .14f, .01f, .01f), (bottom, .07f, .07f), (top(x), .07f, .07f)), Move(x, 0, 0));
        }
        for (float y = bottom + .35f; y < top(half * .8f); y += .75f)
            gate.Box(At(-half, y, -.06f), At(half, y + .1f, .06f), colour);
        return gate;
    }

    /// <summary>Builds the round stand for a hero: two steps, a gold rim, and an inlay that glows in the colour of the rarity.</summary>
    public static Shape Dais(float radius, Colour rarity)
    {
        const int Stones = 20;
        var glow = rarity with { A = 0 };
        var gold = Colour.Hex(0xe8b040);
        var dais = new Shape();
        void Step(float low, float high, float outer, Colour colour)
        {
            for (int i = 0; i < Stones; i++)
            {
                float from = MathF.Tau * i / Stones + .01f, to = MathF.Tau * (i + 1) / Stones - .01f;
                Vector3[] Side(float y, float edge) =>
                    [OnCircle(to, outer * .5f, y), OnCircle(from, outer * .5f, y), OnCircle(from, edge, y), OnCircle(to, edge, y)];
                var stone = colour.Shade(i % 2 == 0 ? .93f : 1.07f);
                dais.Skin((_, _) => stone, Side(low, outer), Side(high, outer - .02f));
            }
        }

        Step(-.38f, -.2f, radius * 1.22f, Colour.Hex(0x50487a));
        Step(-.2f, 0, radius, Colour.Hex(0x665c90));
        dais.Band(0, radius * .6f, Colour.Hex(0x473a74), .004f).Band(radius * .66f, radius * .74f, glow, .006f);
        dais.Band(radius * .56f, radius * .6f, gold, .008f).Band(radius * .9f, radius * .985f, gold, .006f);
        dais.Band(radius * 1.07f, radius * 1.13f, glow, -.194f);
        float lip = radius + .02f;
        dais.Loft(Colour.Hex(0xc8923a), 40, 2, (-.07f, radius, radius), (-.045f, lip, lip),
            (-.02f, lip, lip), (-.002f, radius * .99f, radius * .99f));
        for (int i = 0; i < 8; i++)
        {
            var mark = new Shape().Plate(glow, glow, .006f, .004f, [new(-.05f, 0), new(0, .07f), new(.05f, 0), new(0, -.07f)]);
            dais.Add(mark, TurnX(-90) * Move(0, .008f, radius * .82f) * TurnY(i * 45 + 22));
        }
        return dais;
    }
}
