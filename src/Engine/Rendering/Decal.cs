namespace Engine;

/// <summary>A surface whose vertices can change while the game runs. For a fixed form, use a <see cref="Shape"/>.</summary>
public sealed class Mesh : EngineObject
{
    Vector3[] _corners = [];
    Vector2[] _places = [];
    int[] _order = [];
    int _cornerCount, _placeCount, _orderCount;

    public ReadOnlySpan<Vector3> Corners => _corners.AsSpan(0, _cornerCount);

    /// <summary>Texture coordinates of the vertices: 0, 0 is the lower left corner of the image, 1, 1 the upper right one.</summary>
    public ReadOnlySpan<Vector2> PicturePlaces => _places.AsSpan(0, _placeCount);

    /// <summary>Indices of the vertices, three for every triangle.</summary>
    public ReadOnlySpan<int> Order => _order.AsSpan(0, _orderCount);

    /// <summary>Box around all vertices, as it was at the last call of <see cref="RecomputeBounds"/>.</summary>
    public Bounds Bounds { get; private set; }

    public void SetCorners(ReadOnlySpan<Vector3> corners) => Copy(corners, ref _corners, out _cornerCount);

    public void SetPicturePlaces(ReadOnlySpan<Vector2> places) => Copy(places, ref _places, out _placeCount);

    public void SetOrder(ReadOnlySpan<int> order) => Copy(order, ref _order, out _orderCount);

    public void Clear() => (_cornerCount, _placeCount, _orderCount, Bounds) = (0, 0, 0, default);

    public void RecomputeBounds()
    {
        if (_cornerCount == 0)
        {
            Bounds = default;
            return;
        }
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var corner in Corners)
            (low, high) = (Vector3.Min(low, corner), Vector3.Max(high, corner));
        Bounds = Bounds.Around((low, high));
    }

    /// <summary>
    /// Copies the values into an array that is reused if it is large enough, so that a mesh can change in
    /// every frame without allocating memory.
    /// </summary>
    static void Copy<T>(ReadOnlySpan<T> from, ref T[] into, out int count)
    {
        if (into.Length < from.Length)
            into = new T[from.Length];
        from.CopyTo(into);
        count = from.Length;
    }
}

/// <summary>
/// Draws an image on the ground. <see cref="SharedMesh"/> sets the shape of the image, which can follow uneven ground. The material sets
/// the image itself ("_Look") and its colour ("_Color").
/// </summary>
public sealed class DecalRenderer : Renderer
{
    /// <summary>The form of the image. Other renderers may use the same mesh.</summary>
    public Mesh? SharedMesh { get; set; }

    public override Bounds Bounds => SharedMesh?.Bounds.Through(Transform.Matrix) ?? base.Bounds;
}
