namespace Desktop.Drawing;

/// <summary>
/// Everything that stands still, merged into few meshes by where it stands. Newcomers of a frame become new chunks, so nothing is built twice
/// while a dungeon grows. Switching a thing off, or hiding it, only leaves out its part.
/// </summary>
sealed partial class Scenery
{
    /// <summary>The faces of a thing that lie in one square, the large ones first.</summary>
    /// <param name="Counts">The corners of all faces down to each size.</param>
    public readonly record struct Piece(Vector3 Low, Vector3 High, int First, Grain.Counts Counts);

    /// <summary>Corners of a mesh that go out in one draw.</summary>
    public readonly record struct Run(GpuMesh Mesh, int First, int Count);

    /// <summary>A thing in a chunk.</summary>
    public sealed class Part
    {
        public required Scenery Owner;
        public required MeshRenderer Renderer;
        public required Shape Shape;
        public required int Version;
        public required Piece[] Pieces;

        /// <summary>The thing still stands as it was built in.</summary>
        public bool IsValid => !Renderer.IsDestroyed && ReferenceEquals(Renderer.Drawn, this);
    }

    /// <summary>One mesh of many things.</summary>
    public sealed class Chunk(List<Part> parts, GpuMesh mesh, Vector3 low, Vector3 high)
    {
        /// <summary>Corners. To leave out fewer costs more than it saves.</summary>
        const int WorthADraw = 120;

        public readonly Vector3 Low = low, High = high;
        public float Nearness;

        public bool IsGone => !parts.Exists(static part => part.IsValid);

        public void Free() => mesh.Dispose();

        /// <summary>Adds what is inside. Neighbours that are all wanted are one run.</summary>
        public void Find(in Frustum inside, in Grain grain, int layers, bool shadows, List<Run> runs)
        {
            int first = 0, count = 0;
            for (int i = 0; i < parts.Count; i++)
            {
                var part = parts[i];
                var renderer = part.Renderer;
                // What has a look of its own is drawn by itself.
                if (!part.IsValid || !renderer.IsRunning || !Layers.Contains(layers, renderer.Object.Layer)
                    || renderer.SharedMaterial is { IsPlain: false }
                    || renderer.Shadows == (shadows ? ShadowMode.Off : ShadowMode.ShadowsOnly))
                    continue;
                for (int j = 0; j < part.Pieces.Length; j++)
                {
                    ref var piece = ref part.Pieces[j];
                    if (!inside.Sees(piece.Low, piece.High))
                        continue;
                    var counts = piece.Counts;
                    int unseen = counts[Grain.Undersides];
                    if (unseen < WorthADraw && first + count == piece.First || grain.MaySeeUndersides(piece.Low, piece.High))
                        unseen = 0;
                    if (first + count != piece.First + unseen)
                    {
                        if (count > 0)
                            runs.Add(new(mesh, first, count));
                        (first, count) = (piece.First + unseen, 0);
                    }
                    count += counts[grain.Smallest(piece.Low, piece.High)] - unseen;
                }
            }
            if (count > 0)
                runs.Add(new(mesh, first, count));
        }
    }

    readonly List<MeshRenderer> _newcomers = [];
    readonly List<Chunk> _chunks = [];
    int _sweep;

    /// <summary>Called for every still thing in every frame. Does nothing for one that stands as it did.</summary>
    public void Keep(MeshRenderer renderer)
    {
        if (renderer.Drawn is Part part && part.Owner == this && part.Version == renderer.Transform.Version
            && ReferenceEquals(part.Shape, renderer.Shape))
            return;
        if (renderer.Shape is { Triangles: > 0 })
            _newcomers.Add(renderer);
    }

    /// <summary>Builds in what is new and forgets what is gone.</summary>
    public void Update(in View view)
    {
        // One chunk per frame is enough to find the empty ones in time.
        if (_chunks.Count > 0)
            DropIfGone(_sweep = (_sweep + 1) % _chunks.Count);
        if (_newcomers.Count > 0)
            BuildIn(TakeNewcomers(view.Layers), -view.Forward);
    }

    /// <summary>When a scene has ended. Its chunks would keep all its shapes in memory while the next one is built.</summary>
    public void DropAllThatIsGone()
    {
        for (int i = _chunks.Count - 1; i >= 0; i--)
            DropIfGone(i);
    }

    void DropIfGone(int chunk)
    {
        if (!_chunks[chunk].IsGone)
            return;
        _chunks[chunk].Free();
        _chunks.RemoveAt(chunk);
    }

    public List<Chunk> NearestFirst(in View view)
    {
        foreach (var chunk in _chunks)
            chunk.Nearness = -Vector3.Dot((chunk.Low + chunk.High) / 2, view.Forward);
        _chunks.Sort(static (a, b) => b.Nearness.CompareTo(a.Nearness));
        return _chunks;
    }

    /// <summary>What may throw a shadow into the picture, as far as the map reaches.</summary>
    public void FindCasters(in Frustum map, in Frustum shading, in Grain grain, int layers, List<Run> runs)
    {
        foreach (var chunk in _chunks)
        {
            if (map.Sees(chunk.Low, chunk.High) && shading.Sees(chunk.Low, chunk.High))
                chunk.Find(shading, grain, layers, shadows: true, runs);
        }
    }
}
