using System.Collections.Concurrent;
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

    const int HashBits = 11;

    static readonly ConditionalWeakTable<Shape, Packed> All = [];

    /// <summary>For what isn't kept, which only the thread that draws makes.</summary>
    static Corner[] _passingCorners = [];
    static ushort[] _passingOrder = [];

    public readonly Corner[] Corners;
    public readonly ushort[] Order;
    public readonly Vector3 Low, High;
    GpuMesh? _mesh;

    public static Packed Of(Shape shape) => All.GetValue(shape, static shape => new(shape, isKept: true));

    /// <summary>For one photograph: it goes straight to the graphics chip, and keeps no corners.</summary>
    public static Packed Once(Shape shape) => new(shape, isKept: false);

    /// <summary>The shape by itself, for things that move.</summary>
    public GpuMesh Mesh => _mesh is { IsValid: true } ? _mesh : _mesh = new(Corners, Order);

    /// <summary>Side by side, on all processors. Answers the shapes that were new.</summary>
    public static Shape[] MakeAll(IEnumerable<Shape> shapes)
    {
        Shape[] fresh = [.. shapes.Distinct().Where(static shape => !All.TryGetValue(shape, out _))];
        Parallel.ForEach(Partitioner.Create(fresh, loadBalance: true), static shape => Of(shape));
        return fresh;
    }

    public static void Forget(Shape shape) => All.Remove(shape);

    /// <summary>Often in the very frame that first shows the shape, so it is compiled well from the first call on.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    Packed(Shape shape, bool isKept)
    {
        using var drafts = new Drafts();
        // Figures are small, and cutting would forget their joints.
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
            // Numbers were given in this order, so whoever bears the next one is the first to bear it.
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
    /// Gives equal corners one number, and answers how many numbers there are. Equals come close together, so a hash table is enough that only
    /// remembers the last corner of each hash. One that has been forgotten gets a second number, which costs 24 bytes and does no harm.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static int NumberCorners(Shape shape, ushort[] numbers)
    {
        // Counted from 1: with a 0, nobody has been there yet.
        Span<(int number, Corner corner)> lastOfHash = stackalloc (int, Corner)[1 << HashBits];
        int count = 0;
        Corner corner = default;
        for (int i = 0; i < shape.Corners.Count; i++)
        {
            // The corners of a face differ only in their places.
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
        // The upper bits are the ones that every bit has changed.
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
