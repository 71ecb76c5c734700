namespace Engine;

/// <summary>Corners that change while the game runs. What keeps its form is a <see cref="Shape"/>.</summary>
public sealed class Mesh : EngineObject
{
    Vector3[] _corners = [];
    Vector2[] _places = [];
    int[] _order = [];
    int _cornerCount, _placeCount, _orderCount;

    public ReadOnlySpan<Vector3> Corners => _corners.AsSpan(0, _cornerCount);

    /// <summary>Where each corner lies in the picture, from the lower left.</summary>
    public ReadOnlySpan<Vector2> PicturePlaces => _places.AsSpan(0, _placeCount);

    /// <summary>Three corners for every triangle.</summary>
    public ReadOnlySpan<int> Order => _order.AsSpan(0, _orderCount);

    /// <summary>As it was when it was last worked out.</summary>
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

    /// <summary>Room is kept, so whoever sets as much in every frame allocates nothing.</summary>
    static void Copy<T>(ReadOnlySpan<T> from, ref T[] into, out int count)
    {
        if (into.Length < from.Length)
            into = new T[from.Length];
        from.CopyTo(into);
        count = from.Length;
    }
}

/// <summary>
/// A picture that lies on the ground in the form of a <see cref="Mesh"/>. The material says which one ("_Look") and its colour ("_Color").
/// </summary>
public sealed class DecalRenderer : Renderer
{
    /// <summary>May be shared with other renderers.</summary>
    public Mesh? SharedMesh { get; set; }

    public override Bounds Bounds => SharedMesh?.Bounds.Through(Transform.Matrix) ?? base.Bounds;
}
