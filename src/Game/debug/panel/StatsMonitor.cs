using System.Globalization;

namespace Game;

/// <summary>
/// Shows the frame rate and the memory at the left edge of the screen. Each bar stands for the longest frame in a quarter of a second.
/// </summary>
public sealed class StatsMonitor : Component
{
    public const string Address = "tools/Stats Monitor";

    const int Bars = 30;
    const float Interval = .25f, GraphHeight = 26;

    /// <summary>Frame time whose bar fills the whole height of the graph, in seconds.</summary>
    const float Longest = .05f;

    /// <summary>Frame time below which a bar is green, in seconds.</summary>
    const float Good = 1 / 55f;

    /// <summary>Frame time from which on a bar is red, in seconds.</summary>
    const float Bearable = 1 / 28f;

    public static readonly Template Template = new("Stats Monitor", static made =>
    {
        var ui = Ui.Canvas("Canvas", CanvasOrder.Readouts, made.Transform);
        ui.Here.Object.Get<Canvas>()!.CatchesPointer = false;
        made.Add<StatsMonitor>(monitor => ui.Box("Monitor", () =>
        {
            ui.Shade(Readout.Plate);
            monitor.frames = ui.Label("", Text.Value.Sized(16), Anchor.MiddleLeft).Top(18, down: 4, aside: 7);
            monitor.memory = ui.Label("", Text.Small, Anchor.UpperLeft).Top(28, down: 54, aside: 7);
            for (int i = 0; i < Bars; i++)
                monitor.bars.Add(ui.Picture(null).At(Anchor.LowerLeft, 7 + i * 4, 36, 3, 0));
        }).At(0, 132, 14 + Bars * 4, 86));
    });

    public Label frames, memory;
    public List<Image> bars = [];

    int _count;
    float _seconds, _worst;

    protected override void Frame()
    {
        (_count, _seconds, _worst) = (_count + 1, _seconds + Clock.RealDelta, MathF.Max(_worst, Clock.RealDelta));
        if (_seconds < Interval)
            return;
        frames.Text = string.Create(CultureInfo.InvariantCulture, $"{_count / _seconds:0} FPS  {_seconds / _count * 1000:0.0} ms");
        memory.Text = $"Heap {GC.GetTotalMemory(false) >> 20} MB\nProcess {Environment.WorkingSet >> 20} MB";
        for (int i = 1; i < Bars; i++)
            Show(bars[i - 1], bars[i].Rect.Height, bars[i].Colour);
        var colour = _worst < Good ? Theme.Health : _worst < Bearable ? Theme.Wounded : Theme.Foe;
        Show(bars[^1], MathF.Min(_worst / Longest, 1) * GraphHeight, colour);
        (_count, _seconds, _worst) = (0, 0, 0);
    }

    static void Show(Image bar, float height, Colour colour)
    {
        bar.Rect.SetSize(1, height);
        bar.Colour = colour;
    }
}
