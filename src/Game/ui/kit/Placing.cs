namespace Game;

/// <summary>Sets the places and sizes of elements. Most methods return the element, so that calls can be chained.</summary>
public static class Placing
{
    /// <summary>
    /// Places an element x units to the right and y units down from the upper left corner of its container. Rows and columns then ignore
    /// the element.
    /// </summary>
    public static T At<T>(this T thing, float x, float y, float width, float height) where T : EngineObject =>
        thing.At(Anchor.UpperLeft, x, y, width, height);

    /// <summary>
    /// Places an element at a corner, an edge or the middle of its container. x moves the element to the right, or to the left if it is at
    /// the right edge. y moves it down, or up if it is at the lower edge.
    /// </summary>
    public static T At<T>(this T thing, Anchor anchor, float x, float y, float width, float height) where T : EngineObject
    {
        Free(thing).Pin(anchor, x, y, width, height);
        return thing;
    }

    /// <summary>Makes an element as large as its container, except for these distances to the edges.</summary>
    public static T Fill<T>(this T thing, Padding inside = default) where T : EngineObject
    {
        Free(thing).Stretch(inside);
        return thing;
    }

    /// <summary>Places an element along the top edge of its container.</summary>
    public static T Top<T>(this T thing, float height, float down = 0, float aside = 0) where T : EngineObject
    {
        var rect = Free(thing);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, 1), Vector2.One, new(.5f, 1));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(-2 * aside, height), new(0, -down));
        return thing;
    }

    /// <summary>Places an element along the bottom edge of its container.</summary>
    public static T Bottom<T>(this T thing, float height, float up = 0, float aside = 0) where T : EngineObject
    {
        var rect = Free(thing);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Vector2.Zero, new(1, 0), new(.5f, 0));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(-2 * aside, height), new(0, up));
        return thing;
    }

    /// <summary>
    /// Sets the width of an element, inside or outside a layout. Without a width, the element takes a share of the free room in its row.
    /// </summary>
    public static T Wide<T>(this T thing, float width = -1, float share = 1) where T : EngineObject
    {
        var wish = Wish(thing);
        (wish.PreferredWidth, wish.MinWidth, wish.FlexibleWidth) = (width < 0 ? 0 : width, width, width < 0 ? share : -1);
        if (width >= 0)
            wish.Object.Rect.SetSize(0, width);
        return thing;
    }

    /// <summary>
    /// Sets the height of an element, inside or outside a layout. Without a height, the element takes a share of the free room in its
    /// column.
    /// </summary>
    public static T Tall<T>(this T thing, float height = -1, float share = 1) where T : EngineObject
    {
        var wish = Wish(thing);
        (wish.PreferredHeight, wish.MinHeight, wish.FlexibleHeight) = (height < 0 ? 0 : height, height, height < 0 ? share : -1);
        if (height >= 0)
            wish.Object.Rect.SetSize(1, height);
        return thing;
    }

    public static T Named<T>(this T thing, string name) where T : EngineObject
    {
        RectOf(thing).Object.Name = name;
        return thing;
    }

    /// <summary>Deactivates an element and returns its object, so that code can activate it later.</summary>
    public static SceneObject Hidden(this EngineObject thing)
    {
        var whole = RectOf(thing).Object;
        whole.SetActive(false);
        return whole;
    }

    static RectTransform Free(EngineObject thing)
    {
        var rect = RectOf(thing);
        if (rect.Parent?.Object.Get<LayoutGroup>() is not null)
            Wish(thing).IgnoreLayout = true;
        return rect;
    }

    static LayoutElement Wish(EngineObject thing)
    {
        var rect = RectOf(thing);
        return rect.Object.Get<LayoutElement>() ?? rect.Object.Add<LayoutElement>();
    }

    internal static RectTransform RectOf(EngineObject thing) => thing switch
    {
        RectTransform rect => rect,
        Component component => component.Object.Rect,
        SceneObject whole => whole.Rect,
        _ => throw new ArgumentException($"{thing} has no place on a canvas."),
    };
}
