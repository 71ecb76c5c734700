/*
 * Reads all tunes from the content folder and judges them in two ways. The notes are checked by
 * Faults, which yields a text for each broken rule, so that one run reports the faults of all
 * tunes together. The finished sound is rendered to a clip, mixed down to mono and measured in
 * decibels by Level and Levels, while LoudnessMeter judges the clip itself. The ambient loops go
 * through the same measurements with limits of their own.
 */
using Tests;

namespace Game.Tests;

/// <summary>Checks the rules that keep music pleasant for hours, both on the notes and on the finished sound.</summary>
public sealed class MusicTests
{
    public MusicTests() => Music.Read(Shortcut.Content);

    [Fact]
    public void EveryTrackIsWellWritten()
    {
        Assert.All(Enum.GetValues<Biome>(), static place => Assert.True(Music.Of(place).Count >= 3));
        var faults = Music.All.SelectMany(tune => Faults(tune).Distinct().Select(fault => $"{tune.Name}: {fault}")).ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        // Compares the first four intervals and not the keys, so two tunes with the same opening
        // in different keys also count as equal.
        Assert.Distinct(Music.All.Select(tune => string.Join(' ', Steps(tune).Take(4))));
    }

    /// <summary>
    /// The inner Distinct lets tunes of one place share instruments. What is still there twice
    /// after joining the four places is used by two of them, and that fails.
    /// </summary>
    [Fact]
    public void PlacesShareNoInstrumentButTheirPads() => Assert.Distinct(
        ((Biome[])[Biome.NA, Biome.Deep_Dungeons, Biome.Grasslands, Biome.Cemetery])
            .SelectMany(place => Music.Of(place).SelectMany(Voices).Distinct()));

    static Instrument[] Voices(Tune tune) =>
        [tune.Band.Melody, tune.Band.Second, tune.Band.Chords, tune.Band.Bass, tune.Band.Bells, tune.Band.Drum, tune.Band.Rattle];

    /// <summary>
    /// Gives the distance from each melody note to the next, across bar lines and rests. The keys
    /// 60, 64, 62 give 4, -2, so there is one step fewer than there are notes.
    /// </summary>
    static IEnumerable<int> Steps(Tune tune)
    {
        int[] keys = [.. tune.Bars.SelectMany(bar => bar.Melody).Select(note => note.Key)];
        return keys.Zip(keys[1..], (from, to) => to - from);
    }

    static IEnumerable<string> Faults(Tune tune)
    {
        var bars = tune.Bars;
        if (tune.Seconds is < 90 or > 150 || tune.Tempo is < 60 or > 112)
            yield return $"{tune.Seconds} s at {tune.Tempo}";
        // Writes each bar as its chord followed by its notes, so bars are equal only if both
        // agree.
        string[] written = [.. bars.Select(bar => bar.Chord + string.Concat(bar.Melody))];
        // Counts each run of four neighbouring bars, including overlapping ones. Two occurrences
        // are allowed, the third is a fault.
        if (Enumerable.Range(0, bars.Count - 3).CountBy(at => string.Join('|', written[at..(at + 4)])).Any(four => four.Value > 2))
            yield return "four bars come three times";
        if (Voices(tune).Distinct().Count() < Voices(tune).Length)
            yield return "one instrument plays two parts";
        if (bars[^1].Chord != tune.Home)
            yield return "it doesn't end at home";
        int first = bars.FindIndex(bar => bar.Melody.Length > 0);
        // Counts the eighths before the first melody note. With 8 eighths per bar, a note at 2 in
        // the bar with index 3 comes after 3 * 8 + 2 = 26 of them: 6.5 if an eighth lasts .25,
        // which passes, but 9.1 if it lasts .35. A tune needs at least one bar with a melody,
        // because bars[-1] would throw.
        if ((first * tune.Eighths + bars[first].Melody[0].At) * tune.Eighth > 8)
            yield return "the melody is late";
        // At least two thirds of the steps must span four keys or fewer, calculated without
        // fractions: 20 of 30 pass (60 < 60 is false), 19 of 30 don't (57 < 60).
        if (Steps(tune).Count(step => Math.Abs(step) <= 4) * 3 < Steps(tune).Count() * 2)
            yield return "the melody leaps too much";
        // A bar has no rest if the lengths of its notes add up to the whole bar. Eight such bars
        // in a row are a fault.
        if (Enumerable.Range(0, bars.Count - 7).Any(at => bars[at..(at + 8)].TrueForAll(bar => bar.Melody.Sum(note => note.Length) == tune.Eighths)))
            yield return "eight bars without a rest";
        if (((int[])[2, 5, 7, 9, 0]).Except(tune.Scale).Any() || tune.Perform().Exists(note => !tune.Scale.Contains(note.Key % 12)))
            yield return "a note lies outside the scale of the effects";
        foreach (var (number, bar) in bars.Index())
        {
            // Only notes longer than 2 on a strong beat are checked: at the start of a bar and, in
            // bars of 8 eighths, also in the middle. Short notes and those on other beats may
            // leave the chord.
            if (bar.Melody.Any(note => note.Length > 2 && (note.At == 0 || note.At == 4 && tune.Eighths == 8) && !Holds(bar.Chord, note.Key)))
                yield return $"a long note of bar {number + 1} is not in its chord";
        }
    }

    /// <summary>
    /// Compares the distance to the root without octaves. For root 2 and key 69 it is 67 % 12 = 7,
    /// so one of the three tones must be 7.
    /// </summary>
    static bool Holds(Chord chord, int key) => Enumerable.Range(0, 3).Any(tone => chord.Tone(tone) == (key - chord.Root) % 12);

    [Fact]
    public void TracksAreEvenCleanAiryAndWide()
    {
        var heard = Music.All.AsParallel().Select(tune =>
        {
            var clip = tune.ToClip();
            float[] samples = InMono(clip);
            double mean = Level(samples);
            // "swell" is how far the loudest three seconds rise above the mean level, "end" how
            // far the last 4410 samples lie from it. An end below -35 means that the track has
            // faded out by itself.
            return (tune.Name, meter: LoudnessMeter.Of(clip), swell: Levels(samples, 3).Max() - mean, end: Level(samples.AsSpan(^4410..)) - mean);
        }).ToArray();
        // "Width" is the share of the sound that is lost in mono, because it differs between left and right.
        Assert.All(heard, track => Assert.True(
            track is { swell: <= 6, end: < -35, meter: { Loudness: > -21.5 and < -19, Peak: < -6, Bright: > 1 and < 6, Width: > 2 and < 20 } },
            $"{track}"));
    }

    [Fact]
    public void LoopsAreQuietAndWideAndHaveNoJoint() => Assert.All(Ambiences.All, loop =>
    {
        var meter = LoudnessMeter.Of(loop);
        // Puts the last second in front of the first three, as they follow each other when the
        // loop starts again. Its level may differ from the mean by 2.5 dB at most, so a fade at
        // either end would be noticed.
        float[] samples = InMono(loop), joint = [.. samples[^SoundClip.Rate..], .. samples[..(3 * SoundClip.Rate)]];
        double mean = Level(samples);
        Assert.True(samples.Length >= 30 * SoundClip.Rate && meter is { Loudness: > -32 and < -29, Width: > 15 and < 35 }, $"{loop.Name}: {meter}");
        // The jump from the last sample back to the first may not be larger than the largest one
        // inside the loop, or it could be heard as a click.
        Assert.InRange(Math.Abs(samples[0] - samples[^1]), 0, LargestJump(samples));
        Assert.InRange(Level(joint) - mean, -2.5, 2.5);
        Assert.InRange(Levels(samples, .25).Max() - mean, 0, 6);
    });

    static float[] InMono(SoundClip clip) => Array.ConvertAll(clip.Samples(), static sample => (sample.X + sample.Y) / 2);

    /// <summary>
    /// Returns the mean power in decibels, where a constant 1 gives 0. A constant .1 has the mean
    /// square .01 and gives -20. Pure silence gives negative infinity, which still passes a check
    /// for an upper limit.
    /// </summary>
    static double Level(ReadOnlySpan<float> samples)
    {
        double sum = 0;
        foreach (float sample in samples)
            sum += sample * sample;
        return 10 * Math.Log10(sum / samples.Length);
    }

    /// <summary>
    /// Measures windows that overlap by half, so a loud moment on the border of one lies inside
    /// another. Ten seconds in windows of 3 s give 10 / 3 * 2 - 1 = 5 windows, starting at 0, 1.5,
    /// 3, 4.5 and 6 s. The samples must fill at least one window, because Range throws on a
    /// negative count.
    /// </summary>
    static IEnumerable<double> Levels(float[] samples, double seconds)
    {
        int length = (int)(seconds * SoundClip.Rate);
        return Enumerable.Range(0, samples.Length / length * 2 - 1).Select(half => Level(samples.AsSpan(half * (length / 2), length)));
    }

    static float LargestJump(float[] samples)
    {
        float largest = 0;
        for (int i = 1; i < samples.Length; i++)
            largest = Math.Max(largest, Math.Abs(samples[i] - samples[i - 1]));
        return largest;
    }
}
