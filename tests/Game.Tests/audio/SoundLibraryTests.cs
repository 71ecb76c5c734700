using Tests;

namespace Game.Tests;

public class SoundLibraryTests
{
    /// <summary>What no ear forgives: clipping, clicks at the ends, a standing offset, one sound much louder than its neighbours.</summary>
    [Fact]
    public void EverySoundIsCleanAndAsLoudAsItsFamily()
    {
        using var world = World.Start();
        Sounds.Register();
        var faults = new List<string>();
        foreach (var clip in Sounds.Clips)
        {
            var samples = clip.Samples();
            float peak = samples.Max(MathF.Abs), offset = MathF.Abs(samples.Average());
            int tenth = SoundClip.Rate / 10;
            float loudest = Enumerable.Range(0, Math.Max(1, samples.Length / tenth))
                .Max(part => MathF.Sqrt(samples.Skip(part * tenth).Take(tenth).Sum(sample => sample * sample) / tenth));
            if (!float.IsFinite(peak) || peak > Synth.Peak || peak < .1f)
                faults.Add($"{clip.Name}: peak {peak}");
            if (MathF.Abs(samples[0]) > .002f || MathF.Abs(samples[^1]) > .002f)
                faults.Add($"{clip.Name}: starts at {samples[0]}, ends at {samples[^1]}");
            if (offset > .003f)
                faults.Add($"{clip.Name}: offset {offset}");
            if (loudest is < .03f or > .26f)
                faults.Add($"{clip.Name}: loudness {loudest}");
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
        Assert.NotSame(first.Recording, Sounds.Get("ChestOpen1").Recording);
        Assert.Equal(first.Samples(), Sounds.Get("ChestOpen1").Samples());
    }
}
