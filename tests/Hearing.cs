namespace Tests;

/// <summary>For those who measure sounds.</summary>
static class Hearing
{
    /// <summary>1 is full loudness.</summary>
    public static float[] Samples(this SoundClip clip)
    {
        var reader = new Recording.Reader().Open(clip.Recording);
        return [.. Enumerable.Range(0, reader.Length).Select(at => reader[at])];
    }
}
