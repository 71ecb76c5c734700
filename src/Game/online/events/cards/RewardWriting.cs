namespace Game;

// Texts for a reward's amount, used by the event's cards and by the popup with the result.
partial class CommunityEventReward_SO
{
    public string MoneyText =>
        $"<size=60%><voffset=0.225em><sprite={Writing.SpriteOf(rewardCurrencyType)}></voffset></size>{Writing.Short(rewardAmount)}";

    /// <summary>
    /// The bonus in per cent. A percent sign at the end is slightly smaller than the number; some languages put it first.
    /// </summary>
    public string BonusText
    {
        get
        {
            string text = Writing.Percent(rewardAmount);
            return text.EndsWith('%') ? $"{text[..^1]}<size=85%>%" : text;
        }
    }
}
