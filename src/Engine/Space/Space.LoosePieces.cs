/*
 * Runs the dynamic part of a physics step: places the bodies, brings the physics world up to date,
 * lets it step, then carries the awake bodies along. Arbiters passed to Touched wait in Touches
 * until TellOfTouches turns each into a Collision for both sides. The solid filter decides
 * beforehand which pairs may meet at all.
 */
using Jitter2.Collision;
using Jitter2.Dynamics;

namespace Engine;

// Moves dynamic bodies and reports their collisions.
public static partial class Space
{
    static void MoveLoosePieces()
    {
        bool awake = false;
        foreach (var body in Bodies)
        {
            body.Place();
            awake |= !body.IsSleeping;
        }
        // If every body sleeps, the costly update and step are skipped, and moved colliders stay
        // in Outdated.
        if (!awake)
            return;
        UpdatePhysicsWorld(~0, triggers: false);
        Physics.Step(Clock.StepLength, multiThread: false);
        foreach (var body in Bodies)
        {
            if (!body.IsSleeping)
                body.Carry();
        }
        TellOfTouches();
    }

    internal static void Touched(Arbiter arbiter)
    {
        if (!Touches.Contains(arbiter))
            Touches.Add(arbiter);
    }

    static void TellOfTouches()
    {
        // Indexed, because a foreach would throw if a handler caused Touches to change.
        for (int i = 0; i < Touches.Count; i++)
        {
            var touch = Touches[i];
            // The zero check must come first, because PartOf reads the key through the handle.
            if (touch.Handle.IsZero || PartOf(touch.Body1, touch) is not { } one || PartOf(touch.Body2, touch) is not { } other)
                continue;
            ref var contact = ref touch.Handle.Data.Contact0;
            var point = touch.Body1.Position.Ours() + contact.RelativePosition1.Ours();
            var normal = contact.Normal.Ours();
            // The contact normal points from Body1 to Body2, so it is reversed for the first.
            Tell(one, new Collision(other, point, -normal), static (component, news) => component.RunCollided(news));
            Tell(other, new Collision(one, point, normal), static (component, news) => component.RunCollided(news));
        }
        Touches.Clear();
    }

    static Collider? PartOf(RigidBody body, Arbiter touch)
    {
        if (body.Tag is Collider alone)
            return alone.OrNull();
        var key = touch.Handle.Data.Key;
        if (body.Tag is not Body loose)
            return null;
        foreach (var part in loose.Parts)
        {
            // The key holds both shape ids. With key (12, 40), a body with parts 9 and 40 yields
            // part 40.
            if (part.Attached!.ShapeId == key.Key1 || part.Attached.ShapeId == key.Key2)
                return part;
        }
        return null;
    }

    /// <summary>
    /// Notifies the components on the collider's object, and on the object of its body. Components that aren't running are left out.
    /// </summary>
    static void Tell<T>(Collider who, T news, Action<Component, T> tell)
    {
        who.Object.Tell(news, tell);
        if (who.Body.OrNull() is { } body && !ReferenceEquals(body.Object, who.Object))
            body.Object.Tell(news, tell);
    }

    /// <summary>
    /// Without the null check, two colliders without a body would count as belonging together. One
    /// side's list is enough, because Ignore writes both.
    /// </summary>
    static bool BelongTogether(Collider one, Collider other) =>
        one.Body is not null && ReferenceEquals(one.Body, other.Body) || one.Ignored is { } ignored && ignored.Contains(other.InstanceId);

    /// <summary>Decides which shapes stop each other. Triggers, parts of one body, and colliders that ignore each other don't.</summary>
    sealed class Solid : IBroadPhaseFilter
    {
        public bool Filter(IDynamicTreeProxy a, IDynamicTreeProxy b)
        {
            var (one, other) = (Owner(a), Owner(b));
            return !one.IsTrigger && !other.IsTrigger && !BelongTogether(one, other);
        }
    }
}
