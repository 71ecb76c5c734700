namespace Game;

/// <summary>
/// Finds the pictures that the content names by address. Some are rendered from models, others come from <see cref="Icons"/>. An unknown
/// picture is empty, so that content can be written before its art.
/// </summary>
public static class Pictures
{
    const string Items = "icons/items/", Portraits = "portraits/";

    static readonly Dictionary<string, Sprite> Cache = [];

    /// <summary>
    /// Lets definitions refer to pictures and materials by address. Call this after the models and before the definitions are read.
    /// </summary>
    public static void Register()
    {
        Cache.Clear();
        Assets.Resolve<Sprite>(Find);
        Assets.Resolve<Material>(static address => address.Contains('/') ? new(NameOf(address)) : null);
    }

    /// <summary>Returns the picture at an address such as "icons/skills/Hail Ring". Returns null for an address without a folder.</summary>
    static Sprite? Find(string address)
    {
        if (!address.Contains('/'))
            return null;
        if (!Cache.TryGetValue(address, out var sprite))
            Cache[address] = sprite = Icons.Find(address) ?? PictureOfModel(address) ?? new(NameOf(address));
        return sprite;
    }

    static Sprite? PictureOfModel(string address)
    {
        string[] words = NameOf(address).Split(' ', 2);
        if (!Has(words[0]))
            return null;
        if (address.StartsWith(Items, StringComparison.Ordinal))
            return new ModelSprite(words[0], words[^1]);
        if (address.StartsWith(Portraits, StringComparison.Ordinal))
            return new PortraitSprite(words[0], words.Length > 1 && Enum.TryParse(words[1], out Rank rank) ? rank : Rank.Minion);
        return null;
    }

    static bool Has(string model) => Model.Everything.Any(known => known.Name == model);

    static string NameOf(string address) => address[(address.LastIndexOf('/') + 1)..];
}
