namespace Game;

partial class ShowAcquiredLootsUi
{
    /// <summary>Distance of the cards below the middle, in units, which leaves room for the button above them.</summary>
    const float BelowSkip = 11;

    const float RowHeight = 194;

    static readonly Piece Back = new("Card Back",
        new(new(-1, -1, -1, -3), 14, Theme.Ink),
        new(default, 13, Colour.Hex(0xb8a8e8), Colour.Hex(0x5c4c90)),
        new(new(3), 10, Colour.Hex(0x4e3d86), Colour.Hex(0x2a2052)),
        new(new(8), 7, Colour.Hex(0x7a66b8), Colour.Hex(0x4a3a80)),
        new(new(9.5f), 6, Colour.Hex(0x3f3070), Colour.Hex(0x251c4a)),
        new(new(10), 0, Colour.Hex(0x9a7cf0, .6f)) { IsGlow = true });

    /// <summary>Builds the panel, which is hidden at first and fills the place that it is given.</summary>
    /// <param name="ui">The place in the interface where the panel is built.</param>
    /// <param name="backdrop">Image behind the cards, or null if the panel should be transparent.</param>
    public static ShowAcquiredLootsUi Build(Ui ui, Sprite? backdrop = null) => ui.Part<ShowAcquiredLootsUi>("Loot Reveal", reveal =>
    {
        (reveal.cardContainer_Item, reveal.cardContainer_Hero, reveal.currencyCard, reveal.cardSeperator) =
            (ItemCard, HeroCard, MoneyCard, Separator);
        (reveal.cardWoosh, reveal.currencySfxs) = (Sounds.Row("CardWoosh"), Sounds.Row("CurrencyArrives"));
        reveal.raritySfxs = [Sounds.Get("RevealRare"), Sounds.Get("RevealEpic"), Sounds.Get("RevealLegendary")];
        reveal.audioSource = SoundSources.OneShots(reveal.Transform, "Sounds");
        var field = ui.Layer(backdrop, "Backdrop");
        (field.IsEnabled, reveal.mask) = (backdrop is not null, field.Object);
        // There are no torches on the sides, because the cards would cover them in a wide window.
        if (backdrop is not null)
            ui.Within(field.Transform, () => SideWalls.BuildLow(ui, hasTorches: false));

        // The row is at least as wide as the screen, so that a few cards are centred.
        reveal.scollRect = ui.ScrollAcross(() => { }, gap: 0, padding: new(8, 8, 0, 0)).Fill();
        var strip = reveal.scollRect.Content;
        reveal.scollRect.Object.Add<WindowWide>(wide => wide.content = strip.Object.Add<LayoutElement>());
        var row = strip.Object.Get<LineGroup>()!;
        (row.ChildAlignment, row.FillsAcross, reveal.cardContainerParent) = (Anchor.MiddleCenter, false, strip);
        ui.Within(reveal.scollRect.Transform, () => reveal.nothingText = Nothing(ui).Object);
        reveal.skipButton = ui.Button("Skip", reveal.OnClickSkip, sign: Signs.Haste, height: 27)
            .At(Anchor.UpperRight, Theme.Margin, 4, 84, 27).Object;
    }, hidden: true);

    /// <summary>
    /// Keeps <c>height</c> units free along the lower edge, where other things lie in front of the backdrop. The cards shrink if necessary.
    /// </summary>
    public void KeepFree(float height)
    {
        float room = Object.Rect.Height - 2 - height, lack = MathF.Max(0, RowHeight - room);
        scollRect.Fill(new(0, 0, 2 + BelowSkip - lack / 2, height - BelowSkip - lack / 2));
        scollRect.Transform.LocalScale = new(room / (room + lack));
    }

    static RectTransform Nothing(Ui ui) => ui.Column(() =>
    {
        ui.Here.Object.Get<LineGroup>()!.ChildAlignment = Anchor.MiddleCenter;
        ui.Picture(new ModelSprite("Skulls"), 96, outline: 1.8f);
        ui.Label("No loot this time.", Text.Sentence.Sized(18).Of(Theme.Cream));
    }, gap: 10, name: "Nothing").Fill(new(20));

    static readonly Template ItemCard = Card("Item", static (_, face) => LayOpen(CardContainer.ItemTemplate, face));

    internal static readonly Template MoneyPicture = CardContainer.TemplateWith("Currency Reward", static ui =>
    {
        ui.Layer(Emblems.TallFrame(Theme.Progress), "Outline");
        ui.Layer(Emblems.TallField(Theme.Progress), "Background");
        ui.Here.Object.Add<CurrencyCard>(money => money.currencyImage = ui.Picture(null, outline: 1.6f).Fill(new(14)));
    });

    static readonly Template MoneyCard = Card("Currency", static (_, face) =>
    {
        var amount = LayOpen(MoneyPicture, face).nameText.tmpUi!;
        (amount.Size, amount.Colour, face.GetInChildren<CurrencyCard>(inactive: true)!.amountText) = (24, Theme.Gold, amount);
    });

    static readonly Template HeroCard = Card("Hero", static (ui, face) =>
    {
        var glare = ui.Rays(Theme.Rarity[(int)Rarity.Legendary].Lighter(.2f), count: 12).At(Anchor.MiddleCenter, 0, 0, 250, 250).Hidden();
        face.Add<HeroCardContainer>(container => container.legendaryGlare = glare);
        HeroCardUi.Build(ui).At(Anchor.MiddleCenter, 0, 0, HeroCardUi.Width, HeroCardUi.Height).Transform.LocalScale = new(.88f);
    });

    internal static readonly Template Separator = new("Separator", static made =>
    {
        made.Wide(8).Tall(CardContainer.Height);
        new Ui(made.Transform).Picture(Emblems.Stud(Theme.Gold)).At(Anchor.UpperCenter, 0, 53, 10, 10).Hidden();
    }, isRect: true);

    static CardContainer LayOpen(Template reward, SceneObject face)
    {
        var container = Instantiate<CardContainer>(reward, face.Transform).Fill();
        TurnOver(container.Object);
        return container;
    }

    static Template Card(string name, Action<Ui, SceneObject> layFace) => new($"{name} Card", made =>
    {
        var ui = new Ui(made.Transform);
        made.Wide(CardContainer.Width).Tall(CardContainer.Height);
        Rays flash = null!;
        var face = ui.Box("Face", () =>
        {
            flash = ui.Rays(Theme.Cream, count: 16, glow: .9f).At(Anchor.UpperCenter, 0, -132, 380, 380);
            flash.Object.Add<TweenComponent>(static fade =>
                (fade.target, fade.from, fade.to, fade.delay, fade.duration) = (TweenTarget.Fade, 1, 0, 2 * Turns, 1));
            layFace(ui, ui.Here.Object);
        }).Fill().Hidden();
        var back = ui.Box("Back", () =>
        {
            ui.Layer(Back, "Field");
            ui.Picture(Signs.CrossedSwords, colour: Theme.Gold, outline: 1.4f).At(Anchor.MiddleCenter, 0, 0, 40, 40);
        }).At(Anchor.UpperCenter, 0, 6, ItemCardUi.Width, ItemCardUi.Height);
        face.Add<TurningCard>(turn => (turn.back, turn.flash) = (back, flash));
    }, isRect: true);
}
