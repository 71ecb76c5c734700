namespace Game;

/// <summary>The tickets of one kind. Their maximum and refill time are set when the scene is built.</summary>
public sealed class TicketData
{
    public TicketType ticketType;
    public int maxTicketCount;
    public int currentTicketCount = 10;

    /// <summary>Minutes until one ticket is refilled. Must be above 0.</summary>
    public int refillTimeOfSingleTicketInMinutes;

    /// <summary>Whether a ticket is being refilled.</summary>
    public bool isTimerActive;

    /// <summary>
    /// When the current refill began, by the server's clock. If unset, the refill begins as soon as the server's time is known.
    /// </summary>
    public DateTime timerStartTime;

    public TicketType TicketType => ticketType;
    public int CurrentTicketCount { get => currentTicketCount; set => currentTicketCount = value; }
    public bool IsTimerActive { get => isTimerActive; set => isTimerActive = value; }
}

/// <summary>The saved tickets of one kind. These fields are the saved format: never rename or reorder them.</summary>
public sealed class TicketSaveData
{
    public int currentTicketCount;
    public TicketType ticketType;
    public bool isTimerActive;
    public DateTime timerStartTime;
}

/// <summary>Manages the tickets that some dungeons cost. They are refilled one by one, even while the game is closed.</summary>
public sealed class TicketManager : Component
{
    const string Key = "TicketSaveDatas";

    public List<TicketData> ticketDatas = [];
    Routine? _refill;

    static DateTime Now => ServerTimeManager.Instance.serverTime;

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnGetCurrentTicketCount, GetCurrentTicketCount, listens);
        EventManager.Listen(ref EventManager.OnGetMaxTicketCount, GetMaxTicketCount, listens);
        EventManager.Listen(ref EventManager.OnGetTicketRemainingTime, GetTicketRemainingTime, listens);
        EventManager.Listen(ref EventManager.OnSpendTicket, SpendTicket, listens);
        EventManager.Listen(ref EventManager.OnRefillTickets, RefillTickets, listens);
        EventManager.Listen(ref EventManager.OnSaveGame, Save, listens);
        EventManager.Listen(ref EventManager.OnTimeFetchFromServerComplete, TimeFetched, listens);
    }

    /// <summary>Stops refilling tickets when a pause begins, until the server's time is known again.</summary>
    protected override void Paused(bool paused)
    {
        if (paused)
            StopAllRoutines();
    }

    public void Init() => Load();

    /// <summary>
    /// Loads the tickets of another save, and adds those that were refilled since it was written. Tickets that aren't in the save are set
    /// to their maximum.
    /// </summary>
    public void Reload()
    {
        foreach (var tickets in ticketDatas)
            (tickets.currentTicketCount, tickets.isTimerActive, tickets.timerStartTime) = (tickets.maxTicketCount, false, default);
        Load();
        if (ServerTimeManager.Instance.IsKnown)
            TimeFetched();
    }

    public void Load()
    {
        string text = Preferences.GetText(Key);
        if (!SavedText.TryRead(Json.General, Key, text, out List<TicketSaveData>? saved))
            return;
        SavedText.TakeEach(Key, text, saved, data =>
        {
            if (Find(data.ticketType) is not { } tickets)
                return;
            tickets.timerStartTime = data.timerStartTime;
            tickets.currentTicketCount = Math.Max(0, data.currentTicketCount);
            tickets.isTimerActive = data.isTimerActive;
        });
    }

    public void Save(SaveType saveType)
    {
        if (saveType != SaveType.SaveAll)
            return;
        Preferences.Set(Key, Json.General.Write(ticketDatas.ConvertAll(tickets => new TicketSaveData
        {
            currentTicketCount = tickets.currentTicketCount,
            ticketType = tickets.ticketType,
            isTimerActive = tickets.isTimerActive,
            timerStartTime = tickets.timerStartTime,
        })));
    }

    /// <summary>Adds the tickets that were refilled while the game was closed or paused.</summary>
    public void CheckTicketTimersOnFirstStart()
    {
        foreach (var tickets in ticketDatas)
        {
            if (!tickets.isTimerActive)
                continue;
            tickets.timerStartTime = tickets.timerStartTime.OrNow(Now);
            int refill = tickets.refillTimeOfSingleTicketInMinutes;
            double gained = Math.Truncate((Now - tickets.timerStartTime).TotalMinutes / refill);
            if (tickets.currentTicketCount + gained >= tickets.maxTicketCount)
            {
                tickets.currentTicketCount = tickets.maxTicketCount;
                tickets.isTimerActive = false;
                continue;
            }
            tickets.currentTicketCount += (int)gained;
            tickets.timerStartTime = tickets.timerStartTime.AddMinutes(gained * refill);
        }
        Save(SaveType.SaveAll);
    }

    public IEnumerator<Wait> TicketTimer()
    {
        while (true)
        {
            foreach (var tickets in ticketDatas)
            {
                if (tickets.isTimerActive)
                    CheckIfTimerFinished(tickets);
            }
            yield return Wait.Real(1);
        }
    }

    public void CheckIfTimerFinished(TicketData ticketData)
    {
        if (TimeLeft(ticketData) > TimeSpan.Zero)
            return;
        ticketData.currentTicketCount = Math.Min(ticketData.currentTicketCount + 1, ticketData.maxTicketCount);
        if (ticketData.currentTicketCount < ticketData.maxTicketCount)
            StartTicketTimer(ticketData);
        else
            ticketData.isTimerActive = false;
        Save(SaveType.SaveAll);
    }

    public void StartTicketTimer(TicketData ticketData)
    {
        ticketData.isTimerActive = true;
        ticketData.timerStartTime = ServerTimeManager.Stamp;
    }

    void TimeFetched()
    {
        CheckTicketTimersOnFirstStart();
        StopRoutine(_refill);
        _refill = StartRoutine(TicketTimer());
    }

    /// <summary>Spends a ticket. Does nothing if the player has none.</summary>
    void SpendTicket(TicketType ticketType)
    {
        if (Find(ticketType) is not { currentTicketCount: > 0 } tickets)
            return;
        tickets.currentTicketCount--;
        if (!tickets.isTimerActive)
            StartTicketTimer(tickets);
        Save(SaveType.SaveAll);
    }

    void RefillTickets(TicketType ticketType)
    {
        if (Find(ticketType) is not { } tickets)
            return;
        tickets.currentTicketCount = tickets.maxTicketCount;
        tickets.isTimerActive = false;
    }

    int GetCurrentTicketCount(TicketType ticketType) => Find(ticketType)!.currentTicketCount;

    int GetMaxTicketCount(TicketType ticketType) => Find(ticketType)!.maxTicketCount;

    TimeSpan GetTicketRemainingTime(TicketType ticketType) => TimeLeft(Find(ticketType)!);

    /// <summary>
    /// Returns the time until the next ticket. While the server's time isn't known, returns 0 for a refill that has begun, because it may
    /// already be finished.
    /// </summary>
    static TimeSpan TimeLeft(TicketData tickets)
    {
        var refill = TimeSpan.FromMinutes(tickets.refillTimeOfSingleTicketInMinutes);
        return ServerTimeManager.Instance.IsKnown ? tickets.timerStartTime + refill - Now
            : tickets.timerStartTime == default ? refill : TimeSpan.Zero;
    }

    TicketData? Find(TicketType ticketType) => ticketDatas.Find(tickets => tickets.ticketType == ticketType);
}
