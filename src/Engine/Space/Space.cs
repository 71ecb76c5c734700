using System.Runtime.InteropServices;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.DataStructures;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// A point where a ray or a moving sphere hits a collider. The normal points away from the collider for a ray, and into it for a sphere. It
/// is zero if the sphere touches the collider from the start.
/// </summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);

/// <summary>
/// The physics: moves dynamic bodies, checks triggers, and finds colliders with rays, moving spheres and overlaps. Layers are given as a
/// bit mask. Triggers are only found if the parameter <c>triggers</c> is true. The results are up to date even if an object has just moved.
/// </summary>
public static partial class Space
{
    const float Furthest = 1e5f;

    static readonly DynamicTree.RayCastFilterPre MayMeet = static shape => Wants(shape);
    static readonly DynamicTree.SweepCastFilterPre MayMeetBall = static shape => Wants(shape);
    static readonly DynamicTree.RayCastFilterPost StartsOutside = static met => met.Normal != JVector.Zero;
    static readonly DynamicTree.RayCastFilterPost Collect = static met =>
    {
        if (met.Normal != JVector.Zero)
            Note(met.Entity!, _from + _way * met.Lambda, met.Normal.Ours(), met.Lambda);
        return false;
    };
    static readonly DynamicTree.SweepCastFilterPost CollectBall = static met =>
    {
        Note(met.Entity!, met.Lambda > 0 ? met.PointB.Ours() : _from, met.Normal.Ours(), met.Lambda);
        return false;
    };

    static readonly List<RayHit> Hits = [];
    static readonly List<IDynamicTreeProxy> Near = [];
    static readonly SphereShape Ball = new(1);
    static Vector3 _from, _way;
    static int _layers;
    static bool _triggers;

    /// <summary>Finds the nearest collider along a ray. A collider that contains the starting point is ignored.</summary>
    public static bool Ray(Vector3 from, Vector3 way, out RayHit hit, float far = Furthest, int layers = ~0, bool triggers = false)
    {
        hit = default;
        if (!Prepare(from, way, layers, triggers))
            return false;
        if (!Physics.DynamicTree.RayCast(from.Theirs(), _way.Theirs(), MathF.Min(far, Furthest),
            MayMeet, StartsOutside, out var met, out var normal, out float distance))
            return false;
        hit = new(Owner(met!), from + _way * distance, normal.Ours(), distance);
        return true;
    }

    /// <summary>
    /// Fills the caller's list with the colliders along a ray, the nearest first. Colliders that contain the starting point are ignored.
    /// </summary>
    public static void RayAll(Vector3 from, Vector3 way, List<RayHit> into, float far = Furthest, int layers = ~0, bool triggers = false)
    {
        into.Clear();
        if (!Prepare(from, way, layers, triggers))
            return;
        Physics.DynamicTree.RayCast(from.Theirs(), _way.Theirs(), MathF.Min(far, Furthest), MayMeet, Collect, out _, out _, out _);
        into.AddRange(Hits);
    }

    /// <summary>Fills the buffer with the hits of a moving sphere, the nearest first, and returns how many it has written.</summary>
    public static int SphereCast(Vector3 from, float radius, Vector3 way, Span<RayHit> into, float far = Furthest,
        int layers = ~0, bool triggers = false)
    {
        if (!Prepare(from, way, layers, triggers))
            return 0;
        Physics.DynamicTree.SweepCastSphere(radius, from.Theirs(), _way.Theirs(), MathF.Min(far, Furthest),
            MayMeetBall, CollectBall, out _, out _, out _, out _, out _);
        int count = Math.Min(Hits.Count, into.Length);
        CollectionsMarshal.AsSpan(Hits)[..count].CopyTo(into);
        return count;
    }

    /// <summary>Fills the caller's list with the colliders that a sphere touches.</summary>
    public static void Overlap(Vector3 centre, float radius, int layers, List<Collider> into, bool triggers = false)
    {
        into.Clear();
        Prepare(centre, Vector3.UnitY, layers, triggers);
        Near.Clear();
        var found = new CollectionSink<IDynamicTreeProxy>(Near);
        Physics.DynamicTree.Query(ref found, new JBoundingBox((centre - new Vector3(radius)).Theirs(), (centre + new Vector3(radius)).Theirs()));
        Ball.Radius = radius;
        foreach (var shape in Near)
        {
            if (!Wants(shape))
                continue;
            var other = Owner(shape);
            other.Follow();
            if (NarrowPhase.Overlap(Ball, other.Shape!, other.Turn.Theirs(), (other.Middle - centre).Theirs()))
                into.Add(other);
        }
        // Sorted by age, so that the order doesn't depend on how the colliders are stored.
        into.Sort(static (a, b) => a.InstanceId.CompareTo(b.InstanceId));
    }

    /// <summary>Makes two colliders pass through each other without triggering anything. If <c>ignore</c> is false, ends this.</summary>
    public static void Ignore(Collider one, Collider other, bool ignore = true)
    {
        if (ignore)
        {
            (one.Ignored ??= []).Add(other.InstanceId);
            (other.Ignored ??= []).Add(one.InstanceId);
        }
        else
        {
            one.Ignored?.Remove(other.InstanceId);
            other.Ignored?.Remove(one.InstanceId);
        }
    }

    static bool Prepare(Vector3 from, Vector3 way, int layers, bool triggers)
    {
        float length = way.Length();
        if (!(length > 0) || float.IsInfinity(length))
            return false;
        (_from, _way, _layers, _triggers) = (from, way / length, layers, triggers);
        Hits.Clear();
        UpdatePhysicsWorld(layers, triggers);
        return true;
    }

    static bool Wants(IDynamicTreeProxy shape) => Matters(Owner(shape), _layers, _triggers);

    static bool Matters(Collider collider, int layers, bool triggers) =>
        (triggers || !collider.IsTrigger) && Layers.Contains(layers, collider.Object.Layer);

    /// <summary>Adds a hit in order: by distance, then by age of the collider.</summary>
    static void Note(IDynamicTreeProxy shape, Vector3 point, Vector3 normal, float distance)
    {
        var hit = new RayHit(Owner(shape), point, normal, distance);
        int place = Hits.Count;
        while (place > 0 && (Hits[place - 1].Distance, Hits[place - 1].Collider.InstanceId).CompareTo((distance, hit.Collider.InstanceId)) > 0)
            place--;
        Hits.Insert(place, hit);
    }

    static Collider Owner(IDynamicTreeProxy proxy)
    {
        var shape = (RigidBodyShape)proxy;
        if (shape.RigidBody.Tag is Collider alone)
            return alone;
        foreach (var part in ((Body)shape.RigidBody.Tag!).Parts)
        {
            if (ReferenceEquals(part.Attached, shape))
                return part;
        }
        throw new InvalidOperationException("A shape without a collider.");
    }

    internal static Vector3 Ours(this JVector v) => new(v.X, v.Y, v.Z);
    internal static JVector Theirs(this Vector3 v) => new(v.X, v.Y, v.Z);
    internal static Quaternion Ours(this JQuaternion q) => new(q.X, q.Y, q.Z, q.W);
    internal static JQuaternion Theirs(this Quaternion q) => new(q.X, q.Y, q.Z, q.W);
}
