namespace Engine;

/// <summary>A source of light. The window ignores lights that don't reach into the visible area.</summary>
public abstract class Light : Component
{
    static readonly List<Light> Active = [];

    public static IReadOnlyList<Light> All => Active;

    public Colour Colour { get; set; } = Colour.White;

    /// <summary>Factor on the colour. The result may be much brighter than white.</summary>
    public float Intensity { get; set; } = 1;

    /// <summary>Distance in units at which the light has faded completely.</summary>
    public float Range { get; set; } = 10;

    /// <summary>How this light takes part in precalculated lighting. Only stored: nothing reads it.</summary>
    public BakingOutput Baking { get; set; }

    protected override void Enabled() => Active.Add(this);

    protected override void Disabled() => Active.Remove(this);
}

/// <summary>
/// The sun or the moon. Its light is described by <see cref="Mood"/>; the other properties are ignored. If a camera sees several of them,
/// the one that was enabled last is used.
/// </summary>
public sealed class Sunlight : Light
{
    public Mood Mood { get; set; } = Mood.Dungeon;
}

/// <summary>Shines evenly in all directions, for torches, fires and spells.</summary>
public sealed class Lamp : Light
{
    /// <summary>Colour of the visible glow around the lamp. With an alpha of 0 there is none.</summary>
    public Colour Halo { get; set; } = Colour.Clear;

    public float HaloSize { get; set; } = 3.2f;

    /// <summary>Units by which the halo is drawn closer to the camera, so that a wall beside the lamp doesn't cut through it.</summary>
    public float HaloNearer { get; set; }

    /// <summary>Strength of the flicker: 0 is steady, 1 a restless fire.</summary>
    public float Flicker { get; set; }

    public static Lamp Torch(SceneObject on) =>
        on.Add<Lamp>(static lamp => (lamp.Colour, lamp.Halo, lamp.Flicker) = (new(3.4f, 1.35f, .38f), Colour.Hex(0xffb050), .5f));
}

/// <summary>A cone of light along the object's forward axis.</summary>
public sealed class Spotlight : Light
{
    /// <summary>Degrees from one side of the cone to the other.</summary>
    public float Angle { get; set; } = 40;
}
