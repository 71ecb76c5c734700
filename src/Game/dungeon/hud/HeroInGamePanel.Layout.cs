/*
 * Builds a hero's card and the pieces it is drawn with. Build creates the card hidden, with empty
 * pictures and texts; Init then fills them from the hero and shows the card. After that,
 * SetHealthBar and SetHealthWarning change the bar, the materials and the warning stored here.
 */
namespace Game;

partial class HeroInGamePanel
{
    public const float Width = 124, Height = 94;

    /// <summary>
    /// Returns the background of a card: dark, so that names and bars stand out, but with the rarity's colour behind the face.
    /// </summary>
    static Piece Field(Rarity rarity) => new("Card Field",
        new(new(2), 7.5f, Colour.Mix(Theme.Panel, Theme.Rarity[(int)rarity], .14f), Theme.Panel.Shade(.8f)),
        new(new(6, Width - 49, 6, Height - 49), 6, Colour.Mix(Theme.Edge, Theme.Rarity[(int)rarity], .5f), Colour.Mix(Theme.Inset, Theme.Edge, .6f)));

    static readonly Piece Alarm = new("Alarm", new Field(new(-2), 11, Colour.Hex(0xff2020, .6f)) { Softness = 5 });

    public static HeroInGamePanel Build(Ui ui) => ui.Part<HeroInGamePanel>("Hero Card", card =>
    {
        card.characterDeadMaterial = Greyed();
        // Has to follow the order of Rarity, because Init uses the rarity's number as the index.
        card.heroCardBg = Rarities.Each<Sprite>(Field);
        card.outline = ui.Shade(Pieces.CardFrame(0));
        card.bg = ui.Layer(card.heroCardBg[0], "Background");
        var alarm = ui.Layer(Alarm, "Warning");
        alarm.Opacity = 0;
        // Waits until SetHealthWarning restarts it, so the warning stays invisible at first.
        card.healthWarningTween = alarm.Object.Sways(TweenTarget.Fade, 0, 1, .4f, waits: true);
        card.accentL = ui.Picture(null).At(Anchor.UpperCenter, -9, -4.5f, 10, 10);
        card.accentR = ui.Picture(null).At(Anchor.UpperCenter, 9, -4.5f, 10, 10);

        // Fits the inner field of the background: 124 - 6 - (124 - 49) = 43 units wide, and
        // likewise 43 high.
        card.characterAddressableImg = ui.LoadedPicture("Portrait").At(6, 6, 43, 43);
        card.characterImg = card.characterAddressableImg.image;
        card.nameText = ui.Label("", Text.Label.Of(Theme.White).Sized(14), Anchor.MiddleLeft).Named("Name").At(54, 7, 65, 15);
        card.classIcon = ui.Picture(null, outline: .8f).Named("Class").At(54, 23.5f, 11, 11);
        card.levelText = ui.Localized(Text.Small.Sized(12), alignment: Anchor.MiddleLeft).Named("Level").At(68, 22, 51, 14);
        card.healthBar = ui.Bar(Theme.Health).At(53, 38, 65, 11).Bar!;
        // Init doesn't set the health, so the bar shows this full value until damageListener first
        // runs SetHealthBar.
        card.healthBar.Transform.Parent!.Object.Get<Slider>()!.Value = 1;

        // Init pairs these with selectedSkills by index. They start at 5, 30.5 and 56, so the last
        // ends at 82, just before the ultimate at 124 - 5 - 36 = 83.
        for (int slot = 0; slot < 3; slot++)
            card.skillUis.Add(IngameSmallSkillUI.Build(ui).At(5 + slot * 25.5f, 57, 26, 27));
        card.ultimateUi = InGameUltimateUI.Build(ui).At(Anchor.LowerRight, 5, 6, 36, 36);
    }, hidden: true);

    internal static Material Greyed()
    {
        var grey = new Material("Greyed");
        grey.Set("_Grey", 1);
        return grey;
    }
}
