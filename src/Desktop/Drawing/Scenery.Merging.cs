using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop.Drawing;

// Merges new things into chunks. The player has to wait for this, so it uses all processors, and the slowest methods are fully optimised at
// their first call.
sealed partial class Scenery
{
    /// <summary>Width, in units, of the square blocks into which the ground is divided. New things in the same block are merged.</summary>
    const float BlockSize = 12;

    /// <summary>
    /// Width, in units, of the squares of ground by which the triangles of larger things are grouped. Squares outside of the view aren't
    /// drawn.
    /// </summary>
    const float SquareSize = 5;

    /// <summary>Largest number of vertices in a mesh, because indices have 16 bits.</summary>
    const int MostCorners = ushort.MaxValue + 1;

    /// <summary>
    /// Number of triangles above which a shape's own vertices are released after merging. Such a large shape, for example a whole room, is
    /// usually not needed a second time.
    /// </summary>
    const int LargestProp = 1000;

    /// <summary>
    /// Number of triangles after which a frame merges no more blocks, except those with things on visible layers. The others are merged in
    /// later frames.
    /// </summary>
    const int UnseenInAFrame = 20_000;

    // Vertices and indices of the chunk that is being built. The arrays are reused for the next chunk.
    readonly Corner[] _corners = new Corner[MostCorners];
    ushort[] _order = [];

    /// <summary>A thing that is being merged, and where its vertices and indices begin in the chunk.</summary>
    sealed class Newcomer(MeshRenderer renderer)
    {
        public readonly MeshRenderer Renderer = renderer;
        public readonly Shape Shape = renderer.Shape!;
        public readonly Matrix4x4 Place = renderer.Transform.Matrix;
        public Packed Packed = null!;
        public Piece[] Pieces = [];
        public int FirstCorner, FirstOrder;
    }

    /// <summary>
    /// Returns the things to merge in this frame: everything on the visible layers, and some of the rest. The remaining things are
    /// registered again in the next frame.
    /// </summary>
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
            // Things without a shadow are mostly floors. They are drawn last, because other things hide much of them.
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
        foreach (var shape in fresh.Where(static shape => shape.Triangles > LargestProp))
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

    /// <summary>
    /// Writes the vertices and triangles of a thing into its part of the chunk. The triangles are sorted by their square, the nearest
    /// first, and then by their group in <see cref="Grain"/>.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Place(Newcomer one, Corner[] allCorners, ushort[] allOrder, Vector3 towardsEye)
    {
        var shape = one.Packed;
        var corners = allCorners.AsSpan(one.FirstCorner, shape.Corners.Length);
        MoveCorners(shape.Corners, corners, one.Place);

        bool isMirrored = one.Place.GetDeterminant() < 0, isWide = (shape.High - shape.Low).Largest() > SquareSize;
        Dictionary<(int x, int z), TriangleGroup> groups = [];
        var faces = new (TriangleGroup group, int size)[shape.Order.Length / 3];
        TriangleGroup? group = null;
        (int, int) squareOfGroup = default;
        for (int face = 0; face < faces.Length; face++)
        {
            var a = corners[shape.Order[face * 3]].Place;
            var b = corners[shape.Order[face * 3 + 1]].Place;
            var c = corners[shape.Order[face * 3 + 2]].Place;
            var square = isWide ? Square(a, SquareSize) : default;
            // Skips the look-up for most triangles, because they lie in the same square as the one before.
            if (group is null || square != squareOfGroup)
            {
                group = CollectionsMarshal.GetValueRefOrAddDefault(groups, square, out _) ??= new();
                squareOfGroup = square;
            }
            int size = Grain.SizeOf(Vector3.Cross(b - a, c - a) / (isMirrored ? -2 : 2));
            group.Count(a, b, c, size);
            faces[face] = (group, size);
        }

        int end = one.FirstOrder;
        one.Pieces = [.. groups.OrderByDescending(pair => pair.Key.x * towardsEye.X + pair.Key.z * towardsEye.Z)
            .Select(pair => pair.Value.Lay(ref end))];

        // Mirroring turns the front of a triangle to the back. Swapping two vertices corrects that.
        var (second, third) = isMirrored ? (2, 1) : (1, 2);
        for (int face = 0; face < faces.Length; face++)
        {
            var (ownGroup, size) = faces[face];
            ref int target = ref ownGroup.Next[size];
            allOrder[target++] = (ushort)(one.FirstCorner + shape.Order[face * 3]);
            allOrder[target++] = (ushort)(one.FirstCorner + shape.Order[face * 3 + second]);
            allOrder[target++] = (ushort)(one.FirstCorner + shape.Order[face * 3 + third]);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void MoveCorners(ReadOnlySpan<Corner> corners, Span<Corner> moved, Matrix4x4 place)
    {
        for (int i = 0; i < corners.Length; i++)
        {
            var corner = corners[i];
            var normal = Vector3.Normalize(Vector3.TransformNormal(Corner.UnpackNormal(corner.Normal), place));
            moved[i] = new(Vector3.Transform(corner.Place, place), Corner.PackNormal(normal), corner.Colour, corner.Joint);
        }
    }

    static (int x, int z) Square(Vector3 place, float size) => ((int)MathF.Floor(place.X / size), (int)MathF.Floor(place.Z / size));

    /// <summary>The triangles of one <see cref="Piece"/>, while they are being sorted.</summary>
    sealed class TriangleGroup
    {
        Vector3 _low = new(float.MaxValue), _high = new(float.MinValue);

        /// <summary>Number of indices in each size group, three per triangle.</summary>
        Grain.Counts _corners;

        /// <summary>
        /// Position in the chunk's list of indices where the next triangle of each size group goes. Set by <see cref="Lay"/>.
        /// </summary>
        public Grain.Counts Next;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public void Count(Vector3 a, Vector3 b, Vector3 c, int size)
        {
            _corners[size] += 3;
            _low = Vector3.Min(Vector3.Min(_low, a), Vector3.Min(b, c));
            _high = Vector3.Max(Vector3.Max(_high, a), Vector3.Max(b, c));
        }

        /// <summary>Reserves room for these triangles in the chunk's list of indices, from <paramref name="end"/> on.</summary>
        public Piece Lay(ref int end)
        {
            int first = end;
            var downToSize = new Grain.Counts();
            for (int size = 0; size < Grain.Sizes; size++)
            {
                Next[size] = end;
                end += _corners[size];
                downToSize[size] = end - first;
            }
            return new(_low, _high, first, downToSize);
        }
    }
}
