using Tests;

namespace Desktop.Tests;

/// <summary>Tests that important sounds are louder than others. The benchmark Loudness prints how loud each sound is.</summary>
public sealed class HeardOrderTests
{
    static readonly string[] Order = ["ultimate, boss", "skill", "blow", "loot", "step"];

    /// <summary>Decibels: the largest difference between two sounds of one kind, and the smallest between two kinds.</summary>
    const double Alike = 4, Apart = .5;

    [Fact]
    public void EveryKindHasItsPlaceAndKeepsTogether()
    {
        using var fight = new HeardInFight();
        var heard = fight.All.Select(sound => (sound.kind, sound.name, loudness: fight.Hear(sound.play).Loudest))
            .ToLookup(static sound => sound.kind);
        Assert.Equal(Order, heard.Select(static kind => kind.Key));
        double above = 0;
        foreach (var kind in heard)
        {
            var (most, least) = (kind.MaxBy(static sound => sound.loudness), kind.MinBy(static sound => sound.loudness));
            Assert.True(most.loudness - least.loudness <= Alike, $"{most} and {least}");
            Assert.True(above - most.loudness >= Apart, $"{most} is as loud as the kind above it, {above}");
            above = least.loudness;
        }
    }
}
