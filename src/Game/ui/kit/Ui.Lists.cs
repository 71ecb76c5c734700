namespace Game;

public sealed partial class Ui
{
    /// <summary>Creates a column that scrolls if it is longer than its view. The elements lie in "Scroll View/Viewport/Content".</summary>
    public ScrollView Scroll(Action build, float gap = Theme.Gap, Padding padding = default) => Scroll(content =>
    {
        content.Object.Add<LineGroup>(group =>
            (group.IsVertical, group.Spacing, group.Padding, group.ChildAlignment) = (true, gap, padding, Anchor.UpperCenter));
        content.Object.Add<FitToContent>();
        Within(content, build);
    }, horizontal: false);

    /// <summary>Creates a row that scrolls sideways if it is wider than its view.</summary>
    public ScrollView ScrollAcross(Action build, float gap = Theme.Gap, Padding padding = default) => Scroll(content =>
    {
        content.Object.Add<LineGroup>(group => (group.Spacing, group.Padding, group.ChildAlignment) = (gap, padding, Anchor.MiddleLeft));
        content.Object.Add<FitToContent>(fit => (fit.Width, fit.Height) = (true, false));
        Within(content, build);
    }, horizontal: true);

    /// <summary>
    /// Creates a list for any number of entries below each other. Only visible entries have cells. Pass the data to
    /// <see cref="PooledList.Initialize(IEnumerable{CellData})"/>.
    /// </summary>
    public PooledList List(Template cell, float height, float gap = Theme.Gap, Padding padding = default) => List(cell, 1, 0, height, gap, padding);

    /// <summary>Creates a list with several cells side by side in each row. Only visible entries have cells.</summary>
    public PooledList List(Template cell, int columns, float width, float height, float gap = Theme.Gap, Padding padding = default)
    {
        var view = Scroll(static _ => { }, horizontal: false);
        return view.Object.Add<PooledList>(list =>
        {
            (list.View, list.Cell, list.CellSize, list.Columns) = (view, cell, new(width, height), columns);
            (list.Spacing, list.Padding) = (new(gap), padding);
        });
    }

    ScrollView Scroll(Action<RectTransform> fill, bool horizontal)
    {
        var view = New("Scroll View").Wide();
        if (!horizontal)
            view.Tall();
        // An invisible image, so that the player can also drag the list where there is no cell.
        view.Object.Add<Image>(image => image.Colour = Colour.Clear);
        RectTransform viewport = null!, content = null!;
        Within(view, () => viewport = Box("Viewport", () => content = New("Content")).Fill());
        viewport.Object.Add<RectMask>(mask => mask.Overhang = horizontal ? new(0, 8) : new(8, 0));
        if (horizontal)
            (content.AnchorMin, content.AnchorMax, content.Pivot) = (Vector2.Zero, new(0, 1), new(0, .5f));
        else
            (content.AnchorMin, content.AnchorMax, content.Pivot) = (new(0, 1), Vector2.One, new(.5f, 1));
        (content.SizeDelta, content.AnchoredPosition) = (default, default);
        fill(content);
        return view.Object.Add<ScrollView>(scroll =>
            (scroll.Content, scroll.Viewport, scroll.Horizontal, scroll.Vertical) = (content, viewport, horizontal, !horizontal));
    }
}
