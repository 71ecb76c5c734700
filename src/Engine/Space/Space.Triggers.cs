using System.Runtime.InteropServices;
using Jitter2.Collision;

namespace Engine;

// Who enters and leaves a trigger. The physics world knows nothing of that.
public static partial class Space
{
    static readonly List<Collider> Triggers = [];

    /// <summary>Middle and reach of every collider, in the order of <see cref="All"/>.</summary>
    static readonly List<Vector4> Balls = [];

    /// <summary>Since the last physics step.</summary>
    static readonly List<Collider> Moved = [];
    static readonly List<int> Candidates = [];
    static List<(Collider, Collider, bool)> _news = [], _told = [];

    static void LookAtTriggers()
    {
        FollowTheStirred();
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
        // Whoever is told may switch colliders on and off: that is news for the next step.
        (_news, _told) = (_told, _news);
        foreach (var (trigger, other, entered) in _told)
        {
            TellOfTrigger(trigger, other, entered);
            TellOfTrigger(other, trigger, entered);
        }
        _told.Clear();
    }

    /// <summary>Whoever is too far to touch it, and wasn't inside, is passed over without a look at the collider itself.</summary>
    static void LookAround(Collider trigger)
    {
        var balls = CollectionsMarshal.AsSpan(Balls);
        var own = balls[trigger.Index];
        Candidates.Clear();
        if (trigger.IsMoved)
        {
            for (int i = 0; i < balls.Length; i++)
            {
                if (Touch(own, balls[i]))
                    Candidates.Add(i);
            }
        }
        else
        {
            foreach (var other in Moved)
            {
                if (Touch(own, balls[other.Index]))
                    Candidates.Add(other.Index);
            }
        }
        foreach (var other in trigger.Inside)
        {
            if ((trigger.IsMoved || other.IsMoved) && !Touch(own, balls[other.Index]))
                Candidates.Add(other.Index);
        }
        // News are told in an order that doesn't depend on who moved first.
        Candidates.Sort();
        foreach (int index in Candidates)
            Compare(trigger, All[index], Touch(own, balls[index]));
    }

    static bool Touch(Vector4 one, Vector4 other) =>
        Vector3.DistanceSquared(one.AsVector3(), other.AsVector3()) < (one.W + other.W) * (one.W + other.W);

    static void Compare(Collider trigger, Collider other, bool isNear)
    {
        bool inside = isNear && Overlaps(trigger, other);
        // Of two triggers, the older one keeps the list.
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
        // Most triggers are balls, and those need no search.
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
