namespace Engine;

/// <summary>A source of light. The window shows the ones near to what it draws; the rest costs nothing.</summary>
public abstract class Light : Component
{
    static readonly List<Light> Active = [];

    /// <summary>Every light that is switched on.</summary>
    public static IReadOnlyList<Light> All => Active;

    public Colour Colour { get; set; } = Colour.White;

    /// <summary>Multiplies the colour. Light is linear, so a torch may be much brighter than white.</summary>
    public float Intensity { get; set; } = 1;

    /// <summary>Units to where nothing is left of it.</summary>
    public float Range { get; set; } = 10;

    /// <summary>How a baked scene treats it; see <see cref="LightingData"/>.</summary>
    public BakingOutput Baking { get; set; }

    protected override void Enabled() => Active.Add(this);

    protected override void Disabled() => Active.Remove(this);
}

/// <summary>Sun or moon, with the mood of its place. The one enabled last lights everything on layers that a camera sees it with.</summary>
public sealed class Sunlight : Light
{
    public Mood Mood { get; set; } = Mood.Dungeon;
}

/// <summary>Shines evenly to all sides: torches, fires, spells.</summary>
public sealed class Lamp : Light
{
    /// <summary>The visible light around it; without cover it has none.</summary>
    public Colour Halo { get; set; } = Colour.Clear;

    public float HaloSize { get; set; } = 3.2f;

    /// <summary>Units that the halo is drawn closer to the camera than it is: so a wall beside the lamp doesn't cut through it.</summary>
    public float HaloNearer { get; set; }

    /// <summary>0 is steady, 1 a restless fire.</summary>
    public float Flicker { get; set; }

    public static Lamp Torch(SceneObject on) =>
        on.Add<Lamp>(static lamp => (lamp.Colour, lamp.Halo, lamp.Flicker) = (new(3.4f, 1.35f, .38f), Colour.Hex(0xffb050), .5f));
}

/// <summary>Shines along the object's forward axis.</summary>
public sealed class Spotlight : Light
{
    /// <summary>Full opening of the cone, in degrees.</summary>
    public float Angle { get; set; } = 40;
}
