namespace Game;

// How the cards and the result popup write a reward's amount.
partial class CommunityEventReward_SO
{
    public string MoneyText =>
        $"<size=60%><voffset=0.225em><sprite={Writing.SpriteOf(rewardCurrencyType)}></voffset></size>{Writing.Short(rewardAmount)}";

    /// <summary>A sign that follows the number is a little smaller. Some languages put it first.</summary>
    public string BonusText
    {
        get
        {
            string text = Writing.Percent(rewardAmount);
            return text.EndsWith('%') ? $"{text[..^1]}<size=85%>%" : text;
        }
    }
}
