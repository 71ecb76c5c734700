namespace Game;

/// <summary>Ground made of uneven triangles, and the small things that grow on it.</summary>
public static class Terrain
{
    /// <param name="step">Width of a triangle. About .8 reads as painted; smaller looks noisy.</param>
    /// <param name="only">Leaves out what nobody sees.</param>
    public static Shape Field(float fromX, float fromZ, float toX, float toZ, float step,
        Func<float, float, float> height, Func<Vector3, Colour> paint, Func<Vector3, bool>? only = null)
    {
        const float Unevenness = .28f;
        Vector3 Point(int column, int row)
        {
            float x = fromX + column * step, z = fromZ + row * step;
            var shift = Jitter(At(x, 0, z)) * Unevenness * step;
            return At(x + shift.X, height(x + shift.X, z + shift.Z), z + shift.Z);
        }

        var ground = new Shape();
        void Face(Vector3 a, Vector3 b, Vector3 c)
        {
            var middle = (a + b + c) / 3;
            if (only == null || only(middle))
                ground.Triangle(a, b, c, paint(middle));
        }
        for (int i = 0; i < (toX - fromX) / step; i++)
        {
            for (int j = 0; j < (toZ - fromZ) / step; j++)
            {
                Vector3 a = Point(i, j), b = Point(i, j + 1), c = Point(i + 1, j + 1), d = Point(i + 1, j);
                // The diagonal changes direction, or the eye finds rows.
                if ((i + j) % 2 == 0)
                {
                    Face(a, b, c);
                    Face(a, c, d);
                }
                else
                {
                    Face(a, b, d);
                    Face(b, c, d);
                }
            }
        }
        return ground;
    }

    /// <summary>Three blades of grass.</summary>
    public static void Tuft(Shape into, Vector3 place, float height, Colour colour, Random random)
    {
        for (int i = 0; i < 3; i++)
        {
            var way = OnCircle(random.Between(0, MathF.Tau), 1);
            var half = new Vector3(-way.Z, 0, way.X) * .045f;
            float length = height * random.Between(.7f, 1.2f);
            Vector3 root = place + way * .05f, tip = root + way * length * .45f + At(0, length, 0);
            into.Triangle(root - half, root + half, tip, colour).Triangle(root + half, root - half, tip, colour);
        }
    }

    public static void Flower(Shape into, Vector3 place, Colour petals, Random random)
    {
        float height = random.Between(.2f, .34f);
        var flower = new Shape()
            .Loft(Colour.Hex(0x4f9a34), 3, 2, (0, .015f, .015f), (height, .015f, .015f))
            .Loft(petals, 5, 2, (height - .01f, .05f, .05f), (height + .04f, .13f, .13f))
            .Loft(Colour.Hex(0xffd94a), 4, 2, (height + .04f, .05f, .05f), (height + .08f, .03f, .03f));
        // Tilted towards the camera, which looks down from the south.
        into.Add(flower, TurnX(14) * Move(place));
    }

    /// <summary>A flat stone: paving, pebbles.</summary>
    public static void Slab(Shape into, Vector3 place, float size, int sides, Colour colour, Random random)
    {
        var slab = new Shape().Loft(colour, sides, 3, (-.1f, .36f, .3f), (.03f, .35f, .29f), (.06f, .3f, .25f));
        into.Add(slab, Scale(size, 1, size) * TurnY(random.Next(360)) * Move(place));
    }
}
