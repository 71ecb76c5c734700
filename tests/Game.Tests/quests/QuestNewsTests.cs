/*
 * Plays through returns to the camp and checks which short notifications appear, in which order,
 * and how mined currency is paid out. Two tests start several games on one folder with a later
 * clock, so that news is carried from one visit to the next. ToastsWithin advances the game and
 * collects the kinds that the assertions compare.
 */
using Tests;

namespace Game.Tests;

/// <summary>Tests how the camp reports news and rewards: with short notifications and with bursts of coins.</summary>
public sealed class QuestNewsTests
{
    /// <summary>Returns the kinds of all notifications that appear within this time, in their order.</summary>
    static List<int> ToastsWithin(double seconds)
    {
        List<int> kinds = [];
        SmallNotificationData? last = null;
        // Looks every tenth of a second, so 20 seconds take about 200 steps.
        for (double time = 0; time < seconds; time += .1)
        {
            World.Step(.1);
            // A notification stays for many steps and is added only when its data differs from the
            // last one seen. SingleOrDefault throws if two are shown together, so the tests also
            // demand that they come one at a time.
            if (Scenes.FindAll<SmallNotificationUi>().SingleOrDefault()?.notificationData is { } shown && shown != last)
                kinds.Add((last = shown).id);
        }
        return kinds;
    }

    [Fact]
    public void WhatARunHasBroughtIsToldAtHomeAndAnInvasionOnlyOnce()
    {
        using var folder = new SaveFolder();
        using (var game = RealGame.InDungeon(folder: folder))
        {
            game.Conquer(islands: 1);
            // Forced, so the news of an invasion does not depend on chance.
            Scenes.Find<InvasionManager>()!.InvadeRandomDungeon(0, forceInvade: true);
            game.Run.EndDungeon();
            Assert.Equal([SmallNotificationData.MainQuest, SmallNotificationData.Invasion, SmallNotificationData.SideQuest], ToastsWithin(20));
        }
        // An hour later the main quest is announced again, but the invasion and the side quest are
        // not.
        using (new RealGame(folder, utc: new WorldSettings().Utc.AddHours(1)))
            Assert.Equal([SmallNotificationData.MainQuest], ToastsWithin(20));
    }

    [Fact]
    public void AnInvasionOfTheTimeAwayIsToldWhenNothingLiesOverTheCampAndCountsOnlyThen()
    {
        using var folder = new SaveFolder();
        using (var game = RealGame.InCamp(folder))
        {
            game.Conquer(islands: 1);
            // A hero who earns while the player is away makes the popup appear at the next visit.
            OfflineEarningsManager.Instance.AddCharacterToOfflineEarnings(game.State.allCharacters[0], 0);
        }
        // The first time, the player leaves while the popup still greets him. So the invasion must be reported at his next visit.
        foreach (bool stays in (bool[])[false, true])
        {
            using var game = new RealGame(folder, utc: new WorldSettings().Utc.AddHours(30));
            // One frame takes long while the camp appears.
            game.Until(() => game.State.gameState == GameState.InMainScene);
            World.Step(1.5);
            Assert.Empty(ToastsWithin(10));
            // Shows that the popup is still open, which is why no notification came in those ten
            // seconds.
            Assert.NotNull(Scenes.Find<Popup_OfflineEarnings>());
            if (!stays)
                continue;
            Hand.Press("Claim");
            // Closing the popup releases the news. The invasion is still among it, since the first
            // visit ended before it could be told.
            Assert.Equal([SmallNotificationData.MainQuest, SmallNotificationData.Invasion], ToastsWithin(20));
        }
    }

    [Fact]
    public void TheQuestMenuPaysWhatAllIslandsHaveMined()
    {
        using var game = RealGame.InCamp();
        game.Conquer(islands: 2);
        // The two islands hold 4 and 3, so one tap on "Collect" must pay 7 and leave nothing on
        // either.
        EventManager.IncreaseDarizavareAmount(0, 4);
        EventManager.IncreaseDarizavareAmount(1, 3);
        EventManager.OpenQuestMenuPanel();
        var menu = Scenes.Find<QuestMenuPanel>()!;
        menu.scrollRect.SnapTo(Hand.Find("Mined").Rect, 0, 200);
        World.Advance(1);
        HeroTour.Walk("Collect");
        Assert.Equal((7, 0, null),
            (EventManager.GetCurrency(CurrencyType.Darizavare).amount, EventManager.GetDarizavareAmount(-1), Hand.TryFind("Mined")));
        // The bursts are indexed by the number of the currency, so the one for this currency must
        // be playing.
        Assert.True(Scenes.Find<QuestRewardParticle>()!.rewardBursts[(int)CurrencyType.Darizavare].ActiveInHierarchy);
        Assert.Empty(game.Errors);
    }
}
