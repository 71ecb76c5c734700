using System.Diagnostics;
using Game;
using Raylib_cs;

namespace Desktop.Tests;

public sealed class ClickTests
{
    const int Clicks = 20;

    /// <summary>Real clicks of no length, through the X server into the real window.</summary>
    [WindowFact]
    public void AClickThatIsOverWithinAFrameIsHeard()
    {
        if (!OperatingSystem.IsLinux())
            return;
        using var world = World.Start();
        using var window = new Window("Clicks", (360, 640));
        int heard = 0;
        Ui.Canvas("Canvas").Button("Here", () => heard++).Fill();
        Raylib.SetWindowPosition(0, 0);
        new SceneObject("Player").Add<Player>();
        window.Run();
        Assert.Equal(Clicks, heard);
    }

    /// <summary>Clicks while the game is busy with a frame, so that press and release are both over when it listens again.</summary>
    sealed class Player : Component
    {
        protected override void Started() => StartRoutine(Play());

        static IEnumerator<Wait> Play()
        {
            yield return Wait.Real(.3f);
            for (int i = 0; i < Clicks; i++)
            {
                using (var hand = Process.Start("xdotool", "mousemove 180 320 click --delay 1 1"))
                    hand.WaitForExit();
                // Frames, not seconds: a press takes one and its release another, however slow the machine is.
                for (int frame = 0; frame < 4; frame++)
                    yield return Wait.NextFrame;
            }
            yield return Wait.Real(.2f);
            World.WantsToQuit = true;
        }
    }
}
