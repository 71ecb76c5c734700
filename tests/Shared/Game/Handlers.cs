using System.Reflection;
using Game;

namespace Tests;

/// <summary>Who listens to what outlives the scenes. Whoever goes with his scene and is still here, leaks and is called after his end.</summary>
static class Handlers
{
    const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Of every static event of the game and the engine, of all that is kept when scenes change, and of the timers.</summary>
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
