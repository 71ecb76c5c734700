/*
 * Checks the samples of the registered sound effects. Both tests need a running world and a call
 * of Sounds.Register before they can ask for clips. One collects the faults of all clips and
 * reports them together, the other registers twice and compares the results.
 */
using Tests;

namespace Game.Tests;

public class SoundLibraryTests
{
    /// <summary>No sound may be clipped, click at its start or end, or have a constant offset.</summary>
    [Fact]
    public void EverySoundIsClean()
    {
        using var world = World.Start();
        Sounds.Register();
        var faults = new List<string>();
        foreach (var clip in Sounds.Clips)
        {
            float[] samples = Array.ConvertAll(clip.Samples(), static sample => sample.X);
            // Reads the left channel only. The average of a sound that swings evenly around zero
            // is close to 0, so a larger one is a constant offset.
            float peak = samples.Max(MathF.Abs), offset = MathF.Abs(samples.Average());
            // The lower limit catches a clip that is almost or completely silent.
            if (!float.IsFinite(peak) || peak > Synth.Peak || peak < .03f)
                faults.Add($"{clip.Name}: peak {peak}");
            if (MathF.Abs(samples[0]) > .002f || MathF.Abs(samples[^1]) > .002f)
                faults.Add($"{clip.Name}: starts at {samples[0]}, ends at {samples[^1]}");
            if (offset > .003f)
                faults.Add($"{clip.Name}: offset {offset}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void TheSameSoundIsMadeEveryTime()
    {
        using var world = World.Start();
        Sounds.Register();
        var first = Sounds.Get("ChestOpen1");
        Sounds.Register();
        // A second registration must really make a new recording. Otherwise the next line would
        // compare the samples with themselves.
        Assert.NotSame(first.Recording, Sounds.Get("ChestOpen1").Recording);
        Assert.Equal(first.Samples(), Sounds.Get("ChestOpen1").Samples());
    }
}
