using Game;
using Raylib_cs;

namespace Desktop;

/// <summary>
/// Plays the real game without a player, as fast as the machine can: taps and takes screenshots at given times, then ends. Every frame
/// lasts a sixtieth of a second in the game, however long the machine needs for it.
/// </summary>
sealed class Rehearsal
{
    const double Step = 1 / 60.0;

    /// <summary>
    /// Number of frames that are drawn for each screenshot, which shows the last of them. Some things need a few frames to settle.
    /// </summary>
    const int Settling = 5;

    /// <summary>Number of frames of which only one is drawn, to save time. Frames for screenshots are always drawn.</summary>
    const int Rarely = 20;

    /// <param name="Tap">
    /// Returns the pixel to tap when the time has come, or null to tap nothing. The function itself is null for a screenshot.
    /// </param>
    readonly record struct PlannedAction(double Time, Func<Vector2?>? Tap, string Picture = "");

    readonly List<PlannedAction> _plan = [];
    int _frame;

    public void Tap(Vector2 pixel, double time) => _plan.Add(new(time, () => pixel));

    /// <summary>Plans a tap on something that is found when the time has come.</summary>
    /// <param name="what">
    /// Name or text of a control, or name of an object in the world. "Guide" taps what the tutorial asks for at that time, if anything.
    /// </param>
    public void Tap(string what, double time) => _plan.Add(new(time, () => what == "Guide"
        ? TutorialPanel.Current?.WantedTap
        : Hand.Reach(what) ?? throw new RefusedException(
            $"Nothing that is called or reads \"{what}\" can be pressed after {time} s. Shown: {string.Join(", ", Hand.Texts())}")));

    public void Picture(string file, double time) => _plan.Add(new(time, null, file));

    public void Run(Window window)
    {
        var draw = World.Draw;
        foreach (var (time, tap, picture) in _plan.OrderBy(static action => action.Time))
        {
            while (Clock.RealTime + Step < time && !World.WantsToQuit)
                Play(isSeen: tap is null && Clock.RealTime + Step * Settling >= time);
            if (World.WantsToQuit)
                return;
            if (tap is null)
            {
                Play(isSeen: true, picture);
                continue;
            }
            if (tap() is not { } pixel)
                continue;
            Hand.Look();
            Input.Feed(pixel, held: true);
            Input.Feed(pixel, held: false);
            Play(isSeen: false);
            Play(isSeen: false);
        }

        void Play(bool isSeen, string? picture = null)
        {
            isSeen |= _frame++ % Rarely == 0;
            World.Draw = isSeen ? draw : null;
            Window.Step(Step);
            if (picture is not null)
                Save(picture);
            if (isSeen)
                window.Show();
        }
    }

    static void Save(string file)
    {
        Rlgl.DrawRenderBatchActive();
        var picture = Raylib.LoadImageFromScreen();
        bool isSaved = Raylib.ExportImage(picture, Path.GetFullPath(file));
        Raylib.UnloadImage(picture);
        if (!isSaved)
            throw new RefusedException($"The picture {file} could not be written.");
    }
}
