using System.Reflection;

namespace Engine;

/// <summary>
/// Calls methods by name on all components of an object. Each method is looked up once per type of component and then cached.
/// </summary>
static class AnimationEvents
{
    const BindingFlags Anything = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly Dictionary<(Type, string), Action<Component>?> Known = [];

    public static void Call(SceneObject on, string name)
    {
        // Not a foreach, because a called method may add or remove components.
        for (int i = 0; i < on.Components.Count; i++)
        {
            var component = on.Components[i];
            if (Find(component.GetType(), name) is not { } method)
                continue;
            try
            {
                method(component);
            }
            catch (Exception error)
            {
                Log.Error(error, component);
            }
        }
    }

    static Action<Component>? Find(Type type, string name)
    {
        if (Known.TryGetValue((type, name), out var known))
            return known;
        MethodInfo? method = null;
        for (var at = type; at is not null && at != typeof(Component) && method is null; at = at.BaseType)
            method = at.GetMethod(name, Anything | BindingFlags.DeclaredOnly, []);
        // Callbacks of the engine, such as Enabled, can't be called as events.
        if (method is null || method.ReturnType != typeof(void) || method.GetBaseDefinition().DeclaringType == typeof(Component))
            return Known[(type, name)] = null;
        var wrap = typeof(AnimationEvents).GetMethod(nameof(Wrap), BindingFlags.Static | BindingFlags.NonPublic)!;
        return Known[(type, name)] = (Action<Component>)wrap.MakeGenericMethod(type).Invoke(null, [method])!;
    }

    static Action<Component> Wrap<T>(MethodInfo method) where T : Component
    {
        var call = method.CreateDelegate<Action<T>>();
        return component => call((T)component);
    }
}
