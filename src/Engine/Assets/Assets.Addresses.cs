namespace Engine;

partial class Assets
{
    static readonly Dictionary<string, Registered> ByAddress = [];
    static readonly Dictionary<Type, Func<string, EngineObject?>> Sources = [];

    /// <summary>
    /// Registers an asset under an address, in place of any earlier one. Assets with the same label can be loaded together.
    /// </summary>
    public static void Register(string address, EngineObject asset, params string[] labels) =>
        ByAddress[address] = new(asset.GetType(), () => asset, labels);

    /// <summary>Registers an asset that is made at its first use, and dropped when all its users have released it.</summary>
    public static void Register<T>(string address, Func<T> make, params string[] labels) where T : EngineObject =>
        ByAddress[address] = new(typeof(T), make, labels);

    /// <summary>
    /// Sets the function that finds or creates an asset of exactly this type if its address isn't registered, for example an icon that is
    /// drawn from its name.
    /// </summary>
    public static void Resolve<T>(Func<string, T?> find) where T : EngineObject => Sources[typeof(T)] = find;

    /// <summary>Returns whether an address has an asset of this type. Doesn't create a registered asset to find out.</summary>
    public static bool Has<T>(string? address) where T : EngineObject =>
        address is not null && ByAddress.TryGetValue(address, out var known) ? known.Type.IsAssignableTo(typeof(T)) : Find<T>(address) is not null;

    /// <summary>Starts loading an asset. For an unknown address, the result is null and nothing is logged.</summary>
    public static AssetHandle<T> Load<T>(string address) where T : EngineObject
    {
        Registered? taken = null;
        return new(() => Take<T>(address, out taken), () => taken?.GiveBack());
    }

    public static AssetHandle<T> Load<T>(AssetReference reference) where T : EngineObject => Load<T>(reference.Address);

    /// <summary>Starts loading all assets of this type that were registered with the label, in the order of their registration.</summary>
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

    /// <summary>
    /// Returns an asset by its address. A registered asset then stays in memory, because there is no handle that could release it.
    /// </summary>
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
