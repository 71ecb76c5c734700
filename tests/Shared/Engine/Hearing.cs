namespace Tests;

/// <summary>For those who measure sounds.</summary>
static class Hearing
{
    /// <summary>For the left ear (X) and the right one (Y). 1 is full loudness.</summary>
    public static Vector2[] Samples(this SoundClip clip)
    {
        var reader = new Recording.Reader().Open(clip.Recording);
        return [.. Enumerable.Range(0, reader.Length).Select(at => reader[at])];
    }
}
