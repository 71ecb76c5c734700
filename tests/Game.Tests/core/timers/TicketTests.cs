/*
 * Checks how spent tickets come back, both while the game runs and while it is closed, and how the
 * server's clock counts on between answers. Each test gets its own game, clock and one kind of
 * ticket: five at most, one back after 60 minutes. The tests spend and read tickets through
 * EventManager and move time with World and Clock. They also change the shared ticket data
 * directly to set up a case.
 */
namespace Game.Tests;

public sealed class TicketTests : IDisposable
{
    /// <summary>
    /// Field initializers run from top to bottom, so the game exists before the clock is added to
    /// it.
    /// </summary>
    readonly CoreGame _game = new();
    readonly ServerTimeManager _clock = new SceneObject("Clock").Add<ServerTimeManager>();
    readonly TicketData _data =
        new() { ticketType = TicketType.OfflineEarnings, maxTicketCount = 5, currentTicketCount = 5, refillTimeOfSingleTicketInMinutes = 60 };
    readonly TicketManager _tickets;

    public TicketTests()
    {
        // Answers a request for the time at once. It is registered before the clock's Init, so
        // that a request made there gets its answer.
        EventManager.OnOpenNetworkStatusPanelForTimeFetch += tell => tell(Clock.UtcNow);
        _tickets = new SceneObject("Tickets").Add<TicketManager>(tickets => tickets.ticketDatas = [_data]);
        _clock.Init();
    }

    public void Dispose() => _game.Dispose();

    static int Count => EventManager.GetCurrentTicketCount(TicketType.OfflineEarnings);

    static TimeSpan Left => EventManager.GetTicketRemainingTime(TicketType.OfflineEarnings);

    [Fact]
    public void TheFirstTicketSpentStartsTheRefillAndTheNextDoesNot()
    {
        EventManager.SpendTicket(TicketType.OfflineEarnings);
        World.Advance(60 * 20, frame: .5);
        EventManager.SpendTicket(TicketType.OfflineEarnings);
        // The second ticket was spent 20 minutes into the first wait, so 40 minutes are left. A
        // restarted wait would show 60.
        Assert.Equal((3, 40), (Count, Math.Round(Left.TotalMinutes)));
        World.Advance(60 * 39, frame: .5);
        Assert.Equal(3, Count);
        World.Advance(60 * 2, frame: .5);
        Assert.Equal(4, Count);
        World.Advance(60 * 61, frame: .5);
        Assert.Equal((5, false), (Count, _data.isTimerActive));

        // With no ticket left, spending must change nothing: the count stays at 0, no refill
        // starts and nothing is saved.
        _data.currentTicketCount = 0;
        Preferences.Delete("TicketSaveDatas");
        EventManager.SpendTicket(TicketType.OfflineEarnings);
        Assert.Equal((0, false, false), (Count, _data.isTimerActive, Preferences.Has("TicketSaveDatas")));
    }

    /// <summary>If the player sets the clock back, he keeps his tickets, but the wait for the next one begins again.</summary>
    [Theory]
    [InlineData(150, 4, 30)]
    [InlineData(59, 2, 1)]
    [InlineData(400, 5, null)]
    [InlineData(-200, 2, 60)]
    public void TicketsComeBackWhileTheGameIsClosed(int minutesClosed, int count, int? minutesLeft)
    {
        _data.currentTicketCount = 2;
        _tickets.StartTicketTimer(_data);
        Preferences.Delete("TicketSaveDatas");
        _tickets.Save(SaveType.SaveCharacters);
        Assert.False(Preferences.Has("TicketSaveDatas"));
        _tickets.Save(SaveType.SaveAll);

        // Forgets the start of the wait, so that Init has to bring it back from the saved record.
        _data.timerStartTime = default;
        _tickets.Init();
        World.Pause(true);
        Clock.SetDevice(Clock.UtcNow.AddMinutes(minutesClosed));
        World.Pause(false);
        // 150 minutes are two waits of 60 and half of a third: 2 + 2 tickets, 30 minutes left. 400
        // minutes would bring six, but the count stops at five and the timer ends.
        Assert.Equal(count, Count);
        Assert.Equal(minutesLeft, _data.isTimerActive ? (int)Math.Round(Left.TotalMinutes) : null);
    }

    [Fact]
    public void TheServersClockKeepsRealTime()
    {
        var begin = _clock.serverTime;
        // A clock that waited a second and dropped the rest of the frame would need 34 frames, or
        // 1.02 seconds, for each second and be about 70 seconds late after an hour.
        World.Advance(3600.5, frame: .03);
        Assert.Equal(begin.AddHours(1), _clock.serverTime, TimeSpan.FromSeconds(1));
    }

    [Fact]
    public void TheServersClockRunsOnByItselfAndStandsStillWhilePaused()
    {
        var begin = _clock.serverTime;
        Clock.Scale = 0;
        World.Advance(10.5);
        Assert.Equal(begin.AddSeconds(10), _clock.GetServerTime());

        Action<DateTime>? later = null;
        // Replaces the answer from the constructor. The request is only kept, so the clock has to
        // stand still after the pause until the test answers.
        EventManager.OnOpenNetworkStatusPanelForTimeFetch = tell => later = tell;
        World.Pause(true);
        World.Pause(false);
        World.Advance(5);
        Assert.Equal(begin.AddSeconds(10), _clock.serverTime);

        // Although the server answers twice, only one clock must run.
        later!(begin);
        later(begin.AddHours(1));
        World.Advance(3.5);
        Assert.Equal(begin.AddHours(1).AddSeconds(3), _clock.serverTime);
    }
}
