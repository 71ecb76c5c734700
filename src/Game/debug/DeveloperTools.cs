namespace Game;

/// <summary>Creates the tools for developers, such as the debug panel. They exist until the program ends.</summary>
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

/// <summary>Marks the object that has the developers' tools.</summary>
public sealed class DebugPanelManager : Component;
