/*
 * Keeps the event card up to date while it is enabled. Enabling it runs Fill through the base
 * class, which writes the event's texts, the reward and the player's points, and then starts the
 * timer that calls ShowTime each second. New event data repeats all of this, whereas a leaderboard
 * reset refreshes the progress, texts and points, and a new reward only the reward. The layout
 * decides what can be shown: it sets the two flags and leaves null the texts it lacks.
 */
using static Game.LocalizationTable;

namespace Game;

/// <summary>Card with the task and the progress of the running event, and the player's contribution.</summary>
public sealed partial class CommunityMissionPanel : CommunityEventCard
{
    const string SubjectColour = "<color=#E3C67D>";

    public CustomLocalizedText eventRemainingTime;
    public CustomLocalizedText? eventNameText, eventDescriptionText, eventDescriptionShort;
    /// <summary>
    /// The layout must set these before the card is enabled. While one is false, its part isn't
    /// written at all, so the labels for that part may be missing.
    /// </summary>
    public bool setRewardUi, shouldShowContributionAmount;
    public Label contributionUi;

    /// <summary>Shown if the reward is currency.</summary>
    public SceneObject rewardTypeContainer1;

    /// <summary>Shown if the reward is a chest or an item.</summary>
    public SceneObject rewardTypeContainer2;

    /// <summary>Shown if the reward is a timed bonus.</summary>
    public SceneObject rewardTypeContainer3;
    public Label rewardTypeContainer1Text, rewardTypeContainer2AmountText, rewardTypeContainer3Text2;
    public CustomLocalizedText rewardTypeContainer2Text, rewardTypeContainer3Text1, rewardDurationText;
    public Image plusIcon;
    public SceneObject? goToMapButton;

    /// <summary>Covers the card while there is no event.</summary>
    public SceneObject? loadingPanel;

    /// <summary>
    /// Null if there is no manager or if it has no event data. It is looked up anew at each read,
    /// so keep the result in a local to test and use the same event.
    /// </summary>
    static CommunityEvent? Running => CommunityEventManager.Instance?.GetCommunityEventData();

    /// <summary>
    /// Opens the map at the first dungeon on the event's island. Needs a running event and a
    /// dungeon with that island's index. SetUis shows the button only for an event with
    /// RandomizeIsland.
    /// </summary>
    public void OnClickGoToMap()
    {
        int island = Running!.GetIslandIndex();
        EventManager.OpenMap(GlobalVariables.Instance.allDungeons.Find(dungeon => dungeon.islandIndex == island)!.id, 0);
        EventManager.DeactivateCameraMouseControllsInMenu(false);
    }

    protected override void Enabled()
    {
        base.Enabled();
        EventManager.OnLeaderboardResetComplete += LeaderboardReset;
        EventManager.OnLeaderboardNextRewardUpdated += NextRewardUpdated;
    }

    protected override void Disabled()
    {
        base.Disabled();
        EventManager.OnLeaderboardResetComplete -= LeaderboardReset;
        EventManager.OnLeaderboardNextRewardUpdated -= NextRewardUpdated;
    }

    protected override void Fill()
    {
        SetUis();
        SetRewardUi();
        SetContributionAmount();
    }

    protected override void ShowTime(Func<string> left, bool isKnown)
    {
        // Hides the whole box, with its clock, while the time is unknown. Once the event is over,
        // the base class passes true, so the word for its end is shown in any case.
        eventRemainingTime.Transform.Parent!.Object.SetActive(isKnown);
        eventRemainingTime.Apply("{XX}", ("XX", left));
    }

    void NextRewardUpdated() => SetRewardUi();

    void LeaderboardReset()
    {
        SetUis();
        SetContributionAmount();
    }

    void SetUis()
    {
        ShowProgress();
        var running = Running;
        loadingPanel?.SetActive(running is null);
        goToMapButton?.SetActive(running is { RandomizeIsland: true });
        if (running is null)
            return;
        var subject = running.Subject("XX", SubjectColour, "</color>");
        eventNameText?.Apply(ContractsAndQuests, running.EventNameKey);
        eventDescriptionText?.Apply(ContractsAndQuests, running.EventExplanationKey(CommunityEventManager.Instance!.Version), subject);
        eventDescriptionShort?.Apply(ContractsAndQuests, running.EventExplanationShort, subject);
    }

    void SetContributionAmount()
    {
        // The number is captured here, so evaluating the text again gives the same number. A new
        // one needs another call.
        var amount = CommunityEventManager.Instance?.GetContributionAmount() ?? 0;
        if (shouldShowContributionAmount)
            contributionUi.Say(() => amount.ToStringWithThousandSeperators());
    }

    void SetRewardUi()
    {
        if (!setRewardUi)
            return;
        var reward = EventManager.GetNextCommunityEventReward();
        // Without a reward the type is null, which matches none of the kinds, so all three
        // containers are hidden before the return.
        var type = reward?.rewardType;
        rewardTypeContainer1.SetActive(type == CommunityEventRewardType.Currency);
        rewardTypeContainer2.SetActive(type is CommunityEventRewardType.Chest or CommunityEventRewardType.Item);
        rewardTypeContainer3.SetActive(type == CommunityEventRewardType.Timed);
        if (reward is null)
            return;
        if (type == CommunityEventRewardType.Currency)
            rewardTypeContainer1Text.Say(() => reward.MoneyText);
        else if (type == CommunityEventRewardType.Timed)
            ShowBonus(reward);
        else
            ShowThing(reward);
    }

    void ShowBonus(CommunityEventReward_SO reward)
    {
        rewardTypeContainer3Text1.Apply(ContractsAndQuests, reward.rewardExplanationKey);
        rewardTypeContainer3Text2.Say(() => reward.BonusText);
        rewardDurationText.Apply(UI, "Duration",
            ("XX", () => MyTools.Instance.GetTimeStringFromTimespan(TimeSpan.FromHours(reward.rewardDurationInHours), true, true)));
    }

    void ShowThing(CommunityEventReward_SO reward)
    {
        // A chest's amount keeps the label's own colour, and only the plus icon is given
        // Writing.Light. For an item, the icon and the amount both get the mythic colour, whose
        // code needs a # in front.
        bool isChest = reward.rewardType == CommunityEventRewardType.Chest;
        string colour = isChest ? Writing.Light : "#" + Rarity.Mythic.ColourCode();
        plusIcon.Colour = Colour.FromHtml(colour);
        rewardTypeContainer2Text.Apply(ContractsAndQuests, reward.rewardExplanationKey);
        string amount = Writing.Number(reward.rewardAmount);
        rewardTypeContainer2AmountText.Text = isChest ? amount : $"<color={colour}>{amount}</color>";
    }
}
