using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Base of scene objects, components and assets. A destroyed one equals null, whoever still holds it.
/// `?.`, `??` and `is null` can't know that: write `thing.OrNull()?.` where it matters.
/// </summary>
public abstract class EngineObject
{
    static int _lastId;

    public virtual string Name { get; set; } = "";

    /// <summary>Unique in this process, for objects and components alike.</summary>
    public int InstanceId { get; } = Interlocked.Increment(ref _lastId);

    public bool IsDestroyed { get; private protected set; }

    /// <summary>Takes effect at the end of the frame, before it is drawn; with a delay in game seconds, later. Until then the thing exists.</summary>
    public static void Destroy(EngineObject? thing, float delay = 0) => Graveyard.Add(thing, delay);

    /// <summary>Runs the recipe. The copy is complete, created and enabled when this returns.</summary>
    public static SceneObject Instantiate(Template template, Vector3 position, Quaternion rotation, Transform? parent = null) =>
        template.Build(parent, (position, rotation));

    /// <summary>The copy keeps the place that its recipe gives it, seen from the parent.</summary>
    public static SceneObject Instantiate(Template template, Transform? parent = null) => template.Build(parent, null);

    /// <summary>The same, answering the component that the copy is wanted for. It may sit on a child.</summary>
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

    /// <summary>For long lists whose newest members leave first.</summary>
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

    /// <summary>Turns a destroyed object into a real null, so that `?.` and `??` are right.</summary>
    public static T? OrNull<T>(this T? thing) where T : EngineObject => thing is { IsDestroyed: false } ? thing : null;
}
