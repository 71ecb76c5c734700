using System.Globalization;

namespace Engine;

/// <summary>
/// A creature, a piece of gear or a prop, described by a few lines of text in a .model file.
/// <code>
/// Name: frame joint x,y,z ...      positions of the joints; only those that differ from the frame (see Skeleton)
/// paint name rrggbb ...            the palette
/// joint shape colour numbers ...   one rigid piece; "arm" and "leg" make both sides, "+shape" adds a mirrored twin
/// Name: like Other                 a copy of another creature with changes; weapons that it defines replace the copied ones
/// </code>
/// The pieces of an "item" have no joint. A "part" is a piece of clothing or body that bipeds "wear":
/// Plate.Torso is the torso of the set Plate. README.md beside the .model files lists the shapes, colour signs and options.
/// </summary>
public sealed partial class Model
{
    static readonly Dictionary<string, Model> All = [];

    public readonly string Name;
    public readonly Skeleton Skeleton;
    readonly Dictionary<string, float[]> _notes = [];
    readonly Dictionary<string, string> _words = [];
    readonly Dictionary<string, Colour> _paint = [];
    readonly List<string[]> _pieces = [];
    Action<Shape>? _craft;
    bool _isArmedLikeAnother;

    public static Model Get(string name) =>
        Find(name) ?? throw new ArgumentException($"No .model file describes \"{name}\".");

    public static Model? Find(string name) => All.GetValueOrDefault(name);

    public static IEnumerable<Model> Everything => All.Values;

    /// <summary>
    /// Reads all .model files below a folder, and the .motion files that animate the models. Removes all models and clips that existed
    /// before.
    /// </summary>
    public static void ReadAll(string folder)
    {
        All.Clear();
        foreach (string file in Directory.EnumerateFiles(folder, "*.model", SearchOption.AllDirectories).Order())
            Read(file);
        MotionText.ReadAll(folder);
    }

    /// <summary>
    /// Adds a model that is built by code, so that icons can show it like any other model. Replaces a model of the same name.
    /// </summary>
    /// <param name="craft">Adds the model's faces to an empty shape. Called whenever the model is built.</param>
    /// <param name="icon">Angles at which the model is shown in its icon.</param>
    public static Model Add(string name, Action<Shape> craft, Vector3 icon)
    {
        var model = new Model(name, ["item"]) { _craft = craft };
        model._notes["icon"] = [icon.X, icon.Y, icon.Z];
        return All[name] = model;
    }

    public bool Has(string note) => _notes.ContainsKey(note) || _words.ContainsKey(note);

    /// <summary>Returns the model's numbers of this name, such as the angles of its icon. Null if there are none.</summary>
    public float[]? Note(string name) => _notes.GetValueOrDefault(name);

    public string? Word(string name) => _words.GetValueOrDefault(name);

    /// <summary>The model's colours by name.</summary>
    public IReadOnlyDictionary<string, Colour> Paints => _paint;

    /// <summary>Names of the parts that the model wears.</summary>
    public IEnumerable<string> Worn => _pieces.Where(static piece => piece[0] == "wear").SelectMany(static piece => piece[1..]);

    /// <summary>Size of the creature as a factor: 1 is a human. Doesn't include the effect of a rank.</summary>
    public float Size => Note("size")?[0] ?? 1;

    public static Vector3 Place(ReadOnlySpan<char> text)
    {
        var numbers = Numbers(text);
        return new(numbers[0], numbers[1], numbers[2]);
    }

    static void Read(string file)
    {
        Model? model = null;
        int line = 0;
        foreach (string raw in File.ReadLines(file))
        {
            line++;
            var words = raw.Split("//")[0].Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (words.Length == 0)
                continue;
            try
            {
                if (words[0].EndsWith(':'))
                    All.Add(words[0][..^1], model = new Model(words[0][..^1], words[1..]));
                else if (model is null)
                    throw new FormatException("a model begins with its name and a colon");
                else if (words[0] == "paint")
                    model.ReadPaint(words);
                else
                    model.ReadPiece(words);
            }
            catch (Exception error) when (IsNonsense(error))
            {
                throw new ContentException($"{Path.GetFileName(file)}, line {line}: {raw.Trim()} ({error.Message})", error);
            }
        }
    }

    static bool IsNonsense(Exception error) =>
        error is FormatException or ArgumentException or IndexOutOfRangeException or OverflowException or InvalidOperationException;

    Model(string name, string[] notes)
    {
        Name = name;
        int first = 1;
        if (notes[0] == "like")
        {
            var other = Get(notes[1]);
            Skeleton = new(other.Skeleton);
            (_notes, _words, _paint, _pieces) = (new(other._notes), new(other._words), new(other._paint), [.. other._pieces]);
            _isArmedLikeAnother = true;
            first = 2;
        }
        else
        {
            Skeleton = new(notes[0]);
        }
        for (int i = first; i < notes.Length; i += 2)
        {
            if (char.IsLetter(notes[i + 1][0]))
                _words[notes[i]] = notes[i + 1];
            else if (Numbers(notes[i + 1]) is not [var x, var y, var z] || !Skeleton.TryPlace(notes[i], new(x, y, z)))
                _notes[notes[i]] = Numbers(notes[i + 1]);
        }
        if (Note("foot") is [var heel, var ball])
            Skeleton.StandOn(heel, ball);
    }

    void ReadPiece(string[] words)
    {
        if (Skeleton.Frame == "item")
            words = ["hips", .. words];
        if (_isArmedLikeAnother && words[1] == "hold")
        {
            _pieces.RemoveAll(static piece => piece[1] == "hold");
            _isArmedLikeAnother = false;
        }
        _pieces.Add(words);
    }

    void ReadPaint(string[] words)
    {
        for (int i = 1; i < words.Length; i += 2)
            _paint[words[i]] = Colour.Hex(Convert.ToUInt32(words[i + 1], 16));
    }

    static float Number(ReadOnlySpan<char> text) => float.Parse(text, CultureInfo.InvariantCulture);

    static float[] Numbers(ReadOnlySpan<char> text)
    {
        var numbers = new float[text.Count(',') + 1];
        int next = 0;
        foreach (var part in text.Split(','))
            numbers[next++] = Number(text[part]);
        return numbers;
    }
}
