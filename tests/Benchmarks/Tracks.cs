using System.Diagnostics;
using Game;
using Tests;

namespace Benchmarks;

/// <summary>How long each track and each loop takes to make. They are left in artifacts/music to listen to, tracks with their piano roll.</summary>
sealed class Tracks : Benchmark
{
    const string Folder = "artifacts/music";

    public override void Run()
    {
        Directory.CreateDirectory(Folder);
        Music.Read(Shortcut.Content);
        foreach (var tune in Music.All)
        {
            Make(tune.ToClip());
            var bars = tune.Perform().Select(static note => FormattableString.Invariant(
                $"""<rect x="{note.At * 10:0.0}" y="{(84 - note.Key) * 4}" """)
                + FormattableString.Invariant($"""width="{note.Length * 10:0.0}" height="3" opacity="{note.Level * 2:0.00}"/>"""));
            File.WriteAllText($"{Folder}/{tune.Name}.svg",
                $"""<svg xmlns="http://www.w3.org/2000/svg" width="1500" height="200">{string.Concat(bars)}</svg>""");
        }
        foreach (var loop in Ambiences.All)
            Make(loop);
    }

    static void Make(SoundClip clip)
    {
        long start = Stopwatch.GetTimestamp();
        float[] samples = clip.Samples();
        Console.WriteLine($"{clip.Name}: {clip.Length:0} s, made in {Stopwatch.GetElapsedTime(start).TotalSeconds:0.00} s, "
            + $"mean level {10 * MathF.Log10(samples.Average(static sample => sample * sample)):0.0} dB");
        using var wave = new BinaryWriter(File.Create($"{Folder}/{clip.Name}.wav"));
        wave.Write("RIFF"u8);
        wave.Write(36 + samples.Length * 2);
        wave.Write("WAVEfmt "u8);
        // Whole numbers, one channel, two bytes a sample.
        foreach (int field in (int[])[16, 0x10001, SoundClip.Rate, SoundClip.Rate * 2, 0x100002])
            wave.Write(field);
        wave.Write("data"u8);
        wave.Write(samples.Length * 2);
        foreach (float sample in samples)
            wave.Write((short)(sample * short.MaxValue));
    }
}
