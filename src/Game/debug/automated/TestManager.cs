namespace Game;

/// <summary>
/// Adds the tests that are switched on in the options to every dungeon scene, and shows a shortcut to the camp in the pause menu.
/// </summary>
public sealed class TestManager : Component
{
    static SceneObject Run => SceneObject.Find(DungeonManager.ObjectName)!;

    public void TestNavMeshPathing()
    {
        if (DebugOptions.Current.AutoNavMeshPathTesting)
            Run.Add<NavmeshPathTester>();
    }

    public void SetAutoPlay()
    {
        if (DebugOptions.Current.AutoPlay)
            Run.Add<AutoPlayTest>();
    }

    protected override void Started()
    {
        AutoPlayTest.ResetCounters();
        NavmeshPathTester.ResetCounters();
        Scenes.Loaded += SceneLoaded;
    }

    protected override void Destroyed() => Scenes.Loaded -= SceneLoaded;

    void SceneLoaded(Scene scene, LoadMode mode)
    {
        if (!GameConstants.Instance.biomes.Exists(biome => biome.sceneName == scene.Name))
            return;
        TestNavMeshPathing();
        SetAutoPlay();
        Scenes.Find<BackToMainMenu_TestButton>(inactive: true)!.Object.SetActive(true);
    }
}
