using System.Reflection;

namespace Game.Tests;

/// <summary>The shared state and tables of a game without scenes. Afterwards nobody listens to the hub any more.</summary>
sealed class CoreGame : IDisposable
{
    readonly IDisposable _world;

    public CoreGame(int seed = 7)
    {
        _world = World.Start(new() { Seed = seed });
        // Whoever came before may have spoken another language.
        Locales.Selected = Locales.Available[0];
        GlobalVariables.instance = State;
        GameConstants.Instance = Tables;
        State.ClearGlobalVariablesAtStart();
        new SceneObject("Tools").Add<MyTools>();
    }

    public GlobalVariables State { get; } = new();

    public GameConstants Tables { get; } = new();

    /// <summary>Dungeons with these difficulties; ids count from 0.</summary>
    public List<DungeonData_SO> Campaign(params float[] difficulties) =>
        State.allDungeons = [.. difficulties.Select((difficulty, id) => new DungeonData_SO { id = id, dungeonDifficulty = difficulty })];

    public void Remote(string name, string value) => Serve(name, value);

    /// <summary>Starts the remote values if they aren't there yet, which tunes the dungeons that there are anew.</summary>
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
        SilenceHub();
    }

    /// <summary>Whatever a test has listened to.</summary>
    public static void SilenceHub()
    {
        foreach (var list in typeof(EventManager).GetFields(BindingFlags.Public | BindingFlags.Static))
            list.SetValue(null, null);
    }
}
