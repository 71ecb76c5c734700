namespace Game;

/// <summary>Layout parts and distances that several screens share.</summary>
static class ScreenParts
{
    /// <summary>Id of the tweens that enlarge elements for a moment after an upgrade.</summary>
    public const string Bounce = "Bounce";

    /// <summary>Distance from the top of the screen to the heading, which lies below the wallet.</summary>
    public const float HeadTop = TopPanel.Height + 2;

    /// <summary>Distance from the top of the screen to the content below the heading.</summary>
    public const float BelowHead = HeadTop + 48;

    /// <summary>Usual height of the sheet in the lower part of a tab.</summary>
    public const float SheetHeight = 236;

    /// <summary>Usual height of a tab bar.</summary>
    public const float TabsHeight = 41;

    /// <summary>Usual distance from the bottom of the screen to the field with the power of a hero or the party.</summary>
    public const float PowerRow = SheetHeight + TabsHeight + 7;

    /// <summary>Names of the sorting orders for items, in the order of <see cref="InventorySortType"/>.</summary>
    public static readonly string[] Orders =
        ["Rarest first", "Common first", "Highest level", "Lowest level", "Strongest first", "Weakest first"];

    /// <summary>Names of the sorting orders for heroes, in the order of <see cref="InventorySortType"/>.</summary>
    public static readonly string[] OrdersOfHeroes =
        ["Party, then rarest", "Party, then common", "Party, highest level", "Party, lowest level", "Party, then strongest", "Party, then weakest"];

    /// <summary>Adds the background of a screen that hides the 3D world, including the sides of a wide window.</summary>
    public static void WideBackdrop(this Ui ui)
    {
        ui.Shade(Pieces.Backdrop).Fill(new(-2000, -2000, 0, 0));
        SideWalls.Build(ui);
    }

    public static ClosePanelButton BackButton(this Ui ui, Component screen) =>
        ClosePanelButton.Build(ui, screen.Object).At(Theme.Margin, HeadTop, 40, 41);

    /// <summary>Adds the heading of a list: the title, the number of entries, and a dropdown for the sorting order.</summary>
    /// <returns>The label for the number of entries.</returns>
    public static Label ListHead(this Ui ui, string title, Action<Dropdown> orderChanged, string[] orders)
    {
        Label count = null!;
        ui.Row(() =>
        {
            ui.Label(title, Text.Title.Sized(26));
            count = ui.CountPill();
            ui.Space();
            ui.Dropdown(orderChanged, orders).Wide(150);
        }, name: "Head").At(58, HeadTop, 332, 41);
        return count;
    }

    /// <summary>Adds the small field for the number of entries in a list, and returns its label.</summary>
    public static Label CountPill(this Ui ui)
    {
        Label count = null!;
        ui.Box("Count", () =>
        {
            ui.Layer(Pieces.Pill, "Field");
            count = ui.Label("", Text.Value.Of(Theme.Quiet)).Fill(new(4, 4, 0, 0));
        }).Wide(48).Tall(26);
        return count;
    }

    /// <summary>Creates the lower part of a tab: a column on a sheet below the tab bar.</summary>
    public static void Sheet(this Ui ui, Action build, float height = SheetHeight) => ui.Box("Sheet", () =>
    {
        ui.Shade(Pieces.Sheet);
        ui.Column(build, gap: 7).Fill(new(Theme.Margin, Theme.Margin, 11, 11));
    }).Bottom(height);

    /// <summary>Adds the field for the power of a hero or the party, and returns the label for the number.</summary>
    public static Label PowerPill(this Ui ui, string caption = "Power", float up = PowerRow, float width = 180)
    {
        Label value = null!;
        ui.Box("Power", () => ui.Box("Pill", () =>
        {
            ui.Layer(Pieces.GoldPill, "Field");
            ui.Row(() =>
            {
                ui.Picture(Signs.CrossedSwords, 17, Theme.Gold, outline: 1);
                ui.Label(caption, Text.Label, Anchor.MiddleLeft);
                value = ui.Label("", Text.Gold.Sized(22), Anchor.MiddleRight).Wide();
            }).Fill(new(13, 12, 0, 0));
        }).Fill().Bounces()).At(Anchor.LowerCenter, 0, up, width, 32);
        return value;
    }

    /// <summary>
    /// Creates the label for the level on a card. It has a dark field, because the word before the number has the colour of the card.
    /// </summary>
    public static Label LevelTag(this Ui ui, float x, float y)
    {
        // The field and the label are on one object, so that hiding the label also hides the field.
        var field = ui.Picture(Pieces.CardBand).Named("Level").At(x, y, 38, 16);
        return field.Object.Add<Label>(static text => (text.Size, text.ShrinksTo, text.Colour) = (14, Text.Least, Theme.Cream));
    }

    /// <summary>
    /// Creates a golden button for dark text. Enable or disable the button with <see cref="Offer"/>, and then set the text colour to
    /// <see cref="Writing.InkOn"/>.
    /// </summary>
    public static Button LightButton(this Ui ui, string name, Action click, Action words, float height = 46)
    {
        var button = ui.Button("", click, Theme.Gold, height: height, more: words).Named(name);
        button.LooksDim = false;
        return button;
    }

    /// <summary>
    /// Enables or disables a <see cref="LightButton"/>. A disabled button turns dark, because light text is unreadable on dimmed gold.
    /// </summary>
    public static void Offer(this Button button, bool isOn) =>
        (button.Interactable, button.Get<Image>()!.Sprite) = (isOn, Pieces.Plate(isOn ? Theme.Gold : Theme.Plain.Shade(.62f)));

    /// <summary>Makes a label dark and removes its outline, for text on a light background.</summary>
    public static Label Inked(this Label label)
    {
        label.Colour = Theme.OnLight;
        return label.WithoutOutline();
    }

    /// <summary>Creates the red button that closes a window or a card.</summary>
    public static ClosePanelButton Cross(this Ui ui, SceneObject closes) =>
        ClosePanelButton.On(ui.SignButton(Signs.Close, null, Theme.Danger, 38).Named("CloseButton"), closes);

    /// <summary>Adds a red cross to the corner of the popup that is being built. A tap beside the window closes the popup, too.</summary>
    public static ClosePanelButton WindowCloser(this Ui ui, SceneObject popup)
    {
        var closer = ui.Cross(popup).At(Anchor.UpperRight, -8, -12, 38, 39);
        var veil = Ui.Pressable(popup.Transform.GetChild(0), closer.Get<Button>()!.Clicked.Raise);
        veil.Sinks = false;
        return closer;
    }

    /// <summary>Enlarges an element for a moment whenever the tweens with the id <see cref="Bounce"/> are restarted.</summary>
    public static T Bounces<T>(this T thing, float size = 1.14f) where T : EngineObject
    {
        Placing.RectOf(thing).Object.Add<TweenComponent>(tween =>
        {
            (tween.id, tween.target, tween.from, tween.to) = (Bounce, TweenTarget.Scale, size, 1);
            (tween.duration, tween.playsWhenEnabled) = (.22f, false);
        });
        return thing;
    }
}
