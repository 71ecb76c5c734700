namespace Game;

/// <summary>A shelf whose wares are drawn anew whenever the clock strikes a multiple of some hours, counted from midnight UTC.</summary>
public abstract class RenewingShop : Component
{
    /// <summary>The hero shop writes it, both shops read it.</summary>
    public const string TimerKey = "characterForSaleTimer";

    /// <summary>When the wares were drawn.</summary>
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

    /// <summary>False when no time is saved, or none that can be read.</summary>
    protected bool LoadCreationTime()
    {
        creationTime = PackedDate.ReadUtc(Preferences.GetText(TimerKey));
        return creationTime.Ticks > 0;
    }

    /// <summary>The device's clock will do while there is no other: a wrong one is found out later.</summary>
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
