namespace Game;

partial class ItemCardUi
{
    /// <summary>Size of a card. Four cards fill a row of the screen. For a smaller card, scale it.</summary>
    public const float Width = 89, Height = 104;

    const int AffixMarks = 4;

    public static ItemCardUi Build(Ui ui) => ui.Part<ItemCardUi>("Item Card", card => card.Lay(ui)).Wide(Width).Tall(Height);

    /// <summary>Builds the card for the result of a craft, which can show a question mark.</summary>
    public static ItemCardUi BuildOutcome(Ui ui) => ui.Part<ItemCardUi>("Outcome Card", card =>
    {
        card.Lay(ui);
        ItemCardCombineUi.Lay(ui, card);
    }).Wide(Width).Tall(Height);

    /// <summary>Builds the parts of the card into its own object.</summary>
    internal void Lay(Ui ui)
    {
        // Disabled cards aren't dimmed. If the player isn't allowed to choose a card, a cover over it shows why.
        Ui.Pressable(this, null).SaysWhy(() => lockedOverlay.ActiveSelf ? new LocalizedString(LocalizationTable.UI, "ItemIsLocked") : null)
            .LooksDim = false;
        outline = ui.Shade(Rarity.Common.Frames().cardOutline).Named("Outline");
        background = ui.Layer(Rarity.Common.Frames().cardBG, "Background");
        addressableImage = ui.LoadedPicture().Fill(new(7, 7, 10, 23));
        levelText = ui.LevelTag(5, 5);
        ui.Box("Element", () => elementImgs = ui.ElementMarks()).At(Anchor.UpperRight, 4, 4, 21, 21);
        LayAffixMarks(ui);
        ui.Row(() =>
        {
            (stats1, statImage1, statText1) = Stat(ui, "First Stat");
            (stats2, statImage2, statText2) = Stat(ui, "Second Stat");
        }, gap: 0, name: "Stats").Bottom(17, up: 7, aside: 3.4f);
        LayWornMark(ui);
        LayCovers(ui);
        notification = ui.NewMark();
    }

    static (SceneObject, Image, Label) Stat(Ui ui, string name)
    {
        Image icon = null!;
        Label value = null!;
        var row = ui.Row(() =>
        {
            icon = ui.Picture(Signs.Sword, 11, outline: .8f);
            value = ui.Label("", Text.Small.Of(Theme.White));
        }, gap: 1, name: name).Wide();
        return (row.Hidden(), icon, value);
    }

    void LayAffixMarks(Ui ui)
    {
        (perfectAffixSprite, rerolledAffixSprite, normalAffixSprite) = (Signs.Star, Signs.Hammer, Signs.Diamond);
        for (int i = 0; i < AffixMarks; i++)
            affixImages.Add(ui.Picture(Signs.Diamond, outline: 1.8f).Named("Affix")
                .At(Anchor.LowerRight, 6 + (AffixMarks - 1 - i) * 11, 25, 10, 10));
    }

    void LayWornMark(Ui ui)
    {
        selectionOverlayImage = [Pieces.Tag(Theme.Confirm), Pieces.Tag(Theme.Plain)];
        var mark = ui.Layer(selectionOverlayImage[0], "Worn").Bottom(13, up: -5, aside: 3);
        ui.Within(mark.Transform, () => equippedText = ui.Localized(Text.Small.Of(Theme.White).Sized(12)).Fill(new(2, 2, 0, 0)));
        selectionOverlay = mark.Hidden();
    }

    void LayCovers(Ui ui)
    {
        SceneObject Cover(string name, Piece piece, Action build) => ui.Box(name, () =>
        {
            ui.Layer(piece, "Cover");
            build();
        }).Fill().Hidden();

        // This cover is more transparent than the others, so that the player still sees which item he is about to lose.
        salvageOverlay = Cover("Chosen", Pieces.CardCover(Theme.Ink, .4f), () =>
            ui.Picture(Emblems.Medal(Signs.Check, Theme.Danger)).At(Anchor.MiddleCenter, 0, -4, 34, 34));
        var dark = Pieces.CardCover(Theme.Ink);
        maxedOutOverlay = Cover("Maxed Out", dark, () => ui.Label("MaxedOut", Text.Gold.Sized(14)).Fill(new(5, 5, 0, 14)));
        lockedOverlay = Cover("Locked", dark, () => ui.Picture(Signs.Lock, outline: 1.5f).At(Anchor.MiddleCenter, 0, -8, 30, 30));
        salvageOverlayRemoveBtn = ui.SignButton(Signs.Close, RemoveFromSalvage, size: 27).Named("Remove")
            .At(Anchor.UpperRight, -3, -4, 27, 27).Hidden();
    }
}
