namespace Game;

/// <summary>Builds what the skill tree and the tree of retire upgrades have in common: nodes, lines, and the sky behind them.</summary>
static class TreeLook
{
    /// <summary>Width and height of a node.</summary>
    public const float Node = 62;

    /// <summary>Distance from one row of nodes to the next.</summary>
    public const float RowStep = 124;

    /// <summary>Distance from the top of the tree to the middle of its first row.</summary>
    const float FirstRow = 46;

    public static readonly Colour DarkLine = Colour.Hex(0x635a8c);

    /// <summary>The parts of a node. The outlines, the level and the mark for an available upgrade are hidden at first.</summary>
    public readonly record struct Parts(
        Image Picture, SceneObject ActiveOutline, SceneObject DeactiveOutline, SceneObject Level, Label LevelText,
        SceneObject Available, CustomLocalizedText Name);

    /// <summary>Returns a material that turns a picture grey, for skills and upgrades that aren't bought yet.</summary>
    public static Material Grey()
    {
        var grey = new Material("Grey");
        grey.Set("_Grey", 1f);
        return grey;
    }

    /// <summary>Returns the middle of a node, measured from the upper left corner of the tree.</summary>
    public static Vector2 PlaceOf(float column, int columns, int row) =>
        new(8 + (column + .5f) / columns * (PhoneFrame.Width - 16), FirstRow + row * RowStep);

    /// <summary>Builds the sky, and in front of it a tree that can be scrolled. <paramref name="build"/> fills the tree.</summary>
    public static (ScrollView parallax, ScrollView tree) Lay(Ui ui, int rows, Colour light, Action<Vector2> scrolled, Action build)
    {
        float height = FirstRow + (rows - 1) * RowStep + Node / 2 + 38;
        ui.WideBackdrop();
        ui.Rays(light.Cover(.2f), glow: .35f).At(Anchor.MiddleCenter, 0, -30, 760, 760);
        var parallax = ui.Scroll(() => ui.Box("Sky", () => Stars(ui, light, 620 + height / 4)).Tall(620 + height / 4))
            .Named("Parallax").Fill();
        var tree = ui.Scroll(() => ui.Box("Tree", build).Tall(height)).Fill(new(0, 0, ScreenParts.BelowHead, 0));
        tree.Changed.Bind(scrolled);
        return (parallax, tree);
    }

    /// <summary>Builds a line from the lower edge of one node's name to the upper edge of another node.</summary>
    public static Polyline Line(Ui ui, Vector2 from, Vector2 to, Colour colour, int nameLines = 1)
    {
        const int Steps = 12;
        var line = ui.Box("Line", static () => { }).At(0, 0, 0, 0).Object.Add<Polyline>(made => (made.Colour, made.Thickness) = (colour, 5));
        bool skipsRow = to.Y - from.Y > RowStep + 1;
        (from.Y, to.Y) = (from.Y + Node / 2 + 6 + 13 * nameLines, to.Y - Node / 2 + 2);
        for (int i = 0; i <= Steps; i++)
        {
            float share = i / (float)Steps;
            // A line that skips a row moves sideways early, so that it passes between the nodes of that row.
            float across = skipsRow ? MathF.Sqrt(share) : share * share * (3 - 2 * share);
            line.Points.Add(new(float.Lerp(from.X, to.X, across), -float.Lerp(from.Y, to.Y, share)));
        }
        return line;
    }

    /// <summary>Builds the parts of a node into its object, and places the object.</summary>
    public static Parts LayNode(Ui ui, Component node, Vector2 place, Action click, float nameWidth)
    {
        node.At(place.X - Node / 2, place.Y - Node / 2, Node, Node).Object.Add<Image>(static image => image.Colour = Colour.Clear);
        Ui.Pressable(node, click);
        var active = ui.Layer(Pieces.CardFrame(Theme.Gold), "Active Outline").Fill(new(-2, -2, -2, 0));
        active.Object.Add<ShineEffect>();
        var deactive = ui.Layer(Pieces.CardFrame(DarkLine), "Deactive Outline").Fill(new(-2, -2, -2, 0));
        var picture = ui.Layer(null, "Picture");
        var name = ui.Localized(Text.Small.Of(Theme.White), alignment: Anchor.UpperCenter)
            .Named("Name").At(Anchor.UpperCenter, 0, Node + 4, nameWidth, 28);
        (name.tmpUi!.Wraps, name.tmpUi.CatchesPointer) = (true, true);
        Label levelText = null!;
        var level = ui.Box("Level", () =>
        {
            ui.Layer(Pieces.Medallion(Theme.Gold, Theme.Inset), "Field").CatchesPointer = true;
            levelText = ui.Label("", Text.Value.Sized(16)).Fill(new(3, 3, 0, 0));
        }).At(Anchor.LowerRight, -9, -1, 28, 22);
        var available = ui.BetterMark(node).At(Anchor.UpperRight, -8, -8, 20, 20);
        return new(picture, active.Hidden(), deactive.Hidden(), level.Hidden(), levelText, available.Hidden(), name);
    }

    /// <summary>
    /// Starts or stops the light that runs over an outline. This light marks skills and upgrades that are available, but not bought yet.
    /// </summary>
    public static void Shine(SceneObject outline, bool shines)
    {
        if (shines)
            outline.Get<ShineEffect>()!.Play();
        else
            outline.Get<ShineEffect>()!.Stop();
    }

    /// <summary>Builds the large picture at the top of a node's popup, with rays behind it.</summary>
    public static Image Showpiece(Ui ui, Colour light)
    {
        Image picture = null!;
        ui.Box("Showpiece", () =>
        {
            ui.Rays(light, count: 14).At(Anchor.MiddleCenter, 0, 0, 210, 210);
            picture = ui.Picture(null).At(Anchor.MiddleCenter, 0, 0, 96, 96).Bounces(1.25f);
        }).Tall(100);
        return picture;
    }

    static void Stars(Ui ui, Colour light, float height)
    {
        // Uses a separate random generator, so that the sky always looks the same and the game's random numbers aren't affected.
        var random = new Random(5);
        for (int i = 0; i < 40; i++)
        {
            float size = random.Between(5, 13);
            ui.Picture(Signs.Sparkle, colour: light.Lighter(.4f).Cover(random.Between(.1f, .35f)))
                .At(random.Between(0, 390), random.Between(0, height), size, size);
        }
    }
}
