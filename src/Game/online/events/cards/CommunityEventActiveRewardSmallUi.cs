/*
 * Each time the label is enabled, it fetches the player's reward and starts a routine that
 * rewrites the text every second, then deactivates the object when the reward ends, so its owner
 * must activate it again for a later reward.
 */
namespace Game;

/// <summary>Shows the active timed reward and how long it lasts. Hides itself if there is none.</summary>
public sealed class CommunityEventActiveRewardSmallUi : Component
{
    public CustomLocalizedText activeEventRewardText;
    public ActiveReward communityEventReward;

    public static CommunityEventActiveRewardSmallUi Build(Ui ui) => ui.Part<CommunityEventActiveRewardSmallUi>("Event Reward", label =>
    {
        ui.Layer(Pieces.GoldPill, "Field");
        ui.Picture(Signs.Up, colour: Theme.Better, outline: 1.2f).At(Anchor.MiddleLeft, 8, 0, 14, 14);
        label.activeEventRewardText = ui.Localized(Text.Price.Sized(14)).Fill(new(25, 10, 0, 0));
    }, hidden: true);

    protected override void Enabled()
    {
        communityEventReward = EventManager.GetActiveCommunityEventReward();
        StartRoutine(RewardTimer());
    }

    IEnumerator<Wait> RewardTimer()
    {
        // The time is tested too, because the reward manager checks for expiry once a minute and
        // may leave the reward active until then.
        while (communityEventReward.IsTimedAndActive && EventManager.GetCommunityEventRewardRemainingDuration() is { Ticks: > 0 } left)
        {
            // While the server's time is unknown, the countdown is left out, as it could rest on
            // the device's clock.
            activeEventRewardText.Apply(LocalizationTable.ContractsAndQuests, communityEventReward.communityEventRewardDetails!.rewardExplanationKey,
                [new LocalizerStringReferenceValue("TIME", () => Writing.Time(left))],
                entrySuffix: ServerTimeManager.Instance.IsKnown ? ": {TIME}" : "");
            yield return Wait.Seconds(1);
        }
        Object.SetActive(false);
    }
}
