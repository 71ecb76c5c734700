using System.Runtime.InteropServices;
using Jitter2.Collision;

namespace Engine;

// Finds out what enters and leaves triggers.
public static partial class Space
{
    static readonly List<Collider> Triggers = [];

    /// <summary>Bounding sphere of every collider, in the order of <see cref="All"/>: its middle, and its radius as W.</summary>
    static readonly List<Vector4> BoundingSpheres = [];

    /// <summary>Colliders that were added, moved or reshaped since the triggers were last checked.</summary>
    static readonly List<Collider> Moved = [];
    static readonly List<int> Candidates = [];
    static List<(Collider, Collider, bool)> _news = [], _told = [];

    static void LookAtTriggers()
    {
        UpdateDirty();
        foreach (var collider in Moved)
            collider.IsMoved = collider.Index >= 0;
        Moved.RemoveAll(static collider => !collider.IsMoved);
        foreach (var trigger in Triggers)
            LookAround(trigger);
        foreach (var collider in Moved)
            collider.IsMoved = false;
        Moved.Clear();
        if (_news.Count == 0)
            return;
        // A handler may activate or deactivate colliders. Such changes are reported in the next step.
        (_news, _told) = (_told, _news);
        foreach (var (trigger, other, entered) in _told)
        {
            TellOfTrigger(trigger, other, entered);
            TellOfTrigger(other, trigger, entered);
        }
        _told.Clear();
    }

    /// <summary>
    /// Finds what has entered or left a trigger. Colliders that are too far away, and weren't inside before, are skipped quickly.
    /// </summary>
    static void LookAround(Collider trigger)
    {
        var spheres = CollectionsMarshal.AsSpan(BoundingSpheres);
        var own = spheres[trigger.Index];
        Candidates.Clear();
        if (trigger.IsMoved)
        {
            for (int i = 0; i < spheres.Length; i++)
            {
                if (Touch(own, spheres[i]))
                    Candidates.Add(i);
            }
        }
        else
        {
            foreach (var other in Moved)
            {
                if (Touch(own, spheres[other.Index]))
                    Candidates.Add(other.Index);
            }
        }
        foreach (var other in trigger.Inside)
        {
            if ((trigger.IsMoved || other.IsMoved) && !Touch(own, spheres[other.Index]))
                Candidates.Add(other.Index);
        }
        // Sorted, so that events come in an order that doesn't depend on what moved first.
        Candidates.Sort();
        foreach (int index in Candidates)
            Compare(trigger, All[index], Touch(own, spheres[index]));
    }

    static bool Touch(Vector4 one, Vector4 other) =>
        Vector3.DistanceSquared(one.AsVector3(), other.AsVector3()) < (one.W + other.W) * (one.W + other.W);

    static void Compare(Collider trigger, Collider other, bool isNear)
    {
        bool inside = isNear && Overlaps(trigger, other);
        // Of two triggers, only the older one has the other in its list.
        if (other.IsTrigger && other.InstanceId < trigger.InstanceId)
            (trigger, other) = (other, trigger);
        if (inside == trigger.Inside.Contains(other))
            return;
        if (inside)
            trigger.Inside.Add(other);
        else
            trigger.Inside.Remove(other);
        _news.Add((trigger, other, inside));
    }

    static bool Overlaps(Collider one, Collider other)
    {
        if (ReferenceEquals(one, other) || BelongTogether(one, other))
            return false;
        // For a sphere, comparing a distance is enough.
        return one is SphereCollider ? other.DistanceTo(one.Middle) < one.Reach
            : NarrowPhase.Overlap(one.Shape!, other.Shape!, one.Turn.Theirs(), other.Turn.Theirs(), one.Middle.Theirs(), other.Middle.Theirs());
    }

    static void TellOfTrigger(Collider who, Collider of, bool entered)
    {
        if (entered)
            Tell(who, of, static (component, other) => component.RunTriggerEntered(other));
        else
            Tell(who, of, static (component, other) => component.RunTriggerLeft(other));
    }
}
