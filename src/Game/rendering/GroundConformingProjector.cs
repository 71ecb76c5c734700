using System.Buffers;

namespace Game;

/// <summary>Fits a decal to the floor below it. The decal is a grid of vertices, and a ray finds the height of each vertex.</summary>
public sealed class GroundConformingProjector : Component
{
    const int Coarsest = 2, Finest = 256;

    /// <summary>Half the size of the decal along the object's right and forward axes.</summary>
    public Vector2 rectHalfExtents = new(.75f);

    /// <summary>Vertices along one side of the grid.</summary>
    public int resolution = 8;

    /// <summary>Whether the grid has fewer vertices when the camera is far away.</summary>
    public bool useLOD = true;

    /// <summary>Camera distances at which the grid changes to the next factor in <see cref="lodResolutionMultipliers"/>.</summary>
    public float[] lodDistances = [10, 25, 50];

    /// <summary>Factors for <see cref="resolution"/>, from near to far. The last factor also applies beyond the last distance.</summary>
    public float[] lodResolutionMultipliers = [1, .5f, .25f];

    /// <summary>Height above the object at which the search for the floor begins.</summary>
    public float castStartHeight = 3;

    /// <summary>Depth below the object at which the search for the floor ends.</summary>
    public float castMaxDistance = 10;

    public int hitLayers = ~0;

    /// <summary>Height of the decal above the floor. Prevents flickering, which would appear if both were at the same height.</summary>
    public float surfaceHoverOffset = .003f;

    public int priorityUpdateFrames = 5, nonPriorityUpdateFrames = 10, updateEveryNFrames = 5;
    public bool updateWhenTransformChanges = true;
    public Material? materialOverride;

    readonly Mesh _mesh = new() { Name = "GroundConformingProjectorMesh" };
    Vector3[] _verts = [];
    int _frameCounter, _currentResolution;
    Vector3 _lastPosition, _lastScale;
    Quaternion _lastRotation;

    int Side => _currentResolution > 0 ? _currentResolution : Math.Clamp(resolution, Coarsest, Finest);

    public void ConfigureForPriority(bool isPriority) =>
        (useLOD, updateEveryNFrames) = (true, isPriority ? priorityUpdateFrames : nonPriorityUpdateFrames);

    public void ForceRebuild()
    {
        int side = Side;
        if (_mesh.Corners.Length != side * side)
            LayGrid(side);
        var (middle, right, forward) = (Transform.Position, Transform.Right, Transform.Forward);
        for (int i = 0; i < side * side; i++)
        {
            var offset = (_mesh.PicturePlaces[i] * 2 - Vector2.One) * rectHalfExtents;
            var start = middle + right * offset.X + forward * offset.Y + Vector3.UnitY * castStartHeight;
            _verts[i] = Transform.ToLocal(Space.Ray(start, -Vector3.UnitY, out var hit, castStartHeight + castMaxDistance, hitLayers)
                ? hit.Point + hit.Normal * surfaceHoverOffset
                : start with { Y = middle.Y + .001f });
        }
        _mesh.SetCorners(_verts.AsSpan(0, side * side));
        _mesh.RecomputeBounds();
    }

    protected override void Enabled()
    {
        var decal = Get<DecalRenderer>()!;
        decal.SharedMesh = _mesh;
        decal.SharedMaterial = materialOverride ?? decal.SharedMaterial;
        ForceRebuild();
    }

    protected override void Frame()
    {
        if (++_frameCounter % Math.Max(1, updateEveryNFrames) != 0 || updateWhenTransformChanges && !HasChanged())
            return;
        _currentResolution = SideForDistance();
        ForceRebuild();
        (_lastPosition, _lastRotation, _lastScale) = (Transform.Position, Transform.Rotation, Transform.LocalScale);
    }

    bool HasChanged() =>
        Vector3.DistanceSquared(Transform.Position, _lastPosition) > .001f
        || MathF.Abs(Quaternion.Dot(Transform.Rotation, _lastRotation)) < MathF.Cos(Radians(1) / 2)
        || Vector3.DistanceSquared(Transform.LocalScale, _lastScale) >= 1e-10f;

    int SideForDistance()
    {
        float share = 1;
        if (useLOD && Camera.Main is { } camera)
        {
            float distance = Vector3.Distance(camera.Transform.Position, Transform.Position);
            int level = 0;
            while (level < lodDistances.Length && distance > lodDistances[level])
                level++;
            share = lodResolutionMultipliers[Math.Min(level, lodResolutionMultipliers.Length - 1)];
        }
        return Math.Clamp((int)MathF.Round(share * resolution), Coarsest, Finest);
    }

    /// <summary>Builds a square grid of vertices, row by row. Reuses arrays to create little garbage.</summary>
    void LayGrid(int side)
    {
        if (_verts.Length < side * side)
            _verts = new Vector3[side * side];
        var places = ArrayPool<Vector2>.Shared.Rent(side * side);
        int[] order = ArrayPool<int>.Shared.Rent(6 * side * side);
        int count = 0;
        for (int a = 0; a < side * side; a++)
        {
            var (row, column) = Math.DivRem(a, side);
            places[a] = new Vector2(column, row) / (side - 1);
            if (row == side - 1 || column == side - 1)
                continue;
            ((ReadOnlySpan<int>)[a, a + side, a + 1, a + 1, a + side, a + side + 1]).CopyTo(order.AsSpan(count));
            count += 6;
        }
        _mesh.SetPicturePlaces(places.AsSpan(0, side * side));
        _mesh.SetOrder(order.AsSpan(0, count));
        ArrayPool<Vector2>.Shared.Return(places);
        ArrayPool<int>.Shared.Return(order);
    }
}
