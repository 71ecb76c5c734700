namespace Game;

/// <summary>A note as it is played. Seconds.</summary>
public readonly record struct PlayedNote(float At, float Length, int Key, float Level, Instrument Instrument);

// From the written notes to sound.
partial class Tune
{
    /// <summary>Decibels, as the ear hears the loudest tenth of a second: below a click.</summary>
    const float Loudness = -28;

    // The lowest key of each player's octave.
    const int BassFrom = 36, ChordsFrom = 45, PadFrom = 53;

    sealed record Band(Instrument Melody, Instrument Second, Instrument Chords, Instrument Pad, Instrument Bass, string ChordFigure, string BassFigure);

    Band _band;

    public SoundClip ToClip() => new(Name, Seconds, Render) { IsLong = true };

    /// <summary>Everything that the band plays, a little uneven in strength and time, and the same at every performance.</summary>
    public List<PlayedNote> Perform()
    {
        var random = new Random(Bars.Count * Tempo);
        List<PlayedNote> played = [];
        for (int number = 0; number < Bars.Count; number++)
        {
            var (chord, melody, marks) = Bars[number];
            bool isLast = number == Bars.Count - 1;
            // Phrases of four bars breathe: they grow towards their middle.
            float breath = .92f + .08f * MathF.Sin(number % 4 / 3f * MathF.PI), held = isLast ? Ringing / 2 / Eighth : 0;
            foreach (var note in melody)
                Play(note.At, note.Length * .96f + held, note.Key, .5f, marks.Contains('*') ? _band.Second : _band.Melody);
            if (isLast)
            {
                for (int tone = 0; tone < 5; tone++)
                    Play(tone * .4f, Eighths + held, Within(ChordsFrom, chord.Root) + chord.Tone(tone), .2f, _band.Chords);
                Play(0, Eighths + held, Within(BassFrom, chord.Root), .3f, _band.Bass);
            }
            else
            {
                // Strings ring on until the chord changes.
                foreach (var (at, _, tone) in Notes(_band.ChordFigure))
                    Play(at, Eighths - at, Within(ChordsFrom, chord.Root) + chord.Tone(tone), at % 2 == 0 ? .23f : .18f, _band.Chords);
                foreach (var (at, length, tone) in Notes(marks.Contains('-') ? "" : _band.BassFigure))
                    Play(at, length, Within(BassFrom, chord.Root + chord.Tone(tone)), at == 0 ? .3f : .25f, _band.Bass);
            }
            for (int tone = 0; tone < 3 && marks.Contains('+'); tone++)
                Play(0, Eighths - .5f + held, Within(PadFrom, chord.Root + chord.Tone(tone)), .085f, _band.Pad);

            void Play(float at, float length, int key, float level, Instrument instrument) => played.Add(new(
                (number * Eighths + at) * Eighth + random.Between(.01f, .03f), length * Eighth, key, level * breath * random.Between(.9f, 1.05f), instrument));
        }
        return played;
    }

    float[] Render()
    {
        var synth = new Synth(Seconds);
        foreach (var note in Perform())
            synth.Note(note.At, note.Level, note.Length, 440 * MathF.Pow(2, (note.Key - 69) / 12f), note.Instrument);
        return synth.Room(2.2f, .16f, dull: .6f).LowPass(4500).Finish(Loudness);
    }

    /// <summary>The key of this note in the octave that begins at a key.</summary>
    static int Within(int lowest, int note) => lowest + ((note - lowest) % 12 + 12) % 12;

    static IEnumerable<(int at, int length, int tone)> Notes(string figure) =>
        from at in Enumerable.Range(0, figure.Length)
        where char.IsDigit(figure[at])
        select (at, 1 + figure.Skip(at + 1).TakeWhile(static sign => sign == '-').Count(), figure[at] - '0');
}
