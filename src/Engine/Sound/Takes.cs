namespace Engine;

/// <summary>Variants of the same sound. Whichever is played, a random one is heard, but not the same one twice in a row.</summary>
public sealed class Takes
{
    readonly List<SoundClip> _clips = [];
    readonly Random _random = new(1);
    int _last;

    internal void Add(SoundClip clip) => _clips.Add(clip);

    internal SoundClip Next() => _clips[_last = _clips.Count < 2 ? 0 : (_last + _random.Next(1, _clips.Count)) % _clips.Count];
}
