using System.Collections.Concurrent;
using Tests;
using Xunit.Abstractions;

namespace Game.Tests;

/// <summary>Kills the real process around each deal of the game. PLAY_KILLS=200 ./test --filter KilledPlay runs the long form.</summary>
[Collection("Killed games")]
public sealed class KilledPlayTests(ITestOutputHelper output)
{
    const int Players = 3, Waiting = 50_000;
    const string NumberVariable = "GAME_NUMBER_OF_KILL";

    static GlobalVariables State => GlobalVariables.Instance;

    static InvasionIslandData Mine => Scenes.Find<InvasionManager>()!.invasionGeneralData.islandDatas[0];

    /// <summary>
    /// After each kill, the player must own exactly what he owned at the end of some frame since the last save. If he had paid without
    /// getting anything, or could claim a reward twice, he would own something else.
    /// </summary>
    [Fact, Trait("Speed", "Slow")]
    public async Task NothingIsPaidTwiceOrPaidForAndLost()
    {
        int kills = int.Parse(Environment.GetEnvironmentVariable("PLAY_KILLS") ?? "6");
        ConcurrentQueue<string> problems = [], outcomes = [];
        await Task.WhenAll(Enumerable.Range(0, Players).Select(player => Task.Factory.StartNew(() => Play(player), TaskCreationOptions.LongRunning)));
        output.WriteLine(string.Join('\n', outcomes.CountBy(static one => one).Select(static one => $"{one.Key}: {one.Value}").Order()));
        Assert.True(problems.IsEmpty, string.Join("\n\n", problems));

        void Play(int player)
        {
            using var folder = new SaveFolder();
            var random = new Random(player);
            List<string> had = [];
            for (int kill = player; ; kill += Players)
            {
                using var process = SavingProcess.Start(folder, nameof(PlayUntilKilled), (NumberVariable, $"{kill}"));
                string found = process.ReadLine() ?? throw new InvalidOperationException(process.Errors);
                if (had.Count > 0)
                {
                    string errand = ErrandOf(kill - Players).Key;
                    outcomes.Enqueue($"{errand}, came back {(found == had[^1] ? "with everything" : "with its last save")}");
                    if (!had.Contains(found))
                        problems.Enqueue($"Kill {kill - Players} ({errand}) came back with\n{found}\nafter\n{string.Join('\n', had)}");
                }
                had = kill < kills ? ListenAndKill(process, random) : [];
                process.Kill();
                if (process.Errors != "")
                    problems.Enqueue($"Kill {kill}: {process.Errors}");
                if (had.Count == 0)
                    return;
            }
        }
    }

    /// <summary>
    /// Returns the deal for a kill. It takes every third one of the list, so that even a few kills cover different kinds of deals.
    /// </summary>
    static KeyValuePair<string, string[]> ErrandOf(int kill) => Monkey.Errands.ElementAt(kill * 3 % Monkey.Errands.Count);

    /// <summary>
    /// Kills the process around its deal. Returns all states of the player's belongings since the last one that was reported as saved.
    /// </summary>
    static List<string> ListenAndKill(StartedProgram process, Random random)
    {
        var (had, sure, changes) = (new List<string>(), 0, random.Next(1, 3));
        Task? killing = null;
        while (process.ReadLine() is { } line)
        {
            if (int.TryParse(line, out int saved))
                sure = Math.Max(sure, saved);
            else if (line != "done")
                had.Add(line);
            // Chooses the time so that the game is often killed while it writes to the disk.
            if (had.Count > changes || line == "done")
                killing ??= Task.Delay(random.Next(2) == 0 ? random.Next(30) : random.Next(600)).ContinueWith(_ => process.Kill());
        }
        killing?.Wait();
        return had[sure..];
    }

    /// <summary>
    /// Runs in the second process. Reports what the killed game has left, then each
    /// change of the player's belongings, and which of these states are saved.
    /// </summary>
    internal static void PlayUntilKilled(string folder, TextWriter report)
    {
        int kill = int.Parse(Environment.GetEnvironmentVariable(NumberVariable)!);
        report.WriteLine(ComeBack(Path.Combine(folder, $"{kill - Players}")));
        var monkey = Monkey.At(Age.Middle, Path.Combine(folder, $"{kill}"), seed: kill);
        monkey.GoHome();
        StockUp(kill / Monkey.Errands.Count);
        EventManager.SaveGame(SaveType.SaveAll);
        Preferences.Flush();
        Scenes.Find<GameManager>()!.StartRoutine(ReportBelongings(report));
        var (name, errand) = ErrandOf(kill);
        if (monkey.Run(errand) is { } step)
            Console.Error.WriteLine($"{name}: {step} can't be pressed. Shown: {string.Join(", ", Hand.Texts().Take(40))}");
        World.Advance(seconds: name == "fight" ? kill % 100 : 2, frame: .05);
        report.WriteLine("done");
        // If the test has ended without killing this process, it ends by itself.
        World.Advance(seconds: 200, frame: .05);
        Environment.Exit(0);
    }

    static IEnumerator<Wait> ReportBelongings(TextWriter report)
    {
        var (told, count) = ("", 0);
        // This is called at the end of a frame, after the current state was reported. So FlushLater saves exactly this state.
        Preferences.Gathering += () =>
        {
            int last = count - 1;
            Preferences.FlushLater().ContinueWith(_ => Say($"{last}"), TaskContinuationOptions.ExecuteSynchronously);
        };
        while (true)
        {
            if (Belongings() is var now && now != told)
                (told, count) = (Say(now), count + 1);
            // Slows the game down. Without a window, frames are much shorter than the time that the disk needs.
            Thread.Sleep(1);
            yield return Wait.EndOfFrame;
        }

        string Say(string line)
        {
            report.WriteLine(line);
            return line;
        }
    }

    /// <summary>
    /// Launches the killed game again, and returns what the player owns. Reports an error if a paid purchase doesn't arrive.
    /// </summary>
    internal static string ComeBack(string folder)
    {
        if (!Directory.Exists(folder))
            return "";
        using var game = new RealGame(folder, prepare: static () => Simulation.Tell("purchases.connect", "late 3"));
        game.Until(static () => State.gameState == GameState.InMainScene && ServerTimeManager.Instance.IsKnown);
        World.Advance(seconds: .2);
        string found = Belongings();
        World.Advance(seconds: 6, frame: .1);
        if (Preferences.GetText("Simulated.purchases").Contains("gem_"))
            game.Errors.Add("A paid order has not arrived.");
        game.Errors.ForEach(Console.Error.WriteLine);
        return found;
    }

    /// <summary>Prepares the game so that every deal is possible. The rewards differ from round to round.</summary>
    internal static void StockUp(int round)
    {
        Mine.darizavareAmount = OfflineEarningsManager.Instance.expeditionData.accumulatedGold = Waiting;
        ForgeTour.StockUp();
        var quest = Scenes.Find<QuestManager>()!.mainQuestDatas[round];
        (quest.isClaimed, quest.isActive) = (false, true);
        var contract = Scenes.Find<ContractManager>()!.contracts[0];
        contract.isActive = contract.isCompleted = true;
        Shortcut.KnowTheMap();
        var calendar = Scenes.Find<DailyRewardManager>()!;
        calendar.DebugResetEvent();
        // The first launch of a game does this. Otherwise, the next one would
        // grant extra gifts, to make up for those that early versions have lost.
        calendar.GrantDay3ClaimFixIfNeeded();
        calendar.GrantDay5ClaimFixIfNeeded();
        calendar.DebugAddDays(round % DailyReward_List.Days);
    }

    /// <summary>Describes everything that a deal can change, in one line.</summary>
    internal static string Belongings() => string.Join(" | ",
        string.Join(' ', Enum.GetValues<CurrencyType>().Select(static currency => $"{currency} {EventManager.GetCurrency(currency).amount:0.##}")),
        $"items {PlayerInventory.Items.Count} {Digest(PlayerInventory.Items.Stacks.Select(static stack => stack.Item).Select(static item =>
            $"{item} {string.Join(' ', item.Attributes.Select(static one => one.Value).OfType<int>())}"))}",
        $"heroes {State.allCharacters.Count} {Digest(State.allCharacters.Select(static hero =>
            $"{hero.characterId} {hero.upgrades.Sum(static training => training.upgradeLevel)}"))}",
        $"legacy {Scenes.Find<RetireManager>()!.retireUpgrades.Sum(static upgrade => upgrade.level)}",
        $"quests {Scenes.Find<QuestManager>()!.mainQuestDatas.Count(static quest => quest.isClaimed)}",
        $"contracts {Scenes.Find<ContractManager>()!.contracts.Count(static contract => contract.isClaimed)}",
        $"gifts {Enumerable.Range(0, DailyReward_List.Days).Count(Scenes.Find<DailyRewardManager>()!.IsDayClaimed)}",
        $"waiting {Mine.darizavareAmount >= Waiting} {OfflineEarningsManager.Instance.expeditionData.accumulatedGold >= Waiting}",
        $"tickets {EventManager.GetCurrentTicketCount(OfflineEarningsManager.Instance.dungeons[0].dungeonSO.ticketType)}",
        $"videos {Preferences.GetText("AdLimiterSaveData_GoldMultiplierAd")}",
        $"sold {Sold(StoreHeroesUi.Key)} {Sold(StoreItemsUi.Key)}",
        $"orders {Scenes.Find<InAppManager>()!.GetGrantedTransactions().Count} {Preferences.GetText(InAppManager.WaitingBundlesKey)}");

    static int Sold(string key) => Preferences.GetText(key).Replace(" ", "").Split("\"isBought\":true").Length - 1;

    static string Digest(IEnumerable<string> parts) =>
        Convert.ToHexString(System.Security.Cryptography.SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(string.Concat(parts.Order()))))[..6];
}
