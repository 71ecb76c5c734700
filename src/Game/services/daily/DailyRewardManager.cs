namespace Game;

/// <summary>The calendar of daily gifts, as its popup sees it. There is no calendar yet.</summary>
public class DailyRewardManager : Component
{
    public void Init() { }

    public virtual int GetAvailableClaimCount() => 0;

    public virtual bool IsDayClaimed(int day) => false;

    public virtual bool IsDayClaimable(int day) => false;

    public virtual bool IsCalendarFullyUnlocked() => false;

    public virtual bool AreAllDaysClaimed() => false;

    public virtual TimeSpan GetRemainingTimeForNextDay() => TimeSpan.Zero;

    public virtual DailyReward_RewardSO? GetRewardSoForDay(int day) => null;

    /// <param name="claimAction">Is called when the player closes the reveal.</param>
    public virtual void ClaimAllAvailableRewards(Action claimAction) { }
}
