namespace Game;

// Simulates taps. Like a finger, a tap hits the frontmost object at the button's position.
partial class AutomatedTest
{
    const string Tag = "[AutomatedUITapTester] ";

    static readonly Piece Dot = new("Dot", new Field(default, 999, Colour.White));

    public bool visualizeTap = true;
    public Vector2 debugDotSize = new(12, 12);
    public Colour debugColor = new(1, 0, 0, 1);

    /// <summary>
    /// The dot that marks the last tap. It is created again when needed, because it is destroyed together with its scene.
    /// </summary>
    public SceneObject? debugDot;

    public IEnumerator<Wait> TryTap(RectTransform? target)
    {
        if (!target.Exists())
        {
            Log.Warning(Tag + "The target rectangle is missing; the tap is skipped.");
            yield break;
        }
        var pixel = GetScreenPosition(target);
        if (visualizeTap)
            ShowDebugDot(target, pixel);
        yield return Wait.Until(StartRoutine(SimulateTap(target.Object, pixel)));
    }

    /// <summary>Returns the pixel in the middle of the target. The pivot isn't used, because it often lies on the very edge.</summary>
    public static Vector2 GetScreenPosition(RectTransform target) =>
        CanvasAbove(target)?.ToPixel(target.Middle) ?? PhoneFrame.ToPixel(target.Middle.AsVector2());

    public static IEnumerator<Wait> SimulateTap(SceneObject fallbackTarget, Vector2 screenPos)
    {
        List<SceneObject> hits = [];
        Pointer.HitAll(screenPos, hits);
        var target = hits.FirstOrDefault(fallbackTarget);
        var tap = new PointerEvent { Position = screenPos, PressPosition = screenPos, Hit = target };
        Pointer.Send<IPointerEnter>(target, handler => handler.PointerEnter(tap));
        Pointer.Send<IPointerDown>(target, handler => handler.PointerDown(tap));
        try
        {
            yield return Wait.NextFrame;
        }
        finally
        {
            // Releases the button even if the test is stopped at this moment. Otherwise, a button that repeats its action would never stop.
            Pointer.Send<IPointerUp>(target, handler => handler.PointerUp(tap));
        }
        Pointer.Send<IPointerClick>(target, handler => handler.PointerClick(tap));
        Pointer.Send<IPointerExit>(target, handler => handler.PointerExit(tap));
        Pointer.Selected = null;
    }

    protected override void Destroyed() => Destroy(debugDot);

    static Canvas? CanvasAbove(RectTransform target) => target.Object.GetInParents<Canvas>(inactive: true);

    void ShowDebugDot(RectTransform target, Vector2 pixel)
    {
        var canvas = CanvasAbove(target);
        if (canvas is null)
            Log.Warning(Tag + "Target has no Canvas; debug dot will use a temporary overlay.");
        // Uses the root canvas, so that the dot stays visible when the tap closes the screen.
        canvas = canvas?.Root ?? GetOrCreateOverlayCanvas();
        var dot = debugDot = debugDot.OrNull() ?? CreateDebugDot();
        dot.Transform.SetParent(canvas.Transform, keepWorldPlace: false);
        dot.Transform.Position = canvas.Mode == CanvasMode.World ? target.Middle : new(PhoneFrame.ToCanvas(pixel), 0);
        dot.SetActive(true);
    }

    SceneObject CreateDebugDot()
    {
        var dot = new SceneObject("DebugTapDot", null, isRect: true);
        dot.Rect.SizeDelta = debugDotSize;
        dot.Add<Image>(image => (image.Sprite, image.Colour, image.CatchesPointer) = (Dot, debugColor, false));
        return dot;
    }

    static Canvas GetOrCreateOverlayCanvas() =>
        Scenes.Find<Canvas>() is { Mode: CanvasMode.Overlay } first ? first : Ui.Canvas("DebugOverlayCanvas", 1000).Here.Object.Get<Canvas>()!;
}
