namespace Game;

/// <summary>
/// Keeps one reminder and shows it as a notice inside the game when it is due, or at the next start after that. Without the player's
/// permission, the reminder is dropped.
/// </summary>
public sealed class SimulatedReminders() : StandIn<SimulatedReminders.Kept>("notifications"), IReminders
{
    public sealed class Kept
    {
        public bool isAllowed;

        /// <summary>When the reminder is due, or null if there is none.</summary>
        public DateTime? due;
        public string title = "", text = "";
    }

    public SimulatedScreens screens;

    /// <summary>When the reminder is due, by the device's local clock.</summary>
    public DateTime? Due => Memory.due;

    public void Register(ReminderChannel channel) => Keep("channel " + channel.Id);

    public bool HasPermission(string permission) => Memory.isAllowed;

    public void RequestPermission(string permission) => Answer("permission", () => screens.Dialog("Permission", (ui, close) =>
    {
        ui.Label("Allow notifications?", Text.Heading);
        ui.Label("They appear at the top of the game window.", Text.Sentence);
        ui.Row(() =>
        {
            ui.Button("Don't allow", close);
            ui.Button("Allow", close + Allow, Theme.Confirm);
        }).Tall(42);
    }, width: 310));

    public void Send(Reminder reminder, string channelId) => Answer("send", () =>
    {
        (Memory.due, Memory.title, Memory.text) =
            (DateTime.SpecifyKind(reminder.FireTime, DateTimeKind.Unspecified), reminder.Title, reminder.Text);
        Remember();
    });

    public void CancelAll() => Answer("cancel", Forget);

    protected override void Frame()
    {
        if (Memory.due is not { } due || Clock.Now < due)
            return;
        if (Memory.isAllowed)
            screens.Strip(new ModelSprite("Chest"), Memory.title, Memory.text);
        Forget();
    }

    void Allow()
    {
        Memory.isAllowed = true;
        Remember();
    }

    void Forget()
    {
        Memory.due = null;
        Remember();
    }
}
