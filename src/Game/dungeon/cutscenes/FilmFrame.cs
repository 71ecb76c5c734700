namespace Game;

/// <summary>The frame of a cut-scene: black bars, captions and fades to black. All of them run in real time.</summary>
public sealed class FilmFrame : Component
{
    const float BarHeight = 70;

    /// <summary>A black field that also covers the sides of a wide window.</summary>
    static readonly Piece Black = new("Black", new Field(new(-1200, -1200, 0, 0), 0, Colour.Hex(0x05030a)));

    /// <summary>A dark, soft field behind the caption, which keeps the words readable in front of bright things.</summary>
    static readonly Piece Haze = new("Haze", new Field(default, 26, Colour.Hex(0x05030a, .6f)) { Softness = 36 });

    public RectTransform upperBar, lowerBar;
    public Image dark;
    public CanvasGroup caption;
    public CustomLocalizedText title, line;

    Tween? _bars, _fade, _words;

    /// <summary>Builds the frame. It lies in front of the fight's controls, but behind the pause menu.</summary>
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

    /// <summary>Fades a black field in front of the whole screen from one opacity to another: 0 is clear, 1 is black.</summary>
    public void Fade(float from, float to, float seconds)
    {
        _fade?.Kill();
        _fade = Real(Tweens.To(() => from, cover => (dark.Opacity, dark.IsEnabled) = (cover, cover > 0), to, seconds).From(from))
            .With(Ease.InOutSine);
    }

    /// <summary>Shows a caption. The colour is used for the heading or, without a heading, for the words.</summary>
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
