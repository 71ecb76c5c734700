using System.Buffers.Binary;

namespace Engine;

/// <summary>
/// A font from a TrueType file, with the widths and outlines of its letters. The font size is the height of a line: ascent plus descent.
/// </summary>
public sealed class FontFace
{
    readonly byte[] _file;
    readonly Dictionary<string, int> _tables = [];
    readonly Dictionary<int, int> _glyphs = [];
    readonly Dictionary<int, float> _widths = [];
    readonly int _widthCount, _glyphCount;
    readonly bool _hasLongOffsets;
    readonly float _unit;

    public FontFace(string name, byte[] file)
    {
        Name = name;
        _file = file;
        for (int i = 0; i < U16(4); i++)
            _tables[System.Text.Encoding.ASCII.GetString(file, 12 + i * 16, 4)] = (int)U32(12 + i * 16 + 8);
        int head = _tables["head"], lines = _tables["hhea"];
        _hasLongOffsets = I16(head + 50) != 0;
        float ascent = I16(lines + 4), descent = -I16(lines + 6);
        _unit = 1 / (ascent + descent);
        Ascent = ascent * _unit;
        _widthCount = U16(lines + 34);
        _glyphCount = U16(_tables["maxp"] + 4);
        ReadLetters(_tables["cmap"]);
        CapitalHeight = Outline(Glyph('H')) is { Count: > 0 } capital
            ? capital.Max(static contour => contour.Max(static point => point.Y))
            : Ascent * .7f;
    }

    /// <summary>Buffer for the points of one contour, reused for the next.</summary>
    [ThreadStatic]
    static List<Vector2>? _line;

    public string Name { get; }

    /// <summary>Distance from the baseline to the top of a line, as a share of the font size.</summary>
    public float Ascent { get; }

    /// <summary>Height of an H above the baseline, as a share of the font size.</summary>
    public float CapitalHeight { get; }

    /// <summary>Returns the index of a letter's outline, or 0 if the font doesn't have the letter.</summary>
    public int Glyph(int letter) => _glyphs.GetValueOrDefault(letter);

    public bool Has(int letter) => _glyphs.ContainsKey(letter);

    /// <summary>Returns the distance from the start of a letter to the next one, as a share of the font size.</summary>
    public float Width(int letter)
    {
        if (!_widths.TryGetValue(letter, out float width))
            _widths[letter] = width = U16(_tables["hmtx"] + Math.Min(Glyph(letter), _widthCount - 1) * 4) * _unit;
        return width;
    }

    /// <summary>Returns the outline of a letter as closed lines. Coordinates are shares of the font size, y up from the baseline.</summary>
    public List<Vector2[]> Outline(int glyph)
    {
        var contours = new List<Vector2[]>();
        Trace(glyph, Matrix3x2.CreateScale(_unit), contours, 0);
        return contours;
    }

    void Trace(int glyph, Matrix3x2 place, List<Vector2[]> into, int depth)
    {
        if (glyph < 0 || glyph >= _glyphCount || depth > 5)
            return;
        int places = _tables["loca"], start, end;
        if (_hasLongOffsets)
            (start, end) = ((int)U32(places + glyph * 4), (int)U32(places + glyph * 4 + 4));
        else
            (start, end) = (U16(places + glyph * 2) * 2, U16(places + glyph * 2 + 2) * 2);
        if (start == end)
            return;
        int at = _tables["glyf"] + start;
        int count = I16(at);
        if (count >= 0)
            TraceSimple(at + 10, count, place, into);
        else
            TraceParts(at + 10, place, into, depth);
    }

    /// <summary>Adds the outline of a letter that consists of other outlines, such as a letter with an accent.</summary>
    void TraceParts(int at, Matrix3x2 place, List<Vector2[]> into, int depth)
    {
        const int Words = 1, Offsets = 2, OneScale = 8, More = 32, TwoScales = 64, Full = 128;
        int flags;
        do
        {
            flags = U16(at);
            int part = U16(at + 2);
            at += 4;
            float x = (flags & Words) != 0 ? I16(at) : (sbyte)_file[at], y = (flags & Words) != 0 ? I16(at + 2) : (sbyte)_file[at + 1];
            at += (flags & Words) != 0 ? 4 : 2;
            var turn = new Matrix3x2(1, 0, 0, 1, (flags & Offsets) != 0 ? x : 0, (flags & Offsets) != 0 ? y : 0);
            float Next()
            {
                at += 2;
                return I16(at - 2) / 16384f;
            }
            if ((flags & OneScale) != 0)
                turn.M11 = turn.M22 = Next();
            else if ((flags & TwoScales) != 0)
                (turn.M11, turn.M22) = (Next(), Next());
            else if ((flags & Full) != 0)
                (turn.M11, turn.M12, turn.M21, turn.M22) = (Next(), Next(), Next(), Next());
            Trace(part, turn * place, into, depth + 1);
        }
        while ((flags & More) != 0);
    }

    void TraceSimple(int at, int count, Matrix3x2 place, List<Vector2[]> into)
    {
        if (count == 0)
            return;
        int ends = at, points = U16(at + count * 2 - 2) + 1;
        at += count * 2;
        at += 2 + U16(at);
        var flags = new byte[points];
        for (int i = 0; i < points; i++)
        {
            flags[i] = _file[at++];
            if ((flags[i] & 8) == 0)
                continue;
            for (int again = _file[at++]; again > 0; again--, i++)
                flags[i + 1] = flags[i];
        }
        var corners = new Vector2[points];
        for (int axis = 0; axis < 2; axis++)
        {
            int small = axis == 0 ? 2 : 4, same = axis == 0 ? 16 : 32, value = 0;
            for (int i = 0; i < points; i++)
            {
                if ((flags[i] & small) != 0)
                {
                    value += (flags[i] & same) != 0 ? _file[at] : -_file[at];
                    at++;
                }
                else if ((flags[i] & same) == 0)
                {
                    value += I16(at);
                    at += 2;
                }
                corners[i][axis] = value;
            }
        }
        for (int contour = 0, first = 0; contour < count; contour++)
        {
            int last = U16(ends + contour * 2);
            into.Add(Flatten(corners.AsSpan(first..(last + 1)), flags.AsSpan(first..(last + 1)), place));
            first = last + 1;
        }
    }

    /// <summary>Returns a contour in which short straight lines replace the curves.</summary>
    static Vector2[] Flatten(ReadOnlySpan<Vector2> corners, ReadOnlySpan<byte> flags, Matrix3x2 place)
    {
        const int Steps = 6;
        var line = _line ??= [];
        line.Clear();
        int count = corners.Length;
        for (int i = 0; i < count; i++)
        {
            var here = corners[i];
            if ((flags[i] & 1) != 0)
            {
                line.Add(Vector2.Transform(here, place));
                continue;
            }
            int before = (i + count - 1) % count, after = (i + 1) % count;
            var from = (flags[before] & 1) != 0 ? corners[before] : (corners[before] + here) / 2;
            bool endsOnLine = (flags[after] & 1) != 0;
            var to = endsOnLine ? corners[after] : (corners[after] + here) / 2;
            for (int step = 1; step < (endsOnLine ? Steps : Steps + 1); step++)
            {
                float t = (float)step / Steps;
                line.Add(Vector2.Transform(Vector2.Lerp(Vector2.Lerp(from, here, t), Vector2.Lerp(here, to, t), t), place));
            }
        }
        return [.. line];
    }

    void ReadLetters(int table)
    {
        int best = -1;
        for (int i = 0; i < U16(table + 2); i++)
        {
            int place = table + (int)U32(table + 4 + i * 8 + 4);
            // Prefers format 12, because format 4 can't contain characters above 65,535.
            if (U16(place) == 12 || U16(place) == 4 && best < 0)
                best = place;
        }
        if (best < 0)
            throw new InvalidDataException($"The font {Name} has no table of letters that can be read.");
        if (U16(best) == 12)
        {
            for (int i = 0; i < U32(best + 12); i++)
            {
                int group = best + 16 + i * 12, first = (int)U32(group), glyph = (int)U32(group + 8);
                for (int letter = first; letter <= U32(group + 4); letter++)
                    _glyphs[letter] = glyph + letter - first;
            }
            return;
        }
        int segments = U16(best + 6) / 2;
        for (int i = 0; i < segments; i++)
        {
            int end = U16(best + 14 + i * 2), start = U16(best + 16 + (segments + i) * 2);
            int shift = U16(best + 16 + (2 * segments + i) * 2), rangeAt = best + 16 + (3 * segments + i) * 2, range = U16(rangeAt);
            for (int letter = start; letter <= end && letter < 0xffff; letter++)
            {
                int glyph = range == 0 ? letter : U16(rangeAt + range + (letter - start) * 2);
                if (glyph != 0)
                    _glyphs[letter] = glyph + shift & 0xffff;
            }
        }
    }

    int U16(int at) => BinaryPrimitives.ReadUInt16BigEndian(_file.AsSpan(at));

    int I16(int at) => BinaryPrimitives.ReadInt16BigEndian(_file.AsSpan(at));

    uint U32(int at) => BinaryPrimitives.ReadUInt32BigEndian(_file.AsSpan(at));
}

/// <summary>The two fonts of the interface. Texts can choose them by name.</summary>
public static class Fonts
{
    static readonly Lazy<FontFace> BoldFace = new(static () => Load("ExtraBold")), PlainFace = new(static () => Load("SemiBold"));

    /// <summary>Extra-bold font, the default for labels.</summary>
    public static FontFace Bold => BoldFace.Value;

    /// <summary>Semi-bold font for sentences.</summary>
    public static FontFace Plain => PlainFace.Value;

    /// <summary>Returns the font with this name, or null if there is none.</summary>
    public static FontFace? Find(string name) => name.Trim().ToUpperInvariant() switch
    {
        "ECZAR-MEDIUM SDF" or "BOLD" => Bold,
        "SOURCESANSPRO-REGULAR SDF" or "PLAIN" => Plain,
        _ => null,
    };

    static FontFace Load(string weight) =>
        new(weight, File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "fonts", $"OpenSans_SemiCondensed-{weight}.ttf")));
}
