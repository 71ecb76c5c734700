namespace Game;

// What only shows: texts, pictures and values.
public sealed partial class Ui
{
    /// <summary>Words of the layout, or nothing when code writes the text. What code puts together from entries is <see cref="Localized"/>.</summary>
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
    /// A text that the screen says with one of the forms of Apply. Until then it shows an entry of the UI table, or nothing.
    /// Its label is <see cref="CustomLocalizedText.tmpUi"/>.
    /// </summary>
    public CustomLocalizedText Localized(Lettering style, string key = "", Anchor alignment = Anchor.MiddleCenter)
    {
        var label = Label("", style, alignment);
        label.Object.Name = key == "" ? "Text" : key;
        return label.Object.Add<CustomLocalizedText>(text => (text.tmpUi, text.localizationTable, text.key) = (label, LocalizationTable.UI, key));
    }

    /// <summary>A sign, a photograph of a model, or any piece of the theme.</summary>
    public Image Picture(Sprite? sprite, float size = 40, Colour? colour = null, float outline = 0)
    {
        var rect = New(sprite?.Name ?? "Picture");
        rect.Wide(size).Tall(size);
        return rect.Object.Add<Image>(image =>
            (image.Sprite, image.Colour, image.Outline, image.CatchesPointer) = (sprite, colour ?? Theme.White, outline, false));
    }

    /// <summary>A piece behind everything that follows in this container.</summary>
    public Image Shade(Sprite piece) => New(piece.Name).Object.Add<Image>(image => image.Sprite = piece).Fill();

    /// <summary>A soft light with sunbeams, for what deserves them.</summary>
    public Rays Rays(Colour colour, int count = 18, float glow = .5f) =>
        New("Rays").Object.Add<Rays>(rays => (rays.Colour, rays.Count, rays.Glow) = (colour, count, glow));

    /// <summary>Fills its container but for a margin, and cuts off what reaches beyond: rays, mostly.</summary>
    public SceneObject Masked(string name, Padding margin, Action build) => Box(name, build).Fill(margin).Object.Add<RectMask>().Object;

    /// <summary>The ribbon across the top of a great moment, 370 units wide.</summary>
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

    /// <summary>First in a popup: puts the words on a ribbon across its top edge.</summary>
    public void Headline(Colour colour, Label words) => Box("Headline", () =>
    {
        // The tails reach so far beyond the window that its frame doesn't show in their notches.
        Picture(Signs.RibbonLeft, colour: colour.Shade(.62f), outline: 1.6f).At(Anchor.UpperLeft, -33, -30, 40, 40);
        Picture(Signs.RibbonRight, colour: colour.Shade(.62f), outline: 1.6f).At(Anchor.UpperRight, -33, -30, 40, 40);
        Layer(Pieces.Banner(colour), "Band").Top(50, down: -45, aside: -4);
        words.Transform.SetParent(Here, keepWorldPlace: false);
        words.Top(46, down: -43, aside: 14);
    }).Tall(12);

    /// <summary>A thin line between two groups.</summary>
    public Image Rule()
    {
        var rule = New("Rule");
        rule.Object.Add<LayoutElement>(wish => wish.PreferredHeight = 2);
        return rule.Object.Add<Image>(image => (image.Colour, image.CatchesPointer) = (Theme.Edge.Cover(.6f), false));
    }

    /// <summary>Room in a row or column that takes what is left.</summary>
    public RectTransform Space() => New("Space").Wide().Tall();

    // ------------------------------------------------------------ values

    /// <summary>A sunken field with a name on the left, and on the right the value that is returned.</summary>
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

    /// <summary>How far something is. The slider is locked; set its value. A text stands in its middle.</summary>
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

    /// <summary>The red count on the corner of the thing before it. Hide its object when there is nothing to tell.</summary>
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

    /// <summary>The green arrow on the corner of a thing that would be an improvement.</summary>
    public SceneObject BetterMark(Component on)
    {
        RectTransform mark = null!;
        Within(on.Transform, () => mark = Box("Better", () => Picture(Signs.Up).At(Anchor.MiddleCenter, 0, 0, 11, 11)));
        mark.Object.Add<Image>(image => (image.Sprite, image.CatchesPointer) = (Pieces.Medallion(Theme.Confirm, Theme.Confirm), false));
        return mark.At(Anchor.UpperRight, -4, -4, 17, 17).Object;
    }

    /// <summary>What the player has of a currency. It follows the wallet by itself, and reward particles fly to it.</summary>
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
