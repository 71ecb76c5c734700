namespace Game;

// Elements that only show something: texts, images and values.
public sealed partial class Ui
{
    /// <summary>
    /// Creates a text. Pass it in English, or pass an empty text if code sets it later. If code builds the text from entries of the string
    /// tables, use <see cref="Localized"/>.
    /// </summary>
    public Label Label(string text, Lettering style, Anchor alignment = Anchor.MiddleCenter)
    {
        var rect = New(text == "" ? "Text" : RichText.Strip(text));
        float lineHeight = style.IsSentence ? 1.06f : 1;
        rect.SizeDelta = new(rect.SizeDelta.X, style.Size * lineHeight);
        var label = rect.Object.Add<Label>(label =>
        {
            (label.Text, label.Size, label.Colour, label.Alignment) = (text, style.Size, style.Colour, alignment);
            (label.LineHeight, label.ShrinksTo) = (lineHeight, Text.Least);
            if (style.IsSentence)
                (label.Font, label.Outline, label.Wraps) = (Fonts.Plain, 0, true);
        });
        Sayings.FollowLayout(label);
        return label;
    }

    /// <summary>
    /// Creates a text that the screen sets by calling Apply. Until then, it shows the entry of the UI table with this key, or nothing
    /// without a key. Its label is <see cref="CustomLocalizedText.tmpUi"/>.
    /// </summary>
    public CustomLocalizedText Localized(Lettering style, string key = "", Anchor alignment = Anchor.MiddleCenter)
    {
        var label = Label("", style, alignment);
        label.Object.Name = key == "" ? "Text" : key;
        return label.Object.Add<CustomLocalizedText>(text => (text.tmpUi, text.localizationTable, text.key) = (label, LocalizationTable.UI, key));
    }

    /// <summary>Creates an image of an icon, a rendered model or a piece of the theme.</summary>
    public Image Picture(Sprite? sprite, float size = 40, Colour? colour = null, float outline = 0)
    {
        var rect = New(sprite?.Name ?? "Picture");
        rect.Wide(size).Tall(size);
        return rect.Object.Add<Image>(image =>
            (image.Sprite, image.Colour, image.Outline, image.CatchesPointer) = (sprite, colour ?? Theme.White, outline, false));
    }

    /// <summary>
    /// Adds a background that fills the container. Call this before adding other elements, because elements that are added later are drawn
    /// in front.
    /// </summary>
    public Image Shade(Sprite piece) => New(piece.Name).Object.Add<Image>(image => image.Sprite = piece).Fill();

    /// <summary>Creates a soft glow with sunbeams, to put behind something special.</summary>
    public Rays Rays(Colour colour, int count = 18, float glow = .5f) =>
        New("Rays").Object.Add<Rays>(rays => (rays.Colour, rays.Count, rays.Glow) = (colour, count, glow));

    /// <summary>Creates a container that fills its parent except for a margin, and cuts off everything outside.</summary>
    public SceneObject Masked(string name, Padding margin, Action build) => Box(name, build).Fill(margin).Object.Add<RectMask>().Object;

    /// <summary>Creates a large ribbon with a title, 370 units wide.</summary>
    public Label Banner(string text, Colour colour)
    {
        Label label = null!;
        var banner = Box("Banner", () =>
        {
            Picture(Signs.RibbonLeft, 38, colour.Shade(.65f), 1.5f).At(Anchor.LowerLeft, 0, 0, 38, 38);
            Picture(Signs.RibbonRight, 38, colour.Shade(.65f), 1.5f).At(Anchor.LowerRight, 0, 0, 38, 38);
            Shade(Pieces.Banner(colour)).Fill(new(30, 30, 0, 8));
            label = Label(text, Text.Title.Sized(37)).Fill(new(40, 40, 0, 8));
        });
        banner.Wide(370).Tall(59);
        return label;
    }

    /// <summary>
    /// Puts a title on a ribbon across the top edge of a popup. Must be called before other elements are added, because all elements of a
    /// popup are placed below each other.
    /// </summary>
    public void Headline(Colour colour, Label words) => Box("Headline", () =>
    {
        // The ends of the ribbon reach so far beyond the window that the window's frame isn't visible in their notches.
        Picture(Signs.RibbonLeft, colour: colour.Shade(.62f), outline: 1.6f).At(Anchor.UpperLeft, -33, -30, 40, 40);
        Picture(Signs.RibbonRight, colour: colour.Shade(.62f), outline: 1.6f).At(Anchor.UpperRight, -33, -30, 40, 40);
        Layer(Pieces.Banner(colour), "Band").Top(50, down: -45, aside: -4);
        words.Transform.SetParent(Here, keepWorldPlace: false);
        words.Top(46, down: -43, aside: 14);
    }).Tall(12);

    /// <summary>Creates a thin horizontal line between two groups.</summary>
    public Image Rule()
    {
        var rule = New("Rule");
        rule.Object.Add<LayoutElement>(wish => wish.PreferredHeight = 2);
        return rule.Object.Add<Image>(image => (image.Colour, image.CatchesPointer) = (Theme.Edge.Cover(.6f), false));
    }

    /// <summary>Adds an empty space that takes up the remaining room in a row or column.</summary>
    public RectTransform Space() => New("Space").Wide().Tall();

    // ------------------------------------------------------------ values

    /// <summary>
    /// Creates a sunken field with an icon and a name on the left, and a value on the right. Returns the label of the value.
    /// </summary>
    public Label Stat(Sign sign, Colour colour, string name)
    {
        Label value = null!;
        Box(name, () =>
        {
            Here.Tall(31).Wide().Object.Add<Image>(image => image.Sprite = Pieces.Inset);
            Picture(sign, colour: colour, outline: 1).At(Anchor.MiddleLeft, 8, 0, 17, 17);
            Label(name, Text.Label, Anchor.MiddleLeft).Fill(new(32, 6, 0, 0));
            value = Label("", Text.Value, Anchor.MiddleRight).Fill(new(32, 10, 0, 0));
        });
        return value;
    }

    /// <summary>
    /// Creates a progress bar. Set the value of the returned slider, which the player can't move. A text can be shown in the middle.
    /// </summary>
    public Slider Bar(Colour colour, float height = 14, Label? text = null)
    {
        var bar = New("Bar");
        bar.Tall(height).Wide();
        bar.Object.Add<Image>(image => (image.Sprite, image.CatchesPointer) = (Pieces.BarBack, false));
        Image fill = null!;
        Within(bar, () =>
        {
            fill = Shade(Pieces.Bar(colour));
            (fill.Form, fill.CatchesPointer) = (ImageForm.Filled, false);
        });
        text?.Transform.SetParent(bar, keepWorldPlace: false);
        text?.Fill();
        return bar.Object.Add<Slider>(slider => (slider.Bar, slider.Interactable) = (fill, false));
    }

    /// <summary>
    /// Adds a red badge to the corner of an element and returns the badge's label. To hide the badge, deactivate the label's parent.
    /// </summary>
    public Label Badge(Component on, string text = "!")
    {
        Label label = null!;
        Within(on.Transform, () =>
        {
            var badge = Box("Badge", () => label = Label(text, Text.Small.Of(Theme.White)).Fill());
            badge.Object.Add<Image>(image => (image.Sprite, image.CatchesPointer) = (Pieces.Badge, false));
            badge.At(Anchor.UpperRight, -5, -7, 19, 19);
        });
        return label;
    }

    /// <summary>Adds a green arrow to the corner of an element, to mark an improvement.</summary>
    public SceneObject BetterMark(Component on)
    {
        RectTransform mark = null!;
        Within(on.Transform, () => mark = Box("Better", () => Picture(Signs.Up).At(Anchor.MiddleCenter, 0, 0, 11, 11)));
        mark.Object.Add<Image>(image => (image.Sprite, image.CatchesPointer) = (Pieces.Medallion(Theme.Confirm, Theme.Confirm), false));
        return mark.At(Anchor.UpperRight, -4, -4, 17, 17).Object;
    }

    /// <summary>Creates a counter for the player's amount of a currency. Reward particles of this currency fly to the counter.</summary>
    public CurrencyTextSetter Wallet(CurrencyType currency)
    {
        var pill = Box(currency.ToString(), () => Shade(Pieces.Pill)).Wide(84).Tall(28);
        CurrencyTextSetter counter = null!;
        Within(pill, () =>
        {
            var label = Label("", Text.Value.Sized(17)).Fill(new(8, 8, 0, 0));
            label.Object.Add<ParticleAttractor>();
            counter = label.Object.Add<CurrencyTextSetter>(made =>
                (made.currencyType, made.currencyText, made.increaseWithTween) = (currency, label, true));
        });
        return counter;
    }
}
