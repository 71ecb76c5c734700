namespace Game;

// How the cards and the result popup write a reward's amount.
partial class CommunityEventReward_SO
{
    public string MoneyText =>
        $"<size=60%><voffset=0.225em><sprite={Writing.SpriteOf(rewardCurrencyType)}></voffset></size>{Writing.Short(rewardAmount)}";

    public string BonusText => $"{rewardAmount}<size=85%>%";
}
