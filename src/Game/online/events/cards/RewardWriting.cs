namespace Game;

// Texts for a reward's amount.
partial class CommunityEventReward_SO
{
    public string MoneyText =>
        $"<size=60%><voffset=0.225em><sprite={Writing.SpriteOf(rewardCurrencyType)}></voffset></size>{Writing.Short(rewardAmount)}";

    /// <summary>
    /// Text for the bonus, in per cent. The percent sign is slightly smaller than the number, except in languages that put it first.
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
