namespace Game;

// From the written notes to sound.
partial class Tune
{
    /// <summary>Decibels, as the ear hears the loudest tenth of a second: below a click.</summary>
    const float Loudness = -28;

    // The lowest key of each player's octave.
    const int BassFrom = 36, ChordsFrom = 45, PadFrom = 53;

    /// <param name="Second">Takes over the melody in some sections.</param>
    public sealed record Players(
        Instrument Melody, Instrument Second, Instrument Chords, Instrument Pad, Instrument Bass, string ChordFigure, string BassFigure);

    public Players Band { get; private set; }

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
            int top = melody is [] ? int.MaxValue : melody.Max(static note => note.Key);
            foreach (var note in melody)
                Play(note.At, note.Length * .96f + held, note.Key, .5f, marks.Contains('*') ? Band.Second : Band.Melody);
            if (isLast)
            {
                for (int tone = 0; tone < 5; tone++)
                    Play(tone * .4f, Eighths + held, Under(top, Within(ChordsFrom, chord.Root) + chord.Tone(tone)), .2f, Band.Chords);
                Play(0, Eighths + held, Within(BassFrom, chord.Root), .3f, Band.Bass);
            }
            else
            {
                // Strings ring on until the chord changes.
                foreach (var (at, _, tone) in Notes(Band.ChordFigure))
                    Play(at, Eighths - at, Under(top, Within(ChordsFrom, chord.Root) + chord.Tone(tone)), at % 2 == 0 ? .23f : .18f, Band.Chords);
                foreach (var (at, length, tone) in Notes(marks.Contains('-') ? "" : Band.BassFigure))
                    Play(at, length, Within(BassFrom, chord.Root + chord.Tone(tone)), at == 0 ? .3f : .25f, Band.Bass);
            }
            for (int tone = 0; tone < 3 && marks.Contains('+'); tone++)
                Play(0, Eighths - .5f + held, Under(top, Within(PadFrom, chord.Root + chord.Tone(tone))), .085f, Band.Pad);

            void Play(float at, float length, int key, float level, Instrument instrument) => played.Add(new(
                (number * Eighths + at) * Eighth + random.Between(.01f, .03f), length * Eighth, key,
                level * breath * random.Between(.9f, 1.05f), instrument));
        }
        return played;
    }

    Recording Render() => Synth.Perform(Perform(), Seconds, new(2.2f, dull: .6f), wet: .16f, lowPass: 4500, Loudness);

    /// <summary>The key of this note in the octave that begins at a key.</summary>
    static int Within(int lowest, int note) => lowest + ((note - lowest) % 12 + 12) % 12;

    /// <summary>The ear follows the highest voice, so whatever would rise above the melody is played in a lower octave.</summary>
    static int Under(int top, int key) => key > top ? Under(top, key - 12) : key;

    static IEnumerable<(int at, int length, int tone)> Notes(string figure) =>
        from at in Enumerable.Range(0, figure.Length)
        where char.IsDigit(figure[at])
        select (at, 1 + figure.Skip(at + 1).TakeWhile(static sign => sign == '-').Count(), figure[at] - '0');
}
