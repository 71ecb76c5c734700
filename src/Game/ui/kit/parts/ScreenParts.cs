namespace Game;

/// <summary>The pieces of layout that the screens about heroes and items share.</summary>
static class ScreenParts
{
    /// <summary>The id of the small jump with which something answers a purchase.</summary>
    public const string Bounce = "Bounce";

    /// <summary>From the top: where a screen's own head stands, below the wallet, and where what follows it begins.</summary>
    public const float HeadTop = TopPanel.Height + 2, BelowHead = HeadTop + 48;

    /// <summary>From the bottom: the sheet of a tab, the tabs above it, and the row of the power above those.</summary>
    public const float SheetHeight = 236, TabsHeight = 41, PowerRow = SheetHeight + TabsHeight + 7;

    /// <summary>In the order of <see cref="InventorySortType"/>.</summary>
    public static readonly string[] Orders =
        ["Rarest first", "Commonest first", "Highest level", "Lowest level", "Strongest first", "Weakest first"];

    /// <summary>The same for heroes, whose party always comes first.</summary>
    public static readonly string[] OrdersOfHeroes =
        ["Party, then rare", "Party, then common", "Party, high level", "Party, low level", "Party, then strong", "Party, then weak"];

    /// <summary>The backdrop of a screen whose camera rests: it also fills the sides of a wide window.</summary>
    public static void WideBackdrop(this Ui ui)
    {
        ui.Shade(Pieces.Backdrop).Fill(new(-2000, -2000, 0, 0));
        SideWalls.Build(ui);
    }

    public static ClosePanelButton BackButton(this Ui ui, Component screen) =>
        ClosePanelButton.Build(ui, screen.Object).At(Theme.Margin, HeadTop, 40, 41);

    /// <summary>The title of a list, how much it holds, and the choice of its order.</summary>
    /// <returns>The label of the count.</returns>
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

    /// <summary>How much a list holds.</summary>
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

    /// <summary>The lower part of a tab: a column below the tab bar.</summary>
    public static void Sheet(this Ui ui, Action build, float height = SheetHeight) => ui.Box("Sheet", () =>
    {
        ui.Shade(Pieces.Sheet);
        ui.Column(build, gap: 7).Fill(new(Theme.Margin, Theme.Margin, 11, 11));
    }).Bottom(height);

    /// <summary>The one number that counts, between the arrows of the tab bar.</summary>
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

    /// <summary>The level on a card. The word before it has the colour of the card, so it needs a dark field.</summary>
    public static Label LevelTag(this Ui ui, float x, float y)
    {
        // On one object, so that the field goes when code hides the label.
        var field = ui.Picture(Pieces.CardBand).Named("Level").At(x, y, 38, 16);
        return field.Object.Add<Label>(static text => (text.Size, text.ShrinksTo, text.Colour) = (14, Text.Least, Theme.Cream));
    }

    /// <summary>A light button for dark words, which code turns light while it is off.</summary>
    public static Button LightButton(this Ui ui, string name, Action click, Action words, float height = 46)
    {
        var button = ui.Button("", click, Theme.Gold, height: height, more: words).Named(name);
        button.LooksDim = false;
        return button;
    }

    /// <summary>Switches such a button on or off. Off it is dark: dimmed gold would swallow the light words.</summary>
    public static void Offer(this Button button, bool isOn) =>
        (button.Interactable, button.Get<Image>()!.Sprite) = (isOn, Pieces.Plate(isOn ? Theme.Gold : Theme.Plain.Shade(.62f)));

    /// <summary>A word for such a button.</summary>
    public static Label Inked(this Label label)
    {
        label.Colour = Theme.OnLight;
        return label.WithoutOutline();
    }

    /// <summary>The red button that closes a window or a card.</summary>
    public static ClosePanelButton Cross(this Ui ui, SceneObject closes) =>
        ClosePanelButton.On(ui.SignButton(Signs.Close, null, Theme.Danger, 38).Named("CloseButton"), closes);

    /// <summary>The red cross on the corner of the popup that is being built. A tap beside the window closes it too.</summary>
    public static ClosePanelButton WindowCloser(this Ui ui, SceneObject popup)
    {
        var closer = ui.Cross(popup).At(Anchor.UpperRight, -8, -12, 38, 39);
        var veil = Ui.Pressable(popup.Transform.GetChild(0), closer.Get<Button>()!.Clicked.Raise);
        veil.Sinks = false;
        return closer;
    }

    /// <summary>Lets a thing jump whenever the tweens with the id <see cref="Bounce"/> are started.</summary>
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
