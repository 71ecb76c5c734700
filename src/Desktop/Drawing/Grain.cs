using System.Runtime.CompilerServices;

namespace Desktop.Drawing;

/// <summary>
/// How fine a picture is. Faces that are much smaller than its pixels cost as much as any and hardly ever show, so scenery leaves them out:
/// from high above the map, those are most.
/// </summary>
/// <param name="Near">Units that are too small to show, right before the eye.</param>
/// <param name="Growth">What each unit of distance adds to that.</param>
readonly record struct Grain(Vector3 Eye, float Near, float Growth)
{
    /// <summary>Faces are sorted by their area. The first size always shows, and each further one is half of the one before.</summary>
    public const int Sizes = 10;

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
        ? new(view.Eye, view.Height / height * pixels, 0)
        : new(view.Eye, 0, 2 * MathF.Tan(Radians(view.Lens) / 2) / height * pixels);

    public static int SizeOf(float area) => Math.Clamp(MathF.ILogB(Largest / MathF.Max(area, 1e-9f)) + 1, 0, Sizes - 1);

    /// <summary>The smallest size that still shows somewhere in a box.</summary>
    public int Smallest(Vector3 low, Vector3 high)
    {
        float side = Near + Growth * Vector3.Distance(Eye, Vector3.Clamp(Eye, low, high));
        return SizeOf(side * side);
    }
}
