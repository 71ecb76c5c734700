namespace Game;

partial class StoreInApp_Bundle
{
    /// <summary>Number of items on the card. Every bundle needs at least this many.</summary>
    public const int Slots = 4;

    public Image frame, portraitFrame, portraitField;

    /// <summary>The bundle's own picture, in front of the rays of light.</summary>
    public Image picture;
    public Rays light;

    public static StoreInApp_Bundle Build(Ui ui) => ui.Part<StoreInApp_Bundle>("Bundle", card =>
    {
        // The whole card opens the details, not only the button. So the details can also be read while the price is unknown.
        Ui.Pressable(card, card.OnClickButton);
        (card.frame, card.bg, card.light) = ui.Showcase(Theme.Edge, lightAt: new(305, 112), lightSize: 300);
        ui.Row(() =>
        {
            card.accentL = ui.Picture(null, 34);
            card.packNameText = ui.Localized(Text.Title.Sized(26)).Named("Name");
            card.accentR = ui.Picture(null, 34);
        }, gap: 8).Top(32, down: 8, aside: 12);
        ui.Layer(Pieces.CardBand, "Band").Top(20, down: 39, aside: 14);
        card.packExplanationText = ui.Localized(Text.Label.Of(Theme.White)).Named("Contents").Top(20, down: 39, aside: 18);
        ui.Box("Hero", () =>
        {
            (card.portraitFrame, card.portraitField) = (ui.Layer(null, "Outline"), ui.Layer(null, "Background"));
            card.heroAddressableImg = ui.LoadedPicture("Portrait").Fill(new(2.6f));
            card.heroImg = card.heroAddressableImg.image;
        }).At(14, 65, 104, 104);
        ui.Grid(2, 50, 49, () =>
        {
            for (int slot = 0; slot < Slots; slot++)
                card.equipmentSlotButtons.Add(EquipmentSlotButton.Build(ui, size: 50));
        }, name: "Items").At(126, 65, 106, 104).Object.Add<CanvasGroup>(static items => items.BlocksPointer = false);
        card.picture = ui.Picture(null, outline: 1.8f).At(240, 58, 130, 114);
        ui.Row(() => card.offerTimerUi = OfferTimerUi.Build(ui)).At(Anchor.LowerLeft, 12, 21, 170, 25);
        card.PriceButton(ui, card.OnClickButton, 44).At(Anchor.LowerRight, 14, 11, 176, 44);
    }).Tall(236);
}
