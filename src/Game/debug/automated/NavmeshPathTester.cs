using System.Globalization;

namespace Game;

/// <summary>Has one dungeon generated after the other, and counts those in which the party could walk to the boss.</summary>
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
        // No fight will ever begin, and nothing else would lift the curtain.
        EventManager.CloseLoadingPanel();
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

    /// <summary>When the test stops, the layout stays to be looked at.</summary>
    public void Unsuccessful()
    {
        CustomDebug.LogError("Path cant be calculated");
        failCount++;
        if (!DebugOptions.Current.StopTestingWhenNavmeshFails)
            EventManager.ClearAndRegenerateDungeon();
    }

    protected override void Started() => Readout.Show(this, static () => Report);
}
