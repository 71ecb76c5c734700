using System.Runtime.InteropServices;

namespace Benchmarks;

/// <summary>Leaves sounds in artifacts/music, to listen to.</summary>
static class Wave
{
    public const string Folder = "artifacts/music";

    /// <param name="samples">For left and right in turn.</param>
    public static void Write(string name, IEnumerable<float> samples)
    {
        Directory.CreateDirectory(Folder);
        short[] data = [.. samples.Select(static sample => short.CreateSaturating(sample * short.MaxValue))];
        using var wave = new BinaryWriter(File.Create($"{Folder}/{name}.wav"));
        wave.Write("RIFF"u8);
        wave.Write(36 + data.Length * 2);
        wave.Write("WAVEfmt "u8);
        // Whole numbers, two channels, two bytes a sample.
        foreach (int field in (int[])[16, 0x20001, SoundClip.Rate, SoundClip.Rate * 4, 0x100004])
            wave.Write(field);
        wave.Write("data"u8);
        wave.Write(data.Length * 2);
        wave.Write(MemoryMarshal.AsBytes(data.AsSpan()));
    }
}
