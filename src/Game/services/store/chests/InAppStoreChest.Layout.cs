namespace Game;

partial class InAppStoreChest
{
    const float Height = 148, PictureWidth = 146, ButtonHeight = 44;

    /// <summary>
    /// How many free chests the player can get for videos in one period of the <see cref="AdLimiter"/>. Remote values can replace this
    /// limit.
    /// </summary>
    const int VideosPerPeriod = 3;

    static readonly Piece Cover = new("Cover", new Field(new(3.4f), 9.6f, Colour.Hex(0x2c2348), Colour.Hex(0x171226)));
    static readonly Lettering Promise = Text.Sentence.Sized(14).Of(Theme.Cream);

    public static InAppStoreChest Build(Ui ui, ChestForSale ware) => Build(ui, ware, chest =>
    {
        if (ware.price > 0)
        {
            chest.singleBuy = PriceButton(ui, name => name.Apply(LocalizationTable.Store, ware.pack.packNameKey)).Named("Open One");
            ui.Button("", chest.OpenBuyMultiple, Theme.Plain, height: ButtonHeight, more: () => ui.Label($"×{Multiple}", Text.Value.Sized(21)))
                .Named("More").Wide(62);
        }
        else
        {
            chest.adButton = AdButton.Build(ui, "Free", "FreeChest", ButtonHeight);
            AdLimiter.Build(ui, chest.adButton, "FreeChest", VideosPerPeriod);
        }
    });

    public static InAppStoreChest BuildFree(Ui ui, Pack_Character_Random_SO pack) => Build(ui, new() { pack = pack }, chest =>
    {
        chest.tutorialPack = pack;
        chest.singleBuy = BuyButton.Build(ui, currency: CurrencyType.Diamonds, height: ButtonHeight, colour: Theme.Confirm).Named("Open One");
        // This chest is free, so there is nothing to confirm.
        chest.singleBuy.useStoreConfirmationPanel = false;
    });

    static InAppStoreChest Build(Ui ui, ChestForSale ware, Action<InAppStoreChest> buttons) => ui.Part<InAppStoreChest>(ware.pack.Name, chest =>
    {
        (chest.pack, chest.price) = (ware.pack, ware.price);
        bool isPremium = ware.pack.packType == PackType.PremiumPack;
        var colour = isPremium ? Theme.Rarity[(int)Rarity.Legendary]
            : ware.price > 0 ? Theme.Rarity[(int)Rarity.Rare] : Theme.Confirm;
        ui.Showcase(colour, lightAt: new(PictureWidth / 2, Height / 2), lightSize: isPremium ? 340 : 250);
        float size = isPremium ? 134 : 118;
        ui.Picture(StorePictures.Of(ware.pack.Name), outline: 1.8f).At(Anchor.MiddleLeft, (PictureWidth - size) / 2 + 2, 0, size, size);
        ui.Box("Words", () =>
        {
            ui.Layer(Pieces.CardBand, "Band").Top(51, down: 28);
            ui.Column(() => chest.LayPromises(ui), gap: 0, padding: new(4, 4, 0, 0)).Fill(new(0, 0, 0, ButtonHeight));
            ui.Row(() => buttons(chest)).Bottom(ButtonHeight);
        }).Fill(new(PictureWidth + 4, 12, 7, 11));
        if (ware.price > 0)
            chest.LayMultiple(ui);
    }).Tall(Height);

    void LayPromises(Ui ui)
    {
        packNameText = ui.Localized(Text.Title.Sized(25)).Named("Name").Tall(30);
        // The text of this countdown always says "Rare", so it only suits chests that guarantee this rarity after several purchases.
        bool countsDown = pack is { guaranteeHigherRarityAfterXBuys: true, guaranteedRarityAfterXBuys: Rarity.Rare };
        string holds = pack is not Pack_Item_Random_SO items ? "HoldsHero"
            : items.currencyDropAmounts.Count > 0 ? "HoldsItemsAndGold" : "HoldsItems";
        ui.Localized(Text.Label.Of(Theme.Gold)).Named("Contents").Tall(24).Apply(LocalizationTable.Store, holds, ("XX", pack.dropAmount));
        if (countsDown)
            openXmore = ui.Localized(Promise).Named("Promise").Tall(20);
        else
            guaranteedText = ui.Localized(Promise).Named("Promise").Tall(20);
    }

    void LayMultiple(Ui ui) => multiBuyPanel = ui.Box("Several", () =>
    {
        ui.Shade(Cover);
        for (int place = 0; place < Multiple; place++)
        {
            // Two chests are in the back row, three in the front row.
            var (x, y) = place < 2 ? (26 + place * 42, 24) : (6 + (place - 2) * 41, 64);
            ui.Picture(StorePictures.Of(pack.Name), outline: 1.3f).At(x + 2, y, 52, 54);
        }
        ui.Box("Words", () =>
        {
            openMultiplePrompt = ui.Localized(Text.Value.Sized(18)).Named("Prompt").Top(40);
            openMultiplePrompt.tmpUi!.Wraps = true;
            buySinglePanelTextBox = ui.Localized(Promise).Named("Promise").Top(36, down: 41);
            ui.Row(() =>
            {
                multiBuy = PriceButton(ui, name => name.Apply("{XX} × {YY}",
                    ("XX", Multiple), ("YY", new LocalizedString(LocalizationTable.Store, pack.packNameKey)))).Named("Open Several");
                ui.Button("", CloseBuyMultiple, Theme.Plain, Signs.Close, ButtonHeight).Wide(62);
            }).Bottom(ButtonHeight);
        }).Fill(new(PictureWidth + 4, 12, 8, 11));
    }).Fill().Hidden();

    static BuyButton PriceButton(Ui ui, Action<CustomLocalizedText> namesWares)
    {
        var buy = BuyButton.Build(ui, currency: CurrencyType.Diamonds, height: ButtonHeight);
        buy.namesWares = namesWares;
        return buy;
    }
}
