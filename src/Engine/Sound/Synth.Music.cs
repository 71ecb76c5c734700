namespace Engine;

/// <summary>A note as it is played. Seconds.</summary>
public readonly record struct PlayedNote(float At, float Length, int Key, float Level, Instrument Instrument)
{
    public float Pitch => 440 * MathF.Pow(2, (Key - 69) / 12f);
}

// Minutes of music. As one sound they would take 25 MB while they are made, so they are made second by second.
public sealed partial class Synth
{
    /// <summary>The notes with <see cref="Room"/> and <see cref="LowPass"/>, and finished like any other sound.</summary>
    public static Recording Perform(List<PlayedNote> notes, float seconds, Reverb room, float wet, float lowPass, float decibels)
    {
        // How loud it is, is known only at its end. Until then a whole band must fit into a recording.
        const float Subdued = .4f;
        var waiting = new Queue<PlayedNote>(notes.OrderBy(static note => note.At));
        var ahead = new Synth(2 + notes.Max(static note => note.Length + note.Instrument.Release));
        var (lows, highs, ear) = (new Lows(lowPass), new Highs(Standstill), new Ear());
        var rough = new Recording.Reader().Open(new((int)(seconds * Rate), at =>
        {
            if (at % Rate == 0)
                ahead.MoveOn(at / Rate, waiting);
            float dry = ahead._samples[at % Rate] * Subdued;
            return ear.Hear(highs.Next(lows.Next(dry + room.Next(dry) * wet)));
        }));
        float gain = ear.GainFor(decibels);
        return new(rough.Length, at => Rounded(rough[at] * gain, at, rough.Length));
    }

    /// <summary>Drops the first second, so that the given one is first, and adds the notes that begin in it.</summary>
    void MoveOn(int second, Queue<PlayedNote> waiting)
    {
        _samples.AsSpan(Rate).CopyTo(_samples);
        _samples.AsSpan(^Rate).Clear();
        while (waiting.Count > 0 && waiting.Peek().At < second + 1)
        {
            var note = waiting.Dequeue();
            Note(note.At - second, note.Level, note.Length, note.Pitch, note.Instrument);
        }
    }
}
