using System.Reflection;

namespace Engine;

/// <summary>Lists the components that a component needs. They are added to the object first, unless it already has them.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NeedsAttribute(params Type[] companions) : Attribute
{
    public IReadOnlyList<Type> Companions => companions;
}

/// <summary>Marks a component that an object can only have once. Adding a second one throws an exception.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OnlyOneAttribute : Attribute;

/// <summary>Applies <see cref="NeedsAttribute"/> and <see cref="OnlyOneAttribute"/> when a component is added.</summary>
static class Companions
{
    static readonly Dictionary<Type, (IReadOnlyList<Type> needed, bool isAlone)> Known = [];

    /// <summary>
    /// Prepares an object for a new component: adds the other components that it needs, and throws an exception if the object can't have a
    /// second one of this type.
    /// </summary>
    public static void Prepare(SceneObject thing, Type type)
    {
        if (!Known.TryGetValue(type, out var rule))
            Known[type] = rule = (type.GetCustomAttribute<NeedsAttribute>()?.Companions ?? [], type.IsDefined(typeof(OnlyOneAttribute)));
        if (rule.isAlone && Has(thing, type))
            throw new InvalidOperationException($"{thing.Path} has a {type.Name} already, and an object can hold only one.");
        foreach (var needed in rule.needed)
        {
            if (!Has(thing, needed))
                thing.Add(needed);
        }
    }

    static bool Has(SceneObject thing, Type type)
    {
        foreach (var component in thing.Components)
        {
            if (type.IsInstanceOfType(component) && !component.IsDestroyed)
                return true;
        }
        return false;
    }
}
