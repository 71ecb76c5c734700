/*
 * Runs once: after a frame's delay it copies the list of lights and computes the coefficients for
 * each probe position. The probe grid and the ambient colour must be set by then, and lights that
 * change later have no effect.
 */
namespace Game;

/// <summary>Computes the scene's light probes from the ambient light, the sun and all lamps, one frame after the start.</summary>
public sealed class LightProbeRuntime : Component
{
    public Colour m_Ambient;
    public List<Light> m_Lights = [];

    public static void SHAddPointLight(Vector3 probePosition, Vector3 position, float range, Colour color, float intensity, ref SphereLight sh)
    {
        var way = position - probePosition;
        // Falls off smoothly without reaching zero at the range: 1 / 7.25, about 0.14, at half the
        // range and 1 / 26, about 0.04, at the full range.
        float attenuation = 1 / (1 + 25 * way.LengthSquared() / (range * range));
        // Normalizing a zero vector would give NaN, so a lamp at the probe's own position gets no
        // direction.
        sh.AddDirectional(way.Length() > 1e-5f ? Vector3.Normalize(way) : Vector3.Zero, color, intensity * attenuation);
    }

    protected override void Started() => StartRoutine(Fill());

    IEnumerator<Wait> Fill()
    {
        yield return Wait.NextFrame;
        m_Lights = [.. Light.All];
        if (LightingData.Probes is { } probes)
            probes.Coefficients = Array.ConvertAll(probes.Positions, LightAt);
    }

    SphereLight LightAt(Vector3 place)
    {
        var probe = new SphereLight();
        probe.AddAmbient(m_Ambient);
        foreach (var light in m_Lights)
        {
            if (light is Sunlight { Mood: var mood })
                probe.AddDirectional(Vector3.Normalize(-mood.Direction), new(mood.Sun.X, mood.Sun.Y, mood.Sun.Z), light.Intensity);
            else if (light is Lamp)
                SHAddPointLight(place, light.Transform.Position, light.Range, light.Colour, light.Intensity, ref probe);
        }
        return probe;
    }
}
