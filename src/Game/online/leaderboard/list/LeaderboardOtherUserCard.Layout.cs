/*
 * Builds the objects of a ranking row and stores them in the card's fields, for the rows of the
 * list and for the player's own row. Name, place, rating and score start empty and the tinted
 * pieces white, because Init and the methods it calls fill and colour them for each entry. The
 * cover is laid last, so that it lies over the finished row until Init hides it.
 */
namespace Game;

partial class LeaderboardOtherUserCard
{
    /// <summary>
    /// Widths taken up at the two ends of the row. The contribution starts 54 from the right edge
    /// and is 146 - 58 = 88 wide, so it ends at 142, just inside Right.
    /// </summary>
    const float Left = 66, Right = 146;

    // These pieces are mostly white, so that they can be tinted in the colour of the player's place.
    static readonly Piece
        Chip = new("Chip", new(new(-1.2f), 9, Theme.Ink), new(default, 8, Colour.White, Colour.Hex(0xd8d8d8))),
        Line = new("Line", new Field(default, 1, Colour.White)),
        Wash = new("Wash", new Field(new(1.5f), 8.5f, Colour.White.Cover(.46f), Colour.White.Cover(.1f)));

    static readonly Piece Own = Pieces.PanelOf(Colour.Hex(0x24406e), Theme.Experience);

    /// <summary>Builds a row of the ranking in the current container.</summary>
    public static LeaderboardOtherUserCard Lay(Ui ui, bool isOwn) => ui.Here.Object.Add<LeaderboardOtherUserCard>(card =>
    {
        var back = ui.Shade(isOwn ? Own : Pieces.Panel);
        card.uiShiny = back.Object.Add<ShineEffect>(static shine => (shine.Duration, shine.Pause) = (1, 1.6f));
        card.wash = ui.Layer(Wash, "Wash");
        // ShowPlace takes a missing trophy as the sign to leave the row's height alone, so the
        // player's own row keeps its height even in first place.
        if (!isOwn)
            card.firstPlaceIcon = ui.Picture(new ModelSprite("Trophy"), outline: 1.5f).At(Anchor.UpperLeft, 3, 5, 52, 52).Hidden();
        card.rankText = ui.Label("", Text.Value.Sized(24)).Named("Place").At(Anchor.MiddleLeft, 6, 0, 46, 26);
        card.seperator = ui.Picture(Line).At(Anchor.MiddleLeft, 56, 0, 2, 44);
        card.accent = ui.Picture(Signs.Diamond, outline: 1).At(Anchor.MiddleLeft, 51, 0, 12, 12);

        card.nameText = ui.Label("", Text.Value.Sized(18), Anchor.MiddleLeft).Named("Name").At(Anchor.MiddleLeft, Left + 2, -12, 164, 22);
        card.nameText.Object.Add<RectMask>();
        card.flagImg = ui.Picture(null).Named("Flag").At(Anchor.MiddleLeft, Left + 3, 13, 27, 18);
        card.flagImg.IsEnabled = false;
        ui.Picture(Signs.CrossedSwords, colour: Theme.Gold, outline: 1).At(Anchor.MiddleLeft, Left + 38, 13, 15, 15);
        card.partyRatingText = ui.Label("", Text.Gold.Sized(16), Anchor.MiddleLeft).Named("Rating").At(Anchor.MiddleLeft, Left + 57, 13, 108, 18);

        ui.Box("Contribution", () =>
        {
            card.contributionBG = ui.Layer(Chip, "Field");
            card.contributionText = ui.Label("Contribution", Text.Small.Sized(12)).WithoutOutline().Top(14, down: 4, aside: 4);
            card.scoreText = ui.Label("", Text.Value.Sized(22)).WithoutOutline().Fill(new(5, 5, 16, 3));
        }).At(Anchor.MiddleRight, 54, 0, Right - 58, 46);
        (card.infoIconSprite, card.noInfoIconSprite) = (Signs.Search, Signs.Minus);
        // The sign has to be the button's first child, because its image is taken from there
        // below, and ShowMetadata later swaps the sprite of that image.
        card.infoButton = ui.SignButton(Signs.Minus, card.OnClickInfo).Named("Inspect").At(Anchor.MiddleRight, 8, -1, 40, 42);
        card.infoButton.SaysWhy("This party can't be viewed");
        (card.infoIconImg, card.infoButton.Interactable) = (card.infoButton.Transform.GetChild(0).Object.Get<Image>()!, false);

        // Repeats the row's background to hide the unfilled row. Only the player's own row gets
        // the dots, as it is shown while its score is still being fetched.
        card.loadingPanel = ui.Box("Cover", () =>
        {
            ui.Shade(isOwn ? Own : Pieces.Panel);
            if (isOwn)
                Curtain.Dots(ui).At(Anchor.MiddleCenter, 0, 0, 100, 20);
        }).Fill().Object;
    });
}
