namespace Game;

/// <summary>The bubble above a button that was pressed for nothing, which says why. It goes by itself, and with its screen.</summary>
public sealed class Excuse : Component
{
    const float Stays = 1.8f, Height = 30, Tip = 7;

    static readonly Colour Red = Theme.Danger.Shade(.8f);
    static readonly Piece Field = Pieces.Tag(Red);

    public Label words;

    public static void Show(Component on, LocalizedString why)
    {
        Destroy(Scenes.Find<Excuse>()?.Object);
        // Not below the button itself: it is dim, and a list would cut the bubble off.
        var screen = on.Transform.Parent!.Object.GetInParents<Canvas>()!.Object.Rect;
        var rect = on.Object.Rect;
        var top = screen.ToLocal(rect.ToWorld(new(rect.Area.Middle.X, rect.Area.Y + rect.Height, 0)));
        var ui = new Ui(screen);
        ui.Part<Excuse>("Excuse", excuse => excuse.Lay(ui, why, new Vector2(top.X, top.Y) - screen.Area.Middle));
    }

    protected override void Enabled() => StartRoutine(Go());

    protected override void Disabled() => Destroy(Object);

    /// <param name="place">Of its tip, from the middle of the screen.</param>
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

    IEnumerator<Wait> Go()
    {
        yield return Wait.Real(Stays);
        Object.SetActive(false);
    }
}

public static class Excuses
{
    /// <param name="why">Is asked when the button is pressed while it is dead. None: it only shakes.</param>
    public static T SaysWhy<T>(this T control, Func<LocalizedString?> why) where T : Selectable
    {
        control.Refused.Bind(() =>
        {
            if (why() is { } words)
                Excuse.Show(control, words);
        });
        return control;
    }

    /// <param name="why">Entry of the UI table.</param>
    /// <param name="holds">Whether that is the reason now. None: it always is.</param>
    public static T SaysWhy<T>(this T control, string why, Func<bool>? holds = null) where T : Selectable =>
        control.SaysWhy(() => holds?.Invoke() != false ? new LocalizedString(LocalizationTable.UI, why) : null);

    /// <summary>For a control that is dead until the server has told the time.</summary>
    public static T WaitsForTheTime<T>(this T control) where T : Selectable =>
        control.SaysWhy("TimeIsUnknown", static () => !ServerTimeManager.Instance.IsKnown);
}
