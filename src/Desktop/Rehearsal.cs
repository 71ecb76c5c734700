using Game;
using Raylib_cs;

namespace Desktop;

/// <summary>
/// Plays the real game by itself: taps and pictures at given moments, as fast as the machine can, then the end.
/// Time runs in steps of a sixtieth, so the same seed gives the same picture.
/// </summary>
sealed class Rehearsal
{
    const double Step = 1 / 60.0;

    /// <summary>Frames drawn before a picture, for whatever needs a few to settle. The others are mostly left undrawn, to save time.</summary>
    const int Settling = 5, Rarely = 20;

    /// <param name="Tap">Answers the pixel when the moment has come, if there is one. None for a picture.</param>
    readonly record struct Deed(double Time, Func<Vector2?>? Tap, string Picture = "");

    readonly List<Deed> _plan = [];
    int _frame;

    public void Tap(Vector2 pixel, double time) => _plan.Add(new(time, () => pixel));

    /// <param name="what">The words on a control, or the name of its object; or "Guide" for whatever a tutorial asks for, if one does.</param>
    public void Tap(string what, double time) => _plan.Add(new(time, () => what == "Guide"
        ? TutorialPanel.Current?.WantedTap
        : Hand.Reach(what) ?? throw new RefusedException(
            $"Nothing that is called or reads \"{what}\" can be pressed after {time} s. Shown: {string.Join(", ", Hand.Texts())}")));

    public void Picture(string file, double time) => _plan.Add(new(time, null, file));

    public void Run(Window window)
    {
        var draw = World.Draw;
        foreach (var (time, tap, picture) in _plan.OrderBy(static deed => deed.Time))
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
