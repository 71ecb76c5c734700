namespace Game;

/// <summary>
/// A bubble with a short explanation above a control, for example why the control is disabled. Disappears after a moment, or with its
/// screen.
/// </summary>
public sealed class Excuse : Component
{
    const float VisibleSeconds = 1.8f, Height = 30, Tip = 7;

    static readonly Colour Red = Theme.Danger.Shade(.8f);
    static readonly Piece Field = Pieces.Tag(Red);

    public Label words;

    public static void Show(Component on, LocalizedString why)
    {
        Destroy(Scenes.Find<Excuse>()?.Object);
        // The bubble is a child of the screen, because a disabled control could dim it and a list could cut it off.
        var screen = on.Transform.Parent!.Object.GetInParents<Canvas>()!.Object.Rect;
        var rect = on.Object.Rect;
        var top = screen.ToLocal(rect.ToWorld(new(rect.Area.Middle.X, rect.Area.Y + rect.Height, 0)));
        var ui = new Ui(screen);
        ui.Part<Excuse>("Excuse", excuse => excuse.Lay(ui, why, new Vector2(top.X, top.Y) - screen.Area.Middle));
    }

    protected override void Enabled() => StartRoutine(HideLater());

    protected override void Disabled() => Destroy(Object);

    /// <param name="place">Position of the bubble's tip, relative to the middle of the screen.</param>
    void Lay(Ui ui, LocalizedString why, Vector2 place)
    {
        const float Widest = PhoneFrame.Width - 2 * Theme.Margin;
        this.At(Anchor.MiddleCenter, 0, 0, 0, 0).Object.Rect.AnchoredPosition = place;
        var bubble = ui.Box("Bubble", () =>
        {
            ui.Layer(Field, "Field");
            words = ui.Label("", Text.Value.Sized(16)).Fill(new(6, 6, 0, 0));
        });
        words.Say(() => why.ToString());
        float width = MathF.Min(Widest, words.PreferredSize.X + 24), room = (Widest - width) / 2;
        bubble.At(Anchor.LowerCenter, Math.Clamp(place.X, -room, room) - place.X, Tip, width, Height);
        ui.Picture(Signs.Pointer, colour: Red.Shade(.86f)).At(Anchor.LowerCenter, 0, -2, 16, 13);
        Object.Pops(from: .5f, seconds: .18f, clock: TweenClock.Real);
    }

    IEnumerator<Wait> HideLater()
    {
        yield return Wait.Real(VisibleSeconds);
        Object.SetActive(false);
    }
}

public static class Excuses
{
    /// <param name="why">Called when the disabled control is pressed. Returns the reason, or null to show none.</param>
    public static T SaysWhy<T>(this T control, Func<LocalizedString?> why) where T : Selectable
    {
        control.Refused.Bind(() =>
        {
            if (why() is { } words)
                Excuse.Show(control, words);
        });
        return control;
    }

    /// <param name="why">Key of the reason in the UI table.</param>
    /// <param name="holds">Returns whether the reason applies at the moment. If null, the reason always applies.</param>
    public static T SaysWhy<T>(this T control, string why, Func<bool>? holds = null) where T : Selectable =>
        control.SaysWhy(() => holds?.Invoke() != false ? new LocalizedString(LocalizationTable.UI, why) : null);

    /// <summary>If the disabled control is pressed while the server's time is unknown, explains that the control needs this time.</summary>
    public static T WaitsForTheTime<T>(this T control) where T : Selectable =>
        control.SaysWhy("TimeIsUnknown", static () => !ServerTimeManager.Instance.IsKnown);
}
