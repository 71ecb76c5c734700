namespace Game;

partial class StoreItemDetailPanel
{
    static readonly Template HeroCard = new("Hero Reward", static made =>
    {
        var ui = new Ui(made.Wide(HeroCardUi.Width).Tall(CardContainer.Height).Transform);
        ui.Box("Card", () => HeroCardUi.Build(ui).Fill()).Fill();
    }, isRect: true);

    public static StoreItemDetailPanel Build(Ui ui) => ui.Popup<StoreItemDetailPanel>("Bundle Details", details =>
    {
        (details.cardContainerCharacter, details.cardContainerItem) = (HeroCard, CardContainer.ItemTemplate);
        (details.cardContainerCurrency, details.cardSeperator) = (ShowAcquiredLootsUi.MoneyPicture, ShowAcquiredLootsUi.Separator);
        details.bundleNameText = ui.Localized(Text.Title.Sized(26), "Special offer");
        ui.Headline(Theme.Travel, details.bundleNameText.tmpUi!);
        ui.Row(() => details.offerTimerUi = OfferTimerUi.Build(ui));
        ui.Box("Cards", () =>
        {
            ui.Layer(Pieces.Inset, "Field").Fill(new(-10, -10, 0, 0));
            details.scrollRect = ui.ScrollAcross(static () => { }, gap: 7, padding: new(10, 4, 0, 0)).Fill(new(-10, -10, 12, 12));
            details.instantiateParent = details.scrollRect.Content;
        }).Tall(CardContainer.Height + 24);
        details.explanationText = ui.Localized(Text.Value).Named("Contents");
        (details.explanationText.tmpUi!.Wraps, details.explanationText.tmpUi.LineHeight) = (true, 1.15f);
        details.buyButton = ui.Button("", details.OnClickBuy, Theme.Confirm, height: 52, more: () =>
            details.priceText = ui.Label("Unavailable", Text.Value.Sized(24)).Named("Price"))
            .SaysWhy("The price hasn't loaded yet").Named("Purchase Bundle");
        ui.WindowCloser(details.Object).At(Anchor.UpperRight, -6, -8, 38, 39);
    }, width: 372, hidden: true);
}
