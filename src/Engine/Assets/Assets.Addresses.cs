namespace Engine;

partial class Assets
{
    static readonly Dictionary<string, Registered> ByAddress = [];
    static readonly Dictionary<Type, Func<string, EngineObject?>> Sources = [];

    /// <summary>Makes an asset known under an address, in place of what was there. Those with a label can be loaded together.</summary>
    public static void Register(string address, EngineObject asset, params string[] labels) =>
        ByAddress[address] = new(asset.GetType(), () => asset, labels);

    /// <summary>The same for an asset that costs something: it is made when it is first wanted, and let go when nobody holds it.</summary>
    public static void Register<T>(string address, Func<T> make, params string[] labels) where T : EngineObject =>
        ByAddress[address] = new(typeof(T), make, labels);

    /// <summary>Asked for every asset of exactly this type whose address is not registered, such as an icon that is drawn from its name.</summary>
    public static void Resolve<T>(Func<string, T?> find) where T : EngineObject => Sources[typeof(T)] = find;

    /// <summary>Whether there is such an asset, without making it. For checks of what is loaded later.</summary>
    public static bool Has<T>(string? address) where T : EngineObject =>
        address is not null && ByAddress.TryGetValue(address, out var known) ? known.Type.IsAssignableTo(typeof(T)) : Find<T>(address) is not null;

    /// <summary>Begins to load. An unknown address ends without a result and without a message.</summary>
    public static AssetHandle<T> Load<T>(string address) where T : EngineObject
    {
        Registered? taken = null;
        return new(() => Take<T>(address, out taken), () => taken?.GiveBack());
    }

    public static AssetHandle<T> Load<T>(AssetReference reference) where T : EngineObject => Load<T>(reference.Address);

    /// <summary>Begins to load every asset of this type that was registered with the label, in the order of registering.</summary>
    public static AssetHandle<IReadOnlyList<T>> LoadAll<T>(string label) where T : EngineObject
    {
        List<Registered> taken = [];
        return new(
            () =>
            {
                taken.AddRange(ByAddress.Values.Where(one => one.Type.IsAssignableTo(typeof(T)) && one.Labels.Contains(label)));
                return taken.ConvertAll(one => (T)one.Take());
            },
            () => taken.ForEach(one => one.GiveBack()));
    }

    static T? Take<T>(string address, out Registered? taken) where T : EngineObject
    {
        taken = null;
        if (address is null || !ByAddress.TryGetValue(address, out var known) || !known.Type.IsAssignableTo(typeof(T)))
            return Find<T>(address);
        taken = known;
        return (T)known.Take();
    }

    /// <summary>Whoever asks this way keeps the asset for good.</summary>
    static EngineObject? FindByAddress(Type type, string address) =>
        ByAddress.TryGetValue(address, out var known) && known.Type.IsAssignableTo(type)
            ? known.Take()
            : Sources.GetValueOrDefault(type)?.Invoke(address);

    sealed class Registered(Type type, Func<EngineObject> make, string[] labels)
    {
        EngineObject? _asset;
        int _users;

        public Type Type => type;

        public string[] Labels => labels;

        public EngineObject Take()
        {
            _asset ??= make();
            _users++;
            return _asset;
        }

        public void GiveBack()
        {
            if (--_users == 0)
                _asset = null;
        }
    }
}
