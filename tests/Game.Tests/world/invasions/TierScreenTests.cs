/*
 * Taps through the overview and the tier panel of the real game and compares the texts and buttons
 * with the state behind them. Each test starts in camp with the first island, of 18 dungeons, won.
 * Whether a main quest remains is answered by the handler a test adds to OnGetMainQuest, and this
 * decides whether higher tiers can be chosen.
 */
using static Game.Tests.Traveller;

namespace Game.Tests;

/// <summary>Tests the status of the world and the choice of its tier in the real game, by tapping.</summary>
public sealed class TierScreenTests : IDisposable
{
    readonly RealGame _game = RealGame.InCamp();

    public TierScreenTests() => _game.Conquer(islands: 1);

    /// <summary>
    /// The panel is also looked up while it is closed, which needs inactive: true.
    /// </summary>
    static WorldTierPanel Picker => Scenes.Find<WorldTierPanel>(inactive: true)!;

    static (string, bool) Offer => (Hand.Read(Picker.changeTierButton.Object), Picker.changeTierButton.Interactable);

    public void Dispose()
    {
        // The game is closed first, so errors while closing count too, and a failed check can't
        // leave it open.
        _game.Dispose();
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void AnotherTierIsChosenAndTheStatusFollows()
    {
        EventManager.OnGetMainQuest += () => null;
        _game.OpenOverview();
        int all = _game.State.allDungeons.Count;
        Assert.Equal($"Tier I 18/{all} 0 Next invasion in 11h 59m", Hand.Read("Tier Status"));
        EventManager.InvadeRandomDungeon(0, false);
        // Two or three dungeons fall, and each moves from the won count to the invaded one.
        Assert.Matches($"^Tier I (16/{all} 2|15/{all} 3) ", Hand.Read("Tier Status"));

        Press("Change Tier");
        Assert.Equal(("You are here", false), Offer);
        Assert.Empty(LayoutCheck.Of(Picker.Object));
        Hand.Drag("Tier 1", -200, 0, seconds: .5);
        Assert.Equal(("Travel there", true), Offer);
        Press("Change");
        Assert.Equal((2, false), (EventManager.GetInvasionTier(), Picker.Object.ActiveSelf));
        // Victories count for each tier separately, so tier 2 starts with none.
        Assert.StartsWith($"Tier II 0/{all} 0 ", Hand.Read("Tier Status"));
        Assert.All(_game.State.allDungeons.Take(18), dungeon => Assert.True(dungeon.DungeonDifficulty > 2000));

        // The panel opens at the current tier, wherever the player has left it.
        Press("Change Tier");
        Press("Next");
        Press("World Tier Panel/Window/CloseButton");
        // No time is given to scroll, so the right page must show at once. Pages count from 0, so
        // page 1 is tier 2.
        Press("Change Tier", seconds: 0);
        Assert.Equal((1, ("You are here", false)), (Picker.scrollSnap.Page, Offer));
        Assert.Equal([false, true, false], Picker.containers.Select(page => page.activeIndicator.ActiveSelf));
    }

    [Fact]
    public void HigherTiersCanOnlyBeLookedAtWhileAMainQuestRemains()
    {
        EventManager.OnGetMainQuest += () => new(new(), new());
        _game.OpenOverview();
        Press("Change Tier");
        Press("Next");
        Assert.Equal(("Travel there", false), Offer);
        Assert.Equal([false, true, true], Picker.containers.Select(page => page.lockedOutline.ActiveSelf));
        Assert.Matches(@"^The old roads.*\s100% more gold.*\sDefence and resistances are 10% less effective$", Hand.Read("Tier 2/Explanation"));

        // The panel stays open during the change of language, so its texts must follow by
        // themselves.
        Locales.Selected = Locales.Available[1];
        Assert.Equal("Dünya Kademesi", Hand.Read("World Tier Panel/Window/Header"));
        Assert.Contains("%100", Hand.Read("Tier 2/Explanation"));
    }
}
