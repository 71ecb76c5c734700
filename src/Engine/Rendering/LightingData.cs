namespace Engine;

public enum LightmapMode { NonDirectional, CombinedDirectional }

/// <summary>How a light takes part in precalculated (baked) lighting.</summary>
public record struct BakingOutput(bool IsBaked, int LightmapBakeType, int MixedLightingMode, int OcclusionMaskChannel, int ProbeOcclusionLightIndex);

/// <summary>One set of textures with precalculated light.</summary>
public sealed record Lightmap(Sprite? Colour, Sprite? Directional = null, Sprite? ShadowMask = null);

/// <summary>Precalculated light of a scene. Figures take a part of their fill light from the probes. Lightmaps are only stored.</summary>
public static class LightingData
{
    public static IReadOnlyList<Lightmap> Lightmaps { get; set; } = [];

    public static LightmapMode Mode { get; set; }

    public static LightProbes? Probes { get; set; }

    internal static void Clear() => (Lightmaps, Mode, Probes) = ([], default, null);
}

/// <summary>Light from all directions, stored for every point of a horizontal grid.</summary>
public sealed class LightProbes
{
    readonly Vector3 _low;
    readonly float _step;
    readonly int _columns, _rows;

    /// <summary>Creates a grid of probes at the height of <c>low</c>, with <c>step</c> units between two probes.</summary>
    public LightProbes(Vector3 low, Vector3 high, float step)
    {
        (_low, _step) = (low, step);
        (_columns, _rows) = ((int)MathF.Ceiling((high.X - low.X) / step) + 1, (int)MathF.Ceiling((high.Z - low.Z) / step) + 1);
        Positions = [.. Enumerable.Range(0, _columns * _rows).Select(i => low + new Vector3(i % _columns, 0, i / _columns) * step)];
        Coefficients = new SphereLight[Positions.Length];
    }

    public Vector3[] Positions { get; }

    public SphereLight[] Coefficients { get; set; }

    /// <summary>Returns the light on a surface that faces in this direction, blended from the four probes around the position.</summary>
    public Vector3 On(Vector3 place, Vector3 normal)
    {
        float x = Math.Clamp((place.X - _low.X) / _step, 0, _columns - 1), z = Math.Clamp((place.Z - _low.Z) / _step, 0, _rows - 1);
        return Vector3.Lerp(Row((int)z), Row(Math.Min((int)z + 1, _rows - 1)), z % 1);

        Vector3 Row(int row) => Vector3.Lerp(Probe(row, (int)x), Probe(row, Math.Min((int)x + 1, _columns - 1)), x % 1);

        Vector3 Probe(int row, int column)
        {
            var light = Coefficients[row * _columns + column].On(normal);
            return new(light.R, light.G, light.B);
        }
    }
}

/// <summary>Light from all directions, stored as nine numbers per colour channel (spherical harmonics).</summary>
public struct SphereLight
{
    Nine _red, _green, _blue;

    [System.Runtime.CompilerServices.InlineArray(9)]
    struct Nine
    {
        float _first;
    }

    public void Clear() => this = default;

    /// <summary>Adds light that is the same from all directions.</summary>
    public void AddAmbient(Colour colour) => Add(0, 1 / Shares(default)[0], colour);

    /// <summary>Adds light that comes from one direction. With a direction of zero, the light comes evenly from all sides.</summary>
    public void AddDirectional(Vector3 from, Colour colour, float intensity)
    {
        // Factors for light on a matt surface, one for each order of the spherical harmonics. Three orders together give a sixteenth too
        // much, so the result is scaled down.
        ReadOnlySpan<float> kept = [MathF.PI, MathF.PI * 2 / 3, MathF.PI / 4];
        const float Whole = 16 / 17f;
        var shares = Shares(from);
        for (int i = 0; i < 9; i++)
            Add(i, shares[i] * kept[i == 0 ? 0 : i < 4 ? 1 : 2] * Whole * intensity, colour);
    }

    /// <summary>Returns the light on a surface that faces in this direction.</summary>
    public readonly Colour On(Vector3 normal)
    {
        var shares = Shares(normal);
        float red = 0, green = 0, blue = 0;
        for (int i = 0; i < 9; i++)
        {
            red += _red[i] * shares[i];
            green += _green[i] * shares[i];
            blue += _blue[i] * shares[i];
        }
        return new(red, green, blue);
    }

    void Add(int order, float amount, Colour colour)
    {
        _red[order] += colour.R * amount;
        _green[order] += colour.G * amount;
        _blue[order] += colour.B * amount;
    }

    static Nine Shares(Vector3 way)
    {
        var (x, y, z) = (way.X, way.Y, way.Z);
        var shares = new Nine();
        ReadOnlySpan<float> values =
        [
            .282095f, .488603f * y, .488603f * z, .488603f * x,
            1.092548f * x * y, 1.092548f * y * z, .315392f * (2 * z * z - x * x - y * y), 1.092548f * x * z, .546274f * (x * x - y * y),
        ];
        values.CopyTo(shares);
        return shares;
    }
}
