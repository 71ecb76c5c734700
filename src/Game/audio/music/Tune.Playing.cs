namespace Game;

// Turns the written notes of a track into sound.
partial class Tune
{
    /// <summary>Loudness of the whole track, in LUFS.</summary>
    const float Loudness = -20;

    /// <summary>Lowest key of the octave in which the bass plays. Middle C is 60.</summary>
    const int BassFrom = 36;

    /// <summary>Lowest key of the octave in which chords usually have their root note. Middle C is 60.</summary>
    const int ChordsFrom = 45;

    /// <summary>Lowest key of the octave in which the pad usually plays. Middle C is 60.</summary>
    const int PadFrom = 53;

    // Stereo positions of instruments, from -1 (left) to 1 (right).
    const float SecondSide = .25f, BellsSide = .7f, DrumSide = -.35f, RattleSide = .6f;

    /// <param name="Second">The instrument that plays the melody in some sections.</param>
    public sealed record Players(
        Instrument Melody, Instrument Second, Instrument Chords, Instrument Pad, Instrument Bass, Instrument Bells,
        Instrument Drum, Instrument Rattle, string ChordFigure, string BassFigure, string DrumFigure);

    public Players Band { get; private set; }

    public SoundClip ToClip() => new(Name, Seconds, Render) { IsLong = true };

    /// <summary>Returns all notes of the track. Their levels and times are a little uneven, but the same at every call.</summary>
    public List<PlayedNote> Perform()
    {
        var random = new Random(Bars.Count * Tempo);
        List<PlayedNote> played = [];
        for (int number = 0; number < Bars.Count; number++)
        {
            var (chord, melody, marks) = Bars[number];
            bool isLast = number == Bars.Count - 1;
            // Each phrase of four bars is a little louder in its middle.
            float breath = .92f + .08f * MathF.Sin(number % 4 / 3f * MathF.PI), held = isLast ? Ringing / 2 / Eighth : 0;
            int top = melody is [] ? int.MaxValue : melody.Max(static note => note.Key);
            bool isSecond = marks.Contains('*');
            foreach (var note in melody)
                Play(note.At, note.Length * .96f + held, note.Key, .5f, isSecond ? Band.Second : Band.Melody, isSecond ? SecondSide : 0);
            // In every second bar, a bell doubles the melody's first note, if that note starts with the bar.
            if (number % 2 == 0 && melody is [{ At: 0 } lit, ..])
                Play(0, Eighths, lit.Key + 12, .12f, Band.Bells, BellsSide);
            if (isLast)
            {
                for (int tone = 0; tone < 5; tone++)
                {
                    Play(tone * .4f, Eighths + held, Under(top, Within(ChordsFrom, chord.Root) + chord.Tone(tone)), .2f,
                        Band.Chords, StringSide(tone));
                }
                Play(0, Eighths + held, Within(BassFrom, chord.Root), .3f, Band.Bass);
            }
            else
            {
                // Each note of a chord lasts until the end of the bar, because the next bar may have another chord.
                foreach (var (at, _, tone) in Notes(Band.ChordFigure))
                {
                    Play(at, Eighths - at, Under(top, Within(ChordsFrom, chord.Root) + chord.Tone(tone)), at % 2 == 0 ? .23f : .18f,
                        Band.Chords, StringSide(tone));
                }
                foreach (var (at, length, tone) in Notes(marks.Contains('-') ? "" : Band.BassFigure))
                    Play(at, length, Within(BassFrom, chord.Root + chord.Tone(tone)), at == 0 ? .3f : .25f, Band.Bass);
                foreach (var (at, _, hand) in Notes(marks.Contains('-') ? "" : Band.DrumFigure))
                {
                    if (hand == 0)
                        Play(at, 1, Within(BassFrom, chord.Root), at == 0 ? .3f : .22f, Band.Drum, DrumSide);
                    else
                        Play(at, 1, Within(ChordsFrom, chord.Root), at % 2 == 0 ? .022f : .015f, Band.Rattle, RattleSide);
                }
            }
            for (int tone = 0; tone < 3 && marks.Contains('+'); tone++)
                Play(0, Eighths - .5f + held, Under(top, Within(PadFrom, chord.Root + chord.Tone(tone))), .085f, Band.Pad, .85f * (tone - 1));

            void Play(float at, float length, int key, float level, Instrument instrument, float side = 0) => played.Add(new(
                (number * Eighths + at) * Eighth + random.Between(.01f, .03f), length * Eighth, key,
                level * breath * random.Between(.9f, 1.05f), instrument, side));
        }
        return played;
    }

    Performance Render() => new(Perform(), Seconds, Loudness);

    /// <summary>
    /// Returns the stereo position of a chord's note, from -1 (left) to 1 (right). Notes with a higher index are further right.
    /// </summary>
    static float StringSide(int tone) => -.85f + .25f * tone;

    /// <summary>Moves a note by octaves, into the octave that begins at the lowest key.</summary>
    static int Within(int lowest, int note) => lowest + ((note - lowest) % 12 + 12) % 12;

    /// <summary>Moves a key down by octaves until it isn't above <c>top</c>, the highest note of the melody in this bar.</summary>
    static int Under(int top, int key) => key > top ? Under(top, key - 12) : key;

    static IEnumerable<(int at, int length, int tone)> Notes(string figure) =>
        from at in Enumerable.Range(0, figure.Length)
        where char.IsDigit(figure[at])
        select (at, 1 + figure.Skip(at + 1).TakeWhile(static sign => sign == '-').Count(), figure[at] - '0');
}
