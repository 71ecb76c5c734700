namespace Game;

/// <summary>Base class for shops whose goods are replaced every few hours. The first period of each day begins at midnight UTC.</summary>
public abstract class RenewingShop : Component
{
    /// <summary>Key of the time at which the goods were chosen. The hero shop and the item shop share this saved time.</summary>
    public const string TimerKey = "characterForSaleTimer";

    /// <summary>When the goods were chosen.</summary>
    public DateTime creationTime;
    public int resetTimerInHours = 8;
    public CustomLocalizedText renewalText;

    static DateTime Now => ServerTimeManager.Instance.serverTime;

    static bool IsTimeKnown => ServerTimeManager.Instance.IsKnown;

    public DateTime CalculateNextResetTime() => Periods.NextBoundary(Now, resetTimerInHours);

    public TimeSpan GetRemainingTimeForContractReset() => CalculateNextResetTime() - Now;

    protected bool IsStale()
    {
        if (!IsTimeKnown)
            return false;
        var saved = creationTime;
        if ((creationTime = saved.OrNow(Now)) != saved)
            Preferences.Set(TimerKey, PackedDate.OfUtc(creationTime));
        return (CalculateNextResetTime() - creationTime).TotalHours > resetTimerInHours;
    }

    /// <summary>Loads the time at which the goods were chosen. Returns false if none is saved or it can't be read.</summary>
    protected bool LoadCreationTime()
    {
        creationTime = PackedDate.ReadUtc(Preferences.GetText(TimerKey));
        return creationTime.Ticks > 0;
    }

    /// <summary>
    /// Sets <see cref="creationTime"/> to the server's time, or to the device's time if the server's time is unknown.
    /// </summary>
    protected void WaresDrawn() => creationTime = IsTimeKnown ? Now : Clock.UtcNow;

    protected override void Enabled() => StartRoutine(WatchTheClock());

    protected virtual void SecondPassed() { }

    private protected void LayHead(Ui ui, string sign)
    {
        ui.ShelfSign(sign);
        ui.Row(() => renewalText = ui.TimePill(), padding: new(0, 0, -8, 0), name: "Renewal");
    }

    IEnumerator<Wait> WatchTheClock()
    {
        while (true)
        {
            renewalText.Transform.Parent!.Object.SetActive(IsTimeKnown);
            renewalText.CountDown(LocalizationTable.Store, "RenewsIn", "XX", GetRemainingTimeForContractReset());
            yield return Wait.Real(1);
            SecondPassed();
        }
    }
}
