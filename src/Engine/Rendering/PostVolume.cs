namespace Engine;

/// <summary>Settings for the darkened edges of the view, which are drawn in front of the world and behind the interface.</summary>
public sealed class PostProfile : EngineObject
{
    /// <summary>Colour that darkens the edges of the view, to draw attention to the middle and to make text readable.</summary>
    public Colour Edge { get; set; } = Colour.Hex(0x08060f);

    /// <summary>Opacity of <see cref="Edge"/> at the upper edge.</summary>
    public float Top { get; set; } = .43f;

    /// <summary>Opacity of <see cref="Edge"/> at the left and right edges.</summary>
    public float Sides { get; set; } = .16f;

    /// <summary>Opacity of <see cref="Edge"/> at the lower edge.</summary>
    public float Bottom { get; set; } = .51f;
}

/// <summary>Applies a profile while this component is active. If there are several, the one enabled last is used.</summary>
public sealed class PostVolume : Component
{
    static readonly List<PostVolume> Active = [];

    public static IReadOnlyList<PostVolume> All => Active;

    public PostProfile? Profile { get; set; }

    protected override void Enabled() => Active.Add(this);

    protected override void Disabled() => Active.Remove(this);
}
