namespace Game;

/// <summary>The counters of a running test, in the upper left corner above the game. Taps go through it.</summary>
public sealed class Readout : Component
{
    /// <summary>Real seconds.</summary>
    const float Interval = .25f;

    public static readonly Piece Plate = new("Plate", new Field(default, 6, Theme.Ink.Cover(.72f)));

    public Label label;

    Func<string> _text;

    /// <summary>It goes with its owner.</summary>
    public static void Show(Component owner, Func<string> text)
    {
        var ui = Ui.Canvas("Readout", CanvasOrder.Readouts, owner.Transform);
        ui.Here.Object.Get<Canvas>()!.CatchesPointer = false;
        Label label = null!;
        var plate = ui.Panel(() => label = ui.Label("", Text.Label.Of(Theme.White), Anchor.UpperLeft), Plate).At(0, 0, PhoneFrame.Width, 0);
        plate.Object.Add<FitToContent>(static fit => fit.Width = true);
        plate.Object.Add<Readout>(readout => (readout.label, readout._text) = (label, text));
    }

    /// <summary>By the device's clock.</summary>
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
