namespace Game;

/// <summary>Has one dungeon generated after the other, and counts those in which the party could walk to the boss.</summary>
public sealed class NavmeshPathTester : Component
{
    public static float testCount, successfulCount, failCount;
    public static DateTime testStartTime;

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
        EventManager.ClearAndRegenerateDungeon();
    }
}
