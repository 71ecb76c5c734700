using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>What a loose body ran into. The normal points towards whoever is told.</summary>
public readonly record struct Collision(Collider Other, Vector3 Point, Vector3 Normal);

// What happens in a physics step. Moving a shape in the physics world costs more than a fighter's whole step,
// so that world only hears of changes when somebody asks it something or while loose pieces are awake. Triggers are tested here.
public static partial class Space
{
    internal static readonly List<Body> Bodies = [];

    static readonly List<Collider> All = [];
    static readonly List<Collider> Triggers = [];
    static readonly List<Collider> Moved = [];
    static readonly List<Body> Moving = [];
    static readonly List<Collider> Rehung = [];
    static readonly List<Arbiter> Touches = [];

    /// <summary>Places in the physics world that colliders have left. The next ones take them over.</summary>
    static readonly Stack<RigidBody> FreeSeats = [];
    static List<(Collider, Collider, bool)> _news = [], _told = [];
    static Jitter2.World? _physics;
    static long _steps, _settled;

    internal static Jitter2.World Physics => _physics ??= new Jitter2.World
    {
        Gravity = new(0, -9.81f, 0),
        BroadPhaseFilter = new Solid(),
        SolveMode = Jitter2.SolveMode.Deterministic,
    };

    internal static void Step()
    {
        _steps++;
        foreach (var body in Moving)
            body.CarryOutMove();
        Moving.Clear();
        MoveLoosePieces();
        LookAtTriggers();
        if (World.Draw is null)
            return;
        foreach (var body in Bodies)
            body.Remember();
    }

    /// <summary>For the eye only: bodies between their last two steps, as far as game time has come.</summary>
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
        Triggers.Clear();
        Moving.Clear();
        Touches.Clear();
        FreeSeats.Clear();
        _news.Clear();
        _physics?.Dispose();
        _physics = null;
        _steps = 0;
        Unsettle();
    }

    internal static void WillMove(Body body)
    {
        if (!Moving.Contains(body))
            Moving.Add(body);
    }

    // ------------------------------------------------------------ coming and going

    internal static void Add(Collider collider)
    {
        Unsettle();
        collider.Index = All.Count;
        All.Add(collider);
        if (collider.IsTrigger)
            Triggers.Add(collider);
        collider.Body = BodyOf(collider);
        collider.Follow();
        collider.IsMoved = collider.IsAdrift = true;
        if (collider.Body?.Rigid is { } loose && !collider.IsTrigger)
            Hang(collider, loose);
    }

    /// <summary>Whoever it touched hears that it left, in the next physics step.</summary>
    internal static void Remove(Collider collider) => Remove(collider, leaves: true);

    internal static void Remove(Collider collider, bool leaves)
    {
        if (collider.Index < 0)
            return;
        var last = All[^1];
        All[collider.Index] = last;
        last.Index = collider.Index;
        All.RemoveAt(All.Count - 1);
        collider.Index = -1;
        Triggers.Remove(collider);
        if (collider.Hung is { } hung)
            Unhang(collider, hung);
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

    /// <summary>An object hangs elsewhere in the tree: its colliders may belong to another body now.</summary>
    internal static void Rehang(SceneObject moved)
    {
        if (Bodies.Count == 0)
            return;
        moved.GetAllInChildren(Rehung);
        foreach (var collider in Rehung)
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

    static void Hang(Collider collider, RigidBody loose)
    {
        var back = Quaternion.Conjugate(loose.Orientation.Ours());
        var offset = Vector3.Transform(collider.Middle - loose.Position.Ours(), back);
        collider.Hung = new TransformedShape(collider.Shape!, offset.Theirs(), JMatrix.CreateFromQuaternion((back * collider.Turn).Theirs()));
        collider.Seat = loose;
        collider.Body!.Parts.Add(collider);
        loose.AddShape(collider.Hung);
        loose.SetMassInertia(collider.Body.Mass);
    }

    static void Unhang(Collider collider, RigidBodyShape hung)
    {
        collider.Seat!.RemoveShape(hung);
        if (collider.Seat.Tag is Body body)
        {
            body.Parts.Remove(collider);
        }
        else
        {
            collider.Seat.Tag = null;
            FreeSeats.Push(collider.Seat);
        }
        (collider.Seat, collider.Hung) = (null, null);
    }

    /// <summary>A collider came or has another shape.</summary>
    internal static void Unsettle() => _settled = -1;

    /// <summary>Tells the physics world where everything is now. Many questions in a row cost this only once.</summary>
    static void Settle()
    {
        if (_settled == Transform.Moves)
            return;
        foreach (var body in Bodies)
            body.Place();
        foreach (var collider in All)
        {
            collider.Follow();
            if (!collider.IsAdrift || collider.Seat?.Tag is Body)
                continue;
            collider.IsAdrift = false;
            if (collider.Seat is null)
            {
                if (!FreeSeats.TryPop(out collider.Seat))
                    (collider.Seat = Physics.CreateRigidBody()).MotionType = MotionType.Static;
                collider.Seat.Tag = collider;
            }
            if (!ReferenceEquals(collider.Hung, collider.Shape))
            {
                if (collider.Hung is not null)
                    collider.Seat.RemoveShape(collider.Hung);
                collider.Hung = collider.Shape;
                collider.Seat.AddShape(collider.Shape!);
            }
            collider.Seat.Position = collider.Middle.Theirs();
            collider.Seat.Orientation = collider.Turn.Theirs();
        }
        _settled = Transform.Moves;
    }

    // ------------------------------------------------------------ loose pieces

    static void MoveLoosePieces()
    {
        bool awake = false;
        foreach (var body in Bodies)
        {
            body.Place();
            awake |= !body.IsSleeping;
        }
        if (!awake)
            return;
        Settle();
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
        for (int i = 0; i < Touches.Count; i++)
        {
            var touch = Touches[i];
            if (touch.Handle.IsZero || PartOf(touch.Body1, touch) is not { } one || PartOf(touch.Body2, touch) is not { } other)
                continue;
            ref var contact = ref touch.Handle.Data.Contact0;
            var point = touch.Body1.Position.Ours() + contact.RelativePosition1.Ours();
            var normal = contact.Normal.Ours();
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
        return (body.Tag as Body)?.Parts.Find(part => part.Hung!.ShapeId == key.Key1 || part.Hung.ShapeId == key.Key2);
    }

    // ------------------------------------------------------------ triggers

    static void LookAtTriggers()
    {
        if (Triggers.Count > 0)
        {
            Moved.Clear();
            foreach (var collider in All)
            {
                collider.Follow();
                if (collider.IsMoved)
                    Moved.Add(collider);
            }
            foreach (var trigger in Triggers)
            {
                foreach (var other in trigger.IsMoved ? All : Moved)
                    Compare(trigger, other);
            }
            foreach (var collider in Moved)
                collider.IsMoved = false;
        }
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

    static void Compare(Collider trigger, Collider other)
    {
        float reach = trigger.Reach + other.Reach;
        bool inside = Vector3.DistanceSquared(trigger.Middle, other.Middle) < reach * reach && Overlaps(trigger, other);
        if (!inside && trigger.Inside.Count == 0)
            return;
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

    static bool Overlaps(Collider one, Collider other) =>
        !ReferenceEquals(one, other)
        && !BelongTogether(one, other)
        && NarrowPhase.Overlap(one.Shape!, other.Shape!, one.Turn.Theirs(), other.Turn.Theirs(), one.Middle.Theirs(), other.Middle.Theirs());

    static bool BelongTogether(Collider one, Collider other) =>
        one.Body is not null && ReferenceEquals(one.Body, other.Body) || one.Ignored is { } ignored && ignored.Contains(other.InstanceId);

    static void TellOfTrigger(Collider who, Collider of, bool entered)
    {
        if (entered)
            Tell(who, of, static (component, other) => component.RunTriggerEntered(other));
        else
            Tell(who, of, static (component, other) => component.RunTriggerLeft(other));
    }

    /// <summary>Everything that runs on the collider's object hears it, and on the object of its body.</summary>
    static void Tell<T>(Collider who, T news, Action<Component, T> tell)
    {
        who.Object.Tell(news, tell);
        if (who.Body.OrNull() is { } body && !ReferenceEquals(body.Object, who.Object))
            body.Object.Tell(news, tell);
    }

    /// <summary>Who stops whom: triggers nobody, and nobody a part of the same body.</summary>
    sealed class Solid : IBroadPhaseFilter
    {
        public bool Filter(IDynamicTreeProxy a, IDynamicTreeProxy b)
        {
            var (one, other) = (Owner(a), Owner(b));
            return !one.IsTrigger && !other.IsTrigger && !BelongTogether(one, other);
        }
    }
}
