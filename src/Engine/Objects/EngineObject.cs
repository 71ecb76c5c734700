using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Base class of scene objects, components and assets. After an object is destroyed, every reference to it equals null. The operators `?.`,
/// `??` and `is null` don't notice this: write `thing.OrNull()?.` where it matters.
/// </summary>
public abstract class EngineObject
{
    static int _lastId;

    public virtual string Name { get; set; } = "";

    /// <summary>Unique number within this process, for objects and components alike.</summary>
    public int InstanceId { get; } = Interlocked.Increment(ref _lastId);

    public bool IsDestroyed { get; private protected set; }

    /// <summary>
    /// Destroys an object or component at the end of the frame. With a delay in game seconds, this happens at the end of a later frame.
    /// </summary>
    public static void Destroy(EngineObject? thing, float delay = 0) => Graveyard.Add(thing, delay);

    /// <summary>Builds an object from a template, at a place in the world.</summary>
    public static SceneObject Instantiate(Template template, Vector3 position, Quaternion rotation, Transform? parent = null) =>
        template.Build(parent, (position, rotation));

    /// <summary>Builds an object from a template. Its place relative to the parent is the one that the template sets.</summary>
    public static SceneObject Instantiate(Template template, Transform? parent = null) => template.Build(parent, null);

    /// <summary>Builds an object from a template and returns its first component of this type, which may be on a child.</summary>
    public static T Instantiate<T>(Template template, Transform? parent = null) where T : class =>
        template.Build(parent, null).GetInChildren<T>(inactive: true)
        ?? throw new InvalidOperationException($"The template {template.Name} has no {typeof(T).Name}.");

    static bool IsGone([NotNullWhen(false)] EngineObject? thing) => thing is null || thing.IsDestroyed;

    public static bool operator ==(EngineObject? a, EngineObject? b) => IsGone(a) ? IsGone(b) : ReferenceEquals(a, b);

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public override bool Equals(object? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    public override string ToString() => $"{Name} ({GetType().Name})";
}

public static class Liveness
{
    public static bool Exists([NotNullWhen(true)] this EngineObject? thing) => thing is { IsDestroyed: false };

    /// <summary>Removes an object from a list. Searches from the end, where short-lived objects usually are.</summary>
    internal static void RemoveLast<T>(this List<T> things, T thing) where T : EngineObject
    {
        var all = CollectionsMarshal.AsSpan(things);
        for (int i = all.Length - 1; i >= 0; i--)
        {
            if (!ReferenceEquals(all[i], thing))
                continue;
            things.RemoveAt(i);
            return;
        }
    }

    /// <summary>Returns null for a destroyed object, so that `?.` and `??` work as expected.</summary>
    public static T? OrNull<T>(this T? thing) where T : EngineObject => thing is { IsDestroyed: false } ? thing : null;
}
