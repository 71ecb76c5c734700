namespace Engine;

/// <summary>A group of sources that share a volume, such as music, steps or weapons. The volume of the parent group also applies.</summary>
public sealed class MixerGroup : EngineObject
{
    readonly MixerGroup? _parent;
    readonly string? _volumeName;
    readonly float _level;

    /// <param name="volumeName">Name of the setting in <see cref="Mixer"/> that holds the group's volume.</param>
    /// <param name="isInPlace">Whether the sounds come from the world, such as those of a fight. Such sounds have the echo of the current
    /// <see cref="MixerSnapshot"/>, and are lowered while they are too loud together.</param>
    /// <param name="level">Constant change to the group's volume, in decibels.</param>
    public MixerGroup(string name, MixerGroup? parent = null, string? volumeName = null, bool isInPlace = false, float level = 0)
    {
        Name = name;
        (_parent, _volumeName, _level, IsInPlace) = (parent, volumeName, level, isInPlace);
    }

    public bool IsInPlace { get; }

    /// <summary>Decibels that the current <see cref="MixerSnapshot"/> adds to the group's volume.</summary>
    internal float Shift { get; set; }

    internal float ShiftBefore { get; set; }

    /// <summary>Factor on the samples of this group: 1 is unchanged, 0 is silent.</summary>
    public float Gain
    {
        get
        {
            float decibels = Shift + (_volumeName is null ? 0 : Mixer.GetFloat(_volumeName));
            return decibels <= Mixer.Silence ? 0 : Mixer.ToGain(decibels + _level) * (_parent?.Gain ?? 1);
        }
    }
}

/// <summary>The sound of a place: changes to the volumes of groups, and the strength of the echo.</summary>
public sealed class MixerSnapshot
{
    /// <summary>Decibels to add to the volume of each group. Groups that aren't listed get 0.</summary>
    public Dictionary<MixerGroup, float> Levels { get; init; } = [];

    /// <summary>Strength of the echo: 0 is an open field, 1 a cathedral.</summary>
    public float Echo { get; init; }

    /// <summary>Changes smoothly to this snapshot. The seconds are real time, so this also works while game time stands still.</summary>
    public void TransitionTo(float seconds) => Mixer.Change(this, seconds);
}

/// <summary>Stores volumes by name, in decibels, and changes from one snapshot to the next.</summary>
public static class Mixer
{
    /// <summary>Volume in decibels at which nothing is heard any more.</summary>
    public const float Silence = -80;

    static readonly Dictionary<string, float> Volumes = [];
    static readonly HashSet<MixerGroup> Shifted = [];
    static MixerSnapshot? _snapshot;
    static long _since, _length;
    static float _echoBefore;

    /// <summary>Strength of the echo at this moment, from 0 to 1.</summary>
    public static float Echo { get; private set; }

    public static void SetFloat(string volumeName, float decibels) => Volumes[volumeName] = decibels;

    /// <summary>Returns a volume in decibels. Without a setting this is 0, which changes nothing.</summary>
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
