/*
 * Run chooses the sections, and each prints a heading and then one row per sound. Finished clips
 * are metered directly, while scenes have to be played in a world: a Listener hears them, and
 * Record turns what it heard into a row and a sound file. Each world is disposed before the next
 * one starts, and the recorded scenes use the same seed.
 */
using Game;
using Game.Tests;
using Tests;

namespace Benchmarks;

/// <summary>
/// Lists the loudness of every sound, first as recorded and then as the mixer plays it. The columns are the average loudness and the
/// loudest moment (LUFS), the peak (dB), the share of energy above 2 kHz, and the share that is lost in mono (both in per cent). Recordings
/// of whole scenes are saved in artifacts/music. "only=fights" measures only the fights; other values are "music", "effects" and "screens".
/// </summary>
sealed class Loudness : Benchmark
{
    public override void Run()
    {
        // An empty option matches every section below. Any other word matches at most one, and the
        // comparison is case-sensitive.
        string only = Option("only") ?? "";
        if (only is "" or "music")
        {
            Music.Read(Shortcut.Content);
            Tell("Tracks", [.. Music.All.Select(static tune => tune.ToClip())]);
            Tell("Ambiences", Ambiences.All);
        }
        if (only is "" or "effects")
        {
            // This world must end before InFight, which sets up a fight of its own.
            using (World.Start())
            {
                Sounds.Register();
                Tell("Effects", Sounds.Clips);
            }
            InFight();
        }
        if (only is "" or "screens")
            Screens();
        if (only is "" or "fights")
            Fights();
    }

    static void Tell(string what, IReadOnlyCollection<SoundClip> clips)
    {
        Head(what);
        // Clips are metered in parallel, but AsOrdered keeps the rows in the order of the list.
        foreach (var (name, meter) in clips.AsParallel().AsOrdered().Select(static clip => (clip.Name, LoudnessMeter.Of(clip))))
            Tell(name, meter);
        Console.WriteLine($"{"",-34}{clips.Sum(static clip => clip.Recording.Bytes) / 1e6,7:0.0} MB in memory");
    }

    /// <summary>
    /// The name column is 34 characters wide here, in the rows and in the line with the total, so a
    /// change has to be made in all three.
    /// </summary>
    static void Head(string what) => Console.WriteLine($"\n{what,-34}   LUFS loudest   peak   >2k%  side%");

    static void Tell(string name, LoudnessMeter meter) => Console.WriteLine($"{name,-34}{meter}");

    static void InFight()
    {
        Head("One sound in a fight");
        using var fight = new HeardInFight();
        foreach (var (kind, name, play) in fight.All)
            Tell($"{kind}: {name}", fight.Hear(play));
    }

    static void Screens()
    {
        Head("Screens");
        using var world = World.Start(new() { Seed = 7 });
        var ears = new Listener();
        Delver.Arrive(Step);
        // These seconds pass before Record starts the listener, so the arrival isn't part of the
        // camp's loudness.
        World.Advance(8);
        Record(ears, "Camp", static () => World.Advance(40));
        Record(ears, "Heroes and stash", static () =>
        {
            foreach (string step in HeroTour.Ways["Stash"])
            {
                HeroTour.Walk(step);
                World.Advance(1);
            }
        });
        EventManager.OpenMap(dungeonId: 3, type: 0);
        World.Advance(3);
        Record(ears, "Map", static () => World.Advance(20));
    }

    static void Step() => World.Step(Arena.Frame);

    static void Fights()
    {
        Head("Fights");
        foreach (int number in (int[])[6, 10, 12])
        {
            using var world = World.Start(new() { Seed = 7 });
            var ears = new Listener();
            var delver = Delver.Arrive(Step);
            var dungeon = GlobalVariables.Instance.allDungeons[number];
            Delver.MatchStrength(dungeon);
            // Entering comes before Record, so only the fight itself is measured.
            delver.Enter(dungeon);
            Record(ears, $"A whole run, {dungeon.biome}", () => delver.Fight());
        }
        Record(new() { Dungeon = 20 }, "Against twenty");
        Record(FullFight.Mythic with { Dungeon = 20 }, "Against twenty, mythic gear");
    }

    static void Record(Arena party, string name)
    {
        using var world = World.Start(new() { Seed = 7 });
        var ears = new Listener();
        Arena.StartGame();
        var referee = FullFight.Against20(party);
        // The first 5 seconds are played but not recorded; the row covers the 60 after them.
        referee.Watch(seconds: 5);
        Record(ears, name, () => referee.Watch(seconds: 60));
    }

    /// <summary>
    /// The scene has to be set up already, because everything that listen plays is measured. The
    /// name labels the row and is also passed on for the saved recording, so two scenes shouldn't
    /// share one.
    /// </summary>
    static void Record(Listener ears, string name, Action listen)
    {
        ears.Begin();
        listen();
        Tell(name, ears.Meter);
        Wave.Write(name, ears.Samples);
    }
}
