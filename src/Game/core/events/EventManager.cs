using System.Runtime.CompilerServices;

namespace Game;

/// <summary>
/// The game's event hub, through which components reach other parts of the game. Each event has a method that raises it, a list of
/// handlers (On...) and the type of those handlers (...Action). Most components add their handlers when they are enabled and remove them
/// when they are disabled.
/// <list type="bullet">
/// <item>Handlers run in the order in which they were added. If the event returns a value, it comes from the last handler.</item>
/// <item>If a handler is added or removed while the event is being raised, this only has an effect from the next time on.</item>
/// <item>Events raised with <see cref="NotifyAll{T}"/> call every handler, even if one fails: its exception is logged.</item>
/// <item>In all other events an exception skips the remaining handlers and reaches the code that raised the event.</item>
/// <item>Some events do nothing without a handler. Those with <see cref="Required{T}"/> throw an exception.</item>
/// </list>
/// Only use this class on the main thread.
/// </summary>
public static partial class EventManager
{
    /// <summary>Adds a handler to an event, or removes it if <paramref name="listens"/> is false.</summary>
    internal static void Listen<T>(ref T? handlers, T handler, bool listens) where T : Delegate =>
        handlers = (T?)(listens ? Delegate.Combine(handlers, handler) : Delegate.Remove(handlers, handler));

    static T Required<T>(T? handlers, [CallerArgumentExpression(nameof(handlers))] string list = "") where T : Delegate =>
        handlers ?? throw new MissingHandlerException(list);

    /// <summary>
    /// Calls every handler, even if one fails: its exception is logged. Allocates no memory, because fights raise many events.
    /// </summary>
    static void NotifyAll<THandler, TArgs>(THandler? handlers, TArgs args, Action<THandler, TArgs> call) where THandler : Delegate
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                call(handler, args);
            }
            catch (Exception error)
            {
                Log.Error(error, handler.Target as EngineObject);
            }
        }
    }

    static void NotifyAll<T>(T? handlers, Action<T> call) where T : Delegate =>
        NotifyAll(handlers, call, static (handler, call) => call(handler));
}

/// <summary>Thrown when an event is raised that needs a handler and has none.</summary>
public sealed class MissingHandlerException(string list)
    : InvalidOperationException($"Nobody listens to EventManager.{list}. Raise the event only while the component that answers it is enabled.");
