using System.Collections;
using System.Reflection;

namespace Engine;

/// <summary>
/// Everything that is known by a name: definitions from the content folder, and templates, pictures, sounds and materials
/// that were registered under an address.
/// </summary>
public static partial class Assets
{
    static readonly List<DataAsset> Definitions = [];
    static readonly Dictionary<string, List<DataAsset>> DefinitionsByName = [];
    static readonly Dictionary<Type, IList> DefinitionsByType = [];

    /// <summary>Grows whenever definitions come or go, so that an index knows when it is out of date.</summary>
    internal static int Version { get; private set; }

    /// <summary>
    /// Reads every family of the folder and below it, in place of what was read before. All problems come in one <see cref="ContentException"/>.
    /// Register what the files refer to by address first. The assemblies hold the kinds of assets that may be made.
    /// </summary>
    public static void LoadContent(string folder, params Assembly[] kinds) => new ContentReader(folder, kinds).Load();

    /// <summary>The asset with this name or address. There must be one.</summary>
    public static T Get<T>(string name) where T : EngineObject =>
        Find<T>(name) ?? throw new ContentException($"There is no {typeof(T).Name} called \"{name}\".");

    public static T? Find<T>(string? name) where T : EngineObject => (T?)Find(typeof(T), name);

    /// <summary>All definitions of this type and of those derived from it, in the order of their files.</summary>
    public static IReadOnlyList<T> All<T>() where T : DataAsset
    {
        if (!DefinitionsByType.TryGetValue(typeof(T), out var all))
            DefinitionsByType[typeof(T)] = all = Definitions.OfType<T>().ToList();
        return (List<T>)all;
    }

    /// <summary>Adds a definition that is made in code. Its name must be new in its family.</summary>
    public static void Add(DataAsset asset)
    {
        if (string.IsNullOrWhiteSpace(asset.Name))
            throw new ContentException($"A {asset.GetType().Name} has no name; give it one.");
        if (!DefinitionsByName.TryGetValue(asset.Name, out var namesakes))
            DefinitionsByName[asset.Name] = namesakes = [];
        if (namesakes.Exists(other => Family(other) == Family(asset)))
            throw new ContentException($"There are two {Family(asset).Name} called \"{asset.Name}\"; rename one.");
        namesakes.Add(asset);
        Definitions.Add(asset);
        Version++;
        foreach (var (type, all) in DefinitionsByType)
        {
            if (type.IsInstanceOfType(asset))
                all.Add(asset);
        }
    }

    internal static EngineObject? Find(Type type, string? name)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        if (!type.IsAssignableTo(typeof(DataAsset)))
            return FindByAddress(type, name);
        return DefinitionsByName.TryGetValue(name, out var namesakes) ? namesakes.Find(type.IsInstanceOfType) : null;
    }

    internal static void ForgetContent()
    {
        Version++;
        Definitions.ForEach(asset => asset.Forget());
        Definitions.Clear();
        DefinitionsByName.Clear();
        DefinitionsByType.Clear();
    }

    /// <summary>The most general kind that an asset belongs to: names are unique within it.</summary>
    static Type Family(DataAsset asset)
    {
        var type = asset.GetType();
        while (type.BaseType is { } general && general != typeof(DataAsset) && general != typeof(AssetTable))
            type = general;
        return type;
    }
}
