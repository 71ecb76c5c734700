namespace Engine;

/// <summary>The last touch over the whole picture of the world, under the interface.</summary>
public sealed class PostProfile : EngineObject
{
    /// <summary>Darker edges hold the eye on the middle and text off the background. The covers are those of the outermost pixels.</summary>
    public Colour Edge { get; set; } = Colour.Hex(0x08060f);
    public float Top { get; set; } = .43f;
    public float Sides { get; set; } = .16f;
    public float Bottom { get; set; } = .51f;
}

/// <summary>Applies a profile while it is enabled. With several, the one enabled last counts.</summary>
public sealed class PostVolume : Component
{
    static readonly List<PostVolume> Active = [];

    public static IReadOnlyList<PostVolume> All => Active;

    public PostProfile? Profile { get; set; }

    protected override void Enabled() => Active.Add(this);

    protected override void Disabled() => Active.Remove(this);
}
