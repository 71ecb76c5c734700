using static Game.Tests.Developer;
using static Game.Tests.Traveller;

namespace Game.Tests;

public class ServiceCheatTests
{
    [Fact]
    public void OffersFollowEachOtherInTheCampAndOnlyWarnElsewhere()
    {
        using var developer = new Developer();
        var offers = Find<OffersContrainer>();
        developer.Do("NextOffer");
        int first = offers.offerDatas.IndexOf(offers.activeOfferData!);
        developer.Do("NextOffer");
        Assert.Same(offers.offerDatas[first + 1], offers.activeOfferData);
        developer.Game.Enter(RealGame.SmallDungeon());
        developer.Do("NextOffer");
        Assert.StartsWith("[Offers] No OffersContrainer", Panel.status.Text);
    }

    [Fact]
    public void TheCalendarIsTurnedOnAndWiped()
    {
        using var developer = new Developer();
        var calendar = Find<DailyRewardManager>();
        developer.Do("Reset_Event_Data");
        Assert.False(Preferences.Has(DailyRewardManager.SAVE_KEY));
        developer.Do("Add_1_Day", "Add_1_Day");
        Assert.Equal(3, calendar.GetAvailableClaimCount());
    }

    [Theory]
    [InlineData("OpenAdsTestSuite")]
    [InlineData("OpenTestSuite")]
    public void TheVideoSuiteLoadsAndShowsAVideo(string action)
    {
        using var developer = new Developer();
        developer.Do(action);
        Press("Show");
        Assert.Contains("DisplayFailed: nothing is loaded", Hand.Texts());
        Press("Load", seconds: 1.5);
        Press("Show", seconds: 3);
        Assert.Contains("Displayed, Closed", Hand.Texts());
    }
}
