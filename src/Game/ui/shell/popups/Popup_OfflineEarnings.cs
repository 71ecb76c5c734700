namespace Game;

/// <summary>Shows the Gold that the expedition has earned. The player can claim it, or double it by watching a video.</summary>
public sealed partial class Popup_OfflineEarnings : Popup_Base
{
    public Label rewardText, awayTimeText, maxAfkText;
    public AdButton adButton;

    static OfflineEarningsManager Expedition => OfflineEarningsManager.Instance;

    public override void InitPopup(object? obj)
    {
        double gold = Expedition.GetAccumulatedGold();
        adButton.Init(() => ClaimWithRewardedComplete(gold));
        rewardText.Say(() => "<size=60%><voffset=0.25em><sprite=0></voffset></size>" + Writing.Short(gold));
        var away = Expedition.GetTimeAway();
        awayTimeText.Say(() => Writing.Time(away));
        maxAfkText.Say(() => Writing.Time(Expedition.maxAccumulationTime));
    }

    public void OnClickClaim()
    {
        Expedition.ClaimEarnings(withRewarded: false);
        Conclude();
    }

    public void ClaimWithRewardedComplete(double offered)
    {
        Expedition.ClaimDoubled(offered);
        // The player may have closed the popup before the video ended.
        if (IsActiveAndEnabled)
            Conclude();
    }

    void Conclude()
    {
        EventManager.PlayClaimCurrencyParticle(rewardText.Transform, CurrencyType.Gold);
        ClosePopup();
    }
}
