namespace Engine;

/// <summary>Settings for the final effect over the whole world, which is drawn before the interface.</summary>
public sealed class PostProfile : EngineObject
{
    /// <summary>
    /// Colour of the darkened edges. They lead the eye to the middle and make text readable. <see cref="Top"/>, <see cref="Sides"/> and
    /// <see cref="Bottom"/> are the opacities of the outermost pixels.
    /// </summary>
    public Colour Edge { get; set; } = Colour.Hex(0x08060f);
    public float Top { get; set; } = .43f;
    public float Sides { get; set; } = .16f;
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
