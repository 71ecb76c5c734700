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
/// Nothing of a screen is called before all of it is built. Ui.Showing.cs has texts and pictures, Ui.Controls.cs what can be touched,
/// Ui.Lists.cs what scrolls.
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
    /// <param name="hidden">Nothing of it runs before somebody activates it.</param>
    public T Screen<T>(string name, Action<T> build, bool hidden = false) where T : Component, new() =>
        Make<T>(name, screen =>
        {
            screen.Fill().Object.Add<Canvas>();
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
