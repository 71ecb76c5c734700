using static Game.Tests.Shopper;

namespace Game.Tests;

/// <summary>The player buys something, and then a cloud save replaces his game.</summary>
public sealed class RestoredPurchaseTests
{
    static (double diamonds, int heroes, bool hasAdverts) Belongings =>
        (Diamonds, Heroes.Count, !GlobalVariables.Instance.isNoAdsBought);

    /// <param name="way">
    /// The player's steps. A product id buys that product. "copy" uploads the game, "old-copy" uploads it as earlier versions did, and
    /// "restore" loads the last upload. "restart" starts the game again. "popup" opens a popup, which keeps a bundle waiting.
    /// </param>
    [Theory, Trait("Speed", "Slow")]
    // The cloud save lacks the purchase.
    [InlineData("copy gem_3 restore", 1500, 1, true)]
    [InlineData("copy no_ads restore", 0, 1, false)]
    [InlineData("copy bundle_watchman restore", 300, 2, true)]
    [InlineData("copy popup bundle_watchman restore", 300, 2, true)]
    [InlineData("popup bundle_watchman copy restart restore", 300, 2, true)]
    [InlineData("old-copy gem_3 bundle_watchman restore", 1800, 2, true)]
    [InlineData("copy gem_3 gem_3 gem_1 restart restore", 3300, 1, true)]
    // The cloud save contains the purchase.
    [InlineData("gem_3 no_ads bundle_watchman copy restore", 1800, 2, false)]
    [InlineData("gem_3 copy gem_3 restore copy restore", 3000, 1, true)]
    // The same cloud save is restored twice.
    [InlineData("copy gem_3 bundle_watchman restore restore", 1800, 2, true)]
    [InlineData("copy gem_3 restore restart gem_1 restore restart", 1800, 1, true)]
    public void EveryPurchaseIsInTheGameOnce(string way, int diamonds, int heroes, bool hasAdverts)
    {
        using var folder = new SaveFolder();
        var game = RealGame.InCamp(folder);
        try
        {
            foreach (var (order, step) in way.Split(' ').Index())
            {
                if (step == "restart")
                {
                    game.Dispose();
                    game = RealGame.InCamp(folder);
                }
                else
                {
                    Take(game, step, $"T{order}");
                }
            }
            Assert.Equal((diamonds, heroes, hasAdverts), Belongings);
            Assert.Empty(game.Errors);
        }
        finally
        {
            game.Dispose();
        }
    }

    /// <summary>
    /// Kills the game when the cloud save is on the disk, when the game has loaded it, and when the Diamonds have been granted again.
    /// </summary>
    [Fact]
    public void AKillDuringTheRestoreLosesAndDoublesNothing()
    {
        List<SaveFolder> kills = [];
        using (var game = RealGame.InCamp())
        {
            Take(game, "copy", "");
            foreach (string product in (string[])["gem_3", "no_ads", "bundle_watchman"])
                Take(game, product, product);
            EventManager.LoadCloudSave(_ =>
            {
                kills.Add(SaveFolder.AfterAKill());
                Scenes.Find<GameManager>()!.ReloadGame();
            });
            Cloud.Until(() => kills.Count > 0);
            kills.Add(SaveFolder.AfterAKill());
            game.Until(static () => Diamonds == 1500);
            World.Advance(.1);
            kills.Add(SaveFolder.AfterAKill());
        }
        foreach (var folder in kills)
        {
            using (folder)
            using (var game = RealGame.InCamp(folder))
                Assert.Equal((1800, 2, false), Belongings);
        }
    }

    /// <summary>The store also reports an unconfirmed purchase to a new device. The cloud save may already contain its goods.</summary>
    [Fact]
    public void AnOrderWhoseWaresCameWithTheCopyIsOnlyConfirmed()
    {
        using var folder = new SaveFolder();
        using (var game = RealGame.InCamp(folder))
        {
            Take(game, "gem_3", "T1");
            Cloud.Hold(Cloud.Members());
        }
        using var other = new SaveFolder();
        using (var game = new RealGame(other, outside: Path.Combine(folder, "outside")))
        {
            game.WaitForCamp();
            PurchaseTests.Present("T1", "gem_3");
            Cloud.ChooseIt();
            PurchaseTests.WaitForConfirmations(game, 1);
            Assert.Equal(1500, Diamonds);
        }
    }

    static void Take(RealGame game, string step, string order)
    {
        switch (step)
        {
            case "copy":
                Cloud.Hold(Cloud.Members(), secondsPlayed: 0);
                break;
            case "old-copy":
                var members = Cloud.Members();
                Assert.True(members.Remove(InAppManager.PurchasesKey));
                Cloud.Hold(members, secondsPlayed: 0);
                break;
            case "popup":
                EventManager.AddPopupToShowList(PopupId.Notification, new DailyReward_RewardSO { rewardType = DailyRewardType.ItemRandom });
                break;
            case "restore":
                Assert.Equal(Status.Success, Cloud.Restore());
                game.WaitForCamp();
                break;
            default:
                PurchaseTests.Present(order, step);
                World.Advance(1);
                break;
        }
    }
}
