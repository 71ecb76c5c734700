namespace Game;

public sealed partial class Ui
{
    /// <summary>Padding of the content on a button. Keeps the raised edge at the bottom free.</summary>
    static readonly Padding Face = new(7, 7, 0, 3);

    /// <summary>
    /// Creates a button. The colour should fit what the button does, for example <see cref="Theme.Confirm"/> or <see cref="Theme.Danger"/>.
    /// Without a colour, the button is <see cref="Theme.Plain"/>. <paramref name="more"/> can add elements after the text, such as a price.
    /// </summary>
    public Button Button(string text, Action? click, Colour? colour = null, Sign? sign = null, float height = 44, Action? more = null)
    {
        var plate = Plate(text == "" ? sign?.Name ?? "Button" : RichText.Strip(text), colour ?? Theme.Plain, click, height);
        float size = Math.Clamp(height * .46f, 15, 23);
        Within(plate.Transform, () =>
        {
            var content = Row(() =>
            {
                if (sign is not null)
                    Picture(sign, size * 1.05f, outline: 1.2f);
                if (text != "")
                    Label(text, Text.Value.Sized(size));
                more?.Invoke();
            }, name: "Content").Fill(Face);
            content.Object.Get<LineGroup>()!.FillsAcross = false;
        });
        return plate;
    }

    /// <summary>Creates a square button that only shows an icon.</summary>
    public Button SignButton(Sign sign, Action? click, Colour? colour = null, float size = 40)
    {
        var plate = Plate(sign.Name, colour ?? Theme.Plain, click, size).Wide(size);
        Within(plate.Transform, () => Picture(sign, size * .48f, outline: 1.2f).At(Anchor.MiddleCenter, 0, -1.5f, size * .48f, size * .48f));
        // All buttons with the back arrow get the same Meaning, so that a double tap can go back twice.
        plate.Meaning = sign == Signs.Back ? sign.Name : null;
        return plate;
    }

    /// <summary>Creates a tall button with a picture above its name.</summary>
    public Button PictureButton(string text, Sprite picture, Action? click, Colour? colour = null, float height = 60)
    {
        var plate = Plate(text, colour ?? Theme.Plain, click, height);
        Within(plate.Transform, () =>
        {
            // A rendered model may stick out of the button at the top. An icon stays inside.
            var image = Picture(picture, outline: 1.4f).Fill(picture is Sign ? new(4, 4, 8, 29) : new(4, 4, -5, 20));
            // In a wide rectangle, the lower part of a portrait would be cut off. So portraits get a square one.
            if (picture is PortraitSprite)
                image.At(Anchor.UpperCenter, 0, -5, height - 16, height - 16);
            Label(text, Text.Label.Of(Theme.White)).Bottom(16, up: 6, aside: 3);
        });
        return plate;
    }

    Button Plate(string name, Colour colour, Action? click, float height)
    {
        var plate = New(name);
        // By default, all buttons in a row get the same width, at least 40 units. A flexible text or field beside them gets most of the
        // remaining room.
        var wish = plate.Tall(height).Wide(share: .1f).Object.Get<LayoutElement>()!;
        (wish.MinWidth, wish.PreferredWidth) = (40, 80);
        plate.Object.Add<Image>(image => image.Sprite = Pieces.Plate(colour));
        return Pressable(plate, click);
    }

    /// <summary>
    /// Turns an element into a button with the usual click sound. The element or one of its children needs an image that catches the
    /// pointer.
    /// </summary>
    public static Button Pressable(EngineObject thing, Action? click) => Clicking(thing).Add<Button>(button =>
    {
        if (click is not null)
            button.Clicked.Bind(click);
    });

    /// <summary>
    /// Adds the click sound to an object. Call this before adding the control itself. Otherwise, a handler of the control could deactivate
    /// the object before the sound is played.
    /// </summary>
    public static SceneObject Clicking(EngineObject thing) => Placing.RectOf(thing).Object.Add<ButtonOnClickSfx>().Object;

    /// <summary>Creates a switch with its name on the left.</summary>
    public Toggle Switch(string text, Action<bool>? changed = null, bool isOn = false)
    {
        Toggle toggle = null!;
        var row = Box(text, () =>
        {
            Label(text, Text.Label, Anchor.MiddleLeft).Fill(new(12, 62, 0, 0));
            var off = Box("Off", () => Shade(Pieces.Medallion(Theme.Quiet, Theme.Quiet)).At(Anchor.MiddleLeft, 3, 0, 18, 18))
                .At(Anchor.MiddleRight, 10, 0, 44, 24);
            off.Object.Add<Image>(image => image.Sprite = Pieces.Bar(Theme.Edge.Shade(.7f)));
            var on = Box("On", () => Shade(Pieces.Medallion(Theme.White, Theme.White)).At(Anchor.MiddleRight, 3, 0, 18, 18))
                .At(Anchor.MiddleRight, 10, 0, 44, 24);
            on.Object.Add<Image>(image => image.Sprite = Pieces.Bar(Theme.Confirm));
            Here.Object.Add<Image>(image => image.Sprite = Pieces.Inset);
            toggle = Clicking(Here).Add<Toggle>(made => (made.Mark, made.OffMark) = (on.Object, off.Object));
        });
        row.Tall(38).Wide();
        toggle.SetSilently(isOn);
        if (changed is not null)
            toggle.Changed.Bind(changed);
        return toggle;
    }

    /// <summary>
    /// Creates a row of tabs, with the first one open. Each has an icon, a name, and a handler that is called when the tab opens or closes.
    /// </summary>
    public Toggle[] Tabs(params (Sign sign, string text, Action<bool> changed)[] tabs)
    {
        var toggles = new Toggle[tabs.Length];
        Row(() =>
        {
            var group = Here.Object.Add<ToggleGroup>();
            for (int i = 0; i < tabs.Length; i++)
                toggles[i] = Tab(tabs[i].sign, tabs[i].text, tabs[i].changed, group);
        }, gap: 2.5f, name: "Tabs").Tall(41);
        toggles[0].SetSilently(true);
        return toggles;
    }

    /// <summary>
    /// Creates tabs for the parts of one long page. Pressing the open tab also calls its handler, so that the page can scroll back to the
    /// start of that part.
    /// </summary>
    public Toggle[] PageTabs(params (Sign sign, string text, Action<bool> changed)[] tabs)
    {
        var toggles = Tabs(tabs);
        foreach (var (toggle, tab) in toggles.Zip(tabs))
            toggle.Object.Add<Button>().Clicked.Bind(() => tab.changed(true));
        return toggles;
    }

    /// <summary>
    /// Gives a tab the same icon whether it is open or closed, and returns this icon. The caller sets the icon's colour.
    /// </summary>
    public static Image SignOf(Toggle tab)
    {
        Image SignIn(SceneObject face) => face.GetAllInChildren<Image>(inactive: true).Find(static image => image.Sprite is Sign)!;
        SignIn(tab.OffMark!).Object.SetActive(false);
        var sign = SignIn(tab.Mark!);
        sign.Transform.SetParent(tab.Transform, keepWorldPlace: false);
        return sign.At(Anchor.UpperCenter, 0, 7, 16, 16);
    }

    /// <summary>
    /// Adds a golden line to a tab, which is visible while the tab is open. Code that switches the tab silently must also show or hide the
    /// line.
    /// </summary>
    public Image Underline(Toggle tab)
    {
        Image line = null!;
        Within(tab.Transform, () => line = Picture(Pieces.Bar(Theme.Gold)).Named("Underline").Bottom(5, up: -3, aside: 14));
        line.IsEnabled = tab.IsOn;
        tab.Changed.Bind(isOn => line.IsEnabled = isOn);
        return line;
    }

    Toggle Tab(Sign sign, string text, Action<bool> changed, ToggleGroup group)
    {
        SceneObject Face(string name, Piece piece, Colour signColour, Colour textColour, float down) => Box(name, () =>
        {
            Shade(piece).Fill(new(0, 0, down, 0));
            Picture(sign, colour: signColour).At(Anchor.UpperCenter, 0, 6 + down * .6f, 16, 16);
            Label(text, Text.Label.Of(textColour)).Top(16, down: 23, aside: 3);
        }).Fill().Object;

        Toggle toggle = null!;
        Box(text, () =>
        {
            var off = Face("Closed", Pieces.ClosedTab, Colour.Hex(0x9a8cc0), Colour.Hex(0xb4a8d4), 3);
            var on = Face("Open", Pieces.OpenTab, Theme.Gold, Theme.White, 0);
            toggle = Clicking(Here).Add<Toggle>(made => (made.Mark, made.OffMark) = (on, off));
            toggle.Group = group;
            toggle.Changed.Bind(changed);
        }).Wide();
        return toggle;
    }

    /// <summary>Creates a row of options, of which exactly one is selected.</summary>
    public Toggle[] Choice(Action<int> chosen, params string[] texts)
    {
        var toggles = new Toggle[texts.Length];
        Row(() =>
        {
            var group = Here.Object.Add<ToggleGroup>();
            Shade(Pieces.Inset);
            for (int i = 0; i < texts.Length; i++)
            {
                int index = i;
                Box(texts[i], () =>
                {
                    var on = Shade(Pieces.Plate(Theme.Plain)).Object;
                    Label(texts[i], Text.Label.Of(Theme.White)).Fill(Face);
                    toggles[i] = Clicking(Here).Add<Toggle>(made => (made.Mark, made.Group) = (on, group));
                    toggles[i].Object.Add<Image>(image => image.Colour = Colour.Clear);
                }).Wide();
                toggles[i].Changed.Bind(on =>
                {
                    if (on)
                        chosen(index);
                });
            }
        }, gap: 3, padding: new(3), name: "Choice").Tall(36);
        toggles[0].SetSilently(true);
        return toggles;
    }

    /// <summary>Creates a slider with its name above.</summary>
    public Slider Slider(string text, Action<float>? changed, float value = 1)
    {
        Slider slider = null!;
        Box(text, () =>
        {
            Shade(Pieces.Inset);
            Label(text, Text.Label, Anchor.MiddleLeft).Top(20, down: 4, aside: 12);
            slider = Bar(Theme.Experience, 12).Bottom(12, up: 9, aside: 20);
            Clicking(slider.Named("Value"));
            Within(slider.Transform, () =>
            {
                // An invisible area around the bar, because the thin bar alone is hard to hit.
                Box("Reach", () => { }).Fill(new(-14, -14, -12, -10)).Object.Add<Image>(image => image.Colour = Colour.Clear);
                var handle = Shade(Pieces.Medallion(Theme.White, Theme.Experience)).At(Anchor.MiddleCenter, 0, 0, 22, 22);
                slider.Handle = handle.Object.Rect;
            });
        }).Tall(48).Wide();
        (slider.Interactable, slider.LooksDim) = (true, true);
        slider.SetSilently(value);
        if (changed is not null)
            slider.Changed.Bind(changed);
        return slider;
    }

    public Dropdown Dropdown(Action<Dropdown>? changed, params string[] options)
    {
        var plate = New("Dropdown");
        plate.Tall(36).Wide();
        plate.Object.Add<Image>(image => image.Sprite = Pieces.Plate(Theme.Plain));
        Label caption = null!;
        Within(plate, () =>
        {
            caption = Label("", Text.Label.Of(Theme.White), Anchor.MiddleLeft).Fill(new(12, 28, 0, 3));
            Picture(Signs.Pointer).At(Anchor.MiddleRight, 10, -1.5f, 12, 12);
        });
        var dropdown = Clicking(plate).Add<Dropdown>(made => (made.Caption, made.Row, made.Panel) = (caption, DropdownRow, DropdownPanel));
        dropdown.Add(options);
        if (options.Length > 0 && options.All(Sayings.IsKnown))
        {
            plate.Object.Add<CustomLocalizedText_Dropdown>(text =>
                (text.dropdown, text.localizationTable, text.options) =
                    (dropdown, LocalizationTable.UI, [.. options.Select(static option => new CustomLocalizedText_Dropdown.LocalizedOption(option))]));
        }
        if (changed is not null)
            dropdown.Changed.Bind(_ => changed(dropdown));
        return dropdown;
    }

    static readonly Template DropdownPanel = new("Panel", static made => made.Add<Image>(image => image.Sprite = Pieces.Panel), isRect: true);

    static readonly Template DropdownRow = Template<ButtonOnClickSfx>("Option", static (ui, click) =>
    {
        click.Object.Add<Image>(image => image.Colour = Colour.Clear);
        click.Object.Add<Toggle>().Mark = ui.Shade(Pieces.Plate(Theme.Plain)).Object;
        ui.Label("", Text.Label.Of(Theme.White), Anchor.MiddleLeft).Fill(new(10, 6, 0, 2));
    });

    /// <summary>Creates a text field. The hint is shown while the field is empty and not in use.</summary>
    public TextInput Input(string hint, int mostLetters = 0)
    {
        var field = New(hint);
        field.Tall(38).Wide();
        field.Object.Add<Image>(image => image.Sprite = Pieces.PanelOf(Theme.Inset, Theme.Edge));
        Label text = null!, shown = null!;
        Within(field, () =>
        {
            shown = Label(hint, Text.Sentence.Of(Theme.Edge.Lighter(.25f)), Anchor.MiddleLeft).Fill(new(12, 12, 0, 0));
            text = Label("", Text.Sentence.Of(Theme.White), Anchor.MiddleLeft).Fill(new(12, 12, 0, 0));
            shown.Wraps = text.Wraps = false;
        });
        return Clicking(field).Add<TextInput>(input => (input.Label, input.Hint, input.MostLetters) = (text, shown, mostLetters));
    }
}
