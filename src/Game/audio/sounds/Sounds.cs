namespace Game;

/// <summary>
/// Every sound effect, made in code. They are registered by name, and those that are picked by chance also under a label.
/// What has a pitch takes it from one scale, so sounds that meet by accident still agree: bright ones rest on F, dark ones on D.
/// Each family has one loudness; how loud a thing is in the game is set where it is played.
/// </summary>
public static partial class Sounds
{
    // LUFS of the loudest moment. What happens in a dungeon is also turned down where it is played, each kind by its own share; with that, the
    // benchmark Loudness shows the order in which things are heard.
    const float Steps = -28, HeroBlows = -17, Blows = -25, Skills = -21.5f, Ultimates = -15.5f, Bosses = -21.5f, Broken = -23,
        Coins = -24.5f, Coin = -36, Loot = -29.5f, Screens = -25, Rewards = -16.5f;

    static readonly float[] Pitches = [1, 1.07f, .93f, 1.13f, .88f, 1.03f];

    static readonly List<SoundClip> All = [];

    public static IReadOnlyList<SoundClip> Clips => All;

    /// <summary>Makes all sounds known to <see cref="Assets"/>. Their samples are made when they are first heard.</summary>
    public static void Register()
    {
        All.Clear();
        // In the order in which they are first needed.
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

    /// <summary>Makes the samples of all sounds beside the game, so that the first blow of a fight doesn't wait for its sound.</summary>
    public static Task Prepare()
    {
        var clips = All.ToArray();
        return Task.Run(() => Array.ForEach(clips, static clip => _ = clip.Recording));
    }

    public static SoundClip Get(string name) => Assets.Get<SoundClip>(name);

    /// <summary>"Click1", "Click2" and so on, as many as there are.</summary>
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
        // Its name decides what chance does in a sound, so that it never changes.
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
    /// Several takes of one sound, each with its own chance and a slightly different pitch, which the recipe gets as a factor. Whoever plays it,
    /// by its name or by that of a take, hears one after the other.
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

    /// <summary>Two takes whose notes stay in tune: only noises and thumps differ in pitch.</summary>
    static void AddStrike(string name, float seconds, float loudness, Action<Synth> recipe, params string[] labels)
    {
        var family = new Takes();
        for (int take = 0; take < 2; take++)
            Add($"{name}{take + 1}", seconds, loudness, Pitches[take], recipe, family, labels);
        Assets.Register(name, Get(name + 1));
    }

    /// <summary>Steps of the scale D F G A C, counted from the D above middle C. Below 0 it goes down.</summary>
    static float Note(int step)
    {
        ReadOnlySpan<int> semitones = [0, 3, 5, 7, 10];
        int octave = (int)MathF.Floor(step / 5f);
        return 293.66f * MathF.Pow(2, octave + semitones[step - octave * 5] / 12f);
    }
}
