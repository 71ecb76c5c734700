namespace Engine;

/// <summary>What a particle looks like. Every look except <see cref="ParticleLook.Mesh"/> is flat.</summary>
public enum ParticleLook : byte
{
    /// <summary>A soft round light.</summary>
    Glow,
    /// <summary>A thin bright streak, pointed at both ends.</summary>
    Spark,
    Shard,
    /// <summary>A soft ragged puff.</summary>
    Smoke,
    /// <summary>A star with four thin points.</summary>
    Star,
    Coin,
    Leaf,
    /// <summary>A thin circle, sharp on the outside and soft on the inside.</summary>
    Ring,
    /// <summary>The shape that is set as <see cref="ParticleSystem.Mesh"/>.</summary>
    Mesh,
    /// <summary>The trace of a blade in the air: a crescent from left to right that is widest past its middle.</summary>
    Slash,
    /// <summary>A flash of lightning from top to bottom.</summary>
    Bolt,
    /// <summary>A single flame, narrow at the top.</summary>
    Flame,
    /// <summary>A snowflake with six arms.</summary>
    Flake,
    /// <summary>A beam of light that rises from the ground and fades towards the top.</summary>
    Beam,
    /// <summary>A magic symbol: a star of two triangles in a double circle.</summary>
    Rune,
    /// <summary>Jagged cracks that spread from the middle.</summary>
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

    /// <summary>A ring with sharp edges. Its line is a sixth of the radius wide.</summary>
    Band,

    /// <summary>An orange flame with a white core. The particle's colour tints both.</summary>
    Fire,
}

/// <summary>The direction in which the flat side of a particle faces.</summary>
public enum ParticleFacing : byte
{
    Camera,
    /// <summary>Lies flat, with the upper edge towards +z. In a local system, particles tilt with the object.</summary>
    Ground,
    /// <summary>
    /// Stands upright, with the lower edge at the particle's position, and turns around its vertical axis towards the camera.
    /// </summary>
    Upright,
    /// <summary>The long side points in the direction of flight; see <see cref="ParticleSystem.Stretch"/>.</summary>
    Motion,
}

/// <summary>One live particle. Position and velocity are in the world or, in a local system, relative to the object.</summary>
public struct Particle
{
    public Vector3 Position, Velocity;

    /// <summary>Seconds left to live. At 0 or less, the particle is removed.</summary>
    public float Remaining;

    /// <summary>Seconds that the particle lives in total.</summary>
    public float Lifetime;

    /// <summary>Initial width in units. <see cref="ParticleSystem.SizeOf"/> returns the current width.</summary>
    public float Size;

    /// <summary>Rotation in radians, around the direction that the particle faces, or around <see cref="Axis"/> for a mesh.</summary>
    public float Turn;

    /// <summary>Speed of the rotation, in radians per second.</summary>
    public float Spin;

    /// <summary>Initial colour. <see cref="ParticleSystem.ColourOf"/> returns the current colour.</summary>
    public Colour Colour;

    /// <summary>Random number of this particle, from which its other random values are calculated.</summary>
    public uint Seed;

    internal long Dies;
    internal bool Rests;

    /// <summary>Share of the particle's life that is over, from 0 to 1.</summary>
    public readonly float Age => Lifetime <= 0 ? 1 : Math.Clamp(1 - Remaining / Lifetime, 0, 1);

    /// <summary>The axis around which a mesh particle tumbles.</summary>
    public readonly Vector3 Axis => Vector3.Normalize(new(Share(Seed, 31) - .5f, Share(Seed, 32) + .05f, Share(Seed, 33) - .5f));

    /// <summary>Returns a random-looking number from 0 to 1 that depends only on the seed and <c>number</c>.</summary>
    internal static float Share(uint seed, uint number)
    {
        uint mixed = seed + number * 0x9E3779B9;
        mixed = (mixed ^ mixed >> 16) * 0x7FEB352D;
        mixed = (mixed ^ mixed >> 15) * 0x846CA68B;
        return ((mixed ^ mixed >> 16) >> 8) / 16777216f;
    }
}

/// <summary>
/// A collision between a particle and an object. For components of the particle system's object, <see cref="Other"/> is the object that was
/// hit. For components of the object that was hit, it is the particle system's object.
/// </summary>
public readonly record struct ParticleHit(SceneObject Other, Vector3 Point);
