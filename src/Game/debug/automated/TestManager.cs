namespace Game;

/// <summary>Gives every dungeon scene the tests that the options ask for, and the pause menu its short cut to the camp.</summary>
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
