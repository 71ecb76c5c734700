namespace Engine;

/// <summary>Which calls a kind of component really overrides, so that nobody is called for nothing.</summary>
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

    /// <summary>The runtime forgets how to make a type with every collection, and works it out anew, unless a member of it is held.</summary>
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
/// Components that want one kind of call, in the order in which they were enabled.
/// Whoever joins during a round waits for the next one; whoever leaves is skipped at once.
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
