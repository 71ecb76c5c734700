/*
 * Describes background loops as recipes, which are chains of calls on a Synth, and wraps each in a
 * SoundClip. Camp, Map and Of pair a recipe with a name, and Loop turns the pair into a clip whose
 * delegate makes the recording or takes it from Made. Since Made is keyed by the name alone, two
 * different recipes must not share a name.
 */
using System.Collections.Concurrent;

namespace Game;

/// <summary>Background sounds of places, as loops.</summary>
public static class Ambiences
{
    /// <summary>Length of a loop, in seconds.</summary>
    const float Length = 36;

    /// <summary>Extra seconds at the end of a recording. They are blended into its beginning, so that the loop repeats smoothly.</summary>
    const float Overlap = 3;

    /// <summary>Loudness of each loop, in LUFS.</summary>
    const float Loudness = -30.5f;

    /// <summary>Finished recordings by name. They are kept, so that they aren't made again whenever the place changes.</summary>
    static readonly ConcurrentDictionary<string, Recording> Made = [];

    public static SoundClip[] All => [Camp(), Map(), Of(Biome.Deep_Dungeons), Of(Biome.Grasslands), Of(Biome.Cemetery)];

    public static SoundClip Camp() => Loop("Camp", static sound => sound.Rush(.3f, 190, 1.4f, .4f, .4f).Rush(.1f, 900, 1.5f, .6f, .15f)
        .Sprinkle(9, static (sound, at, random) => sound.Noise(at, random.Between(.04f, .22f), .001f, .025f, random.Between(900, 2800), 0, 1.2f))
        .Crickets(1.3f, .028f, 3520).Crickets(.9f, .018f, 3136));

    public static SoundClip Map() => Loop("Map", static sound => sound.Rush(.35f, 220, 1.5f, .3f, 3).Rush(.5f, 750, 1.8f, .65f, 1.6f)
        .Rush(.16f, 2200, 1.6f, .85f, 1.7f).Rush(.12f, 520, .15f, .7f, 3.1f));

    /// <summary>
    /// Biomes without a branch of their own, Deep_Dungeons among them, get the Halls loop.
    /// </summary>
    public static SoundClip Of(Biome biome) => biome switch
    {
        Biome.Grasslands or Biome.OfflineEarnings => Loop("Meadow", static sound => sound.Rush(.3f, 380, 1.4f, .4f, 2.6f)
            .Rush(.14f, 2000, 1.5f, .7f, 1.4f).Sprinkle(.9f, static (sound, at, random) => sound.Bird(at, random)).Room(.8f, .12f)),
        Biome.Cemetery => Loop("Cemetery", static sound => sound.Rush(.25f, 220, 1.2f, .35f, 3).Rush(.2f, 480, .09f, .6f, 1.5f)
            .Rush(.13f, 720, .07f, .7f, 1.9f).Rush(.05f, 1800, 1.4f, .8f, 1.1f).Crickets(.7f, .01f, 2794).Room(1.6f, .15f)),
        _ => Loop("Halls", static sound => sound.Rush(.22f, 120, .9f, .25f, 3).Rush(.2f, 300, .25f, .5f, 3.7f).Rush(.04f, 1100, 1.4f, .5f, .3f)
            .Sprinkle(.8f, static (sound, at, random) => sound.Drip(at, random.Between(700, 1300), random.Between(.03f, .07f))).Room(2.6f, .3f)),
    };

    /// <summary>
    /// The recipe runs only when the clip's delegate finds no recording, and then twice, on synths
    /// of 36 + 3 = 39 seconds made with 1 and 2, which FinishLoop joins. If two threads ask at
    /// once, GetOrAdd may run it for both, but keeps one result.
    /// </summary>
    static SoundClip Loop(string name, Func<Synth, Synth> recipe) =>
        new($"{name} Ambience", Length, () => Made.GetOrAdd(name, _ =>
            Synth.FinishLoop(recipe(new(Length + Overlap, 1)), recipe(new(Length + Overlap, 2)), Loudness, Overlap)))
        {
            IsLong = true,
        };

    static Synth Crickets(this Synth sound, float perSecond, float level, float pitch) => sound.Sprinkle(perSecond, (sound, at, random) =>
    {
        // Drawn once per chirp, so that its four pulses, at 0, .04, .08 and .12 seconds, are
        // equally loud.
        float near = random.Between(.6f, 1);
        for (int pulse = 0; pulse < 4; pulse++)
            sound.Tone(at + pulse * .04f, level * near, .008f, .05f, pitch);
    });

    static void Bird(this Synth sound, float at, Random random)
    {
        float pitch = random.Between(2100, 3200), bend = random.Between(.8f, 1.25f), level = random.Between(.015f, .04f);
        // Next excludes 5, so there are 2 to 4 calls. Three calls start .39, .26 and .13 seconds
        // after the given time, added from last to first.
        for (int call = random.Next(2, 5); call > 0; call--)
            sound.Tone(at + call * .13f, level, .02f, .14f, pitch, pitch * bend, .07f);
    }

    static void Drip(this Synth sound, float at, float pitch, float level) => sound.Tone(at, level, .003f, .12f, pitch, pitch * 1.6f, .04f);
}
