namespace Engine;

/// <summary>Keeps what is followed at a place of the picture. A <see cref="TargetGroup"/> is kept in it as a whole.</summary>
public sealed class Framing
{
    /// <summary>Where the middle stands in the picture; 0 is the left or lower edge, 1 the right or upper one.</summary>
    public float screenX = .5f, screenY = .5f;

    /// <summary>How much of the picture a group may fill, across and up.</summary>
    public Vector2 fill = new(.8f);

    /// <summary>Units to what is followed. A group that needs more room gets up to the longest.</summary>
    public float distance = 10, longestDistance = 40;

    /// <summary>
    /// What stands as near to the middle as the whole group allows. Of a group that doesn't fit, the side where this is stays in the picture.
    /// None: the middle of the group.
    /// </summary>
    public Vector3? aim;

    /// <summary>Where the group leaves the aim no room nearer to the middle than this share of the way to the edge, the camera backs off.</summary>
    public float aimsWithin = 1;

    /// <summary>Share of the way to the edge that the aim may wander before the camera follows.</summary>
    public float slack;

    /// <summary>
    /// Share by which the group may shrink before the camera comes nearer, and seconds that it takes for that. 0: as it comes after everything.
    /// </summary>
    public float slackDistance, nearing;

    /// <summary>Places that stay in the picture like members of the group, whose middle they don't move.</summary>
    public Guest[] guests = [];

    public readonly record struct Guest(Vector3 Place, float Weight, float Radius);
}

/// <summary>Looks along two angles that the player or the game turns. They count from the way that the camera's object looks.</summary>
public sealed class PointOfView
{
    /// <summary>Degrees: horizontal to the right, vertical down.</summary>
    public float horizontal, vertical;

    public (float least, float most) horizontalRange = (-180, 180), verticalRange = (-70, 70);

    internal void Turn(float right, float down)
    {
        horizontal = Math.Clamp(horizontal + right, horizontalRange.least, horizontalRange.most);
        vertical = Math.Clamp(vertical + down, verticalRange.least, verticalRange.most);
    }
}

/// <summary>Shakes the picture. Both gains rest at 0.</summary>
public sealed class CameraNoise
{
    public float amplitudeGain, frequencyGain;
}

/// <summary>
/// A camera that doesn't draw but says how the picture should be seen. The one whose object was activated last, or that has
/// the highest priority, takes over with a blend; see <see cref="CameraBrain"/>.
/// Without anything to follow or look at, it sees from its own object.
/// </summary>
public sealed class VirtualCamera : Component
{
    float _noiseTime;
    bool _placed;
    Spring _place, _look;
    float _distance;
    Vector3 _middle;

    public int Priority { get; set; } = 10;

    /// <summary>Only brains of the same channel see it.</summary>
    public int Channel { get; set; }

    public float FieldOfView { get; set; } = 43;

    public float OrthographicSize { get; set; } = 5;

    public Transform? Follow { get; set; }

    /// <summary>What it turns to, unless it frames what it follows or has a point of view.</summary>
    public Transform? LookAt { get; set; }

    /// <summary>How far from what it follows it stands, in the directions of the world, when nothing is framed.</summary>
    public Vector3 FollowOffset { get; set; }

    /// <summary>How far from the place of what it looks at the middle of the picture is: a face instead of the feet.</summary>
    public Vector3 LookOffset { get; set; }

    public Framing? Framing { get; set; }

    public PointOfView? Aim { get; set; }

    public CameraNoise? Noise { get; set; } = new();

    /// <summary>Seconds in which it comes after what it follows. Coming nearer takes twice as long as backing off, for a calm picture.</summary>
    public float Damping { get; set; } = .9f;

    /// <summary>How it sees the scene now, without its noise.</summary>
    public CameraView View { get; private set; }

    /// <summary>When it was switched on, counted over all cameras.</summary>
    internal int Activation { get; private set; }

    /// <summary>A cut-scene shows this camera, blending for so many seconds.</summary>
    internal float? Demanded { get; set; }

    protected override void Enabled()
    {
        Activation = CameraDirector.Add(this);
        _placed = false;
    }

    protected override void Disabled() => CameraDirector.Remove(this);

    /// <summary>Jumps to where it wants to be, without gliding there.</summary>
    public void Snap() => _placed = false;

    internal void Step(float seconds, float aspect)
    {
        _noiseTime += seconds * (Noise?.frequencyGain ?? 0);
        var follow = Follow.OrNull();
        var rotation = Transform.Rotation;
        if (Aim is not null)
            rotation = Euler(0, -Aim.horizontal, 0) * rotation * Euler(Aim.vertical, 0, 0);

        var place = Transform.Position;
        if (follow is not null)
            place = Framing is null ? follow.Position + FollowOffset : Frame(follow, rotation, aspect, seconds);
        if (follow is null || !_placed)
        {
            _place.Jump(place);
        }
        else
        {
            bool nearer = Vector3.Dot(place - _place.Place, Vector3.Transform(Vector3.UnitZ, rotation)) > 0;
            _place.Follow(place, nearer && Framing is { nearing: 0 } ? Damping * 2 : Damping, seconds);
        }
        if (LookAt.OrNull() is { } target && Aim is null && Framing is null)
        {
            if (_placed)
                _look.Follow(target.Position + LookOffset, Damping * .6f, seconds);
            else
                _look.Jump(target.Position + LookOffset);
            rotation = LookRotation(_look.Place - _place.Place);
        }
        else
        {
            // Given a target later, it turns there from what it sees now, about as far away as targets are.
            _look.Jump(_place.Place + Vector3.Transform(Vector3.UnitZ * 10, rotation));
        }
        _placed = true;
        View = new(_place.Place, rotation, FieldOfView, OrthographicSize);
    }

    /// <summary>The picture's tremble at this moment.</summary>
    internal CameraView Shaken(CameraView view)
    {
        if (Noise is not { amplitudeGain: not 0 } noise)
            return view;
        const float Units = .3f, Degrees = 2;
        float Wave(int row) => (Maths.Noise(_noiseTime, row * 7.3f) - .5f) * 2 * noise.amplitudeGain;
        var shift = new Vector3(Wave(1), Wave(2), 0) * Units;
        return view with
        {
            Position = view.Position + Vector3.Transform(shift, view.Rotation),
            Rotation = view.Rotation * Euler(Wave(3) * Degrees, Wave(4) * Degrees, Wave(5) * Degrees),
        };
    }

    /// <summary>The nearest place from which everything fits into the picture.</summary>
    Vector3 Frame(Transform follow, Quaternion rotation, float aspect, float seconds)
    {
        var framing = Framing!;
        float tall = MathF.Tan(Radians(FieldOfView) / 2);
        var view = new Vector2(tall * aspect, tall);
        var (middle, distance) = (follow.Position, framing.distance);
        if (follow.Object.Get<TargetGroup>() is { IsEmpty: false } group)
            (middle, distance) = Hold(group, middle, rotation, view, seconds);
        // The camera's right is -x.
        var shift = new Vector3((framing.screenX - .5f) * 2 * view.X * distance, (.5f - framing.screenY) * 2 * view.Y * distance, -distance);
        return middle + Vector3.Transform(shift, rotation);
    }

    /// <summary>Answers what the middle of the picture has to show, and from how far, so that a group is in it.</summary>
    /// <param name="view">From the middle of the picture to its edges, for each unit of distance.</param>
    (Vector3 middle, float distance) Hold(TargetGroup group, Vector3 start, Quaternion rotation, Vector2 view, float seconds)
    {
        var framing = Framing!;
        var (back, filled) = (Quaternion.Conjugate(rotation), view * framing.fill);
        var (centre, half) = Measure(group, start, back, filled);

        // From the middle of the group to what should be in the middle of the picture.
        var aside = Vector2.Zero;
        var needed = half / filled;
        if (framing.aim is { } aim)
        {
            aside = Seen(aim) - centre;
            needed = Vector2.Max(needed, (half + Vector2.Abs(aside)) / (filled + view * framing.aimsWithin));
        }

        float distance = Math.Clamp(MathF.Max(needed.X, needed.Y), framing.distance, MathF.Max(framing.distance, framing.longestDistance));
        // It backs off at once, and comes nearer only when it has to and without haste.
        if (_placed && _distance > distance)
        {
            float enough = MathF.Min(_distance, distance * (1 + framing.slackDistance));
            distance = framing.nearing > 0 ? float.Lerp(enough, _distance, MathF.Exp(-seconds / framing.nearing)) : enough;
        }

        // What has wandered no further than its slack leaves the picture where it was.
        if (_placed && framing.slack > 0)
        {
            var free = view * (distance * framing.slack);
            aside += Vector2.Clamp(Seen(_middle) - centre - aside, -free, free);
        }
        // So far the picture can move aside: until it would lose somebody or, of a group that doesn't fit, has all of one side.
        var room = Vector2.Abs(filled * distance - half);
        centre += Vector2.Clamp(aside, -room, room);
        return (_middle, _distance) = (start + Vector3.Transform(new(centre, 0), rotation), distance);

        Vector2 Seen(Vector3 place)
        {
            var seen = Vector3.Transform(place - start, back);
            return new(seen.X, seen.Y);
        }
    }

    /// <summary>
    /// The middle of a group and its guests along the camera's axes, and how far they reach from there. Whoever stands further away than the
    /// start needs less room, so he counts as smaller.
    /// </summary>
    (Vector2 centre, Vector2 half) Measure(TargetGroup group, Vector3 start, Quaternion back, Vector2 filled)
    {
        float left = float.MinValue, right = left, lower = left, upper = left;
        foreach (var slot in group.targets)
        {
            if (slot.target.Exists())
                TakeIn(slot.target.Position, slot.weight, slot.radius);
        }
        foreach (var guest in Framing!.guests)
            TakeIn(guest.Place, guest.Weight, guest.Radius);
        return (new Vector2(left - right, upper - lower) / 2, new Vector2(left + right, lower + upper) / 2);

        void TakeIn(Vector3 place, float weight, float radius)
        {
            if (weight <= 0)
                return;
            // Whoever fades in or out comes from the middle and goes back there.
            weight = MathF.Min(weight, 1);
            radius *= weight;
            var seen = Vector3.Transform(place - start, back) * weight;
            left = MathF.Max(left, seen.X + radius - seen.Z * filled.X);
            right = MathF.Max(right, -seen.X + radius - seen.Z * filled.X);
            lower = MathF.Max(lower, -seen.Y + radius - seen.Z * filled.Y);
            upper = MathF.Max(upper, seen.Y + radius - seen.Z * filled.Y);
        }
    }
}
