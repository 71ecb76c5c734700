using static Game.Tests.Developer;
using static Game.Tests.Traveller;

namespace Game.Tests;

/// <summary>
/// Checks the actions around offers, daily rewards, community events and video ads. Each test runs
/// an action through `Developer.Do` and then reads the manager or the text on the screen. Tests
/// that touch a community event first let the game run until its data is there, because the actions
/// depend on it.
/// </summary>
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
        // Needs an offer after the first active one; if that were the last in the list, the index
        // would be out of range.
        Assert.Same(offers.offerDatas[first + 1], offers.activeOfferData);
        developer.Game.Enter(RealGame.SmallDungeon());
        // A dungeon has no offers container, so the action must report this in the panel's status
        // line.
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
        // Two added days make three claims, because the day of the reset counts as well.
        Assert.Equal(3, calendar.GetAvailableClaimCount());
    }

    [Fact]
    public void AContributionIsFiveHundredOrTheWholeTargetOrNothingWithoutOne()
    {
        using var developer = new Developer();
        developer.Game.Until(static () => Week.Events.GetCommunityEventData() is not null);
        double target = Week.Events.GetEventRequiredAmountToCompleteFromRemote(Week.Events.activeEventId);
        // The first action adds 500 and the second the whole target, so the sum is 500 + target.
        developer.Do("AddCommunityEventContribution_500", "AddCommunityEventContribution");
        Assert.Equal(500 + target, Week.Events.GetContributionAmount());
        // An empty list takes the target away, after which the action must leave the amount as it
        // was.
        developer.Game.Remote(CommunityEventManager.TargetsName, "[]");
        developer.Do("AddCommunityEventContribution");
        Assert.Equal(500 + target, Week.Events.GetContributionAmount());
    }

    [Theory]
    [InlineData("OpenCommunityEventClaimPanelSuccess", true, true)]
    [InlineData("OpenCommunityEventClaimPanelSuccess", true, false)]
    [InlineData("OpenCommunityEventClaimPanelFail", false, true)]
    public void TheEventsPopupOpensWithTheWantedReward(string action, bool isWon, bool isChosen)
    {
        using var developer = new Developer();
        developer.Game.Until(static () => Week.Events.GetCommunityEventData() is not null);
        (Options.OpenWithSpecifiReward, Options.OpenWithSpecificRewardId) = (isChosen, 7);
        developer.Do(action);
        developer.Game.Until(static () => Scenes.Find<PopUp_CommunityEventReward>() is not null, seconds: 3);
        // Reward 7 must appear only if it was chosen, so the row with `isChosen` false also fails
        // if the id is used regardless of the switch.
        Assert.Equal((isChosen, isWon), (Week.Rewards.activeReward.id == 7, Week.Rewards.activeReward.isActive));
        World.Advance(seconds: 1);
        Assert.Empty(developer.Game.Errors);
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
        // Showing before loading has just failed. The extra time lets the loading end before the
        // next press.
        Press("Load", seconds: 1.5);
        Press("Show", seconds: 3);
        Assert.Contains("Displayed, Closed", Hand.Texts());
    }
}
