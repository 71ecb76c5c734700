using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>A collision of a dynamic body with another collider. The normal points towards the object that is notified.</summary>
public readonly record struct Collision(Collider Other, Vector3 Point, Vector3 Normal);

// Runs the physics steps. Moving a shape in the physics world is slow, so the positions there are only updated for a query or while dynamic
// bodies are awake.
public static partial class Space
{
    internal static readonly List<Body> Bodies = [];

    static readonly List<Collider> All = [];

    /// <summary>Colliders whose object or shape has changed since their last update.</summary>
    static readonly List<Collider> Dirty = [];

    /// <summary>Colliders whose place or shape may have to be updated in the physics world.</summary>
    static readonly List<Collider> Outdated = [];

    static readonly List<Body> Moving = [];
    static readonly List<Collider> Reparented = [];
    static readonly List<Arbiter> Touches = [];

    /// <summary>Static bodies in the physics world that no collider uses any more. They are reused for new colliders.</summary>
    static readonly Stack<RigidBody> FreeCarriers = [];
    static Jitter2.World? _physics;
    static long _steps;

    internal static Jitter2.World Physics => _physics ??= new Jitter2.World
    {
        Gravity = new(0, -9.81f, 0),
        BroadPhaseFilter = new Solid(),
        SolveMode = Jitter2.SolveMode.Deterministic,
        // Skips pairs without a dynamic body, such as a wall on a floor. Checking them would only take time.
        DynamicTree = { Filter = static (one, other) => CanCollide(((RigidBodyShape)one).RigidBody, ((RigidBodyShape)other).RigidBody) },
    };

    static bool CanCollide(RigidBody one, RigidBody other) => one != other && (one.Tag is Body || other.Tag is Body);

    internal static void Step()
    {
        _steps++;
        foreach (var body in Moving)
            body.CarryOutMove();
        Moving.Clear();
        if (!World.IsUnseen)
            MoveLoosePieces();
        LookAtTriggers();
        if (World.Draw is null)
            return;
        foreach (var body in Bodies)
            body.Remember();
    }

    /// <summary>
    /// Moves bodies to a place between their last two physics steps, so that they are drawn smoothly. <see cref="ShowExact"/> undoes this.
    /// </summary>
    internal static void ShowBetweenSteps()
    {
        if (World.Draw is null)
            return;
        float part = Math.Clamp((Clock.GameTicks - _steps * Clock.StepTicks) / (float)Clock.StepTicks, 0, 1);
        foreach (var body in Bodies)
            body.ShowBetween(part);
    }

    internal static void ShowExact()
    {
        foreach (var body in Bodies)
            body.ShowExact();
    }

    internal static void Reset()
    {
        foreach (var collider in All)
            collider.Index = -1;
        Bodies.Clear();
        All.Clear();
        BoundingSpheres.Clear();
        Dirty.Clear();
        Outdated.Clear();
        Moved.Clear();
        Triggers.Clear();
        Moving.Clear();
        Touches.Clear();
        FreeCarriers.Clear();
        _news.Clear();
        _physics?.Dispose();
        _physics = null;
        _steps = 0;
    }

    internal static void WillMove(Body body)
    {
        if (!Moving.Contains(body))
            Moving.Add(body);
    }

    // ------------------------------------------------------------ adding and removing

    internal static void Add(Collider collider)
    {
        collider.Index = All.Count;
        All.Add(collider);
        BoundingSpheres.Add(default);
        if (collider.IsTrigger)
            Triggers.Add(collider);
        collider.Body = BodyOf(collider);
        collider.Follow();
        NotePlace(collider);
        if (collider.Body?.Rigid is { } loose && !collider.IsTrigger)
            Attach(collider, loose);
    }

    /// <summary>Removes a collider. Triggers that contained it report this when they are next checked.</summary>
    internal static void Remove(Collider collider) => Remove(collider, leaves: true);

    internal static void Remove(Collider collider, bool leaves)
    {
        if (collider.Index < 0)
            return;
        var last = All[^1];
        All[collider.Index] = last;
        last.Index = collider.Index;
        All.RemoveAt(All.Count - 1);
        BoundingSpheres[collider.Index] = BoundingSpheres[^1];
        BoundingSpheres.RemoveAt(BoundingSpheres.Count - 1);
        collider.Index = -1;
        if (collider.IsTrigger)
            Triggers.RemoveLast(collider);
        if (collider.IsOutdated)
            Outdated.RemoveLast(collider);
        collider.IsOutdated = false;
        if (collider.Attached is { } attached)
            Detach(collider, attached);
        if (!leaves)
            return;
        if (!collider.IsTrigger)
            WakeWhatLiesOn(collider);
        foreach (var other in collider.Inside)
            _news.Add((collider, other, false));
        collider.Inside.Clear();
        foreach (var trigger in Triggers)
        {
            if (trigger.Inside.Remove(collider))
                _news.Add((trigger, collider, false));
        }
    }

    /// <summary>Called when an object gets another parent, because its colliders may then belong to another body.</summary>
    internal static void ParentChanged(SceneObject moved)
    {
        if (Bodies.Count == 0)
            return;
        moved.GetAllInChildren(Reparented);
        foreach (var collider in Reparented)
        {
            if (collider.Index < 0 || ReferenceEquals(collider.Body, BodyOf(collider)))
                continue;
            Remove(collider, leaves: false);
            Add(collider);
        }
    }

    static Body? BodyOf(Collider collider) => collider.GetInParents<Body>() is { IsRunning: true } body ? body : null;

    static void WakeWhatLiesOn(Collider gone)
    {
        const float Gap = .1f;
        foreach (var body in Bodies)
        {
            if (!body.IsSleeping || body.Rigid is null)
                continue;
            foreach (var part in body.Parts)
            {
                float reach = part.Reach + gone.Reach + Gap;
                if (Vector3.DistanceSquared(part.Middle, gone.Middle) < reach * reach)
                    body.WakeUp();
            }
        }
    }

    static void Attach(Collider collider, RigidBody loose)
    {
        var back = Quaternion.Conjugate(loose.Orientation.Ours());
        var offset = Vector3.Transform(collider.Middle - loose.Position.Ours(), back);
        var turn = JMatrix.CreateFromQuaternion((back * collider.Turn).Theirs());
        collider.Attached = new TransformedShape(collider.Shape!, offset.Theirs(), turn);
        collider.Carrier = loose;
        collider.Body!.Parts.Add(collider);
        loose.AddShape(collider.Attached);
        loose.SetMassInertia(collider.Body.Mass);
    }

    static void Detach(Collider collider, RigidBodyShape attached)
    {
        collider.Carrier!.RemoveShape(attached);
        if (collider.Carrier.Tag is Body body)
        {
            body.Parts.Remove(collider);
        }
        else
        {
            collider.Carrier.Tag = null;
            FreeCarriers.Push(collider.Carrier);
        }
        (collider.Carrier, collider.Attached) = (null, null);
    }

    // ------------------------------------------------------------ colliders that have moved

    /// <summary>Marks a collider for an update, because its object has moved or its shape has changed.</summary>
    internal static void MarkDirty(Collider collider)
    {
        if (collider.IsDirty || collider.Index < 0)
            return;
        collider.IsDirty = true;
        Dirty.Add(collider);
    }

    /// <summary>Records the new place of a collider for triggers and for the physics world.</summary>
    internal static void NotePlace(Collider collider)
    {
        if (collider.Index < 0)
            return;
        BoundingSpheres[collider.Index] = new(collider.Middle, collider.Reach);
        if (!collider.IsMoved)
            Moved.Add(collider);
        if (!collider.IsOutdated)
            Outdated.Add(collider);
        collider.IsMoved = collider.IsOutdated = true;
    }

    static void UpdateDirty()
    {
        for (int i = 0; i < Dirty.Count; i++)
        {
            if (Dirty[i].Index >= 0)
                Dirty[i].Follow();
            Dirty[i].IsDirty = false;
        }
        Dirty.Clear();
    }

    /// <summary>Updates the colliders on these layers in the physics world. Others may keep an old place or shape.</summary>
    static void UpdatePhysicsWorld(int layers, bool triggers)
    {
        foreach (var body in Bodies)
            body.Place();
        UpdateDirty();
        int left = 0;
        for (int i = 0; i < Outdated.Count; i++)
        {
            var collider = Outdated[i];
            // New colliders are added to the physics world even if they are on other layers, so that this list stays short.
            if (collider.Carrier is not null && !Matters(collider, layers, triggers))
                Outdated[left++] = collider;
            else
                BringUpToDate(collider);
        }
        Outdated.RemoveRange(left, Outdated.Count - left);
    }

    static void BringUpToDate(Collider collider)
    {
        collider.IsOutdated = false;
        if (collider.Carrier?.Tag is Body)
            return;
        if (collider.Carrier is null)
        {
            if (!FreeCarriers.TryPop(out collider.Carrier))
                (collider.Carrier = Physics.CreateRigidBody()).MotionType = MotionType.Static;
            collider.Carrier.Tag = collider;
        }
        var carrier = collider.Carrier;
        bool isReshaped = !ReferenceEquals(collider.Attached, collider.Shape);
        if (isReshaped && collider.Attached is not null)
            carrier.RemoveShape(collider.Attached);
        // Position and orientation are only set if they have changed, because setting them is slow.
        if (carrier.Position.Ours() != collider.Middle)
            carrier.Position = collider.Middle.Theirs();
        if (carrier.Orientation.Ours() != collider.Turn)
            carrier.Orientation = collider.Turn.Theirs();
        if (isReshaped)
            carrier.AddShape(collider.Attached = collider.Shape!);
    }
}
