using Tests;

namespace Game.Tests;

/// <summary>
/// Tests that the saved game holds either everything or nothing of a deal. Something
/// else is saved in every frame of the deal, and the game may be killed in each of them.
/// </summary>
public sealed class DealTests : IDisposable
{
    /// <summary>Deals that aren't in <see cref="Monkey.Errands"/>: the taps that lead through them, and what must be prepared.</summary>
    static readonly Dictionary<string, (string[] taps, Action<RealGame>? prepare)> Deals = new()
    {
        ["training from the roster"] = ([.. HeroTour.Ways["DetailsTraining"], "Train Button"], null),
        ["tickets"] = (["Party", "Refill", "Confirm"], SpendAllTickets),
        ["gold for a video after a run"] = (["Claim loot", "GoldMultiplier"], WinGold),
    };

    readonly SaveFolder _folder = new();
    readonly List<(string had, SaveFolder left)> _moments = [];
    readonly Monkey _player;

    public DealTests() => _player = Monkey.At(Age.Middle, _folder, seed: 1);

    public static TheoryData<string> Names => [.. All];

    static IEnumerable<string> All => Deals.Keys.Concat(Monkey.Errands.Keys).Except(["fight"]);

    public void Dispose()
    {
        _player.Dispose();
        _folder.Dispose();
        _moments.ForEach(static moment => moment.left.Dispose());
    }

    [Theory, Trait("Speed", "Slow")]
    [MemberData(nameof(Names))]
    public void WhoeverSavesMeanwhileSavesAllOfIt(string deal)
    {
        Prepare(deal);
        EventManager.SaveGame(SaveType.SaveAll);
        Preferences.Flush();
        string before = KilledPlayTests.Belongings();
        Scenes.Find<GameManager>()!.StartRoutine(Watch());
        Make(deal);
        _player.Game.Until(() => _moments[^1].had != before);
        World.Advance(seconds: 2, frame: .05);
        Assert.Empty(_player.Game.Errors);

        _player.Dispose();
        Assert.All(_moments, static moment => Assert.Equal(moment.had, KilledPlayTests.ComeBack(moment.left)));
    }

    /// <summary>
    /// After each deal, the player stays where he is or goes home, and does
    /// nothing else that would be saved. The deal must reach the disk even so.
    /// </summary>
    [Theory, Trait("Speed", "Slow")]
    [InlineData(true)]
    [InlineData(false)]
    public void ADealIsOnTheDiskWhereverThePlayerStays(bool goesHome)
    {
        foreach (string deal in All)
        {
            Prepare(deal);
            string before = KilledPlayTests.Belongings();
            Make(deal);
            if (goesHome)
                _player.GoHome(strays: false);
            World.Advance(seconds: 5, frame: .05);
            _moments.Add((KilledPlayTests.Belongings(), SaveFolder.AfterAKill()));
            Assert.NotEqual(before, _moments[^1].had);
        }
        _player.Dispose();
        Assert.All(_moments, static moment => Assert.Equal(moment.had, KilledPlayTests.ComeBack(moment.left)));
    }

    /// <summary>
    /// If the game is killed in a fight, loot, badges, kills and gold must all come back from the same frame, although some counters are
    /// saved more often. Things that the player has bought during the fight must be there, too.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(600)]
    public void AKilledFightLeavesOneMomentOfTheGame(int diamondsBought)
    {
        _player.GoHome(strays: false);
        List<string> had = [KilledPlayTests.Belongings()];
        _player.Game.Enter(RealGame.SmallDungeon(TileKind.Room, TileKind.Room));
        (DebugOptions.Current.ItemDropRateMultiplierEnabled, DebugOptions.Current.ItemDropRateMultiplier) = (true, 100);
        _player.Game.Truce();
        foreach (var enemy in _player.Game.Enemies.Take(5))
        {
            enemy.Die();
            for (int frame = 0; frame < 30; frame++)
            {
                World.Step(.05);
                had.Add(KilledPlayTests.Belongings());
            }
        }
        Assert.NotEqual(had[0], had[^1]);
        double diamonds = Shortcut.Money(CurrencyType.Diamonds) + diamondsBought;
        if (diamondsBought > 0)
        {
            // A purchase may arrive at any time, even in a fight.
            EventManager.Purchase("gem_2", static () => { });
            Assert.Null(_player.Run(["Purchase/Window/Buy"]));
            _player.Game.Until(() => Shortcut.Money(CurrencyType.Diamonds) == diamonds);
            had.Add(KilledPlayTests.Belongings());
        }
        using var left = SaveFolder.AfterAKill();
        _player.Dispose();
        using var game = RealGame.InCamp(left);
        Assert.Contains(KilledPlayTests.Belongings(), had);
        Assert.Equal(diamonds, Shortcut.Money(CurrencyType.Diamonds));
        Assert.All(Scenes.Find<InGameNotificationManager>()!.notificationDatas.Where(static badge => badge.id != 0), badge => Assert.True(
            PlayerInventory.Items.Find(badge.id) is not null || game.State.allCharacters.Exists(hero => hero.characterId == badge.id), $"{badge.id}"));
    }

    /// <summary>
    /// A run has started an upload, but the player doesn't wait for it. Meanwhile, he claims Diamonds, which saves his money, and then buys
    /// something. The upload must contain both the price and what he has bought.
    /// </summary>
    [Theory]
    [InlineData("enhance")]
    [InlineData("train")]
    public void TheCloudsCopyHoldsThePriceWithItsWares(string deal)
    {
        _player.GoHome(strays: false);
        KilledPlayTests.StockUp(round: 0);
        EventManager.SaveGame(SaveType.SaveAll);
        World.Advance(1);
        Simulation.Tell("probe.get", "late 2.9");
        Status? status = null;
        EventManager.SaveToCloud(heard => status = heard);
        Assert.Null(_player.Run([.. Monkey.Errands["contract"], "CloseButton", .. Monkey.Errands[deal].Except(["CloseButton"])]));
        string had = Owned();
        Assert.Null(status);
        _player.Game.Until(() => status == Status.Success);
        Simulation.Tell("probe.get", null);
        Assert.Equal(Status.Success, Cloud.Restore());
        Assert.Equal(had, Owned());

        // Leaves out the last part of the text, which isn't part of the cloud save.
        static string Owned() => KilledPlayTests.Belongings().Split(" | videos")[0];
    }

    void Prepare(string deal)
    {
        _player.GoHome(strays: false);
        KilledPlayTests.StockUp(round: 0);
        Deals.GetValueOrDefault(deal).prepare?.Invoke(_player.Game);
    }

    void Make(string deal)
    {
        if (Deals.TryGetValue(deal, out var one))
            HeroTour.Walk(one.taps);
        else
            Assert.Null(_player.Run(Monkey.Errands[deal]));
    }

    IEnumerator<Wait> Watch()
    {
        var (had, saving) = ("", Task.CompletedTask);
        while (true)
        {
            if (had != "" && (_moments.Count == 0 || _moments[^1].had != had))
            {
                saving.Wait();
                _moments.Add((had, SaveFolder.CopyOf(_folder)));
            }
            had = KilledPlayTests.Belongings();
            Preferences.Set("Somebody else's", Clock.Frame);
            saving = Preferences.FlushLater();
            yield return Wait.EndOfFrame;
        }
    }

    static void SpendAllTickets(RealGame game)
    {
        var step = OfflineEarningsManager.Instance.dungeons[0].dungeonSO;
        while (EventManager.GetCurrentTicketCount(step.ticketType) > 0)
            EventManager.SpendTicket(step.ticketType);
        EventManager.OpenMap(step.id, type: -1);
        World.Advance(seconds: 2, frame: .05);
        EventManager.OpenMapDungeonSelectUi(step);
        World.Advance(seconds: .5, frame: .05);
    }

    static void WinGold(RealGame game)
    {
        game.Remote("EndGameGoldMultiplierAppearChance", "100");
        game.Enter(RealGame.SmallDungeon());
        EventManager.IncreaseCurrency(CurrencyType.Gold, 1000);
        Scenes.Find<DropManager>()!.currencyDroppedAmounts = [new() { currencyType = CurrencyType.Gold, amount = 1000 }];
        game.Win();
        game.WaitForResult();
        World.Advance(seconds: 3, frame: .05);
    }
}
