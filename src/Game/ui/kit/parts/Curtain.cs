namespace Game;

/// <summary>
/// Parts of screens that are shown while something loads. Their animations use real time, because game time may stand still meanwhile.
/// </summary>
static class Curtain
{
    /// <summary>Units by which the background extends beyond the phone frame, to fill a wide window.</summary>
    const float Beyond = 1500;

    static readonly Piece Sky = new("Night", new Field(default, 0, Colour.Hex(0x120c30), Colour.Hex(0x321c6c)));

    /// <summary>Adds a night sky that covers the whole window.</summary>
    public static void Night(Ui ui) => ui.Shade(Sky).Fill(new(-Beyond, -Beyond, 0, 0));

    /// <summary>Adds a tween that fades out a screen and then deactivates it. The tween doesn't play until code starts it.</summary>
    public static void FadesAway(SceneObject screen, float seconds, float delay = 0)
    {
        screen.Add<CanvasGroup>();
        screen.Add<TweenComponent>(fade =>
        {
            (fade.target, fade.from, fade.to, fade.duration, fade.delay) = (TweenTarget.Fade, 1f, 0f, seconds, delay);
            (fade.clock, fade.playsWhenEnabled, fade.hidesAtEnd) = (TweenClock.Real, false, true);
        });
    }

    /// <summary>Adds the loading indicator: three gems that grow and shrink one after the other.</summary>
    public static RectTransform Dots(Ui ui) => ui.Row(() =>
    {
        for (int i = 0; i < 3; i++)
        {
            float delay = i * .16f;
            ui.Picture(Signs.Diamond, 20, Theme.Gold, 1.4f).Object.Sways(TweenTarget.Scale, .55f, 1.1f, .4f, TweenClock.Real, delay);
        }
    }, gap: 4, name: "Dots").Tall(20);
}
