namespace Game;

/// <summary>
/// Builds screens from the pieces of the theme. Most methods add an element to the container that is being built. Columns, rows and grids
/// place their elements; in other containers, place them with <see cref="Placing.At{T}(T, float, float, float, float)"/> or
/// <see cref="Placing.Fill{T}"/>. Most methods return the component that the screen needs later:
/// <code>
/// public static PauseMenu Build(Ui ui) => ui.Popup&lt;PauseMenu&gt;("Pause Menu", menu =>
/// {
///     menu.title = ui.Label("Paused", Text.Title);
///     menu.quitButton = ui.Button("Leave", menu.OnClickQuit, Theme.Danger);
/// });
/// </code>
/// No component of a screen is called until the whole screen is built. Ui.Showing.cs contains texts and images, Ui.Controls.cs
/// buttons and other controls, Ui.Lists.cs lists, and Ui.Cards.cs small elements.
/// Texts in a layout are written in English. They are the keys of the UI table in content/texts, so they follow the selected language.
/// </summary>
public sealed partial class Ui(Transform parent)
{
    Transform _parent = parent;

    static Ui() => TextPictures.Register();

    /// <summary>The container to which new elements are added.</summary>
    public RectTransform Here => (RectTransform)_parent;

    // ------------------------------------------------------------ screens

    /// <summary>Creates a root canvas. Canvases with a higher order are drawn in front.</summary>
    public static Ui Canvas(string name, int order = 0, Transform? parent = null)
    {
        var canvas = new SceneObject(name, parent, isRect: true);
        canvas.Add<Canvas>(made => made.SortingOrder = order);
        return new(canvas.Transform);
    }

    /// <summary>
    /// Creates a screen that fills the phone frame. The screen has a canvas of its own, so code can hide it without deactivating it.
    /// </summary>
    /// <param name="name">Name of the screen's object.</param>
    /// <param name="build">Adds the elements of the screen.</param>
    /// <param name="hidden">If true, the screen is inactive at first, and nothing in it runs until it is activated.</param>
    public T Screen<T>(string name, Action<T> build, bool hidden = false) where T : Component, new() =>
        Make<T>(name, screen =>
        {
            screen.Fill().Object.Add<Canvas>();
            build(screen);
        }, hidden);

    /// <summary>
    /// Creates a window in the middle of the screen, as high as its content. The screen behind it is dimmed and can't be pressed.
    /// </summary>
    public T Popup<T>(string name, Action<T> build, float width = 348, bool hidden = false) where T : Component, new() =>
        Make<T>(name, popup =>
        {
            popup.Fill().Object.Add<Canvas>();
            Shade(Pieces.Veil);
            var window = Frame("Window", Pieces.Window, () => build(popup), gap: 10, padding: new(20, 20, 20, 22));
            window.Pin(Anchor.MiddleCenter, 0, 0, width, 200);
            window.Object.Add<FitToContent>();
        }, hidden);

    /// <summary>Creates an object with a component, for a part of a screen that has its own behaviour.</summary>
    public T Part<T>(string name, Action<T> build, bool hidden = false) where T : Component, new() => Make(name, build, hidden);

    /// <summary>
    /// Creates a column with a component on the same object. With a <paramref name="piece"/>, the column lies on a panel.
    /// </summary>
    public T Section<T>(string name, Action<T> build, Piece? piece = null, bool hidden = false) where T : Component, new() => Make<T>(name, section =>
    {
        section.Object.Add<LineGroup>(group =>
            (group.IsVertical, group.Spacing, group.Padding) = (true, Theme.Gap, piece is null ? default : new(12, 12, 10, 11)));
        if (piece is not null)
            section.Object.Add<Image>(image => image.Sprite = piece);
        build(section);
    }, hidden);

    /// <summary>Returns a template for elements that are created many times, such as the cells of a list.</summary>
    public static Template Template<T>(string name, Action<Ui, T> build) where T : Component, new() => new(name, made =>
    {
        build(new Ui(made.Transform), made.Add<T>());
    }, isRect: true);

    /// <summary>Adds elements to a container that already exists.</summary>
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

    /// <summary>Creates a plain rectangle, in which elements can be placed freely.</summary>
    public RectTransform Box(string name, Action build)
    {
        var box = New(name);
        Within(box, build);
        return box;
    }

    /// <summary>Creates a column: its elements lie below each other, and are as wide as the column unless they set a width.</summary>
    public RectTransform Column(Action build, float gap = Theme.Gap, Padding padding = default, string name = "Column") =>
        Line(name, build, gap, padding, vertical: true);

    /// <summary>
    /// Creates a row: its elements lie side by side. Elements that call <see cref="Placing.Wide{T}"/> without a width share the remaining
    /// room, such as a title between a back button and a wallet. By default, buttons also take a small share.
    /// </summary>
    public RectTransform Row(Action build, float gap = Theme.Gap, Padding padding = default, string name = "Row") =>
        Line(name, build, gap, padding, vertical: false);

    /// <summary>Creates a grid, in which all cells have the same size.</summary>
    public RectTransform Grid(int columns, float width, float height, Action build, float gap = Theme.Gap, string name = "Grid")
    {
        var grid = New(name);
        grid.Object.Add<GridGroup>(group =>
            (group.Columns, group.CellSize, group.Spacing, group.ChildAlignment) = (columns, new(width, height), new(gap), Anchor.UpperCenter));
        Within(grid, build);
        return grid;
    }

    /// <summary>Creates a column on a panel.</summary>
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
        // An element that no layout places starts as wide as its container.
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
