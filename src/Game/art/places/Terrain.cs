namespace Game;

/// <summary>Builds ground from uneven triangles, and grass, flowers and flat stones on it.</summary>
public static class Terrain
{
    /// <param name="step">Width of a triangle, in metres.</param>
    /// <param name="only">Returns whether to build the triangle with this middle. Null builds all triangles.</param>
    /// <param name="settle">Moves corners a little, such as onto the edge of a path.</param>
    public static Shape Field(float fromX, float fromZ, float toX, float toZ, float step,
        Func<float, float, float> height, Func<Vector3, Colour> paint, Func<Vector3, bool>? only = null, Func<Vector2, Vector2>? settle = null)
    {
        const float Unevenness = .28f;
        Vector3 Point(int column, int row)
        {
            float x = fromX + column * step, z = fromZ + row * step;
            var shift = Jitter(At(x, 0, z)) * Unevenness * step;
            var place = new Vector2(x + shift.X, z + shift.Z);
            if (settle is not null)
                place = settle(place);
            return At(place.X, height(place.X, place.Y), place.Y);
        }

        int columns = (int)MathF.Ceiling((toX - fromX) / step), rows = (int)MathF.Ceiling((toZ - fromZ) / step);
        var points = new Vector3[columns + 1, rows + 1];
        for (int i = 0; i <= columns; i++)
        {
            for (int j = 0; j <= rows; j++)
                points[i, j] = Point(i, j);
        }

        var ground = new Shape();
        void Face(Vector3 a, Vector3 b, Vector3 c)
        {
            var middle = (a + b + c) / 3;
            if (only == null || only(middle))
                ground.Triangle(a, b, c, paint(middle));
        }
        for (int i = 0; i < columns; i++)
        {
            for (int j = 0; j < rows; j++)
            {
                Vector3 a = points[i, j], b = points[i, j + 1], c = points[i + 1, j + 1], d = points[i + 1, j];
                // The diagonals alternate, so that no rows are noticeable. They depend only on the place, so neighbouring fields match.
                if (((int)MathF.Round((fromX + fromZ) / step) + i + j) % 2 == 0)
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

    /// <summary>Adds three blades of grass. Each shows its front to the camera of a fight.</summary>
    public static void Tuft(Shape into, Vector3 place, float height, Colour colour, Random random)
    {
        for (int i = 0; i < 3; i++)
        {
            var way = OnCircle(random.Between(0, MathF.Tau), 1);
            var half = new Vector3(-way.Z, 0, way.X) * .045f;
            float length = height * random.Between(.7f, 1.2f);
            Vector3 root = place + way * .05f, tip = root + way * length * .45f + At(0, length, 0);
            if (Vector3.Dot(Vector3.Cross(half, tip - root), CameraInGame.ToCamera) < 0)
                half = -half;
            into.Triangle(root - half, root + half, tip, colour);
        }
    }

    public static void Flower(Shape into, Vector3 place, Colour petals, Random random)
    {
        float height = random.Between(.2f, .34f), turn = random.NextSingle();
        into.Triangle(place + At(-.02f, 0, 0), place + At(.02f, 0, 0), place + At(0, height, 0), Colour.Hex(0x4f9a34));
        // The flower is tilted to the south, roughly towards the camera.
        Vector3 Point(float part, float radius, float rise)
        {
            var point = OnCircle((part + turn) * MathF.Tau, radius);
            return place + At(point.X, height + rise - point.Z * .3f, point.Z);
        }
        const int Petals = 5;
        for (int i = 0; i < Petals; i++)
        {
            float from = i / (float)Petals, middle = (i + .5f) / Petals, to = (i + 1f) / Petals;
            into.Quad(Point(from, .05f, 0), Point(to, .05f, 0), Point(middle + .07f, .14f, .03f),
                Point(middle - .07f, .14f, .03f), petals.Shade(i % 2 == 0 ? 1 : .93f));
        }
        into.Triangle(Point(.67f, .06f, .035f), Point(.33f, .06f, .035f), Point(0, .06f, .035f), Colour.Hex(0xffd94a));
    }

    /// <summary>Adds a flat stone, such as a paving stone or a pebble.</summary>
    public static void Slab(Shape into, Vector3 place, float size, int sides, Colour colour, Random random)
    {
        var slab = new Shape().Loft(colour, sides, 3, (-.1f, .36f, .3f), (.03f, .35f, .29f), (.06f, .3f, .25f));
        into.Add(slab, Scale(size, 1, size) * TurnY(random.Next(360)) * Move(place));
    }
}
