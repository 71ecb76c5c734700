namespace Engine;

public sealed partial class Animator
{
    /// <summary>Position of a closed hand, relative to the joint of its forearm.</summary>
    public static readonly Vector3 Palm = new(0, -.22f, .04f);

    const int UpperBodyEnd = (int)Joint.ForeL;

    record struct Mounted(Transform Transform, Joint Joint, Vector3 Place, Quaternion Turn);

    readonly Pose _pose = new(), _other = new(), _last = new(), _gap = new(), _gapSpeed = new(), _speed = new();
    readonly Matrix4x4[] _joints = [.. Enumerable.Repeat(Matrix4x4.Identity, Skeleton.Joints)];
    readonly List<Mounted> _mounts = [];
    Skeleton? _skeleton;
    bool _stale = true, _flows;
    float _blend, _gapLength, _rhythm, _armsWeight;

    /// <summary>
    /// Seconds for which this figure has been animated. A double, because a float becomes too coarse when the game stays open for days.
    /// </summary>
    double _now;

    /// <summary>Value of <see cref="_now"/> when the last pose was calculated.</summary>
    double _lastAt = double.MinValue;

    /// <summary>Value of <see cref="_now"/> when the first pose of the last transition was calculated.</summary>
    double _gapAt;

    /// <summary>
    /// Position from which the next update measures how far the body has walked. If this is null, the next update counts no distance.
    /// </summary>
    Vector3? _stand;

    /// <summary>Speed of the body in units per second, smoothed.</summary>
    float _pace;

    /// <summary>
    /// Degrees between the body's movement and the front of the figure, or its back if it walks backwards. At most 55 to either side.
    /// </summary>
    float _heading;

    /// <summary>Share of the current stride that is done, from 0 to 1.</summary>
    float _stride;

    /// <summary>State whose gaits were measured for this figure's skeleton.</summary>
    MoveState? _measured;

    /// <summary>Strides of all gaits of <see cref="_measured"/>.</summary>
    Stride[] _strides = [];

    /// <summary>Speeds of all gaits of <see cref="_measured"/>, in units per second for a figure that isn't scaled.</summary>
    float[] _paces = [];

    /// <summary>Clip that a cut-scene shows instead of the figure's own animation; otherwise null.</summary>
    Clip? _shown;

    /// <summary>Time in the clip of the cut-scene, in seconds.</summary>
    float _shownTime;

    /// <summary>Joints and proportions of the body. Set by <see cref="Figure"/>.</summary>
    public Skeleton? Skeleton
    {
        get => _skeleton;
        set
        {
            _skeleton = value;
            _measured = null;
            Changed();
        }
    }

    /// <summary>Matrices of the joints, relative to the figure.</summary>
    public ReadOnlySpan<Matrix4x4> Joints
    {
        get
        {
            UpdatePose();
            return _joints;
        }
    }

    /// <summary>Writes the matrices of the joints into an array, relative to the world.</summary>
    public void Place(Matrix4x4[] into)
    {
        UpdatePose();
        var place = Transform.Matrix;
        for (int i = 0; i < Skeleton.Joints; i++)
            into[i] = _joints[i] * place;
    }

    /// <summary>
    /// Attaches an object to a joint of the figure, for example a weapon or an effect. The object becomes a child of the figure.
    /// </summary>
    public void Mount(Transform thing, Joint joint, Vector3 place = default, Quaternion? turn = null)
    {
        if (!ReferenceEquals(thing.Parent, Transform))
            thing.SetParent(Transform, keepWorldPlace: false);
        _mounts.RemoveAll(mount => ReferenceEquals(mount.Transform, thing));
        var mounted = new Mounted(thing, joint, place, turn ?? Quaternion.Identity);
        _mounts.Add(mounted);
        thing.Driver = _ =>
        {
            UpdatePose();
            var at = _joints[(int)joint];
            thing.LocalRotation = Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(at) * mounted.Turn);
            thing.LocalPosition = Vector3.Transform(mounted.Place, at);
        };
        thing.Recall();
    }

    /// <summary>Shows a clip of a timeline at a certain time. If the clip is null, the figure returns to its own animation.</summary>
    internal void Show(Clip? clip, float time, float seconds)
    {
        if (clip != _shown)
        {
            _flows = true;
            _blend = .25f;
        }
        (_shown, _shownTime) = (clip, time);
        _now += seconds;
        Changed();
    }

    void Changed()
    {
        _stale = true;
        for (int i = _mounts.Count - 1; i >= 0; i--)
        {
            if (_mounts[i].Transform.IsDestroyed)
                _mounts.RemoveAt(i);
            else
                _mounts[i].Transform.Recall();
        }
    }

    // ------------------------------------------------------------ walking

    /// <summary>Moves the legs by the distance that the body has really covered, so that the feet don't slide.</summary>
    void Walk(float seconds)
    {
        if (seconds <= 0)
            return;
        var place = Transform.Position;
        var way = place - (_stand ?? place);
        _stand = place;
        way.Y = 0;
        float far = way.Length();
        // No figure runs this fast. The body was moved to another place at once, so this doesn't count as walking.
        if (far > 1 + 15 * seconds)
            far = 0;
        _armsWeight = MoveTowards(_armsWeight, _layers[1].State is null ? 0 : 1, seconds * 8);
        _pace = float.Lerp(far / seconds, _pace, MathF.Exp(-seconds * 12));
        if (_layers[0].State is not { Gaits.Count: > 0 } state || _skeleton is null)
            return;

        var (slow, fast, share, weight) = GaitFor(state);
        float size = MathF.Max(.01f, Transform.Scale.X);
        float length = float.Lerp(_strides[slow].Length, _strides[fast].Length, share) * weight * size;
        bool backwards = false;
        if (far > 1e-5f)
        {
            var seen = Transform.DirectionToLocal(way);
            float angle = Degrees(MathF.Atan2(seen.X, seen.Z));
            backwards = MathF.Abs(angle) > 100;
            if (backwards)
                angle -= MathF.CopySign(180, angle);
            _heading = float.Lerp(Math.Clamp(angle, -55, 55), _heading, MathF.Exp(-seconds * 10));
        }
        float steps = length > .01f ? far / length : seconds / state.Gaits[slow].Length;
        float before = _stride;
        _stride += backwards ? -steps : steps;
        _stride -= MathF.Floor(_stride);
        if (weight > .3f && !backwards)
            CallSteps(state.Gaits[share < .5f ? slow : fast], before, steps);
    }

    /// <summary>
    /// Calls the events of a gait, such as footsteps. Each event is called at most once per frame, however long the frame was.
    /// </summary>
    void CallSteps(Clip gait, float from, float steps)
    {
        foreach (var happening in gait.Happenings)
        {
            float away = happening.Time / gait.Length - from;
            away -= MathF.Floor(away);
            if (away > 0 && away <= steps)
                AnimationEvents.Call(Object, happening.Name);
        }
    }

    /// <summary>
    /// Returns the two gaits between which the current speed lies, the share of the faster one, and the weight of both together over the
    /// standing pose.
    /// </summary>
    (int slow, int fast, float share, float weight) GaitFor(MoveState state)
    {
        if (!ReferenceEquals(_measured, state))
        {
            _measured = state;
            _strides = [.. state.Gaits.Select(gait => gait.StrideOf(_skeleton!))];
            _paces = [.. _strides.Select(static stride => MathF.Max(.3f, stride.Pace))];
        }
        float pace = _pace / MathF.Max(.01f, Transform.Scale.X);
        if (pace <= _paces[0] || _paces.Length == 1)
            return (0, 0, 0, Math.Clamp(pace / (_paces[0] * .6f), 0, 1));
        int fast = 1;
        while (fast < _paces.Length - 1 && pace > _paces[fast])
            fast++;
        float between = MathF.Max(.01f, _paces[fast] - _paces[fast - 1]);
        return (fast - 1, fast, Math.Clamp((pace - _paces[fast - 1]) / between, 0, 1), 1);
    }

    // ------------------------------------------------------------ the current pose

    void UpdatePose()
    {
        if (!_stale || _skeleton is null)
            return;
        _stale = false;
        if (_shown is not null)
            _shown.Sample(_shownTime, _pose);
        else
            TakePose();
        Flow();
        _skeleton.Stand(_pose, _joints);
        for (int i = 0; i < _hands.Length; i++)
            Reach(i == 0 ? Joint.ArmR : Joint.ArmL, _hands[i]);
    }

    void TakePose()
    {
        var playing = _layers[0].Now;
        if ((playing.State ?? _moveset?.States[0]) is not { } state)
        {
            Array.Clear(_pose.Values);
            return;
        }
        if (state.Gaits.Count == 0)
        {
            state.Clip.Sample(playing.Time, _pose);
        }
        else
        {
            // Every figure breathes at its own speed, so that neighbours don't move in step.
            double breaths = state.Clip.Length > 0 ? (playing.Rounds + playing.Time / state.Clip.Length) * (.94 + .12 * _rhythm) : 0;
            state.Clip.Sample(((float)(breaths % 1) + _rhythm + GetFloat("IdleCycleOffset")) * state.Clip.Length, _pose);
            Step(state);
        }
        if (_armsWeight > 0 && _layers[1].Now is { State: { } own } arms)
        {
            own.Clip.Sample(arms.Time, _other);
            for (int i = (int)Joint.Chest; i <= UpperBodyEnd; i++)
                _pose.Values[i] = Vector3.Lerp(_pose.Values[i], _other.Values[i], _armsWeight);
        }
    }

    void Step(MoveState state)
    {
        var (slow, fast, share, weight) = GaitFor(state);
        if (weight <= .01f)
            return;
        state.Gaits[slow].Sample(_strides[slow].TimeAt(_stride), _other);
        _pose.Blend(_other, weight);
        if (share > 0)
        {
            state.Gaits[fast].Sample(_strides[fast].TimeAt(_stride), _other);
            _pose.Blend(_other, share);
        }
        if (_skeleton!.Frame != "biped")
            return;
        // When a biped walks sideways, its legs turn towards the movement, but chest and head turn much less.
        _pose[Joint.Hips].Y += _heading * weight;
        _pose[Joint.Chest].Y -= _heading * weight * .8f;
        _pose[Joint.Chest].X += 16 * GetFloat("Charge");
    }

    /// <summary>
    /// Makes transitions smooth: a new movement starts from the last pose and its speed, and the difference then fades out. If the last
    /// pose is at least 0.4 seconds old, the new one is shown at once.
    /// </summary>
    void Flow()
    {
        if (_flows)
        {
            _flows = false;
            _gapLength = _now - _lastAt < .4f ? _blend : 0;
            _gapAt = _now;
            for (int i = 0; i < Pose.Channels && _gapLength > 0; i++)
            {
                var gap = _last.Values[i] - _pose.Values[i];
                _gap.Values[i] = i < Skeleton.Joints ? new(Shortest(gap.X), Shortest(gap.Y), Shortest(gap.Z)) : gap;
                _gapSpeed.Values[i] = Vector3.Clamp(_speed.Values[i], new(-500), new(500));
            }
        }
        float share = _gapLength > 0 ? (float)(_now - _gapAt) / _gapLength : 1;
        if (share < 1)
        {
            float square = share * share, cube = square * share;
            _pose.Add(_gap, 1 - 3 * square + 2 * cube);
            _pose.Add(_gapSpeed, (share - 2 * square + cube) * _gapLength);
        }
        float since = (float)(_now - _lastAt);
        if (since > 0)
        {
            for (int i = 0; i < Pose.Channels; i++)
                _speed.Values[i] = since < .1f ? (_pose.Values[i] - _last.Values[i]) / since : Vector3.Zero;
        }
        _last.Copy(_pose);
        _lastAt = _now;

        static float Shortest(float degrees) => degrees - 360 * MathF.Round(degrees / 360);
    }
}
