namespace Game;

// Events of saving, tickets and the clock.
public static partial class EventManager
{
    public static int GetCurrentTicketCount(TicketType ticketType) => Required(OnGetCurrentTicketCount)(ticketType);
    public static GetCurrentTicketCountAction? OnGetCurrentTicketCount;
    public delegate int GetCurrentTicketCountAction(TicketType ticketType);

    public static int GetMaxTicketCount(TicketType ticketType) => Required(OnGetMaxTicketCount)(ticketType);
    public static GetMaxTicketCountAction? OnGetMaxTicketCount;
    public delegate int GetMaxTicketCountAction(TicketType ticketType);

    /// <summary>Time until the next ticket of this kind is refilled.</summary>
    public static TimeSpan GetTicketRemainingTime(TicketType ticketType) => Required(OnGetTicketRemainingTime)(ticketType);
    public static GetTicketRemainingTimeAction? OnGetTicketRemainingTime;
    public delegate TimeSpan GetTicketRemainingTimeAction(TicketType ticketType);

    /// <summary>The text kept under this key, or an empty one.</summary>
    public static string Load(string saveName) => Required(OnLoad)(saveName);
    public static LoadAction? OnLoad;
    public delegate string LoadAction(string saveName);

    /// <summary>Fills the tickets up to their highest number.</summary>
    public static void RefillTickets(TicketType ticketType) => Required(OnRefillTickets)(ticketType);
    public static RefillTicketsAction? OnRefillTickets;
    public delegate void RefillTicketsAction(TicketType ticketType);

    /// <summary>Keeps any record under a key of its own.</summary>
    public static void Save(object obj, string saveName) => Required(OnSave)(obj, saveName);
    public static SaveAction? OnSave;
    public delegate void SaveAction(object obj, string saveName);

    /// <summary>Everybody who keeps records writes those that the kind names.</summary>
    public static void SaveGame(SaveType saveType)
    {
        if (!IsSavingHeld)
            Tell(OnSaveGame, saveType, static (hear, saveType) => hear(saveType));
    }
    /// <summary>While another save is being loaded, some keepers still hold the records of the old one. Nobody hears of a save then.</summary>
    internal static bool IsSavingHeld { get; set; }
    public static SaveGameAction? OnSaveGame;
    public delegate void SaveGameAction(SaveType saveType);

    /// <summary>Ends when the inventory file is written, too.</summary>
    public static Task SaveGameAsync(SaveType saveType) => OnSaveGameAsync?.Invoke(saveType) ?? Task.CompletedTask;
    public static SaveGameAsyncAction? OnSaveGameAsync;
    public delegate Task? SaveGameAsyncAction(SaveType saveType);

    public static void SpendTicket(TicketType ticketType) => Required(OnSpendTicket)(ticketType);
    public static SpendTicketAction? OnSpendTicket;
    public delegate void SpendTicketAction(TicketType ticketType);

    /// <summary>The server's clock is known, at the start and after every pause.</summary>
    public static void TimeFetchFromServerComplete() => Tell(OnTimeFetchFromServerComplete, static hear => hear());
    public static TimeFetchFromServerCompleteAction? OnTimeFetchFromServerComplete;
    public delegate void TimeFetchFromServerCompleteAction();
}
