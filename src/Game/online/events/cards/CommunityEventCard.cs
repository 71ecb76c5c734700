namespace Game;

/// <summary>What both cards of the event show: how far all players are, and how long they have left.</summary>
public abstract class CommunityEventCard : Component, IFollowsLanguage
{
    public Slider progressSlider;
    public Label currentTotalScoresText;

    Routine? _timer;

    void IFollowsLanguage.LanguageChanged()
    {
        if (Object.ActiveInHierarchy)
            CommunityEventDataUpdated();
    }

    protected override void Enabled()
    {
        CommunityEventDataUpdated();
        EventManager.OnCommunityEventDataUpdated += CommunityEventDataUpdated;
    }

    protected override void Disabled() => EventManager.OnCommunityEventDataUpdated -= CommunityEventDataUpdated;

    protected abstract void Fill();

    /// <param name="left">None when it is over, and an empty text while nobody knows the time.</param>
    protected abstract void ShowTime(string? left);

    protected void ShowProgress()
    {
        double percent = EventManager.GetCommunityEventCompletedPercentage();
        (progressSlider.Value, currentTotalScoresText.Text) = ((float)(percent / 100), Writing.Percent(percent.ToString("0.##")));
    }

    protected Slider LayBar(Ui ui, float height)
    {
        currentTotalScoresText = ui.Label("", Text.Label.Of(Theme.White).Sized(MathF.Min(15, height - 2)));
        return progressSlider = ui.Bar(Theme.Video, height, currentTotalScoresText);
    }

    void CommunityEventDataUpdated()
    {
        Fill();
        StopRoutine(_timer);
        _timer = StartRoutine(UpdateTimer());
    }

    IEnumerator<Wait> UpdateTimer()
    {
        while (CommunityEventManager.Instance?.GetRemainingTimeForEventToEnd() is { Ticks: > 0 } left)
        {
            ShowTime(ServerTimeManager.Instance.IsKnown ? Writing.Time(left) : "");
            yield return Wait.Real(1);
        }
        ShowTime(null);
    }
}
