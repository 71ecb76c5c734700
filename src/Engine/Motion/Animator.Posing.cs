namespace Engine;

public sealed partial class Animator
{
    /// <summary>Where a closed hand is, seen from the joint of its fore arm.</summary>
    public static readonly Vector3 Palm = new(0, -.22f, .04f);

    const int UpperBodyEnd = (int)Joint.ForeL;

    record struct Mounted(Transform Transform, Joint Joint, Vector3 Place, Quaternion Turn);

    readonly Pose _pose = new(), _other = new(), _last = new(), _gap = new(), _gapSpeed = new(), _speed = new();
    readonly Matrix4x4[] _joints = [.. Enumerable.Repeat(Matrix4x4.Identity, Skeleton.Joints)];
    readonly List<Mounted> _mounts = [];
    Skeleton? _skeleton;
    bool _stale = true, _flows;
    float _blend, _gapLength, _rhythm, _armsWeight;

    // Seconds. Somebody may leave the game open for days.
    double _now, _lastAt = double.MinValue, _gapAt;

    // Walking: where the body stood, how fast it goes, which way, and where in its stride it is.
    Vector3? _stand;
    float _pace, _heading, _stride;

    // How far and how fast the gaits of a state carry this very body.
    MoveState? _measured;
    Stride[] _strides = [];
    float[] _paces = [];

    // A cut-scene shows this clip instead of what the figure would do.
    Clip? _shown;
    float _shownTime;

    /// <summary>The build of the body. Set by <see cref="Figure"/>.</summary>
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

    /// <summary>Where the joints are, seen from the figure.</summary>
    public ReadOnlySpan<Matrix4x4> Joints
    {
        get
        {
            Work();
            return _joints;
        }
    }

    /// <summary>Fills in where the joints are in the world.</summary>
    public void Place(Matrix4x4[] into)
    {
        Work();
        var place = Transform.Matrix;
        for (int i = 0; i < Skeleton.Joints; i++)
            into[i] = _joints[i] * place;
    }

    /// <summary>Lets an object directly below the figure go with a joint: a weapon's slot, the place of an effect.</summary>
    public void Mount(Transform thing, Joint joint, Vector3 place = default, Quaternion? turn = null)
    {
        if (!ReferenceEquals(thing.Parent, Transform))
            thing.SetParent(Transform, keepWorldPlace: false);
        _mounts.RemoveAll(mount => ReferenceEquals(mount.Transform, thing));
        var mounted = new Mounted(thing, joint, place, turn ?? Quaternion.Identity);
        _mounts.Add(mounted);
        thing.Driver = _ =>
        {
            Work();
            var at = _joints[(int)joint];
            thing.LocalRotation = Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(at) * mounted.Turn);
            thing.LocalPosition = Vector3.Transform(mounted.Place, at);
        };
        thing.Recall();
    }

    /// <summary>For timelines, which also run while game time stands still. None gives the figure back to its own moves.</summary>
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

    /// <summary>Steps follow the ground that the body really covers, however it is moved.</summary>
    void Walk(float seconds)
    {
        if (seconds <= 0)
            return;
        var place = Transform.Position;
        var way = place - (_stand ?? place);
        _stand = place;
        way.Y = 0;
        float far = way.Length();
        // Nobody runs this fast: the body was put somewhere else.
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

    /// <summary>Footsteps and the like. However long the frame was, each of them is called once at most.</summary>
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

    /// <summary>Between which two gaits this pace lies, and how much of them shows over standing still.</summary>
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

    // ------------------------------------------------------------ the pose of this moment

    void Work()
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
            // No two neighbours breathe in step.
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
        // Sidesteps: the legs go where the body goes, chest and head keep looking ahead.
        _pose[Joint.Hips].Y += _heading * weight;
        _pose[Joint.Chest].Y -= _heading * weight * .8f;
        _pose[Joint.Chest].X += 16 * GetFloat("Charge");
    }

    /// <summary>
    /// A new movement starts from where the last one left the body, and with its speed. The difference fades;
    /// so any state can follow any other at any time, and only one is ever played.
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
