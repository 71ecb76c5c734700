using System.Runtime.InteropServices;

namespace Benchmarks;

/// <summary>Saves sounds as wave files in artifacts/music, to listen to them.</summary>
static class Wave
{
    public const string Folder = "artifacts/music";

    /// <param name="samples">Samples from -1 to 1, for the left and the right channel in turn.</param>
    public static void Write(string name, IEnumerable<float> samples)
    {
        Directory.CreateDirectory(Folder);
        short[] data = [.. samples.Select(static sample => short.CreateSaturating(sample * short.MaxValue))];
        using var wave = new BinaryWriter(File.Create($"{Folder}/{name}.wav"));
        wave.Write("RIFF"u8);
        wave.Write(36 + data.Length * 2);
        wave.Write("WAVEfmt "u8);
        // The format: whole numbers as samples, two channels, 16 bits per sample.
        foreach (int field in (int[])[16, 0x20001, SoundClip.Rate, SoundClip.Rate * 4, 0x100004])
            wave.Write(field);
        wave.Write("data"u8);
        wave.Write(data.Length * 2);
        wave.Write(MemoryMarshal.AsBytes(data.AsSpan()));
    }
}
