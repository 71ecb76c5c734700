using System.Reflection;

namespace Engine;

/// <summary>Whoever adds this component to an object also gets these, unless they are there.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NeedsAttribute(params Type[] companions) : Attribute
{
    public IReadOnlyList<Type> Companions => companions;
}

/// <summary>An object holds one such component at most. Adding another is an error.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OnlyOneAttribute : Attribute;

/// <summary>What the kinds of components say about their neighbours on the same object.</summary>
static class Companions
{
    static readonly Dictionary<Type, (IReadOnlyList<Type> needed, bool isAlone)> Known = [];

    /// <summary>Before the component joins the object.</summary>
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
