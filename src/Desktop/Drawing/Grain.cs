using System.Runtime.CompilerServices;

namespace Desktop.Drawing;

/// <summary>
/// How fine a picture is. Faces that are much smaller than its pixels cost as much as any and hardly ever show, so scenery leaves them out:
/// from high above the map, those are most. Undersides are left out too, wherever the eye looks down steeply enough.
/// </summary>
/// <param name="Near">Units that are too small to show, right before the eye.</param>
/// <param name="Growth">What each unit of distance adds to that.</param>
readonly record struct Grain(Vector3 Eye, Vector3 Forward, float Near, float Growth)
{
    /// <summary>
    /// Faces are sorted by their area, after the undersides. The first size always shows, and each further one is half of the one before.
    /// </summary>
    public const int Sizes = 11, Undersides = 0;

    /// <summary>The sine of the angle by which an underside may lean.</summary>
    const float Lean = .32f;

    /// <summary>Square units from which on a face has the first size.</summary>
    const float Largest = .04f;

    /// <summary>A number for every size.</summary>
    [InlineArray(Sizes)]
    public struct Counts
    {
        int _first;
    }

    /// <param name="height">Of the picture, in pixels.</param>
    /// <param name="pixels">The side of a square that is too small to show.</param>
    public static Grain Of(in View view, int height, float pixels) => view.Height > 0
        ? new(view.Eye, view.Forward, view.Height / height * pixels, 0)
        : new(view.Eye, view.Forward, 0, 2 * MathF.Tan(Radians(view.Lens) / 2) / height * pixels);

    /// <param name="normal">Of a face, and as long as its area.</param>
    public static int SizeOf(Vector3 normal) =>
        normal.Y < 0 && normal.X * normal.X + normal.Z * normal.Z < Lean * Lean * normal.LengthSquared() ? Undersides : SizeOf(normal.Length());

    static int SizeOf(float area) => Math.Clamp(MathF.ILogB(Largest / MathF.Max(area, 1e-9f)) + 2, 1, Sizes - 1);

    public bool MaySeeUndersides(Vector3 low, Vector3 high) => Growth == 0
        ? -Forward.Y < Lean
        : Eye.Y - high.Y < Lean * Vector3.Max(Eye - low, high - Eye).Length();

    /// <summary>The smallest size that still shows somewhere in a box.</summary>
    public int Smallest(Vector3 low, Vector3 high)
    {
        float side = Near + Growth * Vector3.Distance(Eye, Vector3.Clamp(Eye, low, high));
        return SizeOf(side * side);
    }
}
