namespace Engine;

/// <summary>
/// Settings that keep the followed object at a certain point of a virtual camera's view. If the object has a <see cref="TargetGroup"/>, the
/// whole group stays visible, as far as <see cref="longestDistance"/> allows.
/// </summary>
public sealed class Framing
{
    /// <summary>Where the followed object appears horizontally in the view: 0 is the left edge, 1 the right one.</summary>
    public float screenX = .5f;

    /// <summary>Where the followed object appears vertically in the view: 0 is the lower edge, 1 the upper one.</summary>
    public float screenY = .5f;

    /// <summary>Share of the view's width and height that a group may fill.</summary>
    public Vector2 fill = new(.8f);

    /// <summary>Units between the camera and the followed object. For a group, this is the shortest distance.</summary>
    public float distance = 10;

    /// <summary>Largest distance, in units, to which the camera backs off to show a whole group.</summary>
    public float longestDistance = 40;

    /// <summary>Position in the world to show in the middle of the view, as far as the group allows. Null centres the group.</summary>
    public Vector3? aim;

    /// <summary>
    /// How far <see cref="aim"/> may be from the middle of the view, as a share of the way to the edge. If necessary, the camera backs off.
    /// </summary>
    public float aimsWithin = 1;

    /// <summary>
    /// How far the point to centre (see <see cref="aim"/>) may move in the view before the camera follows, as a share of the way to the
    /// edge. The camera follows earlier if a member of the group would leave the view.
    /// </summary>
    public float slack;

    /// <summary>How much further away from a group than necessary the camera may stay, as a share of the necessary distance.</summary>
    public float slackDistance;

    /// <summary>
    /// Seconds in which the camera covers about two thirds of the way when it comes nearer to a group. If this is 0, only
    /// <see cref="VirtualCamera.Damping"/> slows the camera.
    /// </summary>
    public float nearing;

    /// <summary>Extra positions to keep in view like members of the group. Unlike members, they don't move the group's object.</summary>
    public Guest[] guests = [];

    public readonly record struct Guest(Vector3 Place, float Weight, float Radius);
}

/// <summary>Lets the player or the game turn a virtual camera by two angles, relative to the direction in which its object looks.</summary>
public sealed class PointOfView
{
    /// <summary>Degrees by which the camera is turned to the right.</summary>
    public float horizontal;

    /// <summary>Degrees by which the camera is turned downwards.</summary>
    public float vertical;

    public (float least, float most) horizontalRange = (-180, 180), verticalRange = (-70, 70);

    internal void Turn(float right, float down)
    {
        horizontal = Math.Clamp(horizontal + right, horizontalRange.least, horizontalRange.most);
        vertical = Math.Clamp(vertical + down, verticalRange.least, verticalRange.most);
    }
}

/// <summary>Makes a virtual camera tremble while both gains are above 0.</summary>
public sealed class CameraNoise
{
    public float amplitudeGain, frequencyGain;
}

/// <summary>
/// Describes a view that a <see cref="CameraBrain"/> can show. Outside cut-scenes, the virtual camera with the highest priority is shown;
/// among equals, the one that was activated last.
/// </summary>
public sealed class VirtualCamera : Component
{
    float _noiseTime;
    bool _placed;
    Spring _place, _look;
    float _distance;
    Vector3 _middle;

    public int Priority { get; set; } = 10;

    /// <summary>Only a <see cref="CameraBrain"/> with the same number shows this camera.</summary>
    public int Channel { get; set; }

    public float FieldOfView { get; set; } = 43;

    public float OrthographicSize { get; set; } = 5;

    public Transform? Follow { get; set; }

    /// <summary>What the camera turns to. Ignored if <see cref="Framing"/> or <see cref="Aim"/> is set.</summary>
    public Transform? LookAt { get; set; }

    /// <summary>
    /// Offset of the camera from the followed object, along the axes of the world. Ignored if <see cref="Framing"/> is set.
    /// </summary>
    public Vector3 FollowOffset { get; set; }

    /// <summary>
    /// Offset from <see cref="LookAt"/> to the point in the middle of the view, for example to show a face instead of the feet.
    /// </summary>
    public Vector3 LookOffset { get; set; }

    public Framing? Framing { get; set; }

    public PointOfView? Aim { get; set; }

    public CameraNoise? Noise { get; set; } = new();

    /// <summary>
    /// Seconds in which the camera covers most of the way to the place where it belongs. With a <see cref="Framing"/> whose <c>nearing</c>
    /// is 0, moving forward takes twice as long.
    /// </summary>
    public float Damping { get; set; } = .9f;

    /// <summary>The current view, without the noise.</summary>
    public CameraView View { get; private set; }

    /// <summary>
    /// Number of this camera's latest activation. All virtual cameras share one counter, so the highest number belongs to the camera that
    /// was activated last.
    /// </summary>
    internal int Activation { get; private set; }

    /// <summary>Seconds of the blend to this camera while a cut-scene shows it; otherwise null.</summary>
    internal float? CutSceneBlend { get; set; }

    protected override void Enabled()
    {
        Activation = CameraDirector.Add(this);
        _placed = false;
    }

    protected override void Disabled() => CameraDirector.Remove(this);

    /// <summary>Makes the camera jump to the place where it belongs at its next update, instead of gliding there.</summary>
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
            // Remembers a point 10 units ahead, so that the camera can turn smoothly to a target that is set later.
            _look.Jump(_place.Place + Vector3.Transform(Vector3.UnitZ * 10, rotation));
        }
        _placed = true;
        View = new(_place.Place, rotation, FieldOfView, OrthographicSize);
    }

    /// <summary>Returns the view with the camera's noise added.</summary>
    internal CameraView WithNoise(CameraView view)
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

    /// <summary>
    /// Returns where the camera has to stand, so that it shows the followed object or group as <see cref="Framing"/> wants.
    /// </summary>
    Vector3 Frame(Transform follow, Quaternion rotation, float aspect, float seconds)
    {
        var framing = Framing!;
        float tall = MathF.Tan(Radians(FieldOfView) / 2);
        var view = new Vector2(tall * aspect, tall);
        var (middle, distance) = (follow.Position, framing.distance);
        if (follow.Object.Get<TargetGroup>() is { IsEmpty: false } group)
            (middle, distance) = Hold(group, middle, rotation, view, seconds);
        // The camera looks along its own +z axis, so -x is to its right.
        var shift = new Vector3((framing.screenX - .5f) * 2 * view.X * distance, (.5f - framing.screenY) * 2 * view.Y * distance, -distance);
        return middle + Vector3.Transform(shift, rotation);
    }

    /// <summary>Returns the point that belongs in the middle of the view, and how far away from it the camera should be.</summary>
    /// <param name="view">Half the width and half the height of what the camera sees at a distance of 1 unit.</param>
    (Vector3 middle, float distance) Hold(TargetGroup group, Vector3 start, Quaternion rotation, Vector2 view, float seconds)
    {
        var framing = Framing!;
        var (back, filled) = (Quaternion.Conjugate(rotation), view * framing.fill);
        var (centre, half) = Measure(group, start, back, filled);

        // Offset from the middle of the group to the point that should be in the middle of the view.
        var aside = Vector2.Zero;
        var needed = half / filled;
        if (framing.aim is { } aim)
        {
            aside = Seen(aim) - centre;
            needed = Vector2.Max(needed, (half + Vector2.Abs(aside)) / (filled + view * framing.aimsWithin));
        }

        float distance = Math.Clamp(MathF.Max(needed.X, needed.Y), framing.distance, MathF.Max(framing.distance, framing.longestDistance));
        // If the camera is further away than slackDistance allows, it comes nearer: gradually if nearing is above 0.
        if (_placed && _distance > distance)
        {
            float enough = MathF.Min(_distance, distance * (1 + framing.slackDistance));
            distance = framing.nearing > 0 ? float.Lerp(enough, _distance, MathF.Exp(-seconds / framing.nearing)) : enough;
        }

        // The view stays where it was until the point to centre has moved further than the slack.
        if (_placed && framing.slack > 0)
        {
            var free = view * (distance * framing.slack);
            aside += Vector2.Clamp(Seen(_middle) - centre - aside, -free, free);
        }
        // How far the view may shift away from the middle of the group: until a member would leave the view or, if the group doesn't fit,
        // until the view reaches the edge of the group.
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
    /// Returns the middle of the group with its guests, measured from <c>start</c> along the camera's axes, and half the size of the group.
    /// Members that are further away from the camera than <c>start</c> count as closer to the middle, because the camera sees them there.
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
            // A weight below 1 moves a member towards the middle, so that members enter and leave the view smoothly.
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
