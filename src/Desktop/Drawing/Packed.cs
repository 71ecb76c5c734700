using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop.Drawing;

/// <summary>One corner as the graphics chip keeps it: 24 bytes.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
readonly record struct Corner(Vector3 Place, uint Normal, uint Colour, uint Joint)
{
    public const int Size = 24;

    public static uint PackNormal(Vector3 normal)
    {
        static uint Part(float value) => (byte)(sbyte)MathF.Round(Math.Clamp(value, -1, 1) * 127);
        return Part(normal.X) | Part(normal.Y) << 8 | Part(normal.Z) << 16;
    }

    public static Vector3 UnpackNormal(uint normal) => new Vector3((sbyte)normal, (sbyte)(normal >> 8), (sbyte)(normal >> 16)) / 127;

    public static uint PackColour(Colour colour)
    {
        var (r, g, b, a) = colour.ToBytes();
        return r | (uint)g << 8 | (uint)b << 16 | (uint)a << 24;
    }
}

/// <summary>A shape made ready for the graphics chip, once, however many things look like it. It goes when the shape goes.</summary>
sealed class Packed
{
    /// <summary>
    /// Longest edge of a face, in units. Light is worked out at corners, so longer ones would lose a lamp beside them. An uneven square metre
    /// of ground stays whole.
    /// </summary>
    const float LongestEdge = 1.9f;

    static readonly ConditionalWeakTable<Shape, Packed> All = [];

    public readonly Corner[] Corners;
    public readonly ushort[] Order;
    public readonly Vector3 Low, High;
    GpuMesh? _mesh;

    public static Packed Of(Shape shape) => All.GetValue(shape, static shape => new(shape));

    /// <summary>The shape by itself, for things that move.</summary>
    public GpuMesh Mesh => _mesh is { IsValid: true } ? _mesh : _mesh = new(Corners, Order);

    Packed(Shape shape)
    {
        // Figures are small, and cutting would forget their joints.
        if (shape.Joints.TrueForAll(joint => joint == 0))
            shape = shape.Cut(LongestEdge);

        var places = new Dictionary<Corner, ushort>();
        Order = new ushort[shape.Corners.Count];
        (Low, High) = (new(float.MaxValue), new(float.MinValue));
        for (int i = 0; i < Order.Length; i++)
        {
            var corner = new Corner(shape.Corners[i], Corner.PackNormal(shape.Normals[i]), Corner.PackColour(shape.Colours[i]), shape.Joints[i]);
            if (!places.TryGetValue(corner, out Order[i]))
            {
                if (places.Count > ushort.MaxValue)
                    throw new InvalidOperationException($"A shape has more than {ushort.MaxValue + 1} corners. Make two of it.");
                places[corner] = Order[i] = (ushort)places.Count;
            }
            Low = Vector3.Min(Low, corner.Place);
            High = Vector3.Max(High, corner.Place);
        }
        Corners = [.. places.Keys];
    }
}
