namespace Game;

/// <summary>
/// A note of a melody. Its start in the bar and its length are in eighths. The key is counted in semitones, and middle C is 60.
/// </summary>
public readonly record struct TuneNote(int At, int Length, int Key);

/// <param name="Root">The root note of the chord, in semitones above C.</param>
public readonly record struct Chord(int Root, bool IsMinor)
{
    /// <summary>
    /// Returns a note of the chord, in semitones above the root. Index 0 is the root, 1 the third, 2 the fifth, and so on.
    /// </summary>
    public int Tone(int index) => index / 3 * 12 + (index % 3) switch { 0 => 0, 1 => IsMinor ? 3 : 4, _ => 7 };
}

/// <param name="Marks">
/// How the bar is played: + adds the pad, - leaves out bass and drums, * gives the melody to the second instrument.
/// </param>
public sealed record TuneBar(Chord Chord, TuneNote[] Melody, string Marks = "");

/// <summary>A music track, read from a file in content/music. The README there explains how tracks are written.</summary>
public sealed partial class Tune
{
    /// <summary>Seconds that the track goes on after its last bar, while the last chord fades.</summary>
    const float Ringing = 4;

    const string Letters = "C.D.EF.G.A.B";

    readonly Dictionary<string, string[]> _lines = [];
    readonly Dictionary<string, TuneBar[]> _sections = [];

    Tune(string name, string[] head)
    {
        if (head is not ["key", var key, "tempo", var tempo, "beats", var beats])
            throw new FormatException("a track begins as \"Name: key F  tempo 84  beats 4\"");
        (Name, Home, Tempo, Eighths) = (name, ReadChord(key), int.Parse(tempo), int.Parse(beats) * 2);
    }

    public string Name { get; }

    public Chord Home { get; }

    /// <summary>Beats per minute.</summary>
    public int Tempo { get; }

    /// <summary>Number of eighths in a bar.</summary>
    public int Eighths { get; }

    /// <summary>All bars of the track, in the order in which they are played.</summary>
    public List<TuneBar> Bars { get; } = [];

    /// <summary>The notes of the scale, in semitones above C.</summary>
    public IEnumerable<int> Scale => "CDEFGAB".Select(Semitone);

    public float Seconds => Bars.Count * Eighths * Eighth + Ringing;

    /// <summary>Length of an eighth, in seconds.</summary>
    public float Eighth => 30f / Tempo;

    public static List<Tune> ReadAll(string file)
    {
        List<Tune> tunes = [];
        string where = "";
        try
        {
            foreach (string line in File.ReadLines(file).Select(static raw => raw.Split("//")[0].Trim()).Where(static line => line != ""))
            {
                where = line;
                if (line.Split(':') is [var name, var head])
                    tunes.Add(new(name, Words(head)));
                else
                    tunes[^1].ReadLine(line);
            }
            foreach (var tune in tunes)
            {
                where = tune.Name;
                tune.Arrange();
            }
            return tunes.Count > 0 ? tunes : throw new FormatException("it holds no track");
        }
        catch (Exception error)
            when (error is FormatException or ArgumentException or IndexOutOfRangeException or KeyNotFoundException or IOException)
        {
            throw new ContentException($"music/{Path.GetFileName(file)}: {where} ({error.Message})", error);
        }
    }

    void ReadLine(string line)
    {
        if (line.Split('=') is [var section, var bars])
            _sections.Add(section.Trim(), [.. bars.Split('|').Select(ReadBar)]);
        else
            _lines.Add(Words(line)[0], Words(line)[1..]);
    }

    TuneBar ReadBar(string text)
    {
        string[] words = Words(text);
        List<TuneNote> notes = [];
        int at = 0;
        foreach (string word in words[1..])
        {
            int length = word[1..].TrimStart(',') is { Length: > 0 } number ? int.Parse(number) : 1;
            if (word[0] != 'z')
                notes.Add(new(at, length, Semitone(char.ToUpperInvariant(word[0])) + (char.IsLower(word[0]) ? 72 : 60) - word.Count(',') * 12));
            at += length;
        }
        return at == Eighths ? new(ReadChord(words[0]), [.. notes])
            : throw new FormatException($"\"{text.Trim()}\" has {at} eighths, a bar {Eighths}");
    }

    void Arrange()
    {
        foreach (string entry in _lines["form"])
        {
            string section = entry.TrimEnd('+', '-', '*');
            Bars.AddRange(_sections[section].Select(bar => bar with { Marks = entry[section.Length..] }));
        }
        Band = new(Player("melody"), Player("melody", 1), Player("chords"), Player("pad"), Player("bass"), Player("bells"), Player("drums"),
            Player("drums", 1), Figure("chords"), Figure("bass"), Figure("drums", 2));

        Instrument Player(string line, int index = 0) => Instruments.ByName[_lines[line][index]];

        string Figure(string line, int index = 1) => _lines[line][index] is var signs && signs.Length == Eighths && signs.All("012345-.".Contains)
            ? signs
            : throw new FormatException($"the figure of the {line} needs one of 0 to 5, - and . for each of the {Eighths} eighths");
    }

    int Semitone(char letter) => Natural(letter) - (_lines["scale"].Contains(letter.ToString()) ? 1 : 0);

    static int Natural(char letter) =>
        char.IsLetter(letter) && Letters.IndexOf(letter) is >= 0 and var semitone ? semitone : throw new FormatException($"{letter} is no note");

    static Chord ReadChord(string name) => new(Natural(name[0]) - (name.Contains('b') ? 1 : 0), name.EndsWith('m'));

    static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
}
