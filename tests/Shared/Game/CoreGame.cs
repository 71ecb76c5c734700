using System.Reflection;

namespace Game.Tests;

/// <summary>
/// The game's shared state and tables without any scene, for tests of single parts. Disposing of this object removes all event handlers.
/// </summary>
sealed class CoreGame : IDisposable
{
    readonly IDisposable _world;

    public CoreGame(int seed = 7)
    {
        _world = World.Start(new() { Seed = seed });
        // An earlier test may have changed the language.
        Locales.Selected = Locales.Available[0];
        GlobalVariables.instance = State;
        GameConstants.Instance = Tables;
        State.ClearGlobalVariablesAtStart();
        new SceneObject("Tools").Add<MyTools>();
    }

    public GlobalVariables State { get; } = new();

    public GameConstants Tables { get; } = new();

    /// <summary>Creates a campaign with one dungeon for each of these difficulties. The ids count from 0.</summary>
    public List<DungeonData_SO> Campaign(params float[] difficulties) =>
        State.allDungeons = [.. difficulties.Select((difficulty, id) => new DungeonData_SO { id = id, dungeonDifficulty = difficulty })];

    public void Remote(string name, string value) => Serve(name, value);

    /// <summary>Sets a remote value. The first call also starts the remote config, which adjusts all dungeons that already exist.</summary>
    public static void Serve(string name, string value)
    {
        Simulation.Tell("value." + name, value);
        if (RemoteConfigManager.Instance is null)
            new SceneObject("Remote Values").Add<SimulatedRemoteValues>().Object.Add<RemoteConfigManager>();
        World.Advance(.1);
    }

    public void Dispose()
    {
        _world.Dispose();
        (GlobalVariables.instance, GameConstants.Instance) = (null, null!);
        ResetStatics();
    }

    /// <summary>
    /// Removes all handlers of all events in <see cref="EventManager"/>, and resets the debug options. Both are static and would affect the next
    /// test.
    /// </summary>
    public static void ResetStatics()
    {
        DebugOptions.Current = new();
        foreach (var list in typeof(EventManager).GetFields(BindingFlags.Public | BindingFlags.Static))
            list.SetValue(null, null);
    }
}
