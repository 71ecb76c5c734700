namespace Desktop.Drawing;

/// <summary>
/// Merges things that never move into a few meshes, which are called chunks. New things get new chunks, so that existing chunks aren't
/// built again while a dungeon grows.
/// </summary>
sealed partial class Scenery
{
    /// <summary>
    /// All triangles of a small thing, or those of a large thing that lie in one square of the ground. Sorted by the size groups of
    /// <see cref="Grain"/>.
    /// </summary>
    /// <param name="Counts">For each size group, the number of indices up to the end of that group. A triangle has three.</param>
    public readonly record struct Piece(Vector3 Low, Vector3 High, int First, Grain.Counts Counts);

    /// <summary>A part of a mesh that is drawn with one draw call.</summary>
    public readonly record struct Run(GpuMesh Mesh, int First, int Count);

    /// <summary>A thing that was merged into a chunk.</summary>
    public sealed class Part
    {
        public required Scenery Owner;
        public required MeshRenderer Renderer;
        public required Shape Shape;
        public required int Version;
        public required Piece[] Pieces;

        /// <summary>Whether the thing still exists in this chunk. False if it was destroyed, or merged again after a change.</summary>
        public bool IsValid => !Renderer.IsDestroyed && ReferenceEquals(Renderer.Drawn, this);
    }

    /// <summary>A mesh into which many things were merged.</summary>
    public sealed class Chunk(List<Part> parts, GpuMesh mesh, Vector3 low, Vector3 high)
    {
        /// <summary>
        /// Smallest number of indices that is worth leaving out. For fewer, the additional draw call would cost more than it saves.
        /// </summary>
        const int WorthADraw = 120;

        public readonly Vector3 Low = low, High = high;
        public float Nearness;

        public bool IsGone => !parts.Exists(static part => part.IsValid);

        public void Free() => mesh.Dispose();

        /// <summary>
        /// Adds the parts of this chunk that must be drawn to <paramref name="runs"/>. Parts that follow each other are drawn together.
        /// </summary>
        public void Find(in Frustum inside, in Grain grain, int layers, bool shadows, List<Run> runs)
        {
            int first = 0, count = 0;
            for (int i = 0; i < parts.Count; i++)
            {
                var part = parts[i];
                var renderer = part.Renderer;
                // Things whose material changes their look are skipped as well, because they are drawn separately.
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

    /// <summary>Registers a thing that never moves, if it is new or has changed. <see cref="Update"/> then merges it.</summary>
    public void Keep(MeshRenderer renderer)
    {
        if (renderer.Drawn is Part part && part.Owner == this && part.Version == renderer.Transform.Version
            && ReferenceEquals(part.Shape, renderer.Shape))
            return;
        if (renderer.Shape is { Triangles: > 0 })
            _newcomers.Add(renderer);
    }

    /// <summary>Merges registered things, and releases a chunk if it is no longer needed.</summary>
    public void Update(in View view)
    {
        // Checks only one chunk per call, because unused ones needn't be released at once.
        if (_chunks.Count > 0)
            DropIfGone(_sweep = (_sweep + 1) % _chunks.Count);
        if (_newcomers.Count > 0)
            BuildIn(TakeNewcomers(view.Layers), -view.Forward);
    }

    /// <summary>Releases all chunks whose things no longer exist, such as those of a scene that has ended.</summary>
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

    /// <summary>Fills <paramref name="runs"/> with the parts of the scenery that may cast a visible shadow.</summary>
    public void FindCasters(in Frustum map, in Frustum shading, in Grain grain, int layers, List<Run> runs)
    {
        foreach (var chunk in _chunks)
        {
            if (map.Sees(chunk.Low, chunk.High) && shading.Sees(chunk.Low, chunk.High))
                chunk.Find(shading, grain, layers, shadows: true, runs);
        }
    }
}
