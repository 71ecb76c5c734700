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
        var reader = new Recording.Reader().Open(new(1, static _ => 1));
        Assert.Equal(1, reader[0]);
        reader.Open(new(Length, at => wave.Value(at) * Step));
        int[] places = [.. Enumerable.Range(0, Length).Select(static i => i * 1999 % Length)];
        Assert.Equal(places.Select(at => short.CreateSaturating(wave.Value(at)) * Step), places.Select(at => reader[at]));
    });

    /// <summary>Music is made second by second. Notes that reach over many of those must not show the joints.</summary>
    [Fact]
    public void ALongNoteHasNoJoints()
    {
        var note = new PlayedNote(At: .7f, Length: 4, Key: 57, Level: .5f, new([1]) { Fading = 1000 });
        var reader = new Recording.Reader().Open(Synth.Perform([note], seconds: 6, new(1), wet: 0, lowPass: 9000, decibels: -20));
        float[] heard = [.. Enumerable.Range(0, reader.Length).Select(at => reader[at])];
        float[] peaks = [.. heard.Chunk(SoundClip.Rate / 2).Select(static half => half.Max())];
        Assert.Equal("-#########--", string.Concat(peaks.Select(peak => peak > peaks.Max() * .9f ? '#' : '-')));
        Assert.InRange(heard.Zip(heard.Skip(1), static (a, b) => MathF.Abs(a - b)).Max(), 0, 1.1f * peaks.Max() * MathF.Tau * 220 / SoundClip.Rate);
    }
}
