namespace Game;

// Events for saving, tickets and the server's time.
public static partial class EventManager
{
    public static int GetCurrentTicketCount(TicketType ticketType) => Required(OnGetCurrentTicketCount)(ticketType);
    public static GetCurrentTicketCountAction? OnGetCurrentTicketCount;
    public delegate int GetCurrentTicketCountAction(TicketType ticketType);

    public static int GetMaxTicketCount(TicketType ticketType) => Required(OnGetMaxTicketCount)(ticketType);
    public static GetMaxTicketCountAction? OnGetMaxTicketCount;
    public delegate int GetMaxTicketCountAction(TicketType ticketType);

    /// <summary>Returns the time until the next ticket of this kind is refilled.</summary>
    public static TimeSpan GetTicketRemainingTime(TicketType ticketType) => Required(OnGetTicketRemainingTime)(ticketType);
    public static GetTicketRemainingTimeAction? OnGetTicketRemainingTime;
    public delegate TimeSpan GetTicketRemainingTimeAction(TicketType ticketType);

    /// <summary>Returns the text saved under this key, or an empty one.</summary>
    public static string Load(string saveName) => Required(OnLoad)(saveName);
    public static LoadAction? OnLoad;
    public delegate string LoadAction(string saveName);

    /// <summary>Refills the tickets of this kind to their maximum.</summary>
    public static void RefillTickets(TicketType ticketType) => Required(OnRefillTickets)(ticketType);
    public static RefillTicketsAction? OnRefillTickets;
    public delegate void RefillTicketsAction(TicketType ticketType);

    /// <summary>Saves an object as text under this key.</summary>
    public static void Save(object obj, string saveName) => Required(OnSave)(obj, saveName);
    public static SaveAction? OnSave;
    public delegate void SaveAction(object obj, string saveName);

    /// <summary>Saves all records of this kind.</summary>
    public static void SaveGame(SaveType saveType)
    {
        if (!IsSavingHeld)
            NotifyAll(OnSaveGame, saveType, static (handler, saveType) => handler(saveType));
    }
    /// <summary>
    /// If true, <see cref="SaveGame"/> does nothing. Set while another save is being loaded, because some components still hold records of
    /// the previous save.
    /// </summary>
    internal static bool IsSavingHeld { get; set; }
    public static SaveGameAction? OnSaveGame;
    public delegate void SaveGameAction(SaveType saveType);

    /// <summary>Saves data of this kind. With SaveAll, the task completes when writing to the disk has ended.</summary>
    public static Task SaveGameAsync(SaveType saveType) => OnSaveGameAsync?.Invoke(saveType) ?? Task.CompletedTask;
    public static SaveGameAsyncAction? OnSaveGameAsync;
    public delegate Task? SaveGameAsyncAction(SaveType saveType);

    public static void SpendTicket(TicketType ticketType) => Required(OnSpendTicket)(ticketType);
    public static SpendTicketAction? OnSpendTicket;
    public delegate void SpendTicketAction(TicketType ticketType);

    /// <summary>Raised each time the server has sent its time.</summary>
    public static void TimeFetchFromServerComplete() => NotifyAll(OnTimeFetchFromServerComplete, static handler => handler());
    public static TimeFetchFromServerCompleteAction? OnTimeFetchFromServerComplete;
    public delegate void TimeFetchFromServerCompleteAction();
}
