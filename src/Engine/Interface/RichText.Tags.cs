/*
 * Turns a tag in angle brackets into a Tag value. Strip and the Typesetter call Tag.Read at each
 * '<'. If it returns null, they treat the bracket as ordinary text, otherwise they go on at the
 * tag's End. Lengths stay text until the Typesetter calls TryLength, because percentages and "em"
 * depend on sizes known only at that point of the layout.
 */
using System.Collections.Concurrent;
using System.Globalization;

namespace Engine;

// The tags that a text may contain, and how they are read.
partial class RichText
{
    /// <summary>
    /// A new kind also needs a name in Kinds and a case in Typesetter.Apply. Unless MakesSense
    /// lists it, an opening tag needs a valid length.
    /// </summary>
    enum Kind { Colour, Size, Font, Raise, Spacing, Indent, LineHeight, NoBreak, Bold, Sprite, Space, Break }

    static readonly Dictionary<string, Kind> Kinds = new(StringComparer.OrdinalIgnoreCase)
    {
        ["color"] = Kind.Colour,
        ["size"] = Kind.Size,
        ["font"] = Kind.Font,
        ["voffset"] = Kind.Raise,
        ["cspace"] = Kind.Spacing,
        ["indent"] = Kind.Indent,
        ["line-height"] = Kind.LineHeight,
        ["nobr"] = Kind.NoBreak,
        ["b"] = Kind.Bold,
        ["sprite"] = Kind.Sprite,
        ["space"] = Kind.Space,
        ["br"] = Kind.Break,
    };

    /// <summary>Cache of all tag values so far, so that reading the same value again creates no new string.</summary>
    static readonly ConcurrentDictionary<string, string>.AlternateLookup<ReadOnlySpan<char>> Values =
        new ConcurrentDictionary<string, string>().GetAlternateLookup<ReadOnlySpan<char>>();

    readonly record struct Tag(Kind Kind, bool Closes, string Value, string Colour, int End)
    {
        /// <summary>Reads the tag at this position. Returns null if there is none, or if its name or value is unknown.</summary>
        public static Tag? Read(string text, int start)
        {
            int end = text.IndexOf('>', start);
            if (end < 0)
                return null;
            var inside = text.AsSpan(start + 1, end - start - 1).Trim();
            bool closes = inside.StartsWith("/");
            if (closes)
                inside = inside[1..];
            else if (inside.EndsWith("/"))
                inside = inside[..^1].TrimEnd();
            // "size=20" gives the name "size" and the rest "=20".
            int nameEnd = inside.IndexOfAny(' ', '=');
            var name = nameEnd < 0 ? inside : inside[..nameEnd];
            if (!Kinds.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out var kind))
                return null;
            var rest = nameEnd < 0 ? [] : inside[nameEnd..].Trim();
            string value = "", colour = "";
            if (kind == Kind.Sprite)
            {
                // Both "sprite=5" and "sprite index=5 color=red" give the value "5", because a key
                // other than "color", even an empty one, sets the value.
                foreach (var range in rest.Split(' '))
                {
                    var part = rest[range];
                    int equals = part.IndexOf('=');
                    if (equals < 0)
                        continue;
                    if (part[..equals].Equals("color", StringComparison.OrdinalIgnoreCase))
                        colour = Unquoted(part[(equals + 1)..]);
                    else
                        value = Unquoted(part[(equals + 1)..]);
                }
            }
            else if (rest.StartsWith("="))
            {
                value = Unquoted(rest[1..]);
            }
            var tag = new Tag(kind, closes, value, colour, end + 1);
            // A closing tag such as "</size>" has no value to check. It only needs a known name.
            return closes || tag.MakesSense ? tag : null;
        }

        /// <summary>
        /// The Typesetter relies on this check when it parses a sprite number or looks up a font
        /// without handling failure. For lengths, 1 and 1 are dummies, as only readability matters
        /// here.
        /// </summary>
        bool MakesSense => Kind switch
        {
            Kind.Colour => Engine.Colour.TryHtml(Value, out _),
            Kind.Font => Fonts.Find(Value) is not null,
            Kind.NoBreak or Kind.Bold or Kind.Break => true,
            Kind.Sprite => int.TryParse(Value, NumberStyles.Integer, CultureInfo.InvariantCulture, out _),
            _ => TryLength(1, 1, out _),
        };

        /// <summary>
        /// Reads a length: a number of units, a percentage of a given length ("%"), or a multiple of the font size ("em").
        /// </summary>
        public bool TryLength(float percentOf, float em, out float length)
        {
            var number = Value.AsSpan().Trim();
            float unit = 1;
            if (number.EndsWith("%"))
                unit = percentOf / 100;
            else if (number.EndsWith("em", StringComparison.OrdinalIgnoreCase))
                unit = em;
            // TrimEnd removes any of these characters, so "20px" is read as 20 plain units. With
            // percentOf 40, "150%" gives 60. With em 20, "1.5em" gives 30.
            bool reads = float.TryParse(number.TrimEnd("%empxEMPX"), NumberStyles.Float, CultureInfo.InvariantCulture, out length);
            length *= unit;
            // Parsing also accepts "NaN" and "Infinity", which would spoil the position of each
            // later letter in the line.
            return reads && float.IsFinite(length);
        }

        static string Unquoted(ReadOnlySpan<char> value)
        {
            var bare = value.Trim().Trim('"').Trim('\'');
            return Values.TryGetValue(bare, out string? known) ? known : Values[bare] = bare.ToString();
        }
    }
}
