namespace Engine;

/// <summary>Simplifies shapes that are seen from a distance, for example in a fight.</summary>
public sealed partial class Shape
{
    /// <summary>If true, new solids get fewer faces, for views from a distance.</summary>
    public bool IsFar { get => _isFar; init => _isFar = value; }

    bool _isFar;

    /// <summary>Returns the number of sides for a distant view. Thinner solids get fewer.</summary>
    static int FarSides(int sides, Ring[] rings) => Math.Min(sides, rings.Max(static ring => ring.Wide) switch { > .3f => 8, > .085f => 6, _ => 4 });

    /// <summary>Returns the rings without those that hardly differ from a straight line between their neighbours.</summary>
    static Ring[] FarRings(Ring[] rings)
    {
        const float Bulge = .035f;
        var kept = new List<Ring> { rings[0] };
        for (int i = 1; i < rings.Length - 1; i++)
        {
            Ring before = kept[^1], ring = rings[i], after = rings[i + 1];
            float way = Vector3.Distance(before.Middle, ring.Middle), share = way / (way + Vector3.Distance(ring.Middle, after.Middle));
            if (Vector3.Distance(ring.Middle, Vector3.Lerp(before.Middle, after.Middle, share)) > Bulge
                || MathF.Abs(ring.Wide - float.Lerp(before.Wide, after.Wide, share)) > Bulge
                || MathF.Abs(ring.Deep - float.Lerp(before.Deep, after.Deep, share)) > Bulge)
            {
                kept.Add(ring);
            }
        }
        return [.. kept, rings[^1]];
    }

    /// <summary>Whether this shape is for a distant view and too small to be seen in it.</summary>
    public bool IsFarSpeck()
    {
        const float Speck = .07f;
        var (low, high) = Bounds(Matrix4x4.Identity);
        return IsFar && Vector3.Distance(low, high) < Speck;
    }
}
