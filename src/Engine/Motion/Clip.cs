namespace Engine;

/// <summary>An event in a clip: at this time in seconds, the method of this name is called without arguments.</summary>
public readonly record struct ClipEvent(float Time, string Name);

/// <summary>
/// One movement: a short sequence of poses. Between two poses, joints move smoothly and without overshooting, or with the ease that the
/// later pose names.
/// </summary>
public sealed class Clip : EngineObject
{
    /// <summary>Seconds by which the head moves later than the body. Without any delays, movements would look stiff.</summary>
    const float HeadLag = .03f;

    /// <summary>Seconds by which the forearms of bipeds and ghosts move later than the body.</summary>
    const float HandLag = .025f;

    /// <summary>Seconds by which the tail moves later than the body.</summary>
    const float TailLag = .08f;

    readonly float[] _times;
    readonly Vector3[] _values, _slopes;
    readonly Ease?[] _eases;
    readonly float[] _lags = new float[Pose.Channels];
    readonly Dictionary<Skeleton, Stride> _strides = [];

    internal Clip(string frame, string name, float length, bool loops, List<(float time, Pose pose, Ease? ease)> keys, List<ClipEvent> events)
    {
        (Name, Frame, Length, Loops) = (name, frame, length, loops);
        Happenings = [.. events.OrderBy(happening => happening.Time)];
        if (loops && keys[^1].time < length)
            keys.Add((length, keys[0].pose, null));
        _times = [.. keys.Select(key => key.time)];
        _eases = [.. keys.Select(key => key.ease)];
        _values = [.. keys.SelectMany(key => key.pose.Values)];
        _slopes = Slopes();
        _lags[(int)Joint.Head] = _lags[(int)Joint.Jaw] = HeadLag;
        _lags[(int)Joint.Tail] = TailLag;
        if (frame is "biped" or "ghost")
            _lags[(int)Joint.ForeL] = _lags[(int)Joint.ForeR] = HandLag;
    }

    /// <summary>The kind of skeleton for which the clip is made, such as "biped".</summary>
    public string Frame { get; }

    public float Length { get; }

    public bool Loops { get; }

    public IReadOnlyList<ClipEvent> Events => Happenings;

    internal ClipEvent[] Happenings { get; }

    /// <summary>
    /// Units covered by one round of a walk, as written in the .motion file. If this is 0, the distance is measured from the movement of
    /// the feet.
    /// </summary>
    public float WrittenStride { get; internal init; }

    /// <summary>
    /// Calculates the pose at a time in seconds. A clip that doesn't loop holds its first pose before the start and its last one after the
    /// end.
    /// </summary>
    public void Sample(float time, Pose into)
    {
        float lag = -1, moment = 0;
        int key = 0;
        for (int channel = 0; channel < Pose.Channels; channel++)
        {
            if (_lags[channel] != lag)
            {
                lag = _lags[channel];
                // In a clip that doesn't loop, the delay shrinks to 0, so that every joint reaches the last pose in time.
                moment = Wrap(Loops || Length == 0 ? time - lag : time - lag * (1 - Math.Clamp(time / Length, 0, 1)));
                key = KeyBefore(moment);
            }
            into.Values[channel] = Value(channel, key, moment);
        }
    }

    /// <summary>Returns how far this walk carries a body with the given skeleton, so that its feet don't slide.</summary>
    public Stride StrideOf(Skeleton skeleton)
    {
        if (!_strides.TryGetValue(skeleton, out var stride))
            _strides[skeleton] = stride = WrittenStride > 0 || skeleton.Feet.Length == 0 ? new(WrittenStride, Length, []) : Measure(skeleton);
        return stride;
    }

    /// <summary>Measures a walk: the body moves forward as fast as the standing foot moves back.</summary>
    Stride Measure(Skeleton skeleton)
    {
        const int Samples = 64;
        var pose = new Pose();
        var joints = new Matrix4x4[Skeleton.Joints];
        Vector3[] before = new Vector3[skeleton.Feet.Length], feet = new Vector3[before.Length];
        var ways = new float[Samples];
        for (int i = 0; i <= Samples; i++)
        {
            Sample(Length * i / Samples, pose);
            skeleton.Stand(pose, joints);
            float back = 0;
            for (int foot = 0; foot < feet.Length; foot++)
            {
                feet[foot] = Vector3.Transform(skeleton.Sole(skeleton.Feet[foot]), joints[(int)skeleton.Feet[foot]]);
                // If several feet are on the ground, the fastest one determines the speed.
                if (feet[foot].Y < .03f)
                    back = MathF.Max(back, before[foot].Z - feet[foot].Z);
            }
            if (i > 0)
                ways[i - 1] = back;
            (before, feet) = (feet, before);
        }
        int standing = ways.Count(static way => way > 0);
        if (standing == 0)
            return new(0, Length, []);
        // While no foot pushes the body forward, the average speed is used. Limits keep the speed from changing too much during a round.
        float usual = ways.Sum() / standing;
        return new(ways.Sum(Smoothed), Length, [.. ways.Select(Smoothed)]);

        float Smoothed(float way) => way <= 0 ? usual : Math.Clamp(way, usual * .45f, usual * 2);
    }

    float Wrap(float time) => Loops && Length > 0 ? time - MathF.Floor(time / Length) * Length : Math.Clamp(time, 0, Length);

    int KeyBefore(float time)
    {
        int key = 0;
        while (key < _times.Length - 2 && time >= _times[key + 1])
            key++;
        return key;
    }

    Vector3 Value(int channel, int key, float time)
    {
        int at = key * Pose.Channels + channel, next = at + Pose.Channels;
        if (_times.Length == 1 || _values[at] == _values[next])
            return _values[at];
        float span = _times[key + 1] - _times[key];
        float share = Math.Clamp((time - _times[key]) / span, 0, 1);
        if (_eases[key + 1] is { } ease)
            return _values[at] + (_values[next] - _values[at]) * ease.At(share);
        float square = share * share, cube = square * share;
        return _values[at] * (2 * cube - 3 * square + 1) + _slopes[at] * (span * (cube - 2 * square + share))
            + _values[next] * (3 * square - 2 * cube) + _slopes[next] * (span * (cube - square));
    }

    /// <summary>
    /// Calculates the speed of every joint at every pose. Where a joint turns back, its speed is 0, so that no pose is overshot.
    /// </summary>
    Vector3[] Slopes()
    {
        int last = _times.Length - 1;
        var slopes = new Vector3[_values.Length];
        for (int key = 0; key <= last && last > 0; key++)
        {
            bool edge = key == 0 || key == last;
            if ((edge && !Loops) || _eases[key] is not null || (key < last && _eases[key + 1] is not null))
                continue;
            int from = key == 0 ? last - 1 : key - 1, to = key == last ? 0 : key;
            for (int channel = 0; channel < Pose.Channels; channel++)
            {
                var arriving = Slope(from, channel);
                var leaving = Slope(to, channel);
                slopes[key * Pose.Channels + channel] =
                    new(Soft(arriving.X, leaving.X), Soft(arriving.Y, leaving.Y), Soft(arriving.Z, leaving.Z));
            }
        }
        return slopes;

        Vector3 Slope(int key, int channel) =>
            (_values[(key + 1) * Pose.Channels + channel] - _values[key * Pose.Channels + channel]) / (_times[key + 1] - _times[key]);

        static float Soft(float arriving, float leaving) => arriving * leaving <= 0 ? 0 : 2 * arriving * leaving / (arriving + leaving);
    }
}

/// <summary>One round of a walk for a certain skeleton: the distance covered, and the time at which each part of it is done.</summary>
public sealed class Stride
{
    readonly float[] _ends;
    readonly float _seconds;

    internal Stride(float length, float seconds, float[] ways)
    {
        (Length, _seconds, _ends) = (length, seconds, ways);
        for (int i = 1; i < ways.Length; i++)
            ways[i] += ways[i - 1];
    }

    /// <summary>Units covered in one round. 0 for a clip that stays in place.</summary>
    public float Length { get; }

    /// <summary>Units per second when the clip plays at normal speed.</summary>
    public float Pace => _seconds > 0 ? Length / _seconds : 0;

    /// <summary>Returns the time in the clip, in seconds, at which this share of the distance is covered.</summary>
    public float TimeAt(float share)
    {
        if (_ends.Length == 0)
            return share * _seconds;
        float way = share * Length;
        int part = 0;
        while (part < _ends.Length - 1 && _ends[part] < way)
            part++;
        float start = part == 0 ? 0 : _ends[part - 1];
        return (part + Math.Clamp((way - start) / (_ends[part] - start), 0, 1)) / _ends.Length * _seconds;
    }
}
