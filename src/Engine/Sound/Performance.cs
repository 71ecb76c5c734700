namespace Engine;

/// <summary>A note with the instrument that plays it. Times are in seconds.</summary>
/// <param name="Side">Stereo position of the note: -1 is far left, 1 far right.</param>
public readonly record struct PlayedNote(float At, float Length, int Key, float Level, Instrument Instrument, float Side = 0)
{
    public float Pitch => 440 * MathF.Pow(2, (Key - 69) / 12f);

    internal float End => At + Length + Instrument.Release;

    /// <summary>Returns the volume of the note this many seconds after its beginning.</summary>
    internal float LevelAfter(float time)
    {
        float ending = 1 - Math.Clamp((time - Length) / Instrument.Release, 0, 1);
        return Level * Smooth(Math.Min(1, time / Instrument.Attack)) * MathF.Exp(-time / Instrument.Fading) * ending * ending;
    }
}

/// <summary>
/// A long piece of music, with the echo of a room. Its samples would take much memory, so they aren't stored: a <see cref="Playback"/>
/// calculates them while they are played.
/// </summary>
public sealed class Performance : Recording
{
    const int Rate = SoundClip.Rate;

    /// <summary>Number of samples between two updates of slow changes, such as volume and vibrato.</summary>
    const int Block = 64;

    const float Wet = .2f, Echo = 2.2f, Brightest = 11_000;

    readonly PlayedNote[] _notes;
    readonly float _gain;

    /// <param name="loudness">Loudness of the whole piece, in LUFS.</param>
    public Performance(IEnumerable<PlayedNote> notes, float seconds, float loudness) : base((int)(seconds * Rate))
    {
        _notes = [.. notes.OrderBy(static note => note.At)];
        _gain = Mixer.ToGain(loudness - (float)Weighting.Loudness(_notes.Sum(Energy) / seconds));
    }

    protected override Recording Open() => new Playback(this);

    /// <summary>Returns the energy of a note, from which the loudness of the piece is calculated.</summary>
    static double Energy(PlayedNote note)
    {
        const float Step = .02f;
        // Factor for two speakers and the echo.
        float both = 2 * (1 + Wet * Wet * 1.5f), energy = 0;
        for (float time = Step / 2; time < note.Length + note.Instrument.Release; time += Step)
        {
            float level = note.LevelAfter(time);
            energy += level * level * Step;
        }
        return both * energy * note.Instrument.Power(note.Pitch);
    }

    /// <summary>Calculates the samples of the music for one <see cref="Recording.Reader"/>.</summary>
    sealed class Playback(Performance score) : Recording(score.Length)
    {
        readonly List<Playing> _playing = new(64);
        readonly Vector2[] _heard = new Vector2[Page];
        readonly EarFilter _left = new(0), _right = new(Reverb.OtherEar);
        int _nextPage = -1, _nextNote;
        uint _noise = 1;

        struct Playing
        {
            public PlayedNote Note;
            public float Phase, Other, Level, High, Low;

            /// <summary>Samples since the note began.</summary>
            public int Age;
        }

        protected override void Read(int page, Span<short> samples, Span<short> sides)
        {
            if (page != _nextPage)
                GoTo(page);
            _nextPage = page + 1;
            Array.Clear(_heard);
            int first = page * Page;
            for (; _nextNote < score._notes.Length && (int)(score._notes[_nextNote].At * Rate) < first + Page; _nextNote++)
                _playing.Add(new() { Note = score._notes[_nextNote], Other = .3f, Age = first - (int)(score._notes[_nextNote].At * Rate) });
            for (int i = _playing.Count - 1; i >= 0; i--)
            {
                var playing = _playing[i];
                Play(ref playing);
                _playing[i] = playing;
                if (first + Page > playing.Note.End * Rate)
                    _playing.RemoveAt(i);
            }
            for (int i = 0; i < Page; i++)
            {
                var heard = new Vector2(_left.Next(_heard[i].X), _right.Next(_heard[i].Y)) * score._gain;
                float edge = Synth.Edge(first + i, score.Length);
                (samples[i], sides[i]) = Split(new Vector2(Synth.Rounded(heard.X), Synth.Rounded(heard.Y)) * edge);
            }
        }

        /// <summary>Jumps to any page of the piece. Notes that began earlier and are still audible continue there.</summary>
        void GoTo(int page)
        {
            _playing.Clear();
            float time = page * Page / (float)Rate;
            for (_nextNote = 0; _nextNote < score._notes.Length && score._notes[_nextNote].At < time; _nextNote++)
            {
                if (score._notes[_nextNote].End > time)
                    _playing.Add(new() { Note = score._notes[_nextNote], Other = .3f, Age = (int)((time - score._notes[_nextNote].At) * Rate) });
            }
        }

        /// <summary>Adds one page of a note. If the note begins within this page, its age is 0 or less.</summary>
        void Play(ref Playing playing)
        {
            var (note, instrument) = (playing.Note, playing.Note.Instrument);
            float share = instrument.Chorus > 0 ? Instrument.Share : 0;
            Vector2 seat = new(MathF.Sqrt(1 - note.Side), MathF.Sqrt(1 + note.Side)), across = new(seat.Y * share, seat.X * share);
            for (int start = Math.Max(0, -playing.Age); start < Page; start += Block)
            {
                int end = Math.Min(Page, start + Block);
                float time = (playing.Age + end) / (float)Rate, youth = MathF.Exp(-time / instrument.Mellowing);
                float rise = (note.LevelAfter(time) - playing.Level) / (end - start), breath = instrument.Breath * Instrument.BreathAt(youth);
                float step = note.Pitch / Rate * (1 + instrument.Vibrato * MathF.Sin(time * 31) * Math.Min(1, time * 1.5f) + instrument.Drop * youth);
                for (int i = start; i < end; i++)
                {
                    float sample = instrument.Read(ref playing.Phase, step, youth);
                    if (breath > 0)
                    {
                        // Adds noise, mainly between 1.5 and 6 kHz.
                        _noise = _noise * 1664525 + 1013904223;
                        playing.High += ((int)_noise / 2147483648f - playing.High) * .58f;
                        playing.Low += (playing.High - playing.Low) * .2f;
                        sample += (playing.High - playing.Low) * breath;
                    }
                    var heard = seat * sample;
                    if (share > 0)
                        heard += across * instrument.Read(ref playing.Other, step * (1 + instrument.Chorus), youth);
                    _heard[i] += heard * (playing.Level += rise);
                }
            }
            playing.Age += Page;
        }
    }

    /// <summary>Adds the echo of the room for one ear, and weakens the highest and lowest frequencies.</summary>
    sealed class EarFilter(int apart)
    {
        readonly Reverb _room = new(Echo, dull: .45f, apart);
        LowPassFilter _lows = new(Brightest);
        HighPassFilter _highs = new(HighPassFilter.LowestAudible);

        public float Next(float dry) => _highs.Next(_lows.Next(dry + _room.Next(dry) * Wet));
    }
}
