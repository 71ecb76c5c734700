using System.Globalization;

namespace Game;

/// <summary>Generates one dungeon after the other, and counts in how many of them the party can walk to the boss.</summary>
public sealed class NavmeshPathTester : Component
{
    public static float testCount, successfulCount, failCount;
    public static DateTime testStartTime;

    public static string Report => string.Create(CultureInfo.InvariantCulture,
        $"Test Count : {testCount}\nSuccess Count : {successfulCount}\nFail Count : {failCount}\n"
        + $"Fail Percentage : {failCount / MathF.Max(testCount, 1) * 100:0.0###}%\n"
        + $"Test Time : {Readout.TimeSince(testCount == 0 ? Clock.Now : testStartTime)}");

    public static void ResetCounters() => testCount = successfulCount = failCount = 0;

    public void StartTest()
    {
        if (testCount++ == 0)
            testStartTime = Clock.Now;
        if (Scenes.Find<DungeonGeneratorCustom>()!.CanWalkToBoss())
            Succesfull();
        else
            Unsuccessful();
    }

    public void Succesfull()
    {
        CustomDebug.Log("Path calculated ");
        successfulCount++;
        EventManager.ClearAndRegenerateDungeon();
    }

    public void Unsuccessful()
    {
        CustomDebug.LogError("Path cant be calculated");
        failCount++;
        if (DebugOptions.Current.StopTestingWhenNavmeshFails)
            ShowWholeLayout();
        else
            EventManager.ClearAndRegenerateDungeon();
    }

    protected override void Started()
    {
        // No fight begins in this test, so nothing else closes the loading screen.
        EventManager.CloseLoadingPanel();
        Readout.Show(this, static () => Report);
    }

    /// <summary>
    /// Moves the camera so far away that it shows the whole dungeon, because this test has no heroes whom the camera could follow.
    /// </summary>
    static void ShowWholeLayout()
    {
        var cells = DungeonPlan.Current!.Tiles
            .SelectMany(static tile => tile.Cells).Select(static cell => At(cell.x, 0, cell.z)).ToList();
        var middle = (cells.Aggregate(Vector3.Min) + cells.Aggregate(Vector3.Max)) / 2;
        var eye = Camera.Main!;
        (eye.Get<CameraBrain>()!.IsEnabled, eye.Far, eye.Transform.Rotation) = (false, 500, LookRotation(-CameraInGame.ToCamera));
        float distance = 20;
        do
            eye.Transform.Position = middle + CameraInGame.ToCamera * (distance += 10);
        while (cells.Exists(cell => eye.WorldToViewport(cell) is not { X: > 0 and < 1, Y: > 0 and < 1 }));
        var sun = Scenes.Find<Sunlight>()!;
        sun.Mood = sun.Mood with { FogFrom = eye.Far, FogTo = eye.Far + 1 };
    }
}
