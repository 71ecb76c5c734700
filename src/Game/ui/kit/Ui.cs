namespace Game;

/// <summary>
/// Builds screens from theme pieces. Everything that is made lies in the container whose braces are open; a column or row
/// places it, anywhere else say <see cref="Placing.At{T}(T, float, float, float, float)"/> or <see cref="Placing.Fill{T}"/>.
/// Calls return the component that the screen wants to keep:
/// <code>
/// public static PauseMenu Build(Ui ui) => ui.Popup&lt;PauseMenu&gt;("Pause Menu", menu =>
/// {
///     menu.title = ui.Label("Paused", Text.Title);
///     menu.quitButton = ui.Button("Leave", menu.OnClickQuit, Theme.Danger);
/// });
/// </code>
/// Nothing of a screen is called before all of it is built. Ui.Controls.cs has what can be touched, Ui.Lists.cs what scrolls.
/// The words of a layout are English; content/texts has them as keys of the UI table, and they follow the language by themselves.
/// </summary>
public sealed partial class Ui(Transform parent)
{
    Transform _parent = parent;

    static Ui() => TextPictures.Register();

    /// <summary>The container that is being filled.</summary>
    public RectTransform Here => (RectTransform)_parent;

    // ------------------------------------------------------------ screens

    /// <summary>A canvas with nothing above it. Higher orders lie in front.</summary>
    public static Ui Canvas(string name, int order = 0, Transform? parent = null)
    {
        var canvas = new SceneObject(name, parent, isRect: true);
        canvas.Add<Canvas>(made => made.SortingOrder = order);
        return new(canvas.Transform);
    }

    /// <summary>A screen that fills the phone frame, with a canvas of its own to hide it without switching it off.</summary>
    /// <param name="name">Its name in the hierarchy.</param>
    /// <param name="build">Fills it.</param>
    /// <param name="backdrop">None: the world shows through.</param>
    /// <param name="hidden">Nothing of it runs before somebody activates it.</param>
    public T Screen<T>(string name, Action<T> build, Sprite? backdrop = null, bool hidden = false) where T : Component, new() =>
        Make<T>(name, screen =>
        {
            screen.Fill().Object.Add<Canvas>();
            if (backdrop is not null)
                Shade(backdrop);
            build(screen);
        }, hidden);

    /// <summary>A window in the middle of the screen, as high as its content, that locks what lies behind it.</summary>
    public T Popup<T>(string name, Action<T> build, float width = 348, bool hidden = false) where T : Component, new() =>
        Make<T>(name, popup =>
        {
            popup.Fill().Object.Add<Canvas>();
            Shade(Pieces.Veil);
            var window = Frame("Window", Pieces.Window, () => build(popup), gap: 10, padding: new(20, 20, 20, 22));
            window.Pin(Anchor.MiddleCenter, 0, 0, width, 200);
            window.Object.Add<FitToContent>();
        }, hidden);

    /// <summary>An object with a component of yours, for parts of a screen that have a life of their own.</summary>
    public T Part<T>(string name, Action<T> build, bool hidden = false) where T : Component, new() => Make(name, build, hidden);

    /// <summary>The same as a column that is as high as what lies in it; on a panel, if it is given one.</summary>
    public T Section<T>(string name, Action<T> build, Piece? piece = null, bool hidden = false) where T : Component, new() => Make<T>(name, section =>
    {
        section.Object.Add<LineGroup>(group =>
            (group.IsVertical, group.Spacing, group.Padding) = (true, Theme.Gap, piece is null ? default : new(12, 12, 10, 11)));
        if (piece is not null)
            section.Object.Add<Image>(image => image.Sprite = piece);
        build(section);
    }, hidden);

    /// <summary>A recipe for something that is made many times, such as the cell of a list.</summary>
    public static Template Template<T>(string name, Action<Ui, T> build) where T : Component, new() => new(name, made =>
    {
        build(new Ui(made.Transform), made.Add<T>());
    }, isRect: true);

    /// <summary>Fills something that exists already.</summary>
    public void Within(Transform container, Action build)
    {
        var before = _parent;
        _parent = container;
        try
        {
            build();
        }
        finally
        {
            _parent = before;
        }
    }

    // ------------------------------------------------------------ containers

    /// <summary>A plain rectangle to place things in freely.</summary>
    public RectTransform Box(string name, Action build)
    {
        var box = New(name);
        Within(box, build);
        return box;
    }

    /// <summary>Things below each other, as wide as the column.</summary>
    public RectTransform Column(Action build, float gap = Theme.Gap, Padding padding = default, string name = "Column") =>
        Line(name, build, gap, padding, vertical: true);

    /// <summary>
    /// Things beside each other, in the middle. Those that are <see cref="Placing.Wide{T}"/> share what is left, such as a title between the way
    /// back and a wallet; buttons do so by themselves.
    /// </summary>
    public RectTransform Row(Action build, float gap = Theme.Gap, Padding padding = default, string name = "Row") =>
        Line(name, build, gap, padding, vertical: false);

    /// <summary>Cells of one size.</summary>
    public RectTransform Grid(int columns, float width, float height, Action build, float gap = Theme.Gap, string name = "Grid")
    {
        var grid = New(name);
        grid.Object.Add<GridGroup>(group =>
            (group.Columns, group.CellSize, group.Spacing, group.ChildAlignment) = (columns, new(width, height), new(gap), Anchor.UpperCenter));
        Within(grid, build);
        return grid;
    }

    /// <summary>A column on a panel.</summary>
    public RectTransform Panel(Action build, Piece? piece = null, float gap = Theme.Gap, string name = "Panel") =>
        Frame(name, piece ?? Pieces.Panel, build, gap, new(12, 12, 10, 11));

    RectTransform Frame(string name, Piece piece, Action build, float gap, Padding padding)
    {
        var frame = Line(name, build, gap, padding, vertical: true);
        frame.Object.Get<LineGroup>()!.ChildAlignment = Anchor.MiddleCenter;
        frame.Object.Add<Image>(image => image.Sprite = piece);
        return frame;
    }

    RectTransform Line(string name, Action build, float gap, Padding padding, bool vertical)
    {
        var line = New(name);
        line.Object.Add<LineGroup>(group =>
        {
            (group.IsVertical, group.Spacing, group.Padding) = (vertical, gap, padding);
            group.ChildAlignment = vertical ? Anchor.UpperCenter : Anchor.MiddleCenter;
        });
        Within(line, build);
        return line;
    }

    // ------------------------------------------------------------ text and pictures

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
        LayoutText.Follow(label);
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

    /// <summary>A sunken field with a name on the left and a value on the right. With gains, values of all rows stand below each other.</summary>
    public StatField Stat(Sign sign, Colour colour, string name, string value = "", bool hasGains = false)
    {
        var stat = New(name).Tall(31).Wide().Object.Add<StatField>();
        stat.Object.Add<Image>(image => image.Sprite = Pieces.Inset);
        Within(stat.Transform, () =>
        {
            Picture(sign, colour: colour, outline: 1).At(Anchor.MiddleLeft, 8, 0, 17, 17);
            Label(name, Text.Label, Anchor.MiddleLeft).Fill(new(32, 6, 0, 0));
            stat.value = Label(value, Text.Value, Anchor.MiddleRight).Fill(new(32, hasGains ? 60 : 10, 0, 0));
            stat.arrow = Picture(Signs.Up, outline: .8f).At(Anchor.MiddleRight, 41, 0, 12, 12);
            stat.gain = Label("", Text.Label, Anchor.MiddleRight).Fill(new(32, 7, 0, 0));
        });
        stat.ShowGain("");
        return stat;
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

    /// <summary>A currency: its picture over the left end of a dark pill.</summary>
    public Label Money(Sprite currency, string amount = "0", float width = 84)
    {
        Label label = null!;
        var pill = Box(currency.Name, () =>
        {
            Shade(Pieces.Pill).Fill(new(6, 0, 1, 1));
            Picture(currency).At(Anchor.MiddleLeft, -1, 0, 29, 29);
            label = Label(amount, Text.Value.Sized(16)).Fill(new(29, 9, 0, 0));
        });
        pill.Wide(width).Tall(28);
        return label;
    }

    /// <summary>What the player has of a currency. It follows the wallet by itself, and reward particles fly to it.</summary>
    public CurrencyTextSetter Wallet(CurrencyType currency, float width = 84)
    {
        var pill = Box(currency.ToString(), () => Shade(Pieces.Pill)).Wide(width).Tall(28);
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

    // ------------------------------------------------------------

    RectTransform New(string name)
    {
        var rect = new SceneObject(name, _parent, isRect: true).Rect;
        // Whoever is not placed by a container begins as large as it.
        rect.SizeDelta = new(MathF.Max(20, Here.Width), 20);
        return rect;
    }

    T Make<T>(string name, Action<T> build, bool hidden) where T : Component, new()
    {
        T made = null!;
        EngineObject.Instantiate(new Template(name, thing =>
        {
            thing.Name = name;
            thing.SetActive(!hidden);
            made = thing.Add<T>();
            Within(thing.Transform, () => build(made));
        }, isRect: true), _parent);
        return made;
    }
}

/// <summary>A name with its value, and how much better or worse it would become.</summary>
public sealed class StatField : Component
{
    public Label value, gain;
    public Image arrow;

    /// <summary>Empty: no change.</summary>
    public void ShowGain(string text, bool isBetter = true)
    {
        (gain.Text, arrow.IsEnabled) = (text, text != "");
        gain.Colour = arrow.Colour = isBetter ? Theme.Better : Theme.Worse;
        arrow.Sprite = isBetter ? Signs.Up : Signs.Down;
    }
}
