namespace Game;

/// <summary>Shows how long an offer is still available.</summary>
public sealed class OfferTimerUi : Component
{
    public string timerName = "";
    public Action? timerEndAction;
    public CustomLocalizedText? timerText;

    int _shown = -1;

    TimerListener Listener => new() { timerUpdate = TimerUpdate, timerEnd = TimerEnd };

    /// <summary>Builds the countdown. Must be called while a row is being built, because the countdown is as wide as its text.</summary>
    public static OfferTimerUi Build(Ui ui)
    {
        var time = ui.TimePill();
        return time.Object.Add<OfferTimerUi>(timer => timer.timerText = time);
    }

    public void Init(string timerName, Action? timerEndAction)
    {
        StopListenTimer();
        (this.timerName, this.timerEndAction) = (timerName, timerEndAction);
        if (IsRunning)
            ListenTimer();
    }

    public void ListenTimer()
    {
        if (timerName == "")
            return;
        TimerManager.Instance.ListenTimer(timerName, Listener);
        TimerUpdate(TimerManager.Instance.GetTimerWithName(timerName)!.timerData.remainingTime);
    }

    public void StopListenTimer() => TimerManager.Instance.StopListenTimer(timerName, Listener);

    public void TimerUpdate(float remaining)
    {
        int seconds = Math.Max(0, (int)remaining);
        if (seconds == _shown)
            return;
        _shown = seconds;
        timerText?.Apply(LocalizationTable.Store, "OfferEndsIn", ("XX", TimeSpan.FromSeconds(seconds)));
    }

    public void TimerEnd(TimerEndState state, string name)
    {
        if (name == timerName)
            timerEndAction?.Invoke();
    }

    protected override void Enabled() => ListenTimer();

    protected override void Disabled() => StopListenTimer();
}
