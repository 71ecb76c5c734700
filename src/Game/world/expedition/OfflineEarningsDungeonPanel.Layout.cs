/*
 * Builds one row of the expedition's list of stages: a round mark at the left and, beside it, a
 * card that can be pressed. Lay first fills the sprite fields for the locked, unlocked and
 * completed looks, then builds the card through LayCard, which adds both rewards with LayReward.
 * Plate draws the card backgrounds, which are static and so shared by all rows. The row starts
 * with the grey plate and the lock, and nothing here picks the look for a stage's real state.
 */
namespace Game;

partial class OfflineEarningsDungeonPanel
{
    internal const float MarkSize = 38;

    const float Head = 26, Portrait = 66;

    /// <summary>
    /// Must stay above Grey, because static fields are initialized in the order of the text. Below
    /// it, Grey would be made from a default colour.
    /// </summary>
    static readonly Colour Stone = Colour.Hex(0xa9a3bd);

    static readonly Piece Violet = Plate(Colour.Hex(0x7a48d8)), Golden = Plate(Theme.Gold), Ember = Plate(Colour.Hex(0xff6a4a));
    static readonly Piece Grey = Plate(Stone, isLit: false), Brass = Plate(Colour.Hex(0xbdb08a), isLit: false);
    static readonly Piece Ash = Plate(Colour.Hex(0xc98a84), isLit: false);

    /// <summary>Builds the controls of the row.</summary>
    internal void Lay(Ui ui)
    {
        (buttonSprite_GoldReward, buttonSprite_SlotReward, buttonSprite_HardUnlocked) = (Violet, Golden, Ember);
        (buttonSprite_GoldRewardLocked, buttonSprite_SlotRewardLocked, buttonSprite_HardLocked) = (Grey, Brass, Ash);
        indicatorSprite_Locked = Emblems.Medal(Signs.Lock, Theme.Edge.Shade(.8f));
        indicatorSprite_Unlocked = Emblems.Medal(Signs.CrossedSwords, Theme.Spend);
        indicatorSprite_Completed = Emblems.Medal(Signs.Check, Theme.Confirm);
        dungeonCompleteSfx = Assets.Get<SoundClip>("Expedition");

        button = Ui.Pressable(ui.Box("Card", () => LayCard(ui)).Fill(new(MarkSize + 6, 0, 0, 0)), OnClick).SaysWhy("Clear the previous stage first");
        button.LooksDim = false;
        indicatorImg = ui.Picture(indicatorSprite_Locked).Named("Mark").At(Anchor.MiddleLeft, MarkSize / 2, 0, MarkSize, MarkSize);
        // With the pivot in the middle, the x of 19 is the mark's centre: it covers 0 to 38, and
        // the card starts at 44.
        indicatorImg.Object.Rect.Pivot = new(.5f);
        indicatorImg.Object.Pops(from: 1.5f, seconds: 1, Ease.InBack, waits: true);
    }

    void LayCard(Ui ui)
    {
        // Created before the plate, so it lies behind it. The negative margins let only a thin rim
        // show around the card.
        milestoneObj = ui.Layer(Emblems.TallFrame(Theme.Cream), "Next").Fill(new(-3, -3, -3, -4)).Object;
        buttonImg = ui.Shade(Grey);
        headerText = ui.Localized(Text.Value, alignment: Anchor.MiddleLeft).Named("Header").At(10, 1, 150, Head);
        colorImg = ui.Picture(Pieces.CardFrame(Theme.White)).Named("Frame").At(7, Head + 6, Portrait, Portrait - 2);
        ui.Within(colorImg.Transform, () =>
        {
            ui.Layer(Pieces.CardField(Theme.Plain), "Field");
            bossImage = ui.LoadedPicture("Boss").Fill(new(2.6f));
        });

        // The portrait's frame covers 7 to 73, so texts that start at 82 keep a gap of 9.
        const float Left = Portrait + 16;
        placeText = ui.Localized(Text.Value.Sized(18), alignment: Anchor.MiddleLeft).Named("Place").At(Left, Head + 5, 190, 21);
        dungeonNameText = ui.Localized(Text.Small, alignment: Anchor.MiddleLeft).Named("Name").At(Left, Head + 26, 196, 16);
        var rating = ui.Row(() =>
        {
            requiredRatingHeader = ui.Label("Recommended", Text.Small);
            ratingText = ui.Label("", Text.Gold).Named("Rating");
        }, name: "Required").At(Left, Head + 47, 196, 22);
        rating.Object.Get<LineGroup>()!.ChildAlignment = Anchor.MiddleLeft;

        // Both rewards fill the same area of the card, so they overlap while both are active.
        goldRewardObj = LayReward(ui, new ModelSprite("Coins"), Signs.Up,
            () => goldRewardText = ui.Label("More gold", Text.Label, Anchor.MiddleRight));
        slotRewardObj = LayReward(ui, Assets.Get<Sprite>("icons/armour/Warrior Rare Helm"), Signs.Plus,
            () => ui.Label("One more hero", Text.Label.Of(Theme.OnLight), Anchor.MiddleRight).WithoutOutline());
    }

    static SceneObject LayReward(Ui ui, Sprite picture, Sign sign, Func<Label> words) => ui.Box("Reward", () =>
    {
        // The order matters: the sign comes last, to lie on the picture's lower right corner.
        words().At(Anchor.UpperRight, 10, 1, 160, Head);
        ui.Picture(picture, outline: 1.4f).At(Anchor.LowerRight, 7, 11, 56, 56);
        ui.Picture(sign, colour: Theme.Better, outline: 1.4f).At(Anchor.LowerRight, 6, 8, 20, 20);
    }).Fill().Object;

    /// <summary>Returns the background of a row, with a strip of the given colour at the top.</summary>
    static Piece Plate(Colour head, bool isLit = true)
    {
        var body = Colour.Mix(Theme.Panel, head, isLit ? .24f : .04f);
        // Layers are listed from back to front. The body starts 27 below the top, which leaves the
        // strip behind the header uncovered, and the gloss ends within the strip's upper half.
        return new("Stage Plate",
            new(new(-1, -1, -1, -3), 11, Theme.Ink),
            new(default, 10, head.Lighter(.12f), head.Shade(isLit ? .6f : .4f)),
            new(new(3, 3, 2, 0), 8, Colour.White.Cover(.28f), Colour.White.Cover(.04f)) { MostHeight = Head / 2 },
            new(new(2, 2, Head + 1, 2), 8, body, body.Shade(.68f)));
    }
}
