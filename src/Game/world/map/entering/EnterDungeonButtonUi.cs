namespace Game;

/// <summary>
/// A button that enters a dungeon or restarts it. If that costs a ticket, it also shows how many tickets the player has. When none are
/// left, it sells new ones.
/// </summary>
public sealed partial class EnterDungeonButtonUi : Component
{
    const int RefillPrice = 200;

    public DungeonData_SO dungeon_SO;
    public SceneObject normalButton, ticketButtonPanel;
    public Button normalGoButton, ticketButton;
    public BuyButton refillButton;
    public Image ticketBg;
    public Sprite greenBg, redBg;
    public Label ticketCountText;
    public CustomLocalizedText ticketTimerText;

    Routine? _countdown;

    int Tickets => EventManager.GetCurrentTicketCount(dungeon_SO.ticketType);

    int MostTickets => EventManager.GetMaxTicketCount(dungeon_SO.ticketType);

    TimeSpan UntilNextTicket => EventManager.GetTicketRemainingTime(dungeon_SO.ticketType);

    /// <summary>Whether the number of tickets is certain. It isn't if a refill may be due, but the server's time is unknown.</summary>
    bool AreTicketsCounted => ServerTimeManager.Instance.IsKnown || Tickets >= MostTickets || UntilNextTicket > TimeSpan.Zero;

    public void Init(DungeonData_SO dungeon_SO)
    {
        this.dungeon_SO = dungeon_SO;
        bool costsTicket = dungeon_SO.ticketType != TicketType.NA;
        normalGoButton.Interactable = Stages.PartyHasHero;
        normalButton.SetActive(!costsTicket);
        ticketButtonPanel.SetActive(costsTicket);
        if (costsTicket)
            SetWithTicket();
        CountDown();
    }

    public void OnClickEnterDungeon() => EventManager.StartDungeon(dungeon_SO);

    public void OnClickEnterDungeonWithTicket()
    {
        EventManager.SpendTicket(dungeon_SO.ticketType);
        EventManager.StartDungeon(dungeon_SO);
    }

    public void OnClickReplayDungeonWithTicket()
    {
        EventManager.SpendTicket(dungeon_SO.ticketType);
        Replay();
    }

    public void OnClickRefill()
    {
        EventManager.RefillTickets(dungeon_SO.ticketType);
        SetWithTicket();
    }

    protected override void Enabled() => CountDown();

    static void Replay() => Scenes.Find<DungeonManager>()!.RestartDungeon();

    void CountDown()
    {
        StopRoutine(_countdown);
        if (IsRunning && dungeon_SO is { ticketType: not TicketType.NA })
            _countdown = StartRoutine(TicketTimer());
    }

    IEnumerator<Wait> TicketTimer()
    {
        while (!SetWithTicket())
            yield return Wait.Real(1);
    }

    /// <summary>Updates the controls for tickets. Returns whether the player has as many tickets as possible.</summary>
    bool SetWithTicket()
    {
        int tickets = Tickets;
        bool isFull = tickets >= MostTickets;
        ticketCountText.Text = $"{tickets}/{MostTickets}";
        bool isEmpty = tickets == 0 && AreTicketsCounted;
        ticketButton.Interactable = Stages.PartyHasHero && AreTicketsCounted;
        ticketButton.Object.SetActive(!isEmpty);
        refillButton.Object.SetActive(isEmpty);
        if (isEmpty)
            refillButton.Init(RefillPrice, OnClickRefill);
        if (isFull)
            SetFullTicket();
        else
            SetNotFullTicket();
        return isFull;
    }

    void SetFullTicket()
    {
        (ticketBg.Sprite, ticketTimerText.tmpUi!.Colour) = (greenBg, Theme.OnLight);
        ticketTimerText.Apply(LocalizationTable.UI, "FULL");
    }

    void SetNotFullTicket()
    {
        (ticketBg.Sprite, ticketTimerText.tmpUi!.Colour) = (redBg, Theme.OnDark);
        if (ServerTimeManager.Instance.IsKnown)
            ticketTimerText.Apply("{XX}", ("XX", UntilNextTicket));
        else
            ticketTimerText.ApplyEmpty();
    }
}
