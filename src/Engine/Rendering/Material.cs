namespace Engine;

/// <summary>
/// Named colours and numbers that change how a thing is drawn. Renderers may share one. The window knows these names; others are kept for the game:
/// <list type="bullet">
/// <item>"_StatusColor": colour laid over the surface, as strong as its cover.</item>
/// <item>"_FresnelPower": 0 to 1, the flash of a hit: brighter all over, and white at the edges.</item>
/// <item>"_Opacity": 1 solid to 0 unseen; a ghost lies between. "_Grey": 0 to 1, takes the colour away.</item>
/// <item>"_Health": 0 to 100, how full a <see cref="BarRenderer"/> is.</item>
/// <item>"_Color": multiplies the colours of a shape, line or trail. "_Dots": units between the dots that a line is made of; 0 is a ribbon.</item>
/// <item>"_Look": the <see cref="ParticleLook"/> that a <see cref="DecalRenderer"/> lays on the ground.</item>
/// <item>"_Color_…": colour of one kind of surface of a hero, such as "_Color_Skin".</item>
/// <item>"_EffectOpacity", "_EdgeWidth" and the others of <see cref="Shader.ScreenEdge"/>, for an image of the interface.</item>
/// </list>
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

    /// <summary>Nothing is set, so things look as they were built.</summary>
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

/// <summary>A way to draw surfaces.</summary>
public sealed class Shader : EngineObject
{
    /// <summary>Sun, shadow, lamps and mist.</summary>
    public static readonly Shader Lit = new("Lit");

    /// <summary>The colour as it is, in any light.</summary>
    public static readonly Shader Unlit = new("Unlit");

    /// <summary>Adds its colour to what lies behind.</summary>
    public static readonly Shader Glowing = new("Glowing");

    /// <summary>
    /// For an image that fills the screen: a soft band along its edges that beats like a heart. "_EdgeWidth" counts pixels of a screen of
    /// "_ReferenceResolution", and "_MatchWidthOrHeight" says whether its width (0) or its height (1) is compared. "_PulseRate" is beats a
    /// minute. They follow the clock, or "_PulseExternalTime" in seconds once "_PulseUseExternalTime" is 1.
    /// </summary>
    public static readonly Shader ScreenEdge = new("ScreenEdge");

    Shader(string name) => Name = name;
}
