/*
 * Checks that recordings return their samples faithfully, that a performed note is smooth, and
 * that the loudness meter gives the expected values. Sound is described as a function from sample
 * index to level, which a Recording.Reader opens and serves by index.
 */
using Tests;

namespace Engine.Tests;

public class RecordingTests
{
    const int Length = 5000;
    const float Step = 1f / (1 << 14);

    static readonly Dictionary<string, Func<int, int>> Waves = new()
    {
        ["silence"] = static _ => 0,
        ["a tone"] = static at => (int)(9000 * Math.Sin(at * .06)),
        ["the widest jumps, cut off"] = static at => at % 2 == 0 ? 99_999 : -99_999,
        ["noise that dies away"] = static at => (short)(at * at * 40503) >> at / 300,
    };

    [Fact]
    public void EverySampleComesBackInAnyOrder() => Assert.All(Waves, wave =>
    {
        // The same reader first opens a recording of one sample, so anything it remembered from
        // that would spoil the next one.
        var reader = new Recording.Reader().Open(new(1, static _ => new Vector2(1, .5f)));
        Assert.Equal(new(1, .5f), reader[0]);
        reader.Open(new(Length, at => wave.Value(at) * Step));
        // 1999 and 5000 have no common factor, so each index comes up exactly once, in jumps: 0,
        // 1999, 3998, 997 and so on.
        int[] places = [.. Enumerable.Range(0, Length).Select(static i => i * 1999 % Length)];
        Assert.Equal(places.Select(at => new Vector2(short.CreateSaturating(wave.Value(at)) * Step)), places.Select(at => reader[at]));
    });

    [Fact]
    public void ALongNoteHasNoJointsAndRingsForWhoeverJoinsLater()
    {
        var note = new PlayedNote(At: .7f, Length: 4, Key: 57, Level: .5f, new([1]) { Fading = 1000 }, Side: -.5f);
        var performance = new Performance([note], seconds: 6, loudness: -20);
        var reader = new Recording.Reader().Open(performance);
        float[] heard = [.. Enumerable.Range(0, reader.Length).Select(at => reader[at].X)];
        float[] peaks = [.. heard.Chunk(SoundClip.Rate / 2).Select(static half => half.Max())];
        // One sign per half second. The note sounds from .7 to 4.7, which touches the halves 1 to
        // 9 of 12.
        Assert.Equal("-#########--", string.Concat(peaks.Select(peak => peak > peaks.Max() * .75f ? '#' : '-')));
        // A sine of 220 Hz changes by at most peak * 2π * 220 / rate between two samples. A click
        // at a joint would exceed that.
        Assert.InRange(heard.Zip(heard.Skip(1), static (a, b) => MathF.Abs(a - b)).Max(), 0, 1.1f * peaks.Max() * MathF.Tau * 220 / SoundClip.Rate);

        // Opens the performance anew and starts reading at 2.5 seconds, in the middle of the note,
        // without having read its beginning.
        reader.Open(performance);
        Assert.Equal(peaks[5], Enumerable.Range(5 * SoundClip.Rate / 2, SoundClip.Rate / 2).Max(at => reader[at].X), peaks[5] * .25f);
    }

    /// <summary>Measures a stereo tone 23 decibels below full volume. The expected values come from another loudness meter.</summary>
    [Theory]
    [InlineData(50, -27.6)]
    [InlineData(997, -23)]
    [InlineData(10_000, -19.6)]
    public void TheMeterHearsAsTheStandardSays(float pitch, double loudness)
    {
        float level = Mixer.ToGain(-23), step = MathF.Tau * pitch / SoundClip.Rate;
        var meter = LoudnessMeter.Of(new("Tone", 30, () => new(30 * SoundClip.Rate, at => level * MathF.Sin(at * step))));
        // Loudness depends on pitch, so the same level reads differently in the three cases, while
        // the peak stays near -23.
        Assert.Equal(loudness, meter.Loudness, .15);
        Assert.Equal(-23, meter.Peak, .8);
        Assert.Equal(pitch > 2000 ? 100 : 0, meter.Bright, .5);
    }
}
