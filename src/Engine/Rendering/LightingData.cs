namespace Engine;

public enum LightmapMode { NonDirectional, CombinedDirectional }

/// <summary>How a light takes part in a baked scene. The kinds are the numbers that the baking tool wrote.</summary>
public record struct BakingOutput(bool IsBaked, int LightmapBakeType, int MixedLightingMode, int OcclusionMaskChannel, int ProbeOcclusionLightIndex);

/// <summary>One set of baked textures.</summary>
public sealed record Lightmap(Sprite? Colour, Sprite? Directional = null, Sprite? ShadowMask = null);

/// <summary>
/// Light that was worked out before the game ran. The window lights everything itself, so this is kept for the components that carry
/// baked light from one scene to the next.
/// </summary>
public static class LightingData
{
    public static IReadOnlyList<Lightmap> Lightmaps { get; set; } = [];

    public static LightmapMode Mode { get; set; }

    /// <summary>The probes of the scene, or none.</summary>
    public static LightProbes? Probes { get; set; }
}

/// <summary>Light from all sides at chosen places.</summary>
public sealed class LightProbes(Vector3[] positions)
{
    public Vector3[] Positions { get; } = positions;

    public SphereLight[] Coefficients { get; set; } = new SphereLight[positions.Length];
}

/// <summary>Light from all directions in nine numbers per colour channel.</summary>
public struct SphereLight
{
    Nine _red, _green, _blue;

    [System.Runtime.CompilerServices.InlineArray(9)]
    struct Nine
    {
        float _first;
    }

    public void Clear() => this = default;

    /// <summary>The same light from everywhere.</summary>
    public void AddAmbient(Colour colour) => Add(0, 1 / Shares(default)[0], colour);

    /// <summary>Light that comes from this direction. A zero direction means from nowhere in particular.</summary>
    public void AddDirectional(Vector3 from, Colour colour, float intensity)
    {
        // What a matt surface keeps of each order. Three orders overshoot by a sixteenth, which is taken back.
        ReadOnlySpan<float> kept = [MathF.PI, MathF.PI * 2 / 3, MathF.PI / 4];
        const float Whole = 16 / 17f;
        var shares = Shares(from);
        for (int i = 0; i < 9; i++)
            Add(i, shares[i] * kept[i == 0 ? 0 : i < 4 ? 1 : 2] * Whole * intensity, colour);
    }

    /// <summary>The light on a surface that faces this way.</summary>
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
