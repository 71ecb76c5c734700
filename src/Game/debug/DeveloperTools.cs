namespace Game;

/// <summary>What a launch for developers has more than a player's. It lives as long as the program.</summary>
static class DeveloperTools
{
    public static void Build(Transform root)
    {
        var tools = new SceneObject("Developer Tools", root);
        tools.Add<DebugPanelManager>();
        tools.Add<TestManager>();
        tools.Add<AutomatedTest>();
        Assets.Register(StatsMonitor.Address, StatsMonitor.Template);
        DebugPanel.Build(tools.Transform, DebugOptions.Current = new());
    }
}

/// <summary>Marks the object that holds the tools.</summary>
public sealed class DebugPanelManager : Component;
