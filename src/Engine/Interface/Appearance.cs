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

    /// <summary>An opacity that nobody can tell from none.</summary>
    const float Invisible = .002f;

    sealed class Sheet
    {
        public int Order;
        public readonly List<Appearance> Items = [];
    }

    /// <summary>What a thing takes over from its parents.</summary>
    record struct State(Canvas Root, Area Clip)
    {
        public float Alpha = 1, Dim, Sink;

        /// <summary>How far the controls above it have swayed and sunk, in units.</summary>
        public Vector2 Shift;

        public bool Interactable = true;

        /// <summary>Whether the pointer is caught here: the nearest canvas decides, and all groups above.</summary>
        public bool CanvasCatches = true, GroupsCatch = true;

        /// <summary>None without a mask.</summary>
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
                Visit(canvas.Object.Rect, new(canvas, Everywhere), NewSheet(canvas.SortingOrder), isSheetRoot: true);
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

    /// <summary>Adds a thing to a sheet, and then all below it.</summary>
    /// <param name="isSheetRoot">The sheet was made for the canvas of this very thing.</param>
    static void Visit(RectTransform rect, State state, Sheet sheet, bool isSheetRoot = false)
    {
        var fromParents = state;
        RectMask? mask = null;
        bool isControl = false;
        foreach (var component in rect.Object.Components)
        {
            switch (component)
            {
                case Canvas canvas:
                    if (!canvas.IsEnabled)
                        return;
                    if (canvas.OverrideSorting && !isSheetRoot)
                    {
                        // It begins again on a sheet of its own, and no mask of its parents reaches there.
                        Visit(rect, fromParents with { Clip = Everywhere }, NewSheet(canvas.SortingOrder), isSheetRoot: true);
                        return;
                    }
                    state.CanvasCatches = canvas.CatchesPointer;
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
                    isControl = true;
                    if (control.LooksDim && !(control.Interactable && state.Interactable))
                        state.Dim = 1;
                    state.Sink = control.Sink;
                    state.Shift += new Vector2(control.Sway, 0);
                    break;
            }
        }
        if (state.Alpha <= Invisible)
            return;

        Matrix3x2? place = null;
        foreach (var component in rect.Object.Components)
        {
            if (component is not Graphic { IsEnabled: true, IsDestroyed: false } graphic)
                continue;
            bool catches = state.CanvasCatches && state.GroupsCatch && graphic.CatchesPointer;
            if (_onlyTouchable && !catches)
                continue;
            place ??= PlaceOf(rect, state);
            sheet.Items.Add(new(graphic, place.Value, state.Clip, state.Alpha, state.Dim, state.Sink, catches, state.Scrolled ?? 0));
        }

        // The rest is only for what lies below.
        if (mask is not null)
            state.Clip = state.Clip.Overlap(rect.Area.Grow(mask.Overhang).Through(place ?? PlaceOf(rect, state)));
        if (isControl)
        {
            // Its own plate sinks into its frame when it is drawn; what lies on the plate goes down as a whole.
            state.Shift -= new Vector2(0, state.Sink * SinkDepth);
            state.Sink = 0;
        }
        // The outermost mask counts: those of a card scroll with their list.
        bool isOutermostMask = mask is not null && state.Scrolled is null;
        for (int i = 0; i < rect.ChildCount; i++)
        {
            if (rect.GetChild(i) is not RectTransform child || !child.Object.ActiveSelf)
                continue;
            if (isOutermostMask)
                state.Scrolled = state.Root.ToPixel(child.ToWorld(default)).Y;
            Visit(child, state, sheet);
        }
    }

    /// <summary>The rectangle's place in window pixels, y down. Three points tell it, whatever the canvas stands in.</summary>
    static Matrix3x2 PlaceOf(RectTransform rect, in State state)
    {
        const float Far = 100;
        var canvas = state.Root;
        var shift = new Vector3(state.Shift, 0);
        Vector2 middle = canvas.ToPixel(rect.ToWorld(default) + shift);
        Vector2 right = (canvas.ToPixel(rect.ToWorld(new(Far, 0, 0)) + shift) - middle) / Far;
        Vector2 up = (canvas.ToPixel(rect.ToWorld(new(0, Far, 0)) + shift) - middle) / Far;
        return new(right.X, right.Y, up.X, up.Y, middle.X, middle.Y);
    }
}
