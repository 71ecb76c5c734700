namespace Game;

/// <summary>Where things go. Every call answers the same thing, so it can stand behind the call that makes it.</summary>
public static class Placing
{
    /// <summary>From the upper left corner of the container: x to the right, y down. Rows and columns leave it alone.</summary>
    public static T At<T>(this T thing, float x, float y, float width, float height) where T : EngineObject =>
        thing.At(Anchor.UpperLeft, x, y, width, height);

    /// <summary>From one of the nine places of the container, inwards.</summary>
    public static T At<T>(this T thing, Anchor anchor, float x, float y, float width, float height) where T : EngineObject
    {
        Free(thing).Pin(anchor, x, y, width, height);
        return thing;
    }

    /// <summary>As large as its container, less these distances.</summary>
    public static T Fill<T>(this T thing, Padding inside = default) where T : EngineObject
    {
        Free(thing).Stretch(inside);
        return thing;
    }

    /// <summary>Along the top edge of its container.</summary>
    public static T Top<T>(this T thing, float height, float down = 0, float aside = 0) where T : EngineObject
    {
        var rect = Free(thing);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, 1), Vector2.One, new(.5f, 1));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(-2 * aside, height), new(0, -down));
        return thing;
    }

    /// <summary>Along the bottom edge of its container.</summary>
    public static T Bottom<T>(this T thing, float height, float up = 0, float aside = 0) where T : EngineObject
    {
        var rect = Free(thing);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Vector2.Zero, new(1, 0), new(.5f, 0));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(-2 * aside, height), new(0, up));
        return thing;
    }

    /// <summary>So wide, in a row, a column or alone. Without a number, a share of what is left in the row.</summary>
    public static T Wide<T>(this T thing, float width = -1, float share = 1) where T : EngineObject
    {
        var wish = Wish(thing);
        (wish.PreferredWidth, wish.MinWidth, wish.FlexibleWidth) = (width < 0 ? 0 : width, width, width < 0 ? share : -1);
        if (width >= 0)
            wish.Object.Rect.SetSize(0, width);
        return thing;
    }

    /// <summary>So high, in a column, a row or alone. Without a number, a share of what is left in the column.</summary>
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

    /// <summary>Switched off until code shows it. Answers the object, as that is what code switches.</summary>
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
