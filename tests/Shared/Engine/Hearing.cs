namespace Tests;

static class Hearing
{
    /// <summary>Returns all samples of a sound. X is the left ear, Y the right one, and 1 is full loudness.</summary>
    public static Vector2[] Samples(this SoundClip clip)
    {
        var reader = new Recording.Reader().Open(clip.Recording);
        return [.. Enumerable.Range(0, reader.Length).Select(at => reader[at])];
    }
}
