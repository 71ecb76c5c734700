using System.Collections;
using System.Reflection;

namespace Engine;

/// <summary>
/// Finds assets by name: definitions from the content folder, and templates, images, sounds and materials that were registered under an
/// address.
/// </summary>
public static partial class Assets
{
    static readonly List<DataAsset> Definitions = [];
    static readonly Dictionary<string, List<DataAsset>> DefinitionsByName = [];
    static readonly Dictionary<Type, IList> DefinitionsByType = [];

    /// <summary>Number that increases whenever definitions are added or removed, so that a cache can see that it is outdated.</summary>
    internal static int Version { get; private set; }

    /// <summary>
    /// Reads all asset files in the folder and its subfolders, and replaces the content that was read before. Register images, templates
    /// and sounds first, because the files may refer to them. Mistakes are reported together in one <see cref="ContentException"/>.
    /// </summary>
    /// <param name="kinds">Assemblies with the types of assets that the files may contain.</param>
    public static void LoadContent(string folder, params Assembly[] kinds) => new ContentReader(folder, kinds).Load();

    /// <summary>Returns the asset with this name or address. Throws a <see cref="ContentException"/> if there is none.</summary>
    public static T Get<T>(string name) where T : EngineObject =>
        Find<T>(name) ?? throw new ContentException($"There is no {typeof(T).Name} called \"{name}\".");

    public static T? Find<T>(string? name) where T : EngineObject => (T?)Find(typeof(T), name);

    /// <summary>Returns all definitions of this type and of derived types, in the order in which they were added.</summary>
    public static IReadOnlyList<T> All<T>() where T : DataAsset
    {
        if (!DefinitionsByType.TryGetValue(typeof(T), out var all))
            DefinitionsByType[typeof(T)] = all = Definitions.OfType<T>().ToList();
        return (List<T>)all;
    }

    /// <summary>
    /// Adds a definition. Throws a <see cref="ContentException"/> if it has no name, or if another asset of the same <see cref="Family"/>
    /// has this name.
    /// </summary>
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

    /// <summary>
    /// Returns the family of an asset: its most general type below <see cref="DataAsset"/> or <see cref="AssetTable"/>. Names are unique
    /// within a family.
    /// </summary>
    static Type Family(DataAsset asset)
    {
        var type = asset.GetType();
        while (type.BaseType is { } general && general != typeof(DataAsset) && general != typeof(AssetTable))
            type = general;
        return type;
    }
}
