using System.Runtime.CompilerServices;

namespace Game;

/// <summary>
/// Where the parts of the game talk to each other without knowing each other. Each event has a method that raises it,
/// a list of handlers (On...) and the type of those handlers (...Action). A component adds its handlers when it is enabled
/// and removes them when it is disabled.
/// <list type="bullet">
/// <item>Handlers run in the order of adding. A question is answered by the last one.</item>
/// <item>A handler added or removed during a raise counts from the next raise on.</item>
/// <item>News that several owners listen to is told to each by himself: one that fails is logged, and costs the others nothing.</item>
/// <item>With a question or an order, a handler that fails ends the raise, and whoever raised the event hears of it.</item>
/// <item>Some events are skipped while nobody listens. The others are marked as <see cref="Required{T}"/>: somebody must answer.</item>
/// </list>
/// Main thread only.
/// </summary>
public static partial class EventManager
{
    /// <summary>Adds a handler or takes it away again, for those who listen to so many events that they would rather list them once.</summary>
    internal static void Listen<T>(ref T? handlers, T handler, bool listens) where T : Delegate =>
        handlers = (T?)(listens ? Delegate.Combine(handlers, handler) : Delegate.Remove(handlers, handler));

    static T Required<T>(T? handlers, [CallerArgumentExpression(nameof(handlers))] string list = "") where T : Delegate =>
        handlers ?? throw new MissingHandlerException(list);

    /// <summary>For whatever several listen to. It makes no garbage: a fight tells of every blow.</summary>
    static void Tell<THandler, TNews>(THandler? handlers, TNews news, Action<THandler, TNews> tell) where THandler : Delegate
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                tell(handler, news);
            }
            catch (Exception error)
            {
                Log.Error(error, handler.Target as EngineObject);
            }
        }
    }

    static void Tell<T>(T? handlers, Action<T> tell) where T : Delegate => Tell(handlers, tell, static (handler, tell) => tell(handler));
}

/// <summary>An event was raised that somebody has to answer, and nobody did.</summary>
public sealed class MissingHandlerException(string list)
    : InvalidOperationException($"Nobody listens to EventManager.{list}. Raise the event only while the component that answers it is enabled.");
