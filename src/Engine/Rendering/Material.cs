namespace Engine;

/// <summary>
/// Named colours and numbers that change how a thing is drawn. Several renderers may share a material. The window knows these names:
/// <list type="bullet">
/// <item>"_StatusColor": colour laid over the surface. Its alpha is the strength.</item>
/// <item>"_FresnelPower": flash of a hit, from 0 to 1: brighter all over, and white at the edges.</item>
/// <item>"_Opacity": from 0 (invisible) to 1 (solid).</item>
/// <item>"_Grey": from 0 (full colour) to 1 (greyscale).</item>
/// <item>"_Health": how full a <see cref="BarRenderer"/> is, from 0 to 100.</item>
/// <item>"_Color": factor on the colours of a shape, line, trail or image on the ground.</item>
/// <item>"_Dots": units between the dots of a line; 0 draws a ribbon.</item>
/// <item>"_Look": the <see cref="ParticleLook"/> that a <see cref="DecalRenderer"/> draws on the ground.</item>
/// <item>"_EffectOpacity", "_EdgeWidth" and the others of <see cref="Shader.ScreenEdge"/>, for an image of the interface.</item>
/// </list>
/// All other names are only stored for the game, such as "_Color_Skin" for the skin of a hero.
/// </summary>
public sealed class Material : EngineObject
{
    readonly Dictionary<string, Colour> _colours = [];
    readonly Dictionary<string, float> _numbers = [];
    readonly Dictionary<string, Vector4> _vectors = [];

    public Material(string name = "Material") => Name = name;

    public Material(Material original)
    {
        Name = original.Name;
        Shader = original.Shader;
        _colours = new(original._colours);
        _numbers = new(original._numbers);
        _vectors = new(original._vectors);
    }

    public Shader Shader { get; set; } = Shader.Lit;

    /// <summary>True if the material has no colours, no numbers and no special shader. Things then look as they were built.</summary>
    public bool IsPlain => Shader == Shader.Lit && _colours.Count == 0 && _numbers.Count == 0;

    public Colour GetColour(string name) => _colours.GetValueOrDefault(name, Colour.White);

    public float GetFloat(string name) => _numbers.GetValueOrDefault(name);

    public Vector4 GetVector(string name) => _vectors.GetValueOrDefault(name);

    public bool TryGet(string name, out Colour value) => _colours.TryGetValue(name, out value);

    public bool TryGet(string name, out float value) => _numbers.TryGetValue(name, out value);

    public void Set(string name, Colour value) => _colours[name] = value;

    public void Set(string name, float value) => _numbers[name] = value;

    public void Set(string name, Vector4 value) => _vectors[name] = value;
}

/// <summary>A way of drawing surfaces. The window knows only the ones listed here.</summary>
public sealed class Shader : EngineObject
{
    /// <summary>Surfaces that are affected by sun, shadows, lamps and mist.</summary>
    public static readonly Shader Lit = new("Lit");

    /// <summary>Surfaces that keep their own colour in any light.</summary>
    public static readonly Shader Unlit = new("Unlit");

    /// <summary>Surfaces that brighten what is behind them, like light.</summary>
    public static readonly Shader Glowing = new("Glowing");

    /// <summary>
    /// For an image that fills the screen: a soft band along its edges that pulses like a heart. The material sets:
    /// <list type="bullet">
    /// <item>"_EffectOpacity": opacity of the band, from 0 to 1.</item>
    /// <item>"_EdgeWidth": width of the band, in pixels of a screen of the size "_ReferenceResolution".</item>
    /// <item>"_MatchWidthOrHeight": whether the band grows with the width (0) or the height (1) of the real screen.</item>
    /// <item>"_PulseRate": beats per minute.</item>
    /// <item>"_PulseExternalTime": time in seconds, used instead of the clock while "_PulseUseExternalTime" is 1.</item>
    /// </list>
    /// </summary>
    public static readonly Shader ScreenEdge = new("ScreenEdge");

    Shader(string name) => Name = name;
}
