namespace Game;

partial class HeroCardUi
{
    /// <summary>Size of a card. Three cards fill a row of the screen. For a smaller card, scale it.</summary>
    public const float Width = 122, Height = 160;

    public static HeroCardUi Build(Ui ui) => ui.Part<HeroCardUi>("Hero Card", card => card.Lay(ui)).Wide(Width).Tall(Height);

    /// <summary>Builds the parts of the card into its own object.</summary>
    internal void Lay(Ui ui)
    {
        const float Edge = 3.4f, Band = 53;
        Ui.Pressable(this, OnClick).LooksDim = false;
        heroCardBg = Rarities.Each(static rarity => rarity.Frames().cardBG);
        outline = ui.Shade(Rarity.Common.Frames().cardOutline).Named("Outline");
        background = ui.Layer(heroCardBg[0], "Background");
        heroAddressableImage = ui.LoadedPicture("Portrait").Fill(new(10, 10, 4, Band + 2));
        ui.Layer(Pieces.CardFoot, "Band").Bottom(Band, up: Edge, aside: Edge);
        heroLevelText = ui.LevelTag(5, 15);
        // The class icon has the same colour as the card, so it needs a dark field behind it.
        ui.Layer(Pieces.CardBand, "Class Field").At(Anchor.UpperRight, 5, 15, 21, 21);
        classIcon = ui.Picture(Signs.Sword).Named("Class").At(Anchor.UpperRight, 7.5f, 17.5f, 16, 16);
        heroNameText = ui.Label("", Text.Label.Of(Theme.White).Sized(14)).Named("Name").Bottom(16, up: 37, aside: 6);
        rarityClassText = ui.Localized(Text.Small).Named("Kind").Bottom(14, up: 23, aside: 6);
        ui.Row(() =>
        {
            heroPowerImage = ui.Picture(Signs.CrossedSwords, 14, outline: 1);
            heroPowerText = ui.Label("", Text.Gold);
        }, gap: 4, name: "Power").Bottom(18, up: 5);

        selectionOverlayImage = [Pieces.Tag(Theme.Gold), Pieces.Tag(Theme.Travel.Shade(.6f)), Pieces.Tag(Theme.Spend.Shade(.5f))];
        var mark = ui.Layer(selectionOverlayImage[0], "Work").Top(16, down: -4, aside: 16);
        ui.Within(mark.Transform, () => selectionOverlayText = ui.Localized(Text.Small).Fill(new(3, 3, 0, 0)));
        selectionOverlayText.tmpUi!.WithoutOutline();
        selectionOverlay = mark.Hidden();
        notificationObj = ui.NewMark();
    }
}
