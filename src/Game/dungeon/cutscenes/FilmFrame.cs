namespace Game;

/// <summary>What makes a film of the picture: black bars, a line of words, and the dark between two scenes. All of it runs in real time.</summary>
public sealed class FilmFrame : Component
{
    const float BarHeight = 70;

    /// <summary>Reaches over the sides of a wide window.</summary>
    static readonly Piece Black = new("Black", new Field(new(-1200, -1200, 0, 0), 0, Colour.Hex(0x05030a)));

    /// <summary>Keeps the words off whatever shines behind them.</summary>
    static readonly Piece Haze = new("Haze", new Field(default, 26, Colour.Hex(0x05030a, .6f)) { Softness = 36 });

    public RectTransform upperBar, lowerBar;
    public Image dark;
    public CanvasGroup caption;
    public CustomLocalizedText title, line;

    Tween? _bars, _fade, _words;

    /// <summary>In front of the run's own canvas, behind whatever covers a whole scene.</summary>
    public static FilmFrame Build(Ui ui) => ui.Screen<FilmFrame>("Film Frame", frame =>
    {
        frame.Get<Canvas>()!.CatchesPointer = false;
        frame.upperBar = ui.Layer(Black, "Upper Bar").Top(0).Rect;
        frame.lowerBar = ui.Layer(Black, "Lower Bar").Bottom(0).Rect;
        frame.dark = ui.Layer(Black, "Dark");
        frame.dark.IsEnabled = false;
        frame.caption = ui.Box("Caption", () =>
        {
            ui.Layer(Haze, "Haze").Fill(new(30, 30, 14, 24));
            frame.title = ui.Localized(Text.Title.Sized(42)).Named("Title").Top(44);
            frame.line = ui.Localized(Text.Heading.Sized(20).Of(Theme.Cream), alignment: Anchor.UpperCenter).Named("Line").Bottom(44);
            frame.line.tmpUi!.Wraps = true;
        }).Bottom(90, up: 100, aside: 24).Object.Add<CanvasGroup>(static group => group.Opacity = 0);
    });

    public void Open() => MoveBars(BarHeight);

    public void Close() => MoveBars(0);

    /// <summary>1 is black.</summary>
    public void Fade(float from, float to, float seconds)
    {
        _fade?.Kill();
        _fade = Real(Tweens.To(() => from, cover => (dark.Opacity, dark.IsEnabled) = (cover, cover > 0), to, seconds).From(from))
            .With(Ease.InOutSine);
    }

    /// <summary>The colour is that of the title, or without one of the line.</summary>
    public void Say(LocalizedString? heading, LocalizedString words, Colour colour, float seconds)
    {
        const float Fades = .25f;
        title.Object.SetActive(heading is not null);
        if (heading is var (table, key))
            title.Apply(table, key);
        line.Apply(words.Table, words.Key);
        (title.tmpUi!.Colour, line.tmpUi!.Colour) = (colour, heading is null ? colour : Theme.Cream);
        _words?.Kill();
        _words = Real(Tweens.To(() => 0f, time =>
        {
            caption.Opacity = Math.Min(1, Math.Min(time, seconds - time) / Fades);
            title.Transform.LocalScale = new(1 + .35f * (1 - Ease.OutCubic.At(Math.Min(1, time / .4f))));
        }, seconds, seconds)).With(Ease.Linear);
    }

    void MoveBars(float height)
    {
        _bars?.Kill();
        _bars = Real(Tweens.To(() => upperBar.Height, now => upperBar.SizeDelta = lowerBar.SizeDelta = new(0, now), height, .35f));
    }

    Tween Real(Tween tween) => tween.On(TweenClock.Real).LivesWith(this);
}
