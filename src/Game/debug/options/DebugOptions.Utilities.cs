/*
 * Holds the actions for saving, time, the current dungeon, graphics and tests, most of which find
 * their targets in the scene at the moment of the call. The monitor is the exception with state of
 * its own: it loads in a routine, and a field and a flag record whether it is shown or on its way.
 * Deleting the save sets a mark in Preferences that Save checks.
 */
namespace Game;

// Actions for the saved game, time, the current dungeon, graphics and tests.
partial class DebugOptions
{
    /// <summary>The monitor with frame rate and memory while it is shown, otherwise null.</summary>
    public SceneObject? statsMonitorInstance;

    /// <summary>
    /// True while the monitor is loading. Without it, a second tap during this time would start
    /// another load and leave a monitor that no field refers to.
    /// </summary>
    bool _isMonitorComing;

    [Listed(DebugCategory.Utilities)]
    public void EnableStatsMonitor()
    {
        // Works as a switch: a shown monitor is destroyed, a missing one is loaded, and a tap
        // while it loads is ignored.
        if (statsMonitorInstance.Exists())
        {
            EngineObject.Destroy(statsMonitorInstance);
            statsMonitorInstance = null;
        }
        else if (!_isMonitorComing)
        {
            MyTools.Instance.StartRoutine(BringMonitor());
        }
    }

    /// <summary>
    /// Deletes the saved game. Nothing is saved until the next start: otherwise the running game would write everything back.
    /// </summary>
    [Listed(DebugCategory.Utilities)]
    public void DeleteSave()
    {
        Log.Info("The preference store is being cleared. Nothing is saved until the next start.");
        Preferences.Erase();
        Scenes.Find<SaveManager>()!.DeleteFromDisk(SaveManager.InventoryName);
    }

    [Listed(DebugCategory.Utilities)]
    public void Save()
    {
        // After the deletion, a save would bring the old game back, so only a warning is logged.
        if (Preferences.IsErased)
            Log.Warning("The saved game was deleted. Nothing is saved until the next start.");
        else
            EventManager.SaveGame(SaveType.SaveInventory);
    }

    /// <summary>
    /// Applies the stored option again. This matters when other code has changed the clock: leaving
    /// the first fight sets the scale to 1, while the option may still read 0.5.
    /// </summary>
    public void SlowTime() => Clock.Scale = TimeScaleValue;

    /// <summary>
    /// Kills through the normal damage call rather than by removing the enemies, so whatever
    /// follows from a hit still happens.
    /// </summary>
    [Listed(DebugCategory.Dungeon, ClosesPanel = true)]
    public void CompleteDungeon() => Scenes.FindAll<Enemy_Base>().ForEach(static enemy => enemy.TakeDamage(new() { damage = 99_999_999 }));

    [Listed(DebugCategory.Dungeon, ClosesPanel = true)]
    public void FailDungeon() => Scenes.FindAll<PlayableCharacter_Base>().ForEach(static hero => hero.TakeDamage(new() { damage = 9_999_999 }));

    [Listed(DebugCategory.Graphics)]
    public void EnablePostProcess() => SwitchPostProcess(true);

    [Listed(DebugCategory.Graphics)]
    public void DisablePostProcess() => SwitchPostProcess(false);

    [Listed(DebugCategory.Test, ClosesPanel = true)]
    public void StartAutomatedTest() => Scenes.Find<AutomatedTest>()!.StartTest();

    [Listed(DebugCategory.Test)]
    public void StopAutomatedTest() => Scenes.Find<AutomatedTest>()!.StopTest();

    [Listed(DebugCategory.TestDungeon, ClosesPanel = true)]
    public void EnterTestDungeon() => EventManager.OpenTestPanelMethod();

    /// <summary>
    /// Inactive volumes are included, so one that is activated later already has the chosen
    /// setting.
    /// </summary>
    static void SwitchPostProcess(bool isOn) => Scenes.FindAll<PostVolume>(inactive: true).ForEach(volume => volume.IsEnabled = isOn);

    IEnumerator<Wait> BringMonitor()
    {
        _isMonitorComing = true;
        var loading = Assets.Load<Template>(StatsMonitor.Address);
        yield return Wait.Until(loading.Task);
        _isMonitorComing = false;
        statsMonitorInstance = EngineObject.Instantiate(loading.Result!);
        // Keeps the monitor when the scene changes, so the field stays valid and the next tap can
        // still remove it.
        statsMonitorInstance.KeepAcrossScenes();
        // Released only after the copy is made, since the template is needed until then.
        loading.Release();
    }
}
