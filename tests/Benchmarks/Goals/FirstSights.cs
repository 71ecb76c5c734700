using Game;
using Tests;

namespace Benchmarks;

/// <summary>
/// Measures the longest frame when a screen, a popup or a piece of music appears for the first time, and when a run is won or lost. The
/// player owns 2,000 items and 100 heroes. Goal: at most 100 ms. "all" lists all results, not only the five slowest. Needs a screen.
/// </summary>
sealed class FirstSights : Benchmark
{
    /// <summary>A step that taps nothing, but watches the screen for <see cref="LongLook"/> seconds.</summary>
    const string Watch = "Watch";

    /// <summary>Seconds to watch the screen after a tap, and in a <see cref="Watch"/> step.</summary>
    const double Glance = .7, LongLook = 4;

    static readonly string[][] Ways =
    [
        ["Map", Watch, "Overview", Watch, "Change Tier"],
        ["Map", Watch, "Continue", "Party"],
        ["Map", Watch, "Expedition Arrow", Watch, "Details"],
        ["Store", "Bundle"],
        ["Store", "Open One", Watch],
        ["Store", "Tabs/Diamonds", "Tabs/Market", "Tabs/Other"],
        ["Quests", "Tabs/Contracts"],
        ["Ranking", Watch, Watch, "Inspect", Watch],
        ["Settings Button"],
        .. HeroTour.Ways.Values,
        .. ForgeTour.Ways.Values,
    ];

    readonly Dictionary<string, Screening.Frame> _seen = [];
    Screening _game = null!;

    public override void Run()
    {
        using var game = _game = new Screening();
        Screening.Hoard();
        ForgeTour.FindManyAffixes();
        foreach (var way in Ways.Where(static way => !Ways.Any(other => other.Length > way.Length && other.AsSpan().StartsWith(way))))
        {
            ForgeTour.ForgetReforging();
            game.GoToCamp();
            Follow("", way);
        }
        MeetPopups();
        HearTracks();
        Delve(isWon: true);
        Delve(isWon: false);

        Console.WriteLine($"longest frames of {_seen.Count} first sights; {_seen.Values.Count(static frame => frame.Time > 100)} are over 100 ms:");
        int listed = Environment.GetCommandLineArgs().Contains("all") ? _seen.Count : 5;
        foreach (var (name, frame) in _seen.OrderByDescending(static sight => sight.Value.Time).Take(listed))
            Console.WriteLine($"  {name}: {frame.Time:0} ms (own work {frame.Own:0})");
        Screening.TellMemory();
    }

    void Follow(string from, params string[] way)
    {
        for (int step = 0; step < way.Length; step++)
        {
            string name = from + string.Join(" > ", way[..(step + 1)]);
            if (way[step] != Watch)
            {
                if (ForgeTour.Reach(way[step]) is not { } pixel)
                {
                    Miss(name);
                    return;
                }
                Screening.Tap(pixel);
            }
            See(name, way[step] == Watch ? LongLook : Glance);
        }
    }

    void MeetPopups()
    {
        _game.GoToCamp();
        foreach (var (name, popup, payload) in Shortcut.Popups())
        {
            See($"popup {name}", 2, () => EventManager.ShowPopup(popup, payload));
            if (Scenes.Find<Popup_Base>() is { } shown)
                shown.ClosePopup();
            else
                Miss($"popup {name}");
            World.Advance(seconds: 1, frame: .1);
        }
    }

    void HearTracks()
    {
        var music = Scenes.Find<SoundtrackManager>()!;
        foreach (var track in music.environmentAudioDatas.SelectMany(static place => place.soundtracks).Concat(music.mainSceneAudioData.soundtracks))
            See($"track {track.audio.Name}", Glance, () => music.PlayAudio(track, fade: true));
    }

    void Delve(bool isWon)
    {
        string name = isWon ? "victory" : "defeat";
        _game.Delver.Enter(GlobalVariables.Instance.allDungeons[^1]);
        See("fight", LongLook);
        Follow("fight > ", "Pause", "Resume");
        var heroes = CharacterInstantiator.LivingHeroes().ToList<Character_InGame>();
        var losers = isWon ? [.. Scenes.FindAll<Character_InGame>().Except(heroes).Where(static enemy => !enemy.isDead)] : heroes;
        // In a real run, not all of them would die in one frame. So only the last death is measured, which decides the run.
        losers[..^1].ForEach(static fighter => fighter.Die());
        See(name, 2 * LongLook, () => losers[^1].Die());
        Follow($"{name} > ", "Summary", "Claim loot", Watch);
        _game.Delver.GoHome();
    }

    /// <param name="cause">Makes the screen or popup appear. Its time counts as part of the first frame.</param>
    void See(string name, double seconds, Action? cause = null)
    {
        if (_seen.ContainsKey(name))
        {
            cause?.Invoke();
            World.Advance(seconds, frame: .1);
            _game.Show();
            return;
        }
        _game.Frames.Clear();
        _game.Show(.1, cause);
        _game.Show(seconds - .1, each: .1);
        _seen[name] = _game.Frames.MaxBy(static frame => frame.Time) with { Own = _game.Frames.Max(static frame => frame.Own) };
    }

    static void Miss(string name)
    {
        Console.WriteLine($"not reached: {name}");
        Environment.ExitCode = 1;
    }
}
