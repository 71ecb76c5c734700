using System.Diagnostics;
using Game;
using Tests;

namespace Benchmarks;

/// <summary>
/// Measures how long it takes to compute each piece of music and each ambient
/// sound. Saves them in artifacts/music, the music also as a picture of its notes.
/// </summary>
sealed class Tracks : Benchmark
{
    public override void Run()
    {
        Directory.CreateDirectory(Wave.Folder);
        Music.Read(Shortcut.Content);
        foreach (var tune in Music.All)
        {
            Make(tune.ToClip());
            var bars = tune.Perform().Select(static note => FormattableString.Invariant(
                $"""<rect x="{note.At * 10:0.0}" y="{(84 - note.Key) * 4}" """)
                + FormattableString.Invariant($"""width="{note.Length * 10:0.0}" height="3" opacity="{note.Level * 2:0.00}"/>"""));
            File.WriteAllText($"{Wave.Folder}/{tune.Name}.svg",
                $"""<svg xmlns="http://www.w3.org/2000/svg" width="1500" height="200">{string.Concat(bars)}</svg>""");
        }
        foreach (var loop in Ambiences.All)
            Make(loop);
    }

    static void Make(SoundClip clip)
    {
        long start = Stopwatch.GetTimestamp();
        var samples = clip.Samples();
        Console.WriteLine($"{clip.Name}: {clip.Length:0} s, made in {Stopwatch.GetElapsedTime(start).TotalSeconds:0.00} s, "
            + $"{clip.Recording.Bytes / 1e6:0.0} MB");
        Wave.Write(clip.Name, samples.SelectMany(static sample => (float[])[sample.X, sample.Y]));
    }
}
