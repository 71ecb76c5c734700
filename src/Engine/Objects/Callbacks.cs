namespace Engine;

/// <summary>Methods of <see cref="Component"/> that the engine only calls if a component overrides them, to save time.</summary>
[Flags]
enum Callbacks
{
    None = 0,
    Frame = 1,
    LateFrame = 2,
    PhysicsStep = 4,
    Started = 8,
    BecameVisible = 16,
    HandGoals = 32,
}

static class CallbackTable
{
    static readonly Dictionary<Type, Callbacks> Known = [];

    /// <summary>
    /// The constructors of the component types in <see cref="Known"/>. Without these references, the runtime could discard its data about
    /// the types during a garbage collection, and creating the next components would take longer.
    /// </summary>
    static readonly List<object> Held = [];

    public static Callbacks Of(Type type)
    {
        if (Known.TryGetValue(type, out var found))
            return found;
        Held.Add(type.GetConstructors());
        foreach (var callback in Enum.GetValues<Callbacks>().AsSpan(1))
        {
            Type[] arguments = callback == Callbacks.HandGoals ? [typeof(Animator)] : [];
            var method = type.GetMethod(callback.ToString(),
                System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic, arguments);
            if (method!.DeclaringType != typeof(Component))
                found |= callback;
        }
        return Known[type] = found;
    }
}

/// <summary>
/// The components that override one method, in the order in which they were enabled. A component that is added during a round of calls
/// waits for the next round; a component that is removed is skipped at once.
/// </summary>
sealed class CallList(Callbacks kind, Action<Component> call)
{
    readonly List<Component?> _members = [];
    bool _gaps;

    public void Add(Component component)
    {
        if ((component.Wanted & kind) != 0)
            _members.Add(component);
    }

    public void Remove(Component component)
    {
        if ((component.Wanted & kind) == 0)
            return;
        int place = _members.LastIndexOf(component);
        if (place < 0)
            return;
        _members[place] = null;
        _gaps = true;
    }

    public void Clear() => _members.Clear();

    public void Call()
    {
        int count = _members.Count;
        for (int i = 0; i < count && i < _members.Count; i++)
        {
            if (_members[i] is not { } member)
                continue;
            try
            {
                call(member);
            }
            catch (Exception error)
            {
                Log.Error(error, member);
            }
        }
        if (_gaps)
        {
            _members.RemoveAll(static member => member is null);
            _gaps = false;
        }
    }
}
