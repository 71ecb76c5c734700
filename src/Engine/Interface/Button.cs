namespace Engine;

/// <summary>Handlers of one event: those that the layout bound stay for good, those that code added can be taken away again.</summary>
public sealed class Listeners<T>
{
    readonly List<Action<T>> _bound = [], _added = [];

    /// <summary>True when nobody listens.</summary>
    public bool IsEmpty => _bound.Count == 0 && _added.Count == 0;

    /// <summary>For layouts.</summary>
    public void Bind(Action<T> handler) => _bound.Add(handler);

    public void Add(Action<T> handler) => _added.Add(handler);

    public void Remove(Action<T> handler) => _added.Remove(handler);

    /// <summary>Removes only what code has added.</summary>
    public void RemoveAll() => _added.Clear();

    /// <summary>Calls everybody who listened when it began. One that fails doesn't keep the others from hearing.</summary>
    public void Raise(T value, EngineObject? about = null)
    {
        foreach (var handler in (Action<T>[])[.. _bound, .. _added])
        {
            try
            {
                handler(value);
            }
            catch (Exception error)
            {
                Log.Error(error, about);
            }
        }
    }
}

/// <summary>Clicks may carry no value: the same two lists for plain actions.</summary>
public sealed class Clicks(Component owner)
{
    readonly List<Action> _bound = [], _added = [];

    public bool IsEmpty => _bound.Count == 0 && _added.Count == 0;

    /// <summary>For layouts: never removed. An argument is given by a lambda.</summary>
    public void Bind(Action handler) => _bound.Add(handler);

    public void Add(Action handler) => _added.Add(handler);

    public void Remove(Action handler) => _added.Remove(handler);

    /// <summary>Removes only what code has added.</summary>
    public void RemoveAll() => _added.Clear();

    /// <summary>Runs the handlers as a click would, without the button sinking.</summary>
    public void Raise()
    {
        foreach (var handler in (Action[])[.. _bound, .. _added])
        {
            try
            {
                handler();
            }
            catch (Exception error)
            {
                Log.Error(error, owner);
            }
        }
    }
}

public sealed class Button : Selectable, IPointerClick
{
    public Button() => Clicked = new(this);

    public Clicks Clicked { get; }

    public void PointerClick(PointerEvent pointer)
    {
        if (CanBeUsed)
            Clicked.Raise();
    }
}
