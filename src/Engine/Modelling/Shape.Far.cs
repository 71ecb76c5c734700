namespace Engine;

/// <summary>What a solid can do without when it is seen from as far away as a fight is: there, one unit is 40 to 80 pixels.</summary>
public sealed partial class Shape
{
    /// <summary>New solids get only as many faces as that distance shows.</summary>
    public bool IsFar { get => _isFar; init => _isFar = value; }

    bool _isFar;

    /// <summary>The thinner, the fewer.</summary>
    static int FarSides(int sides, Ring[] rings) => Math.Min(sides, rings.Max(static ring => ring.Wide) switch { > .3f => 8, > .085f => 6, _ => 4 });

    /// <summary>Without rings that hardly differ from the straight way between their neighbours.</summary>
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

    /// <summary>Too small to be seen from there.</summary>
    public bool IsFarSpeck()
    {
        const float Speck = .07f;
        var (low, high) = Bounds(Matrix4x4.Identity);
        return IsFar && Vector3.Distance(low, high) < Speck;
    }
}
