namespace Engine;

/// <summary>Handlers of one event: those that the layout bound stay for good, those that code added can be taken away again.</summary>
public abstract class Handlers<THandler> where THandler : Delegate
{
    readonly List<THandler> _bound = [], _added = [];

    /// <summary>True when nobody listens.</summary>
    public bool IsEmpty => _bound.Count == 0 && _added.Count == 0;

    /// <summary>For layouts: never removed. An argument is given by a lambda.</summary>
    public void Bind(THandler handler) => _bound.Add(handler);

    public void Add(THandler handler) => _added.Add(handler);

    public void Remove(THandler handler) => _added.Remove(handler);

    /// <summary>Removes only what code has added.</summary>
    public void RemoveAll() => _added.Clear();

    /// <summary>Calls everybody who listened when it began. One that fails doesn't keep the others from hearing.</summary>
    protected void CallAll<T>(T value, Action<THandler, T> call, EngineObject? about)
    {
        if (IsEmpty)
            return;
        foreach (var handler in (THandler[])[.. _bound, .. _added])
        {
            try
            {
                call(handler, value);
            }
            catch (Exception error)
            {
                Log.Error(error, about);
            }
        }
    }
}

/// <summary>For events that carry a value.</summary>
public sealed class Listeners<T> : Handlers<Action<T>>
{
    public void Raise(T value, EngineObject? about = null) => CallAll(value, static (handler, value) => handler(value), about);
}

/// <summary>For clicks, which carry none.</summary>
public sealed class Clicks(Component owner) : Handlers<Action>
{
    /// <summary>Runs the handlers as a click would, without the button sinking.</summary>
    public void Raise() => CallAll(owner, static (handler, _) => handler(), owner);
}

public sealed class Button : Selectable, IPointerClick
{
    public Button() => Clicked = new(this);

    public Clicks Clicked { get; }

    public void PointerClick(PointerEvent pointer)
    {
        if (CanBeUsed)
            Clicked.Raise();
        else
            Refuse();
    }
}
