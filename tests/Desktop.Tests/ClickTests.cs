using Game;
using Raylib_cs;
using Tests;

namespace Desktop.Tests;

/// <summary>Tests clicks that are shorter than a frame. They go through the X server to a real window.</summary>
public sealed class ClickTests
{
    const string Click = " click --delay 1 1", Upper = " mousemove 180 100", Lower = " mousemove 180 500";

    [WindowFact]
    public void AClickThatIsOverWithinAFrameIsHeard()
    {
        if (!OperatingSystem.IsLinux())
            return;
        foreach (bool overhearsButtons in (bool[])[true, false])
            Assert.Equal(new string('U', 20), Play(overhearsButtons, [.. Enumerable.Repeat(Upper + Click, 20)]));
    }

    [WindowFact]
    public void SeveralClicksWithinAFrameEachCountWhereTheyWereMade()
    {
        if (!OperatingSystem.IsLinux())
            return;
        Assert.Equal("UU" + "LU" + "LL" + "U", Play(overhearsButtons: true,
            Upper + Click + Click,
            Lower + Click + Upper + Click + Lower + " click --delay 1 3 click --delay 1 4",
            Click + " mousedown 1",
            "mouseup 1" + Upper + Click));
    }

    /// <summary>
    /// Runs xdotool with these arguments, one after the other, in a window with two buttons. Returns the first letters of the buttons that
    /// were clicked: "Upper" fills the upper half of the window, "Lower" the lower half.
    /// </summary>
    static string Play(bool overhearsButtons, params string[] commands)
    {
        using var world = World.Start();
        using var window = new Window("Clicks", (360, 640), overhearsButtons);
        string heard = "";
        var ui = Ui.Canvas("Canvas");
        ui.Button("Upper", () => heard += "U").Top(350);
        ui.Button("Lower", () => heard += "L").Bottom(350);
        Raylib.SetWindowPosition(0, 0);
        new SceneObject("Player").Add<Player>(player => player.Commands = commands);
        window.Run();
        return heard;
    }

    /// <summary>Runs xdotool in the middle of a frame. The frame waits for it, so all its clicks are over before the next frame.</summary>
    sealed class Player : Component
    {
        public string[] Commands { get; set; } = [];

        protected override void Started() => StartRoutine(Play());

        IEnumerator<Wait> Play()
        {
            yield return Wait.Real(.3f);
            foreach (string command in Commands)
            {
                StartedProgram.Run("xdotool", command);
                // Each press and each release needs a frame of its own, so wait for frames. Seconds would be too short on a slow machine.
                for (int frame = 0; frame < 6; frame++)
                    yield return Wait.NextFrame;
            }
            World.WantsToQuit = true;
        }
    }
}
