using System.Globalization;
using System.IO.Compression;
using System.Text.RegularExpressions;

namespace Game.Tests;

/// <summary>
/// Loads games that earlier versions have saved. A text beside each game lists what the player
/// had. Saved fields have the names of fields in the code, so players would lose something if one
/// were renamed: then these tests fail. The README in this folder explains how to add a game.
/// </summary>
public sealed partial class OldGamesTests
{
    /// <summary>Largest difference that is allowed for a number after "~", as a share of that number.</summary>
    const double Drift = .03;

    static readonly string Root = Path.Combine(AppContext.BaseDirectory, "old_games");

    static IEnumerable<string> Names => Directory.GetFiles(Root, "*.zip").Select(static file => Path.GetFileNameWithoutExtension(file)).Order();

    public static TheoryData<string> Games => [.. Names];

    public static TheoryData<string> GamesWithCopies => [.. Names.Where(static name =>
    {
        using var files = ZipFile.OpenRead(Path.Combine(Root, name + ".zip"));
        return files.GetEntry("outside/save.json") is not null;
    })];

    [Theory]
    [MemberData(nameof(Games))]
    public void AnOldGameBringsEverything(string name)
    {
        using var folder = new SaveFolder();
        var left = Unpack(name, folder);
        ExpectAll(name, folder, left, "");
        ExpectAll(name, folder, left, "after another save ");
    }

    [Theory]
    [MemberData(nameof(GamesWithCopies))]
    public void ItsCopyInTheCloudBringsEverythingToANewDevice(string name)
    {
        using SaveFolder old = new(), fresh = new();
        var left = Unpack(name, old);
        using var game = new RealGame(fresh, isReturning: false, utc: left, outside: Path.Combine(old, "outside"));
        game.Until(static () => Hand.Reach("Load the cloud save") is not null);
        Cloud.ChooseIt();
        Expect(name, Look(game), "from the cloud ", static line => line != Belongings.DeviceOnly);
        Assert.Empty(game.Errors);
    }

    static void ExpectAll(string name, string folder, DateTime left, string when)
    {
        using var game = new RealGame(folder, isReturning: false, utc: left);
        Expect(name, Look(game), when, static _ => true);
        Assert.Empty(game.Errors);
    }

    static string[] Look(RealGame game)
    {
        game.Until(() => game.State.gameState == GameState.InMainScene && ServerTimeManager.Instance.IsKnown
            && CommunityEventManager.Instance?.GetCommunityEventData() is not null);
        World.Advance(seconds: 1);
        return Belongings.Describe();
    }

    static void Expect(string name, string[] has, string when, Func<string, bool> isWanted)
    {
        string text = TextOf(name);
        if (!File.Exists(text))
        {
            File.WriteAllLines(text, has);
            Assert.Fail($"Nobody has said yet what {name} held. Check {text}, and put it beside the game.");
        }
        var losses = Losses(File.ReadLines(text).TakeWhile(isWanted), has).ToArray();
        Assert.True(losses.Length == 0, $"The old game \"{name}\" {when}has lost {losses.Length} things (had -> has)\n{string.Join('\n', losses)}");
    }

    /// <summary>Returns what the player had and lacks now. Ignores everything that is new.</summary>
    static IEnumerable<string> Losses(IEnumerable<string> had, IEnumerable<string> has)
    {
        var now = Facts(has);
        foreach (var (thing, facts) in Facts(had))
        {
            string[] found = now.GetValueOrDefault(thing, []);
            string[] lost = [.. facts.Where(fact => !found.Any(one => IsSame(fact, one)))];
            if (lost.Length > 0)
                yield return $"{thing}: {string.Join(", ", lost)} -> {(found.Length == 0 ? "nothing" : string.Join(", ", found.Except(facts)))}";
        }
    }

    static Dictionary<string, string[]> Facts(IEnumerable<string> lines) => lines
        .Select(static line => Remark().Replace(line, "").Split(": ", 2)).Where(static parts => parts.Length == 2)
        .DistinctBy(static parts => parts[0]).ToDictionary(static parts => parts[0], static parts => parts[1].Split(", "));

    static bool IsSame(string had, string has)
    {
        if (had == has)
            return true;
        if (RunningNumber().Replace(had, "") != RunningNumber().Replace(has, "") || !RunningNumber().IsMatch(had))
            return false;
        double before = Number(had);
        return Math.Abs(Number(has) - before) <= before * Drift;

        static double Number(string fact) => double.Parse(RunningNumber().Match(fact).ValueSpan[1..], CultureInfo.InvariantCulture);
    }

    [GeneratedRegex(@" \([^)]*\)")]
    private static partial Regex Remark();

    [GeneratedRegex(@"~[-+.\dE]+")]
    private static partial Regex RunningNumber();

    static string TextOf(string name) => Path.Combine(Root, name + ".txt");

    /// <summary>Unpacks a saved game into a folder. Returns when the player left the game.</summary>
    static DateTime Unpack(string name, string folder)
    {
        ZipFile.ExtractToDirectory(Path.Combine(Root, name + ".zip"), folder);
        return PackedDate.ReadUtc($"{Store(folder)["LastCloseTime"]}");
    }
}
