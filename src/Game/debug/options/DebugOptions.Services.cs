/*
 * Triggers store offers, the test suite for video ads and the daily rewards by handing over to the
 * object that owns each feature. Objects of a scene are looked up at each call, since the panel
 * can be used in scenes that lack them.
 */
namespace Game;

// Actions for the store, its videos and the daily rewards.
partial class DebugOptions
{
    [Listed(DebugCategory.Utilities)]
    public void DisableNoAds() => State.isNoAdsBought = false;

    [Listed(DebugCategory.Utilities, ClosesPanel = true)]
    public void OpenAdsTestSuite() => Outside.Service<IVideos>().OpenTestSuite();

    /// <summary>
    /// The same action as above, listed a second time under the category for ads.
    /// </summary>
    [Listed(DebugCategory.Ads, ClosesPanel = true)]
    public void OpenTestSuite() => OpenAdsTestSuite();

    [Listed(DebugCategory.Utilities)]
    public void NextOffer()
    {
        if (Scenes.Find<OffersContrainer>(inactive: true) is { } offers)
            offers.ShowNextOfferForTest();
        else
            Log.Warning("[Offers] No OffersContrainer in this scene, open it from the main menu");
    }

    [Listed(DebugCategory.DailyRewards)]
    public void Add_1_Day()
    {
        if (Scenes.Find<DailyRewardManager>() is { } calendar)
            calendar.DebugAddDays(1);
        else
            Log.Warning("DailyRewardManager not found in scene!");
    }

    /// <summary>
    /// Does nothing, and logs nothing, if the scene has no calendar.
    /// </summary>
    [Listed(DebugCategory.DailyRewards)]
    public void Reset_Event_Data() => Scenes.Find<DailyRewardManager>()?.DebugResetEvent();
}
