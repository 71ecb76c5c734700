namespace Engine;

/// <summary>One graphic as it is to be drawn now, with everything that its parents say about it.</summary>
/// <param name="Scrolled">The height in pixels of what moves with it behind its mask, such as a list. 0 without a mask.</param>
public readonly record struct Appearance(
    Graphic Graphic, Matrix3x2 ToPixel, Area Clip, float Alpha, float Dim, float Sink, bool CatchesPointer, float Scrolled);

/// <summary>
/// What is seen of the interface, from back to front. The window draws it in this order and the pointer searches it backwards,
/// so nobody can touch what can't be seen.
/// </summary>
public static class Appearances
{
    /// <summary>How far a pressed plate sinks, in units.</summary>
    public const float SinkDepth = 3;

    sealed class Sheet
    {
        public int Order;
        public readonly List<Appearance> Items = [];
    }

    record struct State(Canvas Root, Area Clip, float Alpha, float Dim, float Sink, Vector2 Shift, bool Interactable, bool Catches, bool GroupsCatch)
    {
        public float? Scrolled;
    }

    static readonly List<Sheet> Sheets = [], Spare = [];
    static readonly Area Everywhere = new(-1e6f, -1e6f, 2e6f, 2e6f);
    static bool _onlyTouchable;

    /// <summary>Fills a list that the caller owns.</summary>
    /// <param name="onlyTouchable">Leaves out what the pointer passes through, which is most of it.</param>
    public static void Collect(List<Appearance> into, bool onlyTouchable = false)
    {
        _onlyTouchable = onlyTouchable;
        into.Clear();
        Sheets.Clear();
        for (int i = 0; i < Canvas.All.Count; i++)
        {
            if (Canvas.All[i] is { IsRoot: true } canvas)
                Visit(canvas.Object.Rect, new(canvas, Everywhere, 1, 0, 0, default, true, true, true),
                    NewSheet(canvas.SortingOrder), isSheetRoot: true);
        }
        SortSheets();
        foreach (var sheet in Sheets)
        {
            into.AddRange(sheet.Items);
            // A sheet may wait long for its next use, and one graphic on it would keep a whole scene that has ended.
            sheet.Items.Clear();
        }
        Spare.AddRange(Sheets);
    }

    /// <summary>Equals keep their order, which is that of the hierarchy. There are few, and they are nearly sorted already.</summary>
    static void SortSheets()
    {
        for (int i = 1; i < Sheets.Count; i++)
        {
            var sheet = Sheets[i];
            int place = i;
            for (; place > 0 && Sheets[place - 1].Order > sheet.Order; place--)
                Sheets[place] = Sheets[place - 1];
            Sheets[place] = sheet;
        }
    }

    static Sheet NewSheet(int order)
    {
        var sheet = Spare.Count > 0 ? Spare[^1] : new();
        if (Spare.Count > 0)
            Spare.RemoveAt(Spare.Count - 1);
        sheet.Order = order;
        Sheets.Add(sheet);
        return sheet;
    }

    static void Visit(RectTransform rect, State state, Sheet sheet, bool isSheetRoot = false)
    {
        var given = state;
        RectMask? mask = null;
        bool sinks = false;
        foreach (var component in rect.Object.Components)
        {
            switch (component)
            {
                case Canvas canvas:
                    if (!canvas.IsEnabled)
                        return;
                    if (canvas.OverrideSorting && !isSheetRoot)
                    {
                        Visit(rect, given with { Clip = Everywhere }, NewSheet(canvas.SortingOrder), isSheetRoot: true);
                        return;
                    }
                    state.Catches = canvas.CatchesPointer;
                    break;
                case CanvasGroup { IsEnabled: true } group:
                    state.Alpha *= group.Opacity;
                    state.GroupsCatch &= group.BlocksPointer;
                    state.Interactable &= group.Interactable;
                    break;
                case RectMask { IsEnabled: true } found:
                    mask = found;
                    break;
                case Selectable control:
                    state.Dim = control.LooksDim && (!control.Interactable || !state.Interactable) ? 1 : state.Dim;
                    state.Sink = control.Sink;
                    state.Shift += new Vector2(control.Sway, 0);
                    sinks = true;
                    break;
            }
        }
        if (state.Alpha <= .002f)
            return;
        Matrix3x2? place = null;
        foreach (var component in rect.Object.Components)
        {
            if (component is not Graphic { IsEnabled: true, IsDestroyed: false } graphic)
                continue;
            bool catches = state.Catches && state.GroupsCatch && graphic.CatchesPointer;
            if (catches || !_onlyTouchable)
                sheet.Items.Add(new(graphic, place ??= PlaceOf(rect, state.Root, state.Shift), state.Clip,
                    state.Alpha, state.Dim, state.Sink, catches, state.Scrolled ?? 0));
        }
        if (mask is not null)
            state.Clip = state.Clip.Overlap(rect.Area.Grow(mask.Overhang).Through(place ?? PlaceOf(rect, state.Root, state.Shift)));
        if (sinks)
            (state.Shift, state.Sink) = (state.Shift - new Vector2(0, state.Sink * SinkDepth), 0);
        for (int i = 0; i < rect.ChildCount; i++)
        {
            if (rect.GetChild(i) is not RectTransform child || !child.Object.ActiveSelf)
                continue;
            // The outermost mask counts: those of a card scroll with their list.
            Visit(child, mask is null || state.Scrolled is not null ? state
                : state with { Scrolled = state.Root.ToPixel(child.ToWorld(default)).Y }, sheet);
        }
    }

    /// <summary>The rectangle's place in window pixels, y down. Three points tell it, whatever the canvas stands in.</summary>
    static Matrix3x2 PlaceOf(RectTransform rect, Canvas canvas, Vector2 shift)
    {
        const float Far = 100;
        var by = new Vector3(shift, 0);
        Vector2 middle = canvas.ToPixel(rect.ToWorld(default) + by);
        Vector2 right = (canvas.ToPixel(rect.ToWorld(new(Far, 0, 0)) + by) - middle) / Far;
        Vector2 up = (canvas.ToPixel(rect.ToWorld(new(0, Far, 0)) + by) - middle) / Far;
        return new(right.X, right.Y, up.X, up.Y, middle.X, middle.Y);
    }
}
