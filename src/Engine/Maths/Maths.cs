namespace Engine;

/// <summary>
/// Short helpers for geometry. Angles are in degrees unless stated otherwise. In a product of matrices, the left one is applied first.
/// </summary>
public static class Maths
{
    public static readonly Matrix4x4 Mirror = Matrix4x4.CreateScale(-1, 1, 1);

    public static Vector3 At(float x, float y, float z) => new(x, y, z);

    public static Matrix4x4 Move(float x, float y, float z) => Matrix4x4.CreateTranslation(x, y, z);

    public static Matrix4x4 Move(Vector3 to) => Matrix4x4.CreateTranslation(to);

    public static Matrix4x4 Scale(float by) => Matrix4x4.CreateScale(by);

    public static Matrix4x4 Scale(float x, float y, float z) => Matrix4x4.CreateScale(x, y, z);

    public static Matrix4x4 TurnX(float degrees) => Matrix4x4.CreateRotationX(Radians(degrees));

    public static Matrix4x4 TurnY(float degrees) => Matrix4x4.CreateRotationY(Radians(degrees));

    public static Matrix4x4 TurnZ(float degrees) => Matrix4x4.CreateRotationZ(Radians(degrees));

    public static float Radians(float degrees) => degrees * MathF.PI / 180;

    public static float Degrees(float radians) => radians * 180 / MathF.PI;

    /// <summary>Returns a point on a horizontal circle. The angle is in radians.</summary>
    public static Vector3 OnCircle(float angle, float radius, float y = 0) =>
        new(MathF.Cos(angle) * radius, y, MathF.Sin(angle) * radius);

    /// <summary>Returns the field of view, in degrees, that shows this height at this distance.</summary>
    public static float LensFor(float height, float distance) =>
        Degrees(2 * MathF.Atan(height / 2 / distance));

    /// <summary>
    /// Returns three numbers from -1 to 1 that look random, but depend only on the position and the seed. So all vertices at one position
    /// can be moved alike.
    /// </summary>
    public static Vector3 Jitter(Vector3 at, float seed = 0)
    {
        float place = MathF.Round(at.X * 50) * .1271f + MathF.Round(at.Y * 50) * .3117f + MathF.Round(at.Z * 50) * .0747f;
        return new(Hash(place + seed * 1.37f), Hash(place + seed * 1.37f + 5.1f), Hash(place + seed * 1.37f + 9.7f));
    }

    /// <summary>Returns smooth noise from 0 to 1: a random-looking number for each pair of whole numbers, blended in between.</summary>
    public static float Noise(float x, float z)
    {
        int column = (int)MathF.Floor(x), row = (int)MathF.Floor(z);
        float u = Smooth(x - column), v = Smooth(z - row);
        float near = float.Lerp(Cell(column, row), Cell(column + 1, row), u);
        float far = float.Lerp(Cell(column, row + 1), Cell(column + 1, row + 1), u);
        return float.Lerp(near, far, v);
    }

    public static float Smooth(float t) => t * t * (3 - 2 * t);

    public static float Between(this Random random, float low, float high) => low + random.NextSingle() * (high - low);

    public static T Pick<T>(this Random random, params ReadOnlySpan<T> from) => from[random.Next(from.Length)];

    // ------------------------------------------------------------ rotations

    /// <summary>Creates a rotation from angles in degrees, which are applied in the order z, x, y.</summary>
    public static Quaternion Euler(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(Radians(y), Radians(x), Radians(z));

    public static Quaternion Euler(Vector3 angles) => Euler(angles.X, angles.Y, angles.Z);

    /// <summary>Returns the rotation's angles in degrees, from 0 up to but not including 360.</summary>
    public static Vector3 ToEuler(this Quaternion turn)
    {
        float sine = 2 * (turn.W * turn.X - turn.Y * turn.Z);
        float x, y, z;
        if (MathF.Abs(sine) > .99999f)
        {
            x = MathF.CopySign(MathF.PI / 2, sine);
            y = 2 * MathF.Atan2(turn.Y, turn.W);
            z = 0;
        }
        else
        {
            x = MathF.Asin(sine);
            y = MathF.Atan2(2 * (turn.W * turn.Y + turn.X * turn.Z), 1 - 2 * (turn.X * turn.X + turn.Y * turn.Y));
            z = MathF.Atan2(2 * (turn.W * turn.Z + turn.X * turn.Y), 1 - 2 * (turn.X * turn.X + turn.Z * turn.Z));
        }
        return new(Positive(x), Positive(y), Positive(z));

        static float Positive(float radians)
        {
            float degrees = Degrees(radians);
            // Adding 360 to a tiny negative angle can round up to 360, which is the same as 0.
            return degrees >= 0 ? degrees : degrees + 360 is < 360 and var turned ? turned : 0;
        }
    }

    /// <summary>Returns the rotation that turns the z axis into this direction, and the y axis as close to <c>up</c> as possible.</summary>
    public static Quaternion LookRotation(Vector3 way, Vector3? up = null)
    {
        if (way.LengthSquared() < 1e-12f)
            return Quaternion.Identity;
        var forward = Vector3.Normalize(way);
        var side = Vector3.Cross(up ?? Vector3.UnitY, forward);
        if (side.LengthSquared() < 1e-8f)
            side = Vector3.Cross(MathF.Abs(forward.X) < .9f ? Vector3.UnitX : Vector3.UnitZ, forward);
        side = Vector3.Normalize(side);
        var above = Vector3.Cross(forward, side);
        return Quaternion.CreateFromRotationMatrix(new(
            side.X, side.Y, side.Z, 0, above.X, above.Y, above.Z, 0, forward.X, forward.Y, forward.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>Returns the angle between two rotations, in degrees.</summary>
    public static float Angle(Quaternion a, Quaternion b) =>
        Degrees(2 * MathF.Acos(Math.Clamp(MathF.Abs(Quaternion.Dot(a, b)), 0, 1)));

    public static Quaternion RotateTowards(Quaternion from, Quaternion to, float mostDegrees)
    {
        float angle = Angle(from, to);
        return angle <= mostDegrees || angle < 1e-4f ? to : Quaternion.Slerp(from, to, mostDegrees / angle);
    }

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float most)
    {
        float far = Vector3.Distance(from, to);
        return far <= most || far < 1e-7f ? to : from + (to - from) / far * most;
    }

    public static float MoveTowards(float from, float to, float most) =>
        MathF.Abs(to - from) <= most ? to : from + MathF.Sign(to - from) * most;

    /// <summary>Returns the horizontal distance between two points; their heights are ignored.</summary>
    public static float FlatDistance(Vector3 a, Vector3 b) => Vector2.Distance(new(a.X, a.Z), new(b.X, b.Z));

    static float Cell(int column, int row) => (Hash(column * 127.1f + row * 311.7f) + 1) / 2;

    static float Hash(float value)
    {
        value = MathF.Sin(value) * 43758.547f;
        return (value - MathF.Floor(value)) * 2 - 1;
    }

    /// <summary>Returns the distance from a point to the nearest point of a line segment.</summary>
    public static float DistanceToStretch(Vector2 place, Vector2 from, Vector2 to)
    {
        var way = to - from;
        float share = way == default ? 0 : Math.Clamp(Vector2.Dot(place - from, way) / way.LengthSquared(), 0, 1);
        return Vector2.Distance(place, from + way * share);
    }
}
