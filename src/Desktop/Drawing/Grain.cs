using System.Runtime.CompilerServices;

namespace Desktop.Drawing;

/// <summary>
/// Decides which triangles of the scenery needn't be drawn: those that are too small to be visible, and those that face downwards if the
/// camera is high enough above them.
/// </summary>
/// <param name="Near">Largest size, in units, that is still invisible directly in front of the camera.</param>
/// <param name="Growth">By how much the largest invisible size grows with each unit of distance from the camera.</param>
readonly record struct Grain(Vector3 Eye, Vector3 Forward, float Near, float Growth)
{
    /// <summary>
    /// Number of groups into which triangles are sorted. Group 0 holds triangles that face downwards, group 1 the largest of the others,
    /// and the last group the smallest.
    /// </summary>
    public const int Sizes = 11;

    /// <summary>The group for all triangles that face downwards, whatever their size.</summary>
    public const int Undersides = 0;

    /// <summary>Largest angle, as a sine, by which a triangle may be tilted and still count as facing downwards.</summary>
    const float Lean = .32f;

    /// <summary>Area in square units above which a triangle is in group 1, unless it faces downwards.</summary>
    const float Largest = .04f;

    /// <summary>One number for each group of triangles.</summary>
    [InlineArray(Sizes)]
    public struct Counts
    {
        int _first;
    }

    /// <summary>Returns the sizes that are too small to be visible in a picture.</summary>
    /// <param name="height">Height of the picture in pixels.</param>
    /// <param name="pixels">Side length, in pixels, of a square that is too small to be visible.</param>
    public static Grain Of(in View view, int height, float pixels) => view.Height > 0
        ? new(view.Eye, view.Forward, view.Height / height * pixels, 0)
        : new(view.Eye, view.Forward, 0, 2 * MathF.Tan(Radians(view.Lens) / 2) / height * pixels);

    /// <summary>Returns the group of a triangle.</summary>
    /// <param name="normal">Normal of a triangle. The length of the normal must be the area of the triangle.</param>
    public static int SizeOf(Vector3 normal) =>
        normal.Y < 0 && normal.X * normal.X + normal.Z * normal.Z < Lean * Lean * normal.LengthSquared() ? Undersides : SizeOf(normal.Length());

    static int SizeOf(float area) => Math.Clamp(MathF.ILogB(Largest / MathF.Max(area, 1e-9f)) + 2, 1, Sizes - 1);

    public bool MaySeeUndersides(Vector3 low, Vector3 high) => Growth == 0
        ? -Forward.Y < Lean
        : Eye.Y - high.Y < Lean * Vector3.Max(Eye - low, high - Eye).Length();

    /// <summary>Returns the group of the smallest triangles that are still visible somewhere in a box.</summary>
    public int Smallest(Vector3 low, Vector3 high)
    {
        float side = Near + Growth * Vector3.Distance(Eye, Vector3.Clamp(Eye, low, high));
        return SizeOf(side * side);
    }
}
