namespace Game;

/// <summary>Base class of the cards about the community event. Shows the progress of all players and the time left.</summary>
public abstract class CommunityEventCard : Component
{
    public Slider progressSlider;
    public Label currentTotalScoresText;

    Routine? _timer;

    protected override void Enabled()
    {
        CommunityEventDataUpdated();
        EventManager.OnCommunityEventDataUpdated += CommunityEventDataUpdated;
    }

    protected override void Disabled() => EventManager.OnCommunityEventDataUpdated -= CommunityEventDataUpdated;

    protected abstract void Fill();

    /// <param name="left">Returns the text for the time left. The text is empty while the server's time is unknown.</param>
    /// <param name="isKnown">Whether there is a text to show.</param>
    protected abstract void ShowTime(Func<string> left, bool isKnown);

    protected void ShowProgress()
    {
        double percent = EventManager.GetCommunityEventCompletedPercentage();
        progressSlider.Value = (float)(percent / 100);
        currentTotalScoresText.Say(() => Writing.Percent(percent));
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
            bool isKnown = ServerTimeManager.Instance.IsKnown;
            ShowTime(() => isKnown ? Writing.Time(left) : "", isKnown);
            yield return Wait.Real(1);
        }
        ShowTime(static () => Localizer.GetLocalizedString(LocalizationTable.UI, "Over"), isKnown: true);
    }
}
