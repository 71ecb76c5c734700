using System.Runtime.InteropServices;

namespace Benchmarks;

/// <summary>Leaves sounds in artifacts/music, to listen to.</summary>
static class Wave
{
    public const string Folder = "artifacts/music";

    public static void Write(string name, IEnumerable<float> samples, int channels)
    {
        Directory.CreateDirectory(Folder);
        short[] data = [.. samples.Select(static sample => short.CreateSaturating(sample * short.MaxValue))];
        using var wave = new BinaryWriter(File.Create($"{Folder}/{name}.wav"));
        wave.Write("RIFF"u8);
        wave.Write(36 + data.Length * 2);
        wave.Write("WAVEfmt "u8);
        // Whole numbers, two bytes a sample.
        foreach (int field in (int[])[16, 1 + (channels << 16), SoundClip.Rate, SoundClip.Rate * 2 * channels, 2 * channels + (16 << 16)])
            wave.Write(field);
        wave.Write("data"u8);
        wave.Write(data.Length * 2);
        wave.Write(MemoryMarshal.AsBytes(data.AsSpan()));
    }
}
