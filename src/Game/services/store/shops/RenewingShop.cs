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

    /// <summary>By the clock that this shop goes by.</summary>
    protected abstract DateTime Now { get; }

    protected bool IsStale => (CalculateNextResetTime() - creationTime).TotalHours > resetTimerInHours;

    public DateTime CalculateNextResetTime() => Periods.NextBoundary(Now, resetTimerInHours);

    public TimeSpan GetRemainingTimeForContractReset() => CalculateNextResetTime() - Clock.UtcNow;

    /// <summary>False when no time is saved, or none that can be read.</summary>
    protected bool LoadCreationTime()
    {
        creationTime = PackedDate.ReadUtc(Preferences.GetText(TimerKey));
        return creationTime.Ticks > 0;
    }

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
            // A device that is ahead of the server has passed the hour already.
            var left = TimeSpan.FromTicks(Math.Max(0, GetRemainingTimeForContractReset().Ticks));
            renewalText.Apply(LocalizationTable.Store, "RenewsIn", ("XX", Writing.Time(left)));
            yield return Wait.Real(1);
            SecondPassed();
        }
    }
}
