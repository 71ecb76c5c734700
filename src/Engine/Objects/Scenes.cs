namespace Engine;

public enum LoadMode { Single, Additive }

public sealed class Scene(string name, int index = -1)
{
    public string Name { get; } = name;

    /// <summary>Position in the order in which the game registered its scenes, from 0. -1 for a scene without a recipe.</summary>
    public int Index { get; } = index;
    public bool IsLoaded { get; internal set; }
    internal readonly List<SceneObject> Roots = [];

    public IReadOnlyList<SceneObject> RootObjects => Roots;
}

/// <summary>A request to load a scene. The scene is built after <see cref="Scenes.Load"/> has returned.</summary>
public sealed class SceneLoad(string scene)
{
    public string Scene { get; } = scene;
    public bool IsDone { get; internal set; }
}

/// <summary>Loads scenes from the recipes that the game has registered, and finds their objects.</summary>
public static class Scenes
{
    static readonly OrderedDictionary<string, Action> Recipes = [];
    static readonly Queue<SceneLoad> Asked = [];

    /// <summary>Contains the objects that stay when the scene changes.</summary>
    public static Scene Kept { get; private set; } = new("Kept") { IsLoaded = true };

    /// <summary>The loaded scene. New root objects are added to it.</summary>
    public static Scene Current { get; private set; } = new("") { IsLoaded = true };

    public static string ActiveName => Current.Name;

    /// <summary>Raised after a scene was loaded. Its active components are created and enabled, but none has started yet.</summary>
    public static event Action<Scene, LoadMode>? Loaded;

    /// <summary>Raised after the old scene has ended and before the new one is built.</summary>
    public static event Action? Left;

    public static event Action? UnusedAssetsReleased;

    public static void Describe(string name, Action recipe) => Recipes[name] = recipe;

    /// <summary>Replaces the current scene at the start of the next frame. If several loads are requested, each frame does one.</summary>
    public static SceneLoad Load(string name)
    {
        if (!Recipes.ContainsKey(name))
            throw new ArgumentException($"No scene is called \"{name}\".");
        var load = new SceneLoad(name);
        Asked.Enqueue(load);
        return load;
    }

    /// <summary>Ends the current scene immediately and cancels all requested loads. Only the objects in <see cref="Kept"/> stay.</summary>
    public static void Unload()
    {
        Leave();
        Current = new("") { IsLoaded = true };
        Asked.Clear();
    }

    public static void ReleaseUnusedAssets() => UnusedAssetsReleased?.Invoke();

    /// <summary>Returns the first component of this type in the loaded scenes.</summary>
    public static T? Find<T>(bool inactive = false) where T : class
    {
        foreach (var scene in (ReadOnlySpan<Scene>)[Kept, Current])
        {
            foreach (var root in scene.Roots)
            {
                if (root.GetInChildren<T>(inactive) is { } found)
                    return found;
            }
        }
        return null;
    }

    public static List<T> FindAll<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var scene in (ReadOnlySpan<Scene>)[Kept, Current])
        {
            foreach (var root in scene.Roots)
            {
                if (inactive || root.ActiveSelf)
                    root.Collect(found, inactive);
            }
        }
        return found;
    }

    /// <summary>Calls a function for all active objects, in the order of the hierarchy, until the function returns a result.</summary>
    internal static SceneObject? FirstActive<T>(T wanted, Func<SceneObject, T, SceneObject?> ask)
    {
        foreach (var scene in (ReadOnlySpan<Scene>)[Kept, Current])
        {
            foreach (var root in scene.Roots)
            {
                if (root.FirstActive(wanted, ask) is { } found)
                    return found;
            }
        }
        return null;
    }

    /// <summary>Returns every object, even inactive ones, in the order of the hierarchy.</summary>
    public static IEnumerable<SceneObject> Everything()
    {
        return Kept.Roots.ToArray().Concat(Current.Roots.ToArray()).SelectMany(Tree);

        static IEnumerable<SceneObject> Tree(SceneObject top) =>
            top.Transform.Children.ToArray().SelectMany(child => Tree(child.Object)).Prepend(top);
    }

    internal static void Move(SceneObject thing, Scene scene)
    {
        if (thing.Scene == scene)
            return;
        thing.Scene.Roots.Remove(thing);
        if (thing.Transform.Parent is null)
            scene.Roots.Add(thing);
        thing.Scene = scene;
        foreach (var child in thing.Transform.Children)
            Move(child.Object, scene);
    }

    /// <summary>Loads the next requested scene, if there is one.</summary>
    internal static void Change()
    {
        if (Asked.TryDequeue(out var load))
            Change(load);
    }

    static void Leave()
    {
        Empty(Current);
        Ground.Clear();
        LightingData.Clear();
        Routines.DropEnded();
        Layout.DropEnded();
        Current.IsLoaded = false;
    }

    static void Change(SceneLoad load)
    {
        Leave();
        Left?.Invoke();
        Current = new Scene(load.Scene, Recipes.IndexOf(load.Scene)) { IsLoaded = true };
        Construction.Follow(() =>
        {
            // If the recipe fails, the game continues with an incomplete scene, which is better than none.
            try
            {
                Recipes[load.Scene]();
            }
            catch (Exception error)
            {
                Log.Error(error);
            }
        });
        load.IsDone = true;
        foreach (var heard in Delegate.EnumerateInvocationList(Loaded))
        {
            try
            {
                heard(Current, LoadMode.Single);
            }
            catch (Exception error)
            {
                Log.Error(error);
            }
        }
    }

    static void Empty(Scene scene)
    {
        // Components may create something new when they are destroyed, such as smoke, so this can take several rounds.
        for (int round = 0; scene.Roots.Count > 0 && round < 5; round++)
        {
            foreach (var root in scene.Roots.ToArray())
                root.End();
        }
        ParticleParts.Forget();
    }

    internal static void Reset()
    {
        Empty(Current);
        Empty(Kept);
        Kept = new("Kept") { IsLoaded = true };
        Current = new("") { IsLoaded = true };
        Recipes.Clear();
        Asked.Clear();
        Loaded = null;
        Left = null;
        UnusedAssetsReleased = null;
    }
}
