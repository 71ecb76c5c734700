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

    readonly PriorityQueue<(Vector2? tap, string picture), double> _plan = new();

    public void Tap(Vector2 pixel, double time) => _plan.Enqueue((pixel, ""), time);

    public void Picture(string file, double time) => _plan.Enqueue((null, file), time);

    public void Run(Window window)
    {
        var draw = World.Draw;
        for (int frame = 0; _plan.TryPeek(out var next, out double time) && !World.WantsToQuit; frame++)
        {
            bool isDue = Clock.RealTime + Step >= time;
            if (next.tap is { } pixel)
                Input.Feed(pixel, held: isDue);
            bool isSeen = next.tap is null && Clock.RealTime + Step * Settling >= time || frame % Rarely == 0;
            World.Draw = isSeen ? draw : null;
            Window.Step(Step);
            if (isDue)
            {
                _plan.Dequeue();
                if (next.tap is null)
                    Save(next.picture);
                else
                    Input.Feed(Input.Pointer, held: false);
            }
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
            throw new IOException($"The picture {file} could not be written.");
    }
}
