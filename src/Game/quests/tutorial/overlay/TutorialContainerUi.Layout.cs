/*
 * Lays out one hidden container for each TutorialPanelType and fills the fields that
 * PlaySpeechText and Completed use later. Build places the veil, lets LayLarge or LaySmall add the
 * guide and the box, and puts the tap catchers and the skip button on top. Both layouts get their
 * box from LayBox, which ends with LayPrompt. What is built later covers what was built earlier,
 * so the order of the calls matters.
 */
namespace Game;

// Builds the speech boxes.
partial class TutorialContainerUi
{
    /// <summary>
    /// Wide leaves one margin on either side of the phone's column. The guide values are side
    /// lengths of his square picture, in canvas units.
    /// </summary>
    const float Wide = PhoneFrame.Width - 2 * Theme.Margin, UpperGuide = 114, LowerGuide = 146, LargeGuide = 300;

    static readonly Colour Ink = Colour.Hex(0x33203c), FaintInk = Colour.Hex(0x8a5a2c);

    /// <summary>Colour that darkens the screen while a step is visible.</summary>
    internal static readonly Colour Night = Colour.Hex(0x0a0716, .56f);

    /// <summary>
    /// The negative inset pushes the edges outwards, so that the darkness also reaches the areas
    /// beside the phone's column.
    /// </summary>
    static readonly Piece Veil = new("Veil", new Field(new(-2000), 0, Night));

    /// <summary>
    /// Layers from back to front: shadow, dark outline, golden rim, brown line, paper. The corner
    /// radius shrinks with the inset, which keeps the curves parallel: inset 0 has radius 16, inset
    /// 3 has 13, and inset 4 has 12.
    /// </summary>
    static readonly Piece Parchment = new("Parchment",
        new(new(-2, -2, 2, -8), 18, Colour.Hex(0x06040e, .6f)) { Softness = 12 },
        new(new(-1.6f, -1.6f, -1.6f, -3), 17, Theme.Ink),
        new(default, 16, Colour.Hex(0xffd870), Colour.Hex(0xc07820)),
        new(new(3), 13, Colour.Hex(0x7a4418)),
        new(new(4), 12, Colour.Hex(0xfff8e4), Colour.Hex(0xf4dcaa)));

    static readonly Piece LanternLight = new("Lantern Light", new Field(default, 0, Colour.Hex(0xffb040, .55f)) { IsGlow = true });

    public static TutorialContainerUi Build(Ui ui, TutorialPanelType kind, TutorialPanel panel) =>
        ui.Part<TutorialContainerUi>($"{kind}", container =>
        {
            container.tutorialPanel = panel;
            container.syllables = Sounds.Row("Talk");
            container.background = ui.Shade(Veil).Fill(new(-2000));

            // The guide is a live picture, the texture into which his camera draws. The panel must
            // therefore have its tutorialObjectsController before this runs.
            var picture = panel.tutorialObjectsController.camera.Target!;
            if (kind == TutorialPanelType.Full)
                container.LayLarge(ui, picture);
            else
                container.LaySmall(ui, picture, isAtTop: kind == TutorialPanelType.Small_Top);

            // Both catchers lie over the box, so a tap on the text counts, too. Only one is active
            // at a time: this one completes the text, then Completed hides it and shows the other,
            // which ends the step.
            container.skipTextBtn = Ui.Pressable(Everywhere(ui, "Complete Text"), container.OnClick).Hidden();
            container.continueButton = Ui.Pressable(Everywhere(ui, "Go On"), panel.ContinueToNextTutorialStep).Hidden();
            // Built after the catchers, which would otherwise take its taps.
            var skip = ui.Button("Skip", null, height: 34).At(Anchor.UpperRight, Theme.Margin, Theme.Margin, 76, 34);
            skip.Clicked.Bind(skip.Object.Add<SkipTutorialButton>(made => made.tutorialPanel = panel).OnButtonClick);
            container.skipTutorialButton = skip.Hidden();
        }, hidden: true).Fill();

    /// <summary>Builds an invisible image that catches taps everywhere, even beside the phone's column in a wide window.</summary>
    internal static Image Everywhere(Ui ui, string name) =>
        ui.Box(name, static () => { }).Fill(new(-2000)).Object.Add<Image>(static image => image.Colour = Colour.Clear);

    /// <summary>Builds the large speech box, with the guide behind it.</summary>
    void LayLarge(Ui ui, Sprite picture)
    {
        // Height of the box's upper edge above the bottom of the screen.
        const float Edge = 262;

        ui.Rays(Theme.Gold.Cover(.5f), count: 14, glow: .5f).At(Anchor.LowerCenter, 0, Edge - 100, 460, 460);
        guide = ui.Picture(picture).Named("Guide").At(Anchor.LowerCenter, 0, Edge - 8, LargeGuide, LargeGuide).Rect;
        LayBox(ui, size: 22, new(20, 20, 26, 14), Anchor.MiddleCenter, least: 120);
        // The next statement moves the pivot to the upper edge and pins that edge at 262. A longer
        // text then makes the box grow downwards, and the guide above it stays uncovered.
        box.Pin(Anchor.LowerCenter, 0, 0, Wide, 120);
        (box.Pivot, box.AnchoredPosition) = (new(.5f, 1), new(0, Edge));
        ui.Within(box, () => NameTag(ui).At(Anchor.UpperCenter, 0, -13, 112, 27));
    }

    /// <summary>
    /// Builds a small speech box, with the guide in it. At the top of the screen, he is smaller, so that he doesn't cover the counters
    /// above the box.
    /// </summary>
    void LaySmall(Ui ui, Sprite picture, bool isAtTop)
    {
        var (tall, aside, least, tag) = isAtTop ? (UpperGuide, -3, 104, -10) : (LowerGuide, -11, 96, -13);
        // The text starts 3 units to the right of the guide: at -3 + 114 + 3 = 114 in the upper
        // box, and at -11 + 146 + 3 = 138 in the lower one.
        float words = aside + tall + 3;
        LayBox(ui, size: 18, new(words, 10, 17, 12), Anchor.MiddleLeft, least);
        box.Pin(isAtTop ? Anchor.UpperCenter : Anchor.LowerCenter, 0, isAtTop ? 52 : 14, Wide, least);
        ui.Within(box, () =>
        {
            // Built before the guide, so that it shines behind him.
            ui.Picture(LanternLight).At(Anchor.LowerLeft, 4, 4, words - 18, 100);
            guide = ui.Picture(picture).Named("Guide").At(Anchor.LowerLeft, aside, 4, tall, tall).Rect;
            NameTag(ui).At(words, tag, 92, 23);
        });
    }

    void LayBox(Ui ui, float size, Padding padding, Anchor alignment, float least)
    {
        box = ui.Column(() =>
        {
            speechText = ui.Localized(Text.Sentence.Sized(size).Of(Ink), alignment: alignment).Named("Speech");
            // Keeps the box from shrinking around a short text. In the large box, the text is at
            // least 120 - 40 - 14 = 66 units high.
            speechText.Object.Add<LayoutElement>(wish => wish.MinHeight = least - padding.Down - 14);
            LayPrompt(ui);
        }, gap: 5, padding, name: "Speech Box");
        box.Object.Add<Image>(static image => image.Sprite = Parchment);
        box.Object.Add<FitToContent>();
        // Uses real time, so that it also plays while the game time is stopped.
        box.Object.Pops(from: .94f, seconds: .22f, clock: TweenClock.Real);
    }

    void LayPrompt(Ui ui)
    {
        var prompt = ui.Box("Prompt", () =>
        {
            // The 20 units on the right keep the text clear of the arrow, which is 14 wide.
            promptText = ui.Localized(Text.Label.Of(FaintInk), alignment: Anchor.MiddleRight).Fill(new(0, 20, 0, 0));
            promptText.tmpUi!.WithoutOutline();
            tween2 = ui.Picture(Signs.Forward, colour: Theme.Spend).At(Anchor.MiddleRight, 0, 0, 14, 14).Object
                .Sways(TweenTarget.Move, new Vector2(-3, 0), new Vector2(2, 0), .45f, TweenClock.Real, waits: true);
        }).Tall(18).Object;
        prompt.Add<CanvasGroup>(static group => group.Opacity = 0);
        // Must not play when enabled: PlaySpeechText activates the prompt while the letters are
        // still appearing, and Completed starts the fade.
        tween1 = prompt.Add<TweenComponent>(static fade =>
            (fade.target, fade.from, fade.to, fade.duration, fade.clock, fade.playsWhenEnabled) =
                (TweenTarget.Fade, 0, 1, .2f, TweenClock.Real, false));
    }

    static RectTransform NameTag(Ui ui) => ui.Box("Name", () =>
    {
        ui.Layer(Pieces.Banner(Colour.Hex(0x1f8f88)), "Field");
        var name = ui.Localized(Text.Label.Sized(16).Of(Theme.White)).Fill(new(6, 6, 0, 0));
        (name.localizationTable, name.key) = (LocalizationTable.Tutorial, "Guide");
    });
}
