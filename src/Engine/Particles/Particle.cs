namespace Engine;

/// <summary>What a particle looks like. One picture or shape each, so that all systems of a look share a draw.</summary>
public enum ParticleLook : byte
{
    /// <summary>A soft round light.</summary>
    Glow,
    /// <summary>A thin bright streak along its way.</summary>
    Spark,
    /// <summary>A flat splinter.</summary>
    Shard,
    /// <summary>A soft ragged puff.</summary>
    Smoke,
    /// <summary>Four thin points.</summary>
    Star,
    Coin,
    Leaf,
    /// <summary>A circle line, sharp outside and soft inside.</summary>
    Ring,
    /// <summary>The system's own <see cref="ParticleSystem.Mesh"/>.</summary>
    Mesh,
    /// <summary>A blade's way through the air: a crescent from the left around the front, sharp where the blade is now.</summary>
    Slash,
    /// <summary>Lightning from top to bottom.</summary>
    Bolt,
    /// <summary>A tongue of fire.</summary>
    Flame,
    /// <summary>Six arms of ice.</summary>
    Flake,
    /// <summary>Light that rises from the ground and fades.</summary>
    Beam,
    /// <summary>Signs in a double circle, for the ground.</summary>
    Rune,
    /// <summary>Broken ground.</summary>
    Cracks,
    /// <summary>A thick cross, for healing.</summary>
    Plus,
    /// <summary>Two arrowheads that point up.</summary>
    Chevron,
    /// <summary>A clear ball with a bright rim.</summary>
    Bubble,
    Drop,
    Skull,
    /// <summary>An exclamation mark.</summary>
    Shout,
    Shield,

    Bat,

    /// <summary>A ring with sharp edges, a sixth of its radius wide.</summary>
    Band,

    /// <summary>A tongue of fire that is orange around a pale heart, whatever pale colour it is given.</summary>
    Fire,
}

/// <summary>Where the flat face of a particle looks.</summary>
public enum ParticleFacing : byte
{
    Camera,
    /// <summary>Lies level, its upper edge to the front. That of a local system lies as its object lies.</summary>
    Ground,
    /// <summary>Stands on its place and turns to the camera around its own height.</summary>
    Upright,
    /// <summary>Its long side follows its way; see <see cref="ParticleSystem.Stretch"/>.</summary>
    Motion,
}

/// <summary>One live particle. Position and velocity are in the world, or seen from the system's object when that is local.</summary>
public struct Particle
{
    public Vector3 Position, Velocity;

    /// <summary>Seconds left to live. Zero or less removes the particle.</summary>
    public float Remaining;

    /// <summary>Seconds from birth to death.</summary>
    public float Lifetime;

    /// <summary>Width at birth; <see cref="ParticleSystem.SizeOf"/> answers the present one.</summary>
    public float Size;

    /// <summary>Radians around the way it faces, or around <see cref="Axis"/> for a mesh.</summary>
    public float Turn;

    /// <summary>Radians per second.</summary>
    public float Spin;

    /// <summary>Colour at birth; <see cref="ParticleSystem.ColourOf"/> answers the present one.</summary>
    public Colour Colour;

    /// <summary>Differs from particle to particle and never changes.</summary>
    public uint Seed;

    internal long Dies;
    internal bool Rests;

    /// <summary>Share of its life that is over, 0 to 1.</summary>
    public readonly float Age => Lifetime <= 0 ? 1 : Math.Clamp(1 - Remaining / Lifetime, 0, 1);

    /// <summary>What a mesh particle tumbles around.</summary>
    public readonly Vector3 Axis => Vector3.Normalize(new(Share(Seed, 31) - .5f, Share(Seed, 32) + .05f, Share(Seed, 33) - .5f));

    /// <summary>An even draw in 0..1 that depends only on the seed and its number.</summary>
    internal static float Share(uint seed, uint number)
    {
        uint mixed = seed + number * 0x9E3779B9;
        mixed = (mixed ^ mixed >> 16) * 0x7FEB352D;
        mixed = (mixed ^ mixed >> 15) * 0x846CA68B;
        return ((mixed ^ mixed >> 16) >> 8) / 16777216f;
    }
}

/// <summary>
/// A particle touched something. On the system's object, <see cref="Other"/> is what was touched;
/// on the touched object, it is the system's object.
/// </summary>
public readonly record struct ParticleHit(SceneObject Other, Vector3 Point);
