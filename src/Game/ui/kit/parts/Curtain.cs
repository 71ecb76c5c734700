namespace Game;

/// <summary>What the screens of the way in share. All of it moves in real time: the game often stands still behind them.</summary>
static class Curtain
{
    /// <summary>A wide window shows more than the phone frame.</summary>
    const float Beyond = 1500;

    static readonly Piece Sky = new("Night", new Field(default, 0, Colour.Hex(0x120c30), Colour.Hex(0x321c6c)));

    /// <summary>Covers the whole window.</summary>
    public static void Night(Ui ui) => ui.Shade(Sky).Fill(new(-Beyond, -Beyond, 0, 0));

    /// <summary>Gives it the tween that hides it. Nothing plays until somebody restarts that.</summary>
    public static void FadesAway(SceneObject screen, float seconds, float delay = 0)
    {
        screen.Add<CanvasGroup>();
        screen.Add<TweenComponent>(fade =>
        {
            (fade.target, fade.from, fade.to, fade.duration, fade.delay) = (TweenTarget.Fade, 1f, 0f, seconds, delay);
            (fade.clock, fade.playsWhenEnabled, fade.hidesAtEnd) = (TweenClock.Real, false, true);
        });
    }

    /// <summary>Three stones that swell one after the other.</summary>
    public static RectTransform Dots(Ui ui) => ui.Row(() =>
    {
        for (int i = 0; i < 3; i++)
        {
            float delay = i * .16f;
            ui.Picture(Signs.Diamond, 20, Theme.Gold, 1.4f).Object.Sways(TweenTarget.Scale, .55f, 1.1f, .4f, TweenClock.Real, delay);
        }
    }, gap: 4, name: "Dots").Tall(20);
}
