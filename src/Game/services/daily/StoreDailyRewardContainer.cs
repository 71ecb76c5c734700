/*
 * Builds the store's panel for the daily gift and chooses the day it shows. Build only creates the
 * parts, and Init has to run afterwards to find the manager, fill the tile and decide whether the
 * panel is hidden.
 */
namespace Game;

/// <summary>Shows the next gift of the calendar at the top of the store. A tap opens the whole calendar.</summary>
public sealed class StoreDailyRewardContainer : Component
{
    const int LastDay = 6;

    public DailyRewardUi dailyRewardUi;
    public DailyRewardManager? dailyRewardManager;

    public static StoreDailyRewardContainer Build(Ui ui) => ui.Part<StoreDailyRewardContainer>("Daily Gift", holder =>
    {
        ui.Shade(Pieces.GoldPanel);
        Ui.Pressable(holder, holder.OnClick);
        ui.Label("Daily gifts", Text.Gold.Sized(19), Anchor.MiddleLeft).Top(24, down: 5, aside: 14);
        ui.Picture(Signs.Forward, colour: Theme.Gold, outline: 1).At(Anchor.UpperRight, 13, 10, 14, 14);
        holder.dailyRewardUi = DailyRewardUi.Build(ui).Bottom(54, up: 8, aside: 8);
    }).Tall(94);

    public void Init()
    {
        var calendar = dailyRewardManager = Scenes.Find<DailyRewardManager>()!;
        // Prefers the first claimable day. If the result is negative, the number of unlocked days
        // serves as the index: with 3 it is index 3, shown as day 4.
        int day = calendar.GetFirstClaimableDayIndex() is >= 0 and var open ? open : calendar.GetUnlockedDaysCount();
        // The count can lie past the last index, and then the tile is left as it is.
        if (day <= LastDay)
            dailyRewardUi.Init(day, calendar);
        if (calendar.IsDayClaimed(LastDay) || EventManager.GetCurrentTutorialId() == Tutorial.Starting)
            Object.SetActive(false);
    }

    public void OnClick() => EventManager.ShowPopup(PopupId.DailyReward, dailyRewardManager);
}
