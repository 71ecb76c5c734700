namespace Game;

/// <summary>The card of the product that removes all adverts. After the purchase, the card says "Purchased" instead of the price.</summary>
public sealed class StoreInApp_NoAds : StoreInApp_Base
{
    protected override bool CanBePressed => base.CanBePressed && !GlobalVariables.Instance.isNoAdsBought;

    public static StoreInApp_NoAds Build(Ui ui) => ui.Part<StoreInApp_NoAds>(InAppManager.NoAds, card =>
    {
        card.inAppId = InAppManager.NoAds;
        ui.Showcase(Theme.Video, lightAt: new(190, 74), lightSize: 330);
        ui.Picture(StorePictures.Of(InAppManager.NoAds), outline: 1.8f).At(Anchor.UpperCenter, 0, 9, 190, 122);
        ui.Layer(Pieces.CardBand, "Band").Bottom(80, up: 68, aside: 12);
        ui.Column(() =>
        {
            foreach (string promise in (string[])["NoAds_Rewards", "NoAds_Breaks", "NoAds_Forever"])
            {
                ui.Row(() =>
                {
                    ui.Picture(Signs.Check, 16, Theme.Better, outline: 1.2f);
                    ui.Localized(Text.Sentence.Of(Theme.White), alignment: Anchor.MiddleLeft).Wide().Apply(LocalizationTable.Store, promise);
                }, gap: 8).Tall(20);
            }
        }, gap: 4).Bottom(68, up: 74, aside: 22);
        card.PriceButton(ui, card.OnClickBuy, 48).At(Anchor.LowerCenter, 0, 14, 220, 48);
    }).Tall(282);

    public override void Init()
    {
        base.Init();
        ShowWhetherBought();
    }

    public override void OnPurchaseComplete()
    {
        if (!IsDestroyed)
            ShowWhetherBought();
    }

    /// <summary>Updates the card, because the service may also restore an earlier purchase while the store is open.</summary>
    protected override void Frame()
    {
        base.Frame();
        ShowWhetherBought();
    }

    void ShowWhetherBought()
    {
        if (GlobalVariables.Instance.isNoAdsBought)
            priceText.Say(() => Localizer.GetLocalizedString(LocalizationTable.Store, "Purchased"));
    }
}
