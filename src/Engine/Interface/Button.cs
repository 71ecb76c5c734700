namespace Engine;

/// <summary>
/// The handlers of one event. <see cref="RemoveAll"/> removes those that were added with <see cref="Add"/>, but not those that were added
/// with <see cref="Bind"/>.
/// </summary>
public abstract class Handlers<THandler> where THandler : Delegate
{
    readonly List<THandler> _bound = [], _added = [];

    public bool IsEmpty => _bound.Count == 0 && _added.Count == 0;

    /// <summary>Adds a handler that can't be removed.</summary>
    public void Bind(THandler handler) => _bound.Add(handler);

    public void Add(THandler handler) => _added.Add(handler);

    public void Remove(THandler handler) => _added.Remove(handler);

    /// <summary>Removes all handlers except those that were added with <see cref="Bind"/>.</summary>
    public void RemoveAll() => _added.Clear();

    /// <summary>
    /// Calls all handlers. If one fails, the exception is logged and the others still run. Handlers that are added meanwhile aren't called.
    /// </summary>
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

/// <summary>The handlers of an event that carries a value.</summary>
public sealed class Listeners<T> : Handlers<Action<T>>
{
    public void Raise(T value, EngineObject? about = null) => CallAll(value, static (handler, value) => handler(value), about);
}

/// <summary>The handlers of an event that carries no value, such as a click.</summary>
public sealed class Clicks(Component owner) : Handlers<Action>
{
    /// <summary>Calls the handlers without checking whether the control can be used.</summary>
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
