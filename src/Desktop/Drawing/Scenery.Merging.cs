using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop.Drawing;

// How newcomers become chunks. The player waits for this, so all processors help, and it is compiled well from the first call on.
sealed partial class Scenery
{
    /// <summary>Width of a block in units. Smaller ones are left out more often, larger ones need fewer draws.</summary>
    const float BlockSize = 12;

    /// <summary>Things that are wider than this are left out square by square.</summary>
    const float SquareSize = 5;

    /// <summary>Indices are 16 bits wide.</summary>
    const int MostCorners = ushort.MaxValue + 1;

    /// <summary>Triangles. A shape with more is a whole room or a piece of land, and isn't needed a second time.</summary>
    const int OfAProp = 1000;

    /// <summary>Triangles. So much of what nobody sees yet is built in a frame, such as the map during the flight to it.</summary>
    const int UnseenInAFrame = 20_000;

    // Of the chunk that is being made.
    readonly Corner[] _corners = new Corner[MostCorners];
    ushort[] _order = [];

    /// <summary>A thing on its way into a chunk, and where its corners and faces begin there.</summary>
    sealed class Newcomer(MeshRenderer renderer)
    {
        public readonly MeshRenderer Renderer = renderer;
        public readonly Shape Shape = renderer.Shape!;
        public readonly Matrix4x4 Place = renderer.Transform.Matrix;
        public Packed Packed = null!;
        public Piece[] Pieces = [];
        public int FirstCorner, FirstOrder;
    }

    /// <summary>Those that the view sees. Of the others only some blocks; the rest asks again in the next frames.</summary>
    List<Newcomer> TakeNewcomers(int layers)
    {
        List<Newcomer> taken = [];
        int spare = UnseenInAFrame;
        foreach (var block in _newcomers.GroupBy(static renderer => Square(renderer.Transform.Position, BlockSize)))
        {
            if (spare <= 0 && !block.Any(renderer => Layers.Contains(layers, renderer.Object.Layer)))
                continue;
            spare -= block.Sum(static renderer => renderer.Shape!.Triangles);
            taken.AddRange(block.Select(static renderer => new Newcomer(renderer)));
        }
        _newcomers.Clear();
        return taken;
    }

    void BuildIn(List<Newcomer> all, Vector3 towardsEye)
    {
        var fresh = Packed.MakeAll(all.Select(static one => one.Shape));
        foreach (var block in all.GroupBy(static one => Square(one.Place.Translation, BlockSize)))
        {
            List<Newcomer> merged = [];
            int corners = 0, order = 0;
            // What casts no shadow is mostly floor. It comes last, because so much stands on it.
            foreach (var one in block.OrderBy(static one => one.Renderer.Shadows == ShadowMode.Off)
                .ThenByDescending(one => Vector3.Dot(one.Place.Translation, towardsEye)))
            {
                one.Packed = Packed.Of(one.Shape);
                if (corners + one.Packed.Corners.Length > MostCorners)
                {
                    Merge(merged, corners, order, towardsEye);
                    (merged, corners, order) = ([], 0, 0);
                }
                (one.FirstCorner, one.FirstOrder) = (corners, order);
                (corners, order) = (corners + one.Packed.Corners.Length, order + one.Packed.Order.Length);
                merged.Add(one);
            }
            Merge(merged, corners, order, towardsEye);
        }
        foreach (var shape in fresh.Where(static shape => shape.Triangles > OfAProp))
            Packed.Forget(shape);
    }

    void Merge(List<Newcomer> merged, int cornerCount, int orderCount, Vector3 towardsEye)
    {
        if (_order.Length < orderCount)
            _order = new ushort[orderCount];
        Parallel.ForEach(merged, one => Place(one, _corners, _order, towardsEye));
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var piece in merged.SelectMany(static one => one.Pieces))
            (low, high) = (Vector3.Min(low, piece.Low), Vector3.Max(high, piece.High));
        var parts = merged.ConvertAll(one =>
            new Part { Owner = this, Renderer = one.Renderer, Shape = one.Shape, Version = one.Renderer.Transform.Version, Pieces = one.Pieces });
        parts.ForEach(static part => part.Renderer.Drawn = part);
        _chunks.Add(new(parts, new(_corners.AsSpan(0, cornerCount), _order.AsSpan(0, orderCount)), low, high));
    }

    /// <summary>Its faces are sorted by their square, the nearest first, then by their size; otherwise they keep their order.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Place(Newcomer one, Corner[] allCorners, ushort[] order, Vector3 towardsEye)
    {
        var (shape, place) = (one.Packed, one.Place);
        var corners = allCorners.AsSpan(one.FirstCorner, shape.Corners.Length);
        for (int i = 0; i < corners.Length; i++)
        {
            var corner = shape.Corners[i];
            var normal = Vector3.Normalize(Vector3.TransformNormal(Corner.UnpackNormal(corner.Normal), place));
            corners[i] = new(Vector3.Transform(corner.Place, place), Corner.PackNormal(normal), corner.Colour, corner.Joint);
        }

        bool isMirrored = place.GetDeterminant() < 0, isWide = (shape.High - shape.Low).Largest() > SquareSize;
        Dictionary<(int x, int z), Heap> heaps = [];
        var sorted = new (Heap heap, int size)[shape.Order.Length / 3];
        (int, int) last = default;
        Heap? heap = null;
        for (int face = 0; face < sorted.Length; face++)
        {
            Vector3 a = corners[shape.Order[face * 3]].Place, b = corners[shape.Order[face * 3 + 1]].Place,
                c = corners[shape.Order[face * 3 + 2]].Place;
            var square = isWide ? Square(a, SquareSize) : default;
            if (heap is null || square != last)
                heap = CollectionsMarshal.GetValueRefOrAddDefault(heaps, last = square, out _) ??= new();
            int size = Grain.SizeOf(Vector3.Cross(b - a, c - a) / (isMirrored ? -2 : 2));
            heap.Next[size] += 3;
            (heap.Low, heap.High) =
                (Vector3.Min(Vector3.Min(heap.Low, a), Vector3.Min(b, c)), Vector3.Max(Vector3.Max(heap.High, a), Vector3.Max(b, c)));
            sorted[face] = (heap, size);
        }

        int next = one.FirstOrder;
        one.Pieces = [.. heaps.OrderByDescending(pair => pair.Key.x * towardsEye.X + pair.Key.z * towardsEye.Z)
            .Select(pair => pair.Value.Lay(ref next))];
        for (int face = 0; face < sorted.Length; face++)
        {
            ref int at = ref sorted[face].heap.Next[sorted[face].size];
            order[at++] = (ushort)(one.FirstCorner + shape.Order[face * 3]);
            order[at++] = (ushort)(one.FirstCorner + shape.Order[face * 3 + (isMirrored ? 2 : 1)]);
            order[at++] = (ushort)(one.FirstCorner + shape.Order[face * 3 + (isMirrored ? 1 : 2)]);
        }
    }

    static (int x, int z) Square(Vector3 place, float size) => ((int)MathF.Floor(place.X / size), (int)MathF.Floor(place.Z / size));

    /// <summary>The faces of one square, while they are sorted.</summary>
    sealed class Heap
    {
        public Vector3 Low = new(float.MaxValue), High = new(float.MinValue);

        /// <summary>For each size: first how many corners it has, and after <see cref="Lay"/> where its next one goes.</summary>
        public Grain.Counts Next;

        public Piece Lay(ref int next)
        {
            var (first, counts) = (next, new Grain.Counts());
            for (int size = 0; size < Grain.Sizes; size++)
            {
                (Next[size], next) = (next, next + Next[size]);
                counts[size] = next - first;
            }
            return new(Low, High, first, counts);
        }
    }
}
