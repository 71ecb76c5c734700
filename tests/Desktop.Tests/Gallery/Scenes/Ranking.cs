/*
 * Prepares a game in which the weekly event is running, and opens its screens for pictures.
 * GuildVisit.Play does the shared work: it shifts the server's time, wins dungeons, adds a
 * contribution, lets messages pass, reopens the main menu and finally calls Look. Subclasses
 * choose their screen in Look and vary the data through Week, Share, Place and Language.
 * OpenRanking and Inspect hold the steps that several scenes share, and both expect the main menu
 * to be open.
 */
using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>
/// A scene about the guild's weekly event or the ranking. The player has won the first island and contributed to the event, which will end
/// soon.
/// </summary>
public abstract class GuildVisit : Visit
{
    protected static CommunityEventManager Events => CommunityEventManager.Instance!;

    /// <summary>Weeks by which the server's time is ahead of the device's. They decide which event runs and what its reward is.</summary>
    protected virtual int Week => 4;

    /// <summary>
    /// Contribution of the player to the event. With 0, none is added.
    /// </summary>
    protected virtual double Share => 1240;

    /// <summary>
    /// Sealed, so that subclasses can't skip or reorder the preparation; they continue in Look.
    /// </summary>
    protected sealed override void Play()
    {
        // Whole weeks plus 100 hours: week 4 gives 772 hours. It has to be set before the time is
        // fetched.
        Simulation.Tell("backend.hoursAhead", $"{7 * 24 * Week + 100}");
        ServerTimeManager.Instance.FetchTimeFromServer();
        World.Advance(seconds: 5, frame: .1);
        // Otherwise the map would first fly to the island of the expedition.
        Shortcut.KnowTheMap();
        Win(State.allDungeons.Count(static dungeon => dungeon.islandIndex == 0));
        if (Share > 0)
            Events.AddContribution(Events.activeEventId, Share);
        _ = Events.UpdateTotalScores();
        // Wait until all messages about these victories have disappeared.
        World.Advance(seconds: 20, frame: .1);
        EventManager.CloseMainMenu();
        EventManager.OpenMainMenu();
        World.Advance(seconds: .5);
        Look();
    }

    protected abstract void Look();

    protected static void OpenRanking()
    {
        Hand.Tap("Ranking");
        World.Advance(seconds: 1.5);
    }

    /// <summary>
    /// Places count from 1 and cells from 0, so place 140 is the cell with index 139.
    /// </summary>
    protected static void Inspect(int place)
    {
        OpenRanking();
        var list = Scenes.Find<LeaderboardPanel>()!.ScrollRectController;
        // The cells are pooled, so the list has to scroll to the place and get a moment to update
        // before its cell is looked up. First throws if no cell has that index.
        list.SnapTo(place - 1);
        World.Advance(seconds: .1);
        Hand.Tap(list.Cells.OfType<PooledLeaderboardCardView>().First(cell => cell.Index == place - 1).leaderboardOtherUserCard.infoButton.Object);
        World.Advance(seconds: .5);
    }
}

public class Ranking : GuildVisit
{
    protected override void Look() => OpenRanking();
}

public sealed class RankingTurkish : Ranking
{
    protected override string Language => "tr";

    protected override int Week => 8;

    protected override double Share => 0;
}

public class InspectionOfTheFirst : GuildVisit
{
    protected virtual int Place => 1;

    protected override void Look() => Inspect(Place);
}

public sealed class InspectionOfTheSecond : InspectionOfTheFirst
{
    protected override int Place => 2;
}

public sealed class InspectionOfTheThird : InspectionOfTheFirst
{
    protected override int Place => 3;
}

public sealed class InspectionTurkish : InspectionOfTheFirst
{
    protected override string Language => "tr";

    protected override int Place => 140;
}

public sealed class InspectedHero : GuildVisit
{
    protected override void Look()
    {
        // Leaves the inspection panel open, whose second hero slot is tapped next.
        Inspect(4);
        Hand.Tap(Scenes.Find<InspectPlayerPanel>()!.heroSlotPanels[1].Object);
    }
}

public sealed class EventInTheCamp : GuildVisit
{
    protected override void Look()
    {
        // The reward is activated directly, with a time 30 hours before the server's present one.
        Events.communityEventRewardManager.ActivateReward("2025-12-29", ServerTimeManager.Instance.serverTime.AddHours(-30), 0);
        World.Advance(seconds: 1.5);
        Hand.Tap("Large Claim");
    }
}

public sealed class EventInTheQuestMenu : GuildVisit
{
    protected override int Week => 2;

    protected override void Look()
    {
        EventManager.OpenQuestMenuPanel();
        World.Advance(seconds: .3);
        Hand.Wheel("Scroll View", -4);
    }
}

public sealed class EventOnTheMap : GuildVisit
{
    protected override void Look()
    {
        OpenRanking();
        Hand.Tap("Go To Island");
        World.Advance(seconds: 2, frame: .1);
    }
}

public sealed class EventOverAllIslands : GuildVisit
{
    protected override void Look()
    {
        EventManager.OpenMap(-1, -1);
        World.Advance(seconds: 2, frame: .1);
        // Raises the click directly, so the button needn't be reachable for the pointer, and the
        // panel is found even if inactive.
        Scenes.Find<MapZoomPanel>(inactive: true)!.zoomOutButton.Get<Button>()!.Clicked.Raise();
        World.Advance(seconds: 2, frame: .1);
    }
}
