namespace Game;

// How the cards and the result popup write a reward's amount.
partial class CommunityEventReward_SO
{
    public string MoneyText =>
        $"<size=60%><voffset=0.225em><sprite={Writing.SpriteOf(rewardCurrencyType)}></voffset></size>{Writing.Short(rewardAmount)}";

    /// <summary>A sign that follows the number is a little smaller.</summary>
    public string BonusText => Writing.Percent(rewardAmount) is var text && text.EndsWith('%') ? $"{text[..^1]}<size=85%>%" : text;
}
