namespace Game;

/// <summary>The texts of a <see cref="Popup_Reward"/>, and what its button does.</summary>
public sealed class PopUpRewardData
{
    public CurrencyType currencyType;
    public string header1Text = "", header2Text = "", footerText = "", infoText = "", rewardText = "", buttonText = "";
    public Action? onClickClaim;
}

/// <summary>Shows a reward, with texts that the caller chooses. Its button always plays the animation for earned Gold.</summary>
public sealed partial class Popup_Reward : Popup_Base
{
    public Label header1Text, header2Text, footerText, infoText, rewardText, buttonText;
    public Button claimBtn;

    public override void InitPopup(object? obj)
    {
        var data = (PopUpRewardData)obj!;
        (header1Text.Text, header2Text.Text, footerText.Text) = (data.header1Text, data.header2Text, data.footerText);
        (infoText.Text, rewardText.Text, buttonText.Text) = (data.infoText, data.rewardText, data.buttonText);
        claimBtn.Clicked.RemoveAll();
        if (data.onClickClaim is { } claim)
            claimBtn.Clicked.Add(claim);
        claimBtn.Clicked.Add(PlayGoldEarnAnimation);
    }

    void PlayGoldEarnAnimation() => EventManager.PlayClaimCurrencyParticle(rewardText.Transform, CurrencyType.Gold);
}
