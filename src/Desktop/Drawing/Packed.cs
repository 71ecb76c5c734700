using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop.Drawing;

/// <summary>A vertex as it is stored in graphics memory, with 24 bytes.</summary>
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

/// <summary>The vertices and indices of a shape, ready for the graphics chip. Things with the same shape share this data.</summary>
sealed class Packed
{
    /// <summary>
    /// Longest edge, in units, that a triangle of a rigid shape may have. Larger triangles are split, because lighting is only calculated
    /// at their corners.
    /// </summary>
    const float LongestEdge = 1.9f;

    const int HashBits = 11;

    static readonly ConditionalWeakTable<Shape, Packed> All = [];

    /// <summary>Reused buffer for the vertices of shapes that are only drawn once. Only the drawing thread may use it.</summary>
    static Corner[] _passingCorners = [];

    /// <summary>Reused buffer for the indices of shapes that are only drawn once. Only the drawing thread may use it.</summary>
    static ushort[] _passingOrder = [];

    public readonly Corner[] Corners;
    public readonly ushort[] Order;
    public readonly Vector3 Low, High;
    GpuMesh? _mesh;

    public static Packed Of(Shape shape) => All.GetValue(shape, static shape => new(shape, isKept: true));

    /// <summary>Prepares a shape that is only drawn once. Its vertices are only kept in graphics memory.</summary>
    public static Packed Once(Shape shape) => new(shape, isKept: false);

    /// <summary>A mesh of only this shape, for things that aren't merged into the scenery.</summary>
    public GpuMesh Mesh => _mesh is { IsValid: true } ? _mesh : _mesh = new(Corners, Order);

    /// <summary>
    /// Prepares several shapes at the same time, on all processors. Returns only the shapes that hadn't been prepared before.
    /// </summary>
    public static Shape[] MakeAll(IEnumerable<Shape> shapes)
    {
        Shape[] fresh = [.. shapes.Distinct().Where(static shape => !All.TryGetValue(shape, out _))];
        Parallel.ForEach(Partitioner.Create(fresh, loadBalance: true), static shape => Of(shape));
        return fresh;
    }

    public static void Forget(Shape shape) => All.Remove(shape);

    /// <summary>
    /// Converts a shape to vertices and indices for the graphics chip. The JIT compiler fully optimises this constructor at its first call,
    /// because it often runs in the frame that first shows the shape.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    Packed(Shape shape, bool isKept)
    {
        using var drafts = new Drafts();
        // Figures are never split: their triangles are small, and splitting would lose their joints.
        if (!CollectionsMarshal.AsSpan(shape.Joints).ContainsAnyExcept((byte)0) && HasLongEdge(CollectionsMarshal.AsSpan(shape.Corners)))
            shape = shape.Cut(LongestEdge, Drafts.Next());

        int length = shape.Corners.Count;
        Order = isKept ? new ushort[length] : Room(ref _passingOrder, length);
        int count = NumberCorners(shape, Order);
        if (count > ushort.MaxValue + 1)
            throw new InvalidOperationException($"A shape has more than {ushort.MaxValue + 1} corners. Make two of it.");

        Corners = isKept ? new Corner[count] : Room(ref _passingCorners, count);
        (Low, High) = (new(float.MaxValue), new(float.MinValue));
        int written = 0;
        for (int i = 0; written < count; i++)
        {
            // Vertices were numbered in this order, so a lower number belongs to a vertex that was already written.
            if (Order[i] != written)
                continue;
            Corners[written] = CornerOf(shape, i);
            written++;
            Low = Vector3.Min(Low, shape.Corners[i]);
            High = Vector3.Max(High, shape.Corners[i]);
        }
        if (isKept)
            return;
        _mesh = new(Corners.AsSpan(0, count), Order.AsSpan(0, length));
        (Corners, Order) = ([], []);
    }

    /// <summary>
    /// Gives equal vertices the same number, and returns how many numbers there are. Only the last vertex of each hash is remembered, so a
    /// few equal vertices get different numbers, which is harmless.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static int NumberCorners(Shape shape, ushort[] numbers)
    {
        // Numbers are counted from 1 here, because 0 stands for an empty entry.
        Span<(int number, Corner corner)> lastOfHash = stackalloc (int, Corner)[1 << HashBits];
        int count = 0;
        Corner corner = default;
        for (int i = 0; i < shape.Corners.Count; i++)
        {
            // The vertices of a triangle only differ in their positions.
            corner = i % 3 == 0 ? CornerOf(shape, i) : corner with { Place = shape.Corners[i] };
            ref var last = ref lastOfHash[HashOf(corner)];
            if (last.number == 0 || last.corner != corner)
            {
                count++;
                last = (count, corner);
            }
            numbers[i] = (ushort)(last.number - 1);
        }
        return count;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static int HashOf(in Corner corner)
    {
        const uint Spread = 2654435761;
        uint mixed = BitConverter.SingleToUInt32Bits(Vector3.Dot(corner.Place, new(1.3f, 17.1f, 5.7f))) ^ corner.Normal ^ corner.Colour;
        // Takes the upper bits, because every bit of the mixed value has an effect on them.
        return (int)(mixed * Spread >> 32 - HashBits);
    }

    static T[] Room<T>(ref T[] room, int length) => room.Length >= length ? room : room = new T[BitOperations.RoundUpToPowerOf2((uint)length)];

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Corner CornerOf(Shape shape, int i) =>
        new(shape.Corners[i], Corner.PackNormal(shape.NormalOf(i / 3)), Corner.PackColour(shape.Colours[i / 3]), shape.Joints[i / 3]);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static bool HasLongEdge(ReadOnlySpan<Vector3> corners)
    {
        for (int i = 0; i < corners.Length; i++)
        {
            if (Vector3.DistanceSquared(corners[i], corners[i % 3 == 2 ? i - 2 : i + 1]) > LongestEdge * LongestEdge)
                return true;
        }
        return false;
    }
}
