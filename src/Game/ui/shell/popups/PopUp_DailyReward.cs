namespace Game;

/// <summary>The calendar of daily gifts. One button claims all available gifts.</summary>
public sealed partial class PopUp_DailyReward : Popup_Base
{
    static readonly Colour Reached = Colour.Hex(0x91d85a);

    public DailyRewardManager? dailyRewardManager;
    public List<DailyRewardUi> dailyRewardUis = [];
    public CustomLocalizedText remainingTimeText;
    public Button claimBtn;

    /// <summary>One dot for each day. The first child of a dot is visible while the gift of that day can be claimed.</summary>
    public List<SceneObject> indicators = [];

    /// <summary>The lines between the dots of the days.</summary>
    public List<SceneObject> sections = [];

    public override void InitPopup(object? obj)
    {
        var calendar = dailyRewardManager = (DailyRewardManager)obj!;
        remainingTimeText.Transform.Parent!.Object.SetActive(
            DailyRewardManager.IsTimeKnown && !calendar.AreAllDaysClaimed() && !calendar.IsCalendarFullyUnlocked());
        claimBtn.Interactable = calendar.GetAvailableClaimCount() > 0;
        for (int day = 0; day < dailyRewardUis.Count; day++)
        {
            bool isOpen = calendar.IsDayClaimable(day), isReached = isOpen || calendar.IsDayClaimed(day);
            dailyRewardUis[day].Init(day, calendar);
            if (day > 0)
                sections[day - 1].SetActive(isReached);
            indicators[day].Transform.GetChild(0).Object.SetActive(isOpen);
            indicators[day].Get<Image>()!.Colour = isReached ? Reached : Theme.Edge;
        }
    }

    /// <summary>Claims all gifts that are available, and closes the popup.</summary>
    public void Claim()
    {
        dailyRewardManager!.ClaimAllAvailableRewards(ClaimComplete);
        ClosePopup();
    }

    /// <summary>
    /// Asks whether the player wants a reminder of the next gift, unless he was asked before or there is no next gift.
    /// </summary>
    public void ClaimComplete()
    {
        if (!EventManager.IsNotificationPermissionAsked()
            && dailyRewardManager!.GetRewardSoForDay(dailyRewardManager.GetUnlockedDaysCount()) is { } next)
            EventManager.AddPopupToShowList(Game.PopupId.Notification, next);
    }

    protected override void Enabled() => StartRoutine(CountDown());

    IEnumerator<Wait> CountDown()
    {
        long shown = -1;
        while (true)
        {
            var left = dailyRewardManager!.GetRemainingTimeForNextDay();
            if ((long)left.TotalSeconds != shown)
            {
                // Refreshes the calendar, because a new day has begun while it is open, or the server's time is no longer known.
                if (shown >= 0 && (left.TotalSeconds > shown + 1 || left == TimeSpan.Zero))
                    InitPopup(dailyRewardManager);
                shown = (long)left.TotalSeconds;
                remainingTimeText.CountDown(LocalizationTable.Store, "NextFavorIn", "XX", left);
            }
            yield return Wait.NextFrame;
        }
    }
}
