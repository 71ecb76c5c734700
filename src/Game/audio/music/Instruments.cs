/*
 * Maps the names written in the music files to Instrument objects with their settings.
 * Tune.Arrange looks up the names of a track's lines in ByName and puts the results into its Band,
 * from which Perform picks an instrument for each played note. Held, Bell, Drum and Noise build
 * families with common settings, while plucked strings and most basses are set up directly in the
 * table. The table is filled once, so tracks that name the same instrument share one object.
 */
namespace Game;

/// <summary>The instruments that the music files refer to by name.</summary>
static class Instruments
{
    /// <summary>
    /// How much higher the second tone of a bell is than the first, as a share of the first tone's pitch. 1 would be an octave.
    /// </summary>
    const float SecondTone = 1.756f;

    /// <summary>
    /// Names are case-sensitive, and an unknown one throws a KeyNotFoundException, which
    /// Tune.ReadAll turns into a ContentException. A name entered twice wouldn't fail: the later
    /// entry would replace the earlier one. The lists hold levels of harmonics, from the first
    /// upwards, and an instrument's two lists may differ in length. For the Fiddle, the second
    /// harmonic has 2^-1.15 = .45 in the first list and 2^-1.35 = .39 in the second, so the second
    /// list is duller. The Horn is the reverse, with a longer and stronger second list. Where
    /// Release is left out, as for the Zither, Instrument's own default holds.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Instrument> ByName = new Dictionary<string, Instrument>
    {
        // Instruments for melodies.
        ["Flute"] = Held(attack: .06f, release: .16f, fading: 4, vibrato: .004f, breath: .3f,
            [1, .5f, .3f, .16f, .09f, .05f], [1, .38f, .2f, .1f, .05f, .03f]),
        ["Ocarina"] = Held(attack: .035f, release: .12f, fading: 2.6f, vibrato: .003f, breath: .26f,
            [1, .16f, .24f, .06f, .08f], [1, .08f, .13f, .03f, .03f]),
        ["Reed"] = Held(attack: .05f, release: .14f, fading: 4, vibrato: .0015f, breath: .08f,
            [1, .1f, .6f, .14f, .4f, .1f, .25f, .07f, .14f, .05f, .07f], [1, .07f, .45f, .1f, .26f, .07f, .13f, .04f, .06f]),
        ["Horn"] = Held(attack: .09f, release: .25f, fading: 4, vibrato: .001f, breath: .08f,
            [1, .4f, .15f, .05f], [1, .75f, .55f, .4f, .29f, .2f, .14f, .1f, .07f, .05f], chorus: .0012f, mellowing: .15f),
        ["Bassoon"] = Held(attack: .06f, release: .16f, fading: 4, vibrato: .002f, breath: .12f,
            [.7f, 1, .75f, .45f, .3f, .22f, .15f, .1f, .07f, .05f], [.8f, 1, .55f, .3f, .2f, .13f, .08f, .05f]),
        ["Fiddle"] = Held(attack: .07f, release: .15f, fading: 3, vibrato: .005f, breath: .1f,
            Strings(14, 1.15f), Strings(12, 1.35f), chorus: .001f),
        ["Cello"] = Held(attack: .11f, release: .25f, fading: 5, vibrato: .0045f, breath: .1f,
            Strings(16, 1.25f), Strings(14, 1.5f), chorus: .0015f),
        ["Voice"] = Held(attack: .16f, release: .35f, fading: 5, vibrato: .006f, breath: .2f,
            [1, .5f, .2f, .12f, .16f, .14f, .08f, .04f], chorus: .002f),
        ["Glass"] = Held(attack: .04f, release: .7f, fading: 2.6f, vibrato: .002f, breath: .1f,
            [1, .12f, .1f, .3f, .06f, .16f], [1, .08f, .06f, .14f, .04f, .06f], mellowing: .6f),

        // Instruments for chords and pads.
        ["Harp"] = new(Strings(14, 1), [1, .32f, .14f, .08f, .05f]) { Attack = .005f, Release = .5f, Fading = .85f, Mellowing = .2f, Breath = .15f },
        ["Lute"] = new(Strings(16, .85f), [1, .45f, .2f, .1f, .05f]) { Attack = .005f, Release = .3f, Fading = .55f, Mellowing = .14f, Breath = .2f },
        ["MuffledLute"] = new(Strings(16, .9f), [1, .45f, .2f, .1f, .06f]) { Attack = .008f, Fading = .4f, Mellowing = .12f, Breath = .25f },
        ["Zither"] = new(Strings(16, .8f), [1, .35f, .16f, .08f]) { Attack = .004f, Fading = .5f, Mellowing = .13f, Chorus = .002f, Breath = .15f },
        ["Lyre"] = new(Strings(16, .9f), [1, .3f, .16f, .1f, .06f]) { Attack = .007f, Release = .7f, Fading = 1.5f, Mellowing = .3f, Breath = .12f },
        ["Strings"] = Held(attack: .6f, release: .9f, fading: 14, vibrato: .002f, breath: .15f, Strings(16, 1.15f), chorus: .004f),
        ["Choir"] = Held(attack: .8f, release: 1.1f, fading: 14, vibrato: .003f, breath: .35f,
            [1, .55f, .35f, .18f, .18f, .16f, .1f, .06f, .04f], chorus: .005f),

        // Basses. Their harmonics make them audible on small speakers.
        ["Bass"] = new([1, .7f, .4f, .25f, .15f, .1f, .06f], [1, .4f, .12f, .05f]) { Attack = .02f, Fading = 1.6f, Breath = .05f },
        ["PluckedBass"] = new([1, .8f, .55f, .35f, .2f, .15f, .1f], [1, .35f, .1f]) { Attack = .01f, Fading = .55f, Mellowing = .15f, Breath = .12f },
        ["Drone"] = new([1, .7f, .45f, .3f, .2f, .12f, .08f]) { Attack = .25f, Release = .5f, Fading = 5, Chorus = .003f, Breath = .05f },
        ["Hum"] = new([1, .45f, .18f, .06f]) { Attack = .5f, Release = .8f, Fading = 5, Breath = .08f },

        // Bells, which play an octave above the melody.
        ["Chimes"] = Bell(fading: .9f, breath: .1f),
        ["DeepBell"] = Bell(fading: 1.4f, breath: .3f),
        ["TinBell"] = Bell(fading: .35f, breath: .2f),
        ["FarBell"] = Bell(fading: 2, breath: 0),

        // Drums, and rattles that consist mostly of noise.
        ["HandDrum"] = Drum(fading: .16f, skin: .5f),
        ["WarDrum"] = Drum(fading: .3f, skin: .35f),
        ["Tabor"] = Drum(fading: .1f, skin: .8f),
        ["FarDrum"] = Drum(fading: .4f, skin: .1f),
        ["Brush"] = Noise(attack: .03f, fading: .07f),
        ["Chain"] = Noise(attack: .008f, fading: .05f),
        ["Rattle"] = Noise(attack: .012f, fading: .03f),
        ["Sand"] = Noise(attack: .12f, fading: .16f),
    };

    /// <summary>Creates an instrument that can hold its notes, such as a flute, a fiddle or a voice.</summary>
    static Instrument Held(float attack, float release, float fading, float vibrato, float breath, float[] young, float[]? old = null,
        float chorus = 0, float mellowing = .3f) => new(young, old)
        {
            Attack = attack,
            Release = release,
            Fading = fading,
            Mellowing = mellowing,
            Vibrato = vibrato,
            Chorus = chorus,
            Breath = breath,
        };

    /// <summary>Returns the levels of this many harmonics, each weaker than the one before.</summary>
    static float[] Strings(int harmonics, float slope) => [.. Enumerable.Range(1, harmonics).Select(number => MathF.Pow(number, -slope))];

    /// <summary>
    /// Chorus, a slight detuning of at most .005 in the other instruments, here moves the second
    /// tone far away: for a first tone of 440 Hz it lies at 440 * (1 + 1.756) = 1213 Hz. That is no
    /// whole multiple of the first, which gives the metallic ring. The 0 leaves out the third
    /// harmonic but must stay, or .12 would move down into its place.
    /// </summary>
    static Instrument Bell(float fading, float breath) =>
        new([1, .1f, 0, .12f], [1]) { Attack = .003f, Release = .8f, Fading = fading, Chorus = SecondTone, Breath = breath };

    /// <summary>
    /// The skin value becomes Breath, so Tabor has the most noise with .8 and FarDrum the least
    /// with .1. Perform gives the drum the chord's root in the octave from key 36, so it follows
    /// the harmony.
    /// </summary>
    static Instrument Drum(float fading, float skin) =>
        new([1, .4f, .15f], [1, .2f]) { Attack = .003f, Release = .1f, Fading = fading, Mellowing = .04f, Drop = .8f, Breath = skin };

    /// <summary>
    /// Breath is 30 here and at most .8 elsewhere, so noise covers the single harmonic. Perform
    /// plays the rattle at levels of just .022 and .015, against .3 and .22 for the drum, so a
    /// change to Breath has to be weighed against those levels.
    /// </summary>
    static Instrument Noise(float attack, float fading) => new([1]) { Attack = attack, Release = .05f, Fading = fading, Mellowing = 10, Breath = 30 };
}
