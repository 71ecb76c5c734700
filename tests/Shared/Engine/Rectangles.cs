namespace Engine.Tests;

/// <summary>
/// Adds flat rectangles to a <see cref="GroundPlan"/>, so that a test needs no scene to get ground. They can be turned by some degrees.
/// </summary>
static class Rectangles
{
    public static GroundPlan Floor(this GroundPlan plan, Vector3 centre, Vector2 size, float turn = 0, int kind = 0) =>
        plan.FloorInside(Rectangle(centre, size, turn), kind);

    public static GroundPlan Hole(this GroundPlan plan, Vector3 centre, Vector2 size, float turn = 0) =>
        plan.HoleInside(Rectangle(centre, size, turn));

    static Vector3[] Rectangle(Vector3 centre, Vector2 size, float turn)
    {
        var (x, z, about) = (size.X / 2, size.Y / 2, Euler(0, turn, 0));
        return [.. new[] { At(-x, 0, -z), At(x, 0, -z), At(x, 0, z), At(-x, 0, z) }.Select(corner => centre + Vector3.Transform(corner, about))];
    }
}
