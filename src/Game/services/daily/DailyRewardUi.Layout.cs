namespace Game;

partial class DailyRewardUi
{
    const float DayWidth = 50, GiftSize = 46, GiftLeft = DayWidth + 12, WordsLeft = GiftLeft + GiftSize + 10;

    /// <summary>Outline of the tile. It is white, so that it can be tinted in the colour for the day's state.</summary>
    static readonly Piece Rim = new("Rim", new Field(default, 10, Colour.White));

    /// <summary>Background of the day's number. It is white, so that it can be tinted in the colour for the day's state.</summary>
    static readonly Piece Block = new("Block", new Field(default, 8, Colour.White, Colour.Hex(0xd8d8d8)));

    static readonly Piece Inside = new("Inside", new Field(new(2), 8, Theme.Panel, Theme.Inset)),
        Greening = new("Greening", new Field(new(2), 8, Colour.Hex(0x91d85a, .26f), Colour.Hex(0x91d85a, .06f)));

    /// <summary>Builds the tile. The caller has to place it and make it about 54 units high.</summary>
    public static DailyRewardUi Build(Ui ui) => ui.Part<DailyRewardUi>("Day", tile =>
    {
        tile.Object.Add<CanvasGroup>(static whole => whole.BlocksPointer = false);
        tile.outline = ui.Layer(Rim, "Outline");
        ui.Layer(Inside, "Field");
        tile.claimedClaimableBg = ui.Layer(Greening, "Reached").Object;
        tile.glory = ui.Masked("Glory", new(2), () => ui.Rays(Theme.Progress, count: 14).At(Anchor.MiddleLeft, 3, 0, 160, 160));
        tile.LayNumber(ui);
        ui.Box("Gift", () => tile.LayGifts(ui)).At(Anchor.MiddleLeft, GiftLeft, 0, GiftSize, GiftSize);
        tile.rewardTextCurrency = ui.Label("", Text.Gold.Sized(24), Anchor.MiddleLeft).Named("Amount").Fill(new(WordsLeft, 8, 0, 0));
        tile.rewardTextOther = ui.Localized(Text.Value.Sized(19), alignment: Anchor.MiddleLeft).Named("Kind").Fill(new(WordsLeft, 8, 0, 0));
        tile.nextDayNotification = ui.Box("Next", () =>
        {
            ui.Layer(Pieces.Tag(Theme.Travel), "Field");
            ui.Label("Tomorrow", Text.Small.Sized(12).Of(Theme.White)).Fill(new(3, 3, 0, 0));
        }).At(Anchor.UpperRight, 6, -3, 62, 16).Object;
    });

    void LayNumber(Ui ui) => ui.Box("Number", () =>
    {
        leftBg = ui.Layer(Block, "Field");
        leftBg.Object.Add<ShineEffect>();
        headerText = ui.Label("DAY", Text.Small.Sized(12)).WithoutOutline().Top(14, down: 5);
        dayText = ui.Label("", Text.Title.Sized(29)).WithoutOutline().Bottom(30, up: 3);
        claimedImg = ui.Picture(Signs.Check, colour: Open, outline: 1.4f).At(Anchor.MiddleCenter, 0, 0, 26, 26).Object;
        seperator = ui.Picture(null).Named("Line").At(Anchor.MiddleRight, -4, 0, 1.5f, 38);
        accent = ui.Picture(Signs.Diamond, outline: 1).At(Anchor.MiddleRight, -7.5f, 0, 9, 9);
    }).At(Anchor.MiddleLeft, 2, 0, DayWidth, 50);

    /// <summary>
    /// Adds the pictures of all gifts that a day can have. The cards of heroes and items are reduced to frame, background and picture,
    /// because the rest would be too small.
    /// </summary>
    void LayGifts(Ui ui)
    {
        diamondImg = ui.Picture(StorePictures.Of("gem_1"), outline: 1.3f).Fill().Object;
        goldImg = ui.Picture(new ModelSprite("Coins"), outline: 1.3f).Fill().Object;
        chestImg = ui.Picture(new ModelSprite("Chest"), outline: 1.3f).Fill().Object;
        heroCard = HeroCardUi.Build(ui).Fill();
        KeepOnly(heroCard, heroCard.outline, heroCard.background, heroCard.heroAddressableImage.Fill(new(3.4f)));
        itemCard = ItemCardUi.Build(ui).Fill();
        KeepOnly(itemCard, itemCard.outline, itemCard.background, itemCard.addressableImage.Fill(new(6)));

        // Moves the unused parts of a card into a hidden box. Hiding the parts themselves isn't enough, because the card shows them again.
        void KeepOnly(Component card, params Component[] parts)
        {
            var others = card.Transform.Children.Except(parts.Select(static part => part.Transform)).ToArray();
            ui.Within(card.Transform, () =>
            {
                var unused = ui.Box("Unused", static () => { }).Hidden();
                Array.ForEach(others, other => other.SetParent(unused.Transform, keepWorldPlace: false));
            });
        }
    }
}
