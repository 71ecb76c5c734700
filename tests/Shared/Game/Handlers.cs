using System.Reflection;
using Game;

namespace Tests;

/// <summary>
/// Finds event handlers that may stay after their scene has ended. Such a handler keeps the old scene in memory and is still called.
/// </summary>
static class Handlers
{
    const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Returns the handlers of all static events, of all objects that stay when scenes change, and of all timers.</summary>
    public static List<string> All() =>
    [
        .. typeof(World).Assembly.GetTypes().Concat(typeof(EventManager).Assembly.GetTypes())
            .Where(static type => !type.ContainsGenericParameters && !type.Name.StartsWith('<'))
            .SelectMany(static type => Of(null, type)),
        .. Scenes.Kept.RootObjects.SelectMany(static root => root.GetAllInChildren<Component>(inactive: true))
            .Concat<object>(TimerManager.Instance.timers).SelectMany(static one => Of(one, one.GetType())),
    ];

    static IEnumerable<string> Of(object? owner, Type? type)
    {
        for (; type is not null; type = owner is null ? null : type.BaseType)
        {
            foreach (var field in type.GetFields(Own | (owner is null ? BindingFlags.Static : BindingFlags.Instance)))
            {
                if (!field.FieldType.IsSubclassOf(typeof(Delegate)) || field.GetValue(owner) is not Delegate handlers)
                    continue;
                foreach (var handler in handlers.GetInvocationList())
                    yield return $"{type.Name}.{field.Name}: {handler.Method.DeclaringType?.Name}.{handler.Method.Name}";
            }
        }
    }
}
