namespace Engine;

/// <summary>A visible graphic, with everything that depends on its parents, such as its place, opacity and mask.</summary>
/// <param name="Scrolled">
/// Vertical position, in window pixels, of the content of the outermost mask around the graphic. 0 if there is no mask.
/// </param>
public readonly record struct Appearance(
    Graphic Graphic, Matrix3x2 ToPixel, Area Clip, float Alpha, float Dim, float Sink, bool CatchesPointer, float Scrolled);

/// <summary>
/// Collects all visible graphics of the interface, from back to front. The window draws them in this order, and the pointer searches them
/// backwards.
/// </summary>
public static class Appearances
{
    /// <summary>Units by which a pressed button sinks.</summary>
    public const float SinkDepth = 3;

    /// <summary>
    /// Largest opacity that counts as invisible. A graphic is left out if the groups around it give it this opacity or less.
    /// </summary>
    const float Invisible = .002f;

    sealed class Sheet
    {
        public int Order;
        public readonly List<Appearance> Items = [];
    }

    /// <summary>What an object inherits from its parents.</summary>
    record struct State(Canvas Root, Area Clip)
    {
        public float Alpha = 1, Dim, Sink;

        /// <summary>Offset in units, caused by controls that shake or are pressed.</summary>
        public Vector2 Shift;

        public bool Interactable = true;

        /// <summary>Whether the nearest canvas lets the pointer find its graphics.</summary>
        public bool CanvasCatches = true;

        /// <summary>Whether all groups that contain the object let the pointer find its graphics.</summary>
        public bool GroupsCatch = true;

        /// <summary>Vertical position of the content of the outermost mask, in window pixels. Null if there is no mask.</summary>
        public float? Scrolled;
    }

    static readonly List<Sheet> Sheets = [], Spare = [];
    static readonly Area Everywhere = new(-1e6f, -1e6f, 2e6f, 2e6f);
    static bool _onlyTouchable;

    /// <summary>Fills the caller's list with all visible graphics.</summary>
    /// <param name="onlyTouchable">If true, leaves out all graphics that the pointer ignores.</param>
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
            // Empties the sheet. Otherwise, it would keep an ended scene in memory until its next use.
            sheet.Items.Clear();
        }
        Spare.AddRange(Sheets);
    }

    /// <summary>Sorts the sheets by their sorting order. Sheets with the same number keep the order in which they were added.</summary>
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

    /// <summary>Adds the graphics of an object to a sheet, then those of its children.</summary>
    /// <param name="isSheetRoot">Whether the sheet was made for the canvas on this object.</param>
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
                        // A canvas with its own sorting order gets a new sheet, where the masks of its parents don't apply.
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

        // From here on, changes to the state only affect the children.
        if (mask is not null)
            state.Clip = state.Clip.Overlap(rect.Area.Grow(mask.Overhang).Through(place ?? PlaceOf(rect, state)));
        if (isControl)
        {
            // The control's own graphics sink when they are drawn. The children are simply moved down by the same distance.
            state.Shift -= new Vector2(0, state.Sink * SinkDepth);
            state.Sink = 0;
        }
        // Only the content of the outermost mask counts as scrolled, because inner masks, such as those of cards, move with it.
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

    /// <summary>
    /// Returns the matrix that converts positions in the rectangle to window pixels, y down. Calculated from three points, which also works
    /// for a canvas in the world.
    /// </summary>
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
