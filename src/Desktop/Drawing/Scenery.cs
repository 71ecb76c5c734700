using System.Runtime.InteropServices;

namespace Desktop.Drawing;

/// <summary>
/// Everything that stands still, merged into few meshes by where it stands. Newcomers of a frame become new chunks, so nothing is built twice
/// while a dungeon grows. Switching a thing off, or hiding it, only leaves out its part.
/// </summary>
sealed class Scenery
{
    /// <summary>Width of a block in units. Smaller ones are left out more often, larger ones need fewer draws.</summary>
    const float BlockSize = 12;

    /// <summary>Things that are wider than this are left out square by square.</summary>
    const float SquareSize = 5;

    /// <summary>Indices are 16 bits wide.</summary>
    const int MostCorners = ushort.MaxValue + 1;

    /// <summary>The faces of a thing that lie in one square.</summary>
    public readonly record struct Piece(Vector3 Low, Vector3 High, int First, int Count);

    /// <summary>A thing in a chunk.</summary>
    public sealed class Part
    {
        public required Scenery Owner;
        public required MeshRenderer Renderer;
        public required Shape Shape;
        public required int Version;
        public readonly List<Piece> Pieces = [];

        /// <summary>The thing still stands as it was built in.</summary>
        public bool IsValid => !Renderer.IsDestroyed && ReferenceEquals(Renderer.Drawn, this);
    }

    /// <summary>One mesh of many things.</summary>
    public sealed class Chunk(List<Part> parts, GpuMesh mesh, Vector3 low, Vector3 high)
    {
        public readonly Vector3 Low = low, High = high;
        public float Nearness;

        public bool IsGone => !parts.Exists(static part => part.IsValid);

        /// <summary>Only what is inside. Neighbours that are all wanted go out in one draw.</summary>
        public void Draw(in Frustum inside, int layers, bool shadows)
        {
            int first = 0, count = 0;
            for (int i = 0; i < parts.Count; i++)
            {
                var part = parts[i];
                var renderer = part.Renderer;
                // What has a look of its own is drawn by itself.
                if (!part.IsValid || !renderer.IsRunning || !Layers.Contains(layers, renderer.Object.Layer) || renderer.SharedMaterial is { IsPlain: false }
                    || renderer.Shadows == (shadows ? ShadowMode.Off : ShadowMode.ShadowsOnly))
                    continue;
                for (int j = 0; j < part.Pieces.Count; j++)
                {
                    var piece = part.Pieces[j];
                    if (!inside.Sees(piece.Low, piece.High))
                        continue;
                    if (first + count != piece.First)
                    {
                        if (count > 0)
                            mesh.Draw(first, count);
                        (first, count) = (piece.First, 0);
                    }
                    count += piece.Count;
                }
            }
            if (count > 0)
                mesh.Draw(first, count);
        }
    }

    readonly List<MeshRenderer> _newcomers = [];
    readonly List<Chunk> _chunks = [];
    readonly List<Corner> _corners = [];
    readonly List<ushort> _order = [];
    int _sweep;

    /// <summary>Called for every still thing in every frame. Does nothing for one that stands as it did.</summary>
    public void Keep(MeshRenderer renderer)
    {
        if (renderer.Drawn is Part part && part.Owner == this && part.Version == renderer.Transform.Version && ReferenceEquals(part.Shape, renderer.Shape))
            return;
        if (renderer.Shape is { Triangles: > 0 })
            _newcomers.Add(renderer);
    }

    /// <summary>Builds in what is new and forgets what is gone.</summary>
    public void Update(in View view)
    {
        // One chunk per frame is enough to find the empty ones in time.
        if (_chunks.Count > 0 && _chunks[_sweep = (_sweep + 1) % _chunks.Count].IsGone)
            _chunks.RemoveAt(_sweep);
        if (_newcomers.Count > 0)
            BuildIn(-view.Forward);
    }

    void BuildIn(Vector3 towardsEye)
    {
        // What casts no shadow is mostly floor. It comes last, because so much stands on it.
        foreach (var block in _newcomers.GroupBy(static renderer => Block(renderer.Transform.Position)))
        {
            var parts = new List<Part>();
            var sorted = block.OrderBy(static renderer => renderer.Shadows == ShadowMode.Off)
                .ThenByDescending(renderer => Vector3.Dot(renderer.Transform.Position, towardsEye));
            foreach (var renderer in sorted)
            {
                var shape = Packed.Of(renderer.Shape!);
                if (_corners.Count + shape.Corners.Length > MostCorners)
                    parts = Close(parts);
                parts.Add(Place(renderer, shape, towardsEye));
            }
            Close(parts);
        }
        _newcomers.Clear();
    }

    static (int, int) Block(Vector3 place) => ((int)MathF.Floor(place.X / BlockSize), (int)MathF.Floor(place.Z / BlockSize));

    Part Place(MeshRenderer renderer, Packed shape, Vector3 towardsEye)
    {
        var place = renderer.Transform.Matrix;
        int start = _corners.Count;
        foreach (var corner in shape.Corners)
        {
            var normal = Vector3.Normalize(Vector3.TransformNormal(Corner.UnpackNormal(corner.Normal), place));
            _corners.Add(new(Vector3.Transform(corner.Place, place), Corner.PackNormal(normal), corner.Colour, corner.Joint));
        }

        var part = new Part { Owner = this, Renderer = renderer, Shape = renderer.Shape!, Version = renderer.Transform.Version };
        bool isMirrored = place.GetDeterminant() < 0, isWide = (shape.High - shape.Low).Largest() > SquareSize;
        var squares = Enumerable.Range(0, shape.Order.Length / 3).GroupBy(face => isWide ? Square(_corners[start + shape.Order[face * 3]].Place) : default);
        foreach (var square in squares.OrderByDescending(square => square.Key.x * towardsEye.X + square.Key.z * towardsEye.Z))
        {
            int first = _order.Count;
            foreach (int face in square)
            {
                _order.Add((ushort)(start + shape.Order[face * 3]));
                _order.Add((ushort)(start + shape.Order[face * 3 + (isMirrored ? 2 : 1)]));
                _order.Add((ushort)(start + shape.Order[face * 3 + (isMirrored ? 1 : 2)]));
            }
            Vector3 low = new(float.MaxValue), high = new(float.MinValue);
            for (int i = first; i < _order.Count; i++)
                (low, high) = (Vector3.Min(low, _corners[_order[i]].Place), Vector3.Max(high, _corners[_order[i]].Place));
            part.Pieces.Add(new(low, high, first, _order.Count - first));
        }
        renderer.Drawn = part;
        return part;
    }

    static (int x, int z) Square(Vector3 place) => ((int)MathF.Floor(place.X / SquareSize), (int)MathF.Floor(place.Z / SquareSize));

    List<Part> Close(List<Part> parts)
    {
        if (parts.Count > 0)
        {
            Vector3 low = new(float.MaxValue), high = new(float.MinValue);
            foreach (var piece in parts.SelectMany(static part => part.Pieces))
                (low, high) = (Vector3.Min(low, piece.Low), Vector3.Max(high, piece.High));
            var mesh = new GpuMesh(CollectionsMarshal.AsSpan(_corners), CollectionsMarshal.AsSpan(_order));
            _chunks.Add(new(parts, mesh, low, high));
        }
        _corners.Clear();
        _order.Clear();
        return [];
    }

    public List<Chunk> NearestFirst(in View view)
    {
        foreach (var chunk in _chunks)
            chunk.Nearness = -Vector3.Dot((chunk.Low + chunk.High) / 2, view.Forward);
        _chunks.Sort(static (a, b) => b.Nearness.CompareTo(a.Nearness));
        return _chunks;
    }

    /// <summary>What may throw a shadow into the picture, as far as the map reaches.</summary>
    public void DrawShadows(in Frustum map, in Frustum shading, int layers)
    {
        foreach (var chunk in _chunks)
        {
            if (map.Sees(chunk.Low, chunk.High) && shading.Sees(chunk.Low, chunk.High))
                chunk.Draw(shading, layers, shadows: true);
        }
    }
}
