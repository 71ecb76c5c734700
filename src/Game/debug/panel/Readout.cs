namespace Game;

/// <summary>Shows the counters of a running test in the upper left corner, above the game. Taps go through to the game.</summary>
public sealed class Readout : Component
{
    /// <summary>Real seconds between two updates.</summary>
    const float Interval = .25f;

    public static readonly Piece Plate = new("Plate", new Field(default, 6, Theme.Ink.Cover(.72f)));

    public Label label;

    Func<string> _text;

    /// <summary>Shows a text until the owner's object is destroyed. The function is called for each update.</summary>
    public static void Show(Component owner, Func<string> text)
    {
        var ui = Ui.Canvas("Readout", CanvasOrder.Readouts, owner.Transform);
        ui.Here.Object.Get<Canvas>()!.CatchesPointer = false;
        Label label = null!;
        var plate = ui.Panel(() => label = ui.Label("", Text.Label.Of(Theme.White), Anchor.UpperLeft), Plate).At(0, 0, PhoneFrame.Width, 0);
        plate.Object.Add<FitToContent>(static fit => fit.Width = true);
        plate.Object.Add<Readout>(readout => (readout.label, readout._text) = (label, text));
    }

    /// <summary>Returns the time since the start as a text. The start must come from <see cref="Clock.Now"/>.</summary>
    public static string TimeSince(DateTime start) =>
        MyTools.Instance.GetTimeStringFromTimespan(Clock.Now - start, withoutSize: true, getFullNames: false);

    protected override void Started() => StartRoutine(Refresh());

    IEnumerator<Wait> Refresh()
    {
        while (true)
        {
            label.Text = _text();
            yield return Wait.Real(Interval);
        }
    }
}
