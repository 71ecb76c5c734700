namespace Engine;

/// <summary>Sources of one kind share a volume: music, steps, weapons. A group is as loud as its parent lets it be.</summary>
public sealed class MixerGroup : EngineObject
{
    readonly MixerGroup? _parent;
    readonly string? _volumeName;
    readonly float _level;

    /// <param name="volumeName">The setting in <see cref="Mixer"/> that holds the group's volume.</param>
    /// <param name="isInPlace">
    /// Whether these sources are heard in the place that the snapshot describes, with its echo. A crowd of them is pressed together.
    /// </param>
    /// <param name="level">Decibels by which it is always louder.</param>
    public MixerGroup(string name, MixerGroup? parent = null, string? volumeName = null, bool isInPlace = false, float level = 0)
    {
        Name = name;
        (_parent, _volumeName, _level, IsInPlace) = (parent, volumeName, level, isInPlace);
    }

    public bool IsInPlace { get; }

    /// <summary>Decibels that the snapshot adds at this moment.</summary>
    internal float Shift { get; set; }

    internal float ShiftBefore { get; set; }

    /// <summary>What samples are multiplied with: 1 is unchanged, 0 is silent.</summary>
    public float Gain
    {
        get
        {
            float decibels = Shift + (_volumeName is null ? 0 : Mixer.GetFloat(_volumeName));
            return decibels <= Mixer.Silence ? 0 : Mixer.ToGain(decibels + _level) * (_parent?.Gain ?? 1);
        }
    }
}

/// <summary>How loud the groups are in one place, and how much of an echo it has.</summary>
public sealed class MixerSnapshot
{
    /// <summary>Decibels to add. Groups that aren't named here stay as they are.</summary>
    public Dictionary<MixerGroup, float> Levels { get; init; } = [];

    /// <summary>0 is a field, 1 a cathedral.</summary>
    public float Echo { get; init; }

    /// <summary>Real seconds, so that the change also happens while the game stands still.</summary>
    public void TransitionTo(float seconds) => Mixer.Change(this, seconds);
}

/// <summary>Volumes by name, in decibels, and the change from one snapshot to the next.</summary>
public static class Mixer
{
    /// <summary>Decibels at which nothing is heard any more.</summary>
    public const float Silence = -80;

    static readonly Dictionary<string, float> Volumes = [];
    static readonly HashSet<MixerGroup> Shifted = [];
    static MixerSnapshot? _snapshot;
    static long _since, _length;
    static float _echoBefore;

    /// <summary>The echo at this moment.</summary>
    public static float Echo { get; private set; }

    public static void SetFloat(string volumeName, float decibels) => Volumes[volumeName] = decibels;

    /// <summary>0 where nothing was set: unchanged.</summary>
    public static float GetFloat(string volumeName) => Volumes.GetValueOrDefault(volumeName);

    public static float ToGain(float decibels) => MathF.Pow(10, decibels / 20);

    internal static void Change(MixerSnapshot snapshot, float seconds)
    {
        Step();
        foreach (var group in snapshot.Levels.Keys)
            Shifted.Add(group);
        foreach (var group in Shifted)
            group.ShiftBefore = group.Shift;
        (_snapshot, _echoBefore, _since, _length) = (snapshot, Echo, Clock.RealTicks, Clock.Ticks(seconds));
        Step();
    }

    internal static void Step()
    {
        if (_snapshot is not { } snapshot)
            return;
        long passed = Clock.RealTicks - _since;
        float share = passed >= _length ? 1 : passed / (float)_length;
        Echo = float.Lerp(_echoBefore, snapshot.Echo, share);
        foreach (var group in Shifted)
            group.Shift = float.Lerp(group.ShiftBefore, snapshot.Levels.GetValueOrDefault(group), share);
    }

    internal static void Reset()
    {
        foreach (var group in Shifted)
            group.Shift = 0;
        Shifted.Clear();
        Volumes.Clear();
        (_snapshot, Echo) = (null, 0);
    }
}
