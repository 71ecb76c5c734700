namespace Game;

/// <summary>
/// The sound effects, which are made in code and registered by their names. A label stands for several sounds, from which the game picks
/// one at random. All melodies use the scale of <see cref="Note"/>, so that sounds fit together when they overlap.
/// </summary>
public static partial class Sounds
{
    // Target loudness of each kind of sound at its loudest moment, in LUFS. The benchmark Loudness measures the result in the game.
    const float Steps = -28, HeroBlows = -17, Blows = -25, Skills = -21.5f, Ultimates = -15.5f, Bosses = -21.5f, Broken = -23,
        Coins = -24.5f, Coin = -36, Loot = -29.5f, Screens = -25, Rewards = -16.5f;

    static readonly float[] Pitches = [1, 1.07f, .93f, 1.13f, .88f, 1.03f];

    static readonly List<SoundClip> All = [];

    public static IReadOnlyList<SoundClip> Clips => All;

    /// <summary>
    /// Registers all sounds in <see cref="Assets"/>. The samples of a sound are made later: by <see cref="Prepare"/> in the background, or
    /// when the sound is first played.
    /// </summary>
    public static void Register()
    {
        All.Clear();
        // Sounds that are needed first come first, because Prepare makes the samples in this order.
        AddScreens();
        AddSteps();
        AddWeapons();
        AddMagic();
        AddSkills();
        AddCreatures();
        AddBossFight();
        AddTreasure();
        AddPlaces();
        AddForge();
        AddHeroes();
        AddRewards();
        AddReveals();
    }

    /// <summary>Makes the samples of all sounds in the background, so that the first hit of a fight doesn't wait for its sound.</summary>
    public static Task Prepare()
    {
        var clips = All.ToArray();
        return Task.Run(() => Array.ForEach(clips, static clip => _ = clip.Recording));
    }

    public static SoundClip Get(string name) => Assets.Get<SoundClip>(name);

    /// <summary>Returns all sounds of a numbered row, such as "Click1", "Click2" and so on.</summary>
    public static List<SoundClip> Row(string name)
    {
        var row = new List<SoundClip>();
        while (Assets.Find<SoundClip>(name + (row.Count + 1)) is { } next)
            row.Add(next);
        return row;
    }

    static void Add(string name, float seconds, float loudness, Action<Synth> recipe, params string[] labels) =>
        Add(name, seconds, loudness, 1, recipe, null, labels);

    static void Add(string name, float seconds, float loudness, float pitch, Action<Synth> recipe, Takes? takes, string[] labels)
    {
        // The random seed depends only on the name, so that a sound is always the same.
        int seed = name.Aggregate(17, static (sum, letter) => unchecked(sum * 31 + letter)) & 0xffffff;
        var clip = new SoundClip(name, seconds, () =>
        {
            var synth = new Synth(seconds, seed, pitch);
            recipe(synth);
            return synth.Finish(loudness);
        })
        {
            Takes = takes,
        };
        All.Add(clip);
        Assets.Register(name, clip, labels);
    }

    /// <summary>
    /// Adds several takes of one sound, each with other random details and a slightly different pitch, which the recipe gets as a factor.
    /// Playing the sound, or any of its takes, plays a random take, but never the same one twice in a row.
    /// </summary>
    static void AddTakes(string name, int takes, float seconds, float loudness, Action<Synth, float> recipe, params string[] labels)
    {
        var family = new Takes();
        for (int take = 0; take < takes; take++)
        {
            float pitch = Pitches[take];
            Add($"{name}{take + 1}", seconds, loudness, 1, sound => recipe(sound, pitch), family, labels);
        }
        Assets.Register(name, Get(name + 1));
    }

    /// <summary>Adds two takes of one sound. Only noises and thumps differ in pitch, so that notes stay in tune.</summary>
    static void AddStrike(string name, float seconds, float loudness, Action<Synth> recipe, params string[] labels)
    {
        var family = new Takes();
        for (int take = 0; take < 2; take++)
            Add($"{name}{take + 1}", seconds, loudness, Pitches[take], recipe, family, labels);
        Assets.Register(name, Get(name + 1));
    }

    /// <summary>Returns the pitch of a note in hertz. Steps follow the scale D F G A C, and step 0 is the D above middle C.</summary>
    static float Note(int step)
    {
        ReadOnlySpan<int> semitones = [0, 3, 5, 7, 10];
        int octave = (int)MathF.Floor(step / 5f);
        return 293.66f * MathF.Pow(2, octave + semitones[step - octave * 5] / 12f);
    }
}
