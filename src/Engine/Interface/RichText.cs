using System.Globalization;

namespace Engine;

/// <summary>How a text is set before any tag changes it.</summary>
public readonly record struct TextStyle(FontFace Font, float Size)
{
    /// <summary>Where lines break; 0 or less: only where the text says so.</summary>
    public float Width { get; init; }

    public Anchor Alignment { get; init; }

    /// <summary>Distance between two lines, as a share of the size.</summary>
    public float LineHeight { get; init; } = 1;
}

/// <summary>One letter or inline picture where it is drawn: x from the left, baseline y down from the top.</summary>
public record struct Letter(int Code, FontFace Font, float Size, float X, float Y, float Width)
{
    /// <summary>None: the label's own colour.</summary>
    public Colour? Colour { get; set; }

    /// <summary>Number of an inline sprite, or -1 for a letter.</summary>
    public int Sprite { get; set; } = -1;

    public readonly bool IsBlank => Sprite < 0 && Code is ' ' or 0xa0;
}

/// <summary>
/// Text with tags, set into lines. Tags of different kinds may close in any order or never; everything inside a tag is read without
/// regard to case; whatever is no tag stays text.
/// </summary>
public sealed partial class RichText
{
    /// <summary>An inline picture is as high as this share of the size, and has air on both sides, so that it touches no digit.</summary>
    const float SpriteHeight = .92f, SpriteWidth = 1.2f;

    readonly List<Letter> _letters = [];
    readonly List<(int first, int end, float width)> _lines = [];

    public IReadOnlyList<Letter> Letters => _letters;

    public int LineCount => _lines.Count;

    /// <summary>Width of the longest line.</summary>
    public float Width { get; private set; }

    public float Height { get; private set; }

    /// <summary>Sets the text anew into this object; lists are kept, so a running counter makes little garbage.</summary>
    public void Set(string text, in TextStyle style)
    {
        _letters.Clear();
        _lines.Clear();
        (Width, Height) = (0, 0);
        new Setter(this, style).Run(text);
    }

    /// <summary>The text as a player reads it: without tags, with line breaks.</summary>
    public static string Strip(string text)
    {
        var plain = new System.Text.StringBuilder();
        for (int i = 0; i < text.Length;)
        {
            if (text[i] == '<' && Tag.Read(text, i) is { } tag)
            {
                if (tag.Kind == Kind.Break)
                    plain.Append('\n');
                i = tag.End;
            }
            else
            {
                plain.Append(text[i++]);
            }
        }
        return plain.ToString();
    }

    /// <summary>Keeps a text from having any effect: names of other players are shown as they were typed.</summary>
    public static string Escape(string? text)
    {
        // A word joiner has no width; behind the bracket it keeps every tag from being one.
        const char Joiner = '\u2060';
        return (text ?? "").Replace("<", "<" + Joiner);
    }

    /// <summary>Walks through a text once. Every kind of tag has a stack of its own.</summary>
    ref struct Setter(RichText into, TextStyle style)
    {
        // Shared, as texts are set one after the other: every number of a fight is one.
        static readonly Stack<Colour> _colours = [];
        static readonly Stack<float> _sizes = [], _raises = [], _spacings = [], _indents = [], _lineHeights = [];
        static readonly Stack<FontFace> _fonts = [];
        int _noBreak, _bold, _lineStart, _breakAt = -1;
        float _pen, _top;
        /// <summary>From the line before, whose end says how far away the next one stands.</summary>
        float? _told;

        float Size => _sizes.TryPeek(out float size) ? size : style.Size;

        FontFace Font => _bold > 0 ? Fonts.Bold : _fonts.TryPeek(out var font) ? font : style.Font;

        float Margin => _indents.TryPeek(out float indent) ? indent : 0;

        List<Letter> Letters => into._letters;

        public void Run(string text)
        {
            _colours.Clear();
            _fonts.Clear();
            foreach (var numbers in (ReadOnlySpan<Stack<float>>)[_sizes, _raises, _spacings, _indents, _lineHeights])
                numbers.Clear();
            for (int i = 0; i < text.Length;)
            {
                if (text[i] == '<' && Tag.Read(text, i) is { } tag)
                {
                    Apply(tag);
                    i = tag.End;
                }
                else if (text[i] is '\n' or '\r' or '\v')
                {
                    i += text[i] == '\r' && i + 1 < text.Length && text[i + 1] == '\n' ? 2 : 1;
                    EndLine();
                }
                else
                {
                    int code = char.IsSurrogatePair(text, i) ? char.ConvertToUtf32(text, i) : text[i];
                    i += code > 0xffff ? 2 : 1;
                    // Signs without width: joiners and marks of order.
                    if (code is not (0x2060 or 0x200b or 0x200d or 0xfeff or 0xad))
                        Put(new(code, Font, Size, 0, 0, Font.Width(code)));
                }
            }
            EndLine();
            into.Height = _top;
            Align();
        }

        void Apply(in Tag tag)
        {
            switch (tag.Kind)
            {
                case Kind.Break:
                    EndLine();
                    break;
                case Kind.NoBreak:
                    _noBreak = Math.Max(0, _noBreak + (tag.Closes ? -1 : 1));
                    break;
                case Kind.Bold:
                    _bold = Math.Max(0, _bold + (tag.Closes ? -1 : 1));
                    break;
                case Kind.Sprite when !tag.Closes:
                    Put(new Letter(' ', Font, Size, 0, 0, SpriteWidth)
                    {
                        Sprite = int.Parse(tag.Value, CultureInfo.InvariantCulture),
                        Colour = Colour.TryHtml(tag.Colour, out var tint) ? tint : null,
                    });
                    break;
                case Kind.Space when !tag.Closes:
                    _pen += Length(tag);
                    break;
                case Kind.Colour:
                    Change(_colours, tag, Colour.FromHtml(tag.Value));
                    break;
                case Kind.Font:
                    Change(_fonts, tag, tag.Closes ? Font : Fonts.Find(tag.Value)!);
                    break;
                case Kind.Size:
                    Change(_sizes, tag, Length(tag, style.Size));
                    break;
                case Kind.Raise:
                    Change(_raises, tag, Length(tag));
                    break;
                case Kind.Spacing:
                    Change(_spacings, tag, Length(tag));
                    break;
                case Kind.LineHeight:
                    Change(_lineHeights, tag, Length(tag, style.Size));
                    break;
                case Kind.Indent:
                    Change(_indents, tag, Length(tag, style.Width));
                    if (!tag.Closes)
                        _pen = Margin;
                    break;
            }
        }

        float Length(in Tag tag, float percentOf = 0) => tag.TryLength(percentOf == 0 ? Size : percentOf, Size, out float length) ? length : 0;

        static void Change<T>(Stack<T> stack, in Tag tag, T value)
        {
            if (!tag.Closes)
                stack.Push(value);
            else if (stack.Count > 0)
                stack.Pop();
        }

        void Put(Letter letter)
        {
            letter.Width *= letter.Size;
            letter.X = _pen;
            // The raise is kept in Y until the line is finished.
            letter.Y = -(_raises.TryPeek(out float raise) ? raise : 0);
            letter.Colour ??= letter.Sprite < 0 && _colours.TryPeek(out var colour) ? colour : null;
            if (style.Width > 0 && _pen + letter.Width > style.Width + .01f && !letter.IsBlank && Letters.Count > _lineStart)
                Wrap(ref letter);
            _pen = letter.X + letter.Width + (_spacings.TryPeek(out float spacing) ? spacing : 0);
            Letters.Add(letter);
            if (letter.Code == ' ' && letter.Sprite < 0 && _noBreak == 0)
                _breakAt = Letters.Count;
        }

        /// <summary>Takes the last word to the next line. A word that is wider than the line is cut where it must be.</summary>
        void Wrap(ref Letter next)
        {
            if (_noBreak > 0 && _breakAt <= _lineStart)
                return;
            int from = _breakAt > _lineStart ? _breakAt : Letters.Count;
            float shift = Margin - (from < Letters.Count ? Letters[from].X : next.X);
            FinishLine(from);
            for (int i = from; i < Letters.Count; i++)
                Letters[i] = Letters[i] with { X = Letters[i].X + shift };
            next.X += shift;
        }

        void EndLine()
        {
            FinishLine(Letters.Count);
            _pen = Margin;
        }

        void FinishLine(int end)
        {
            float tallest = 0, above = 0, width = 0;
            for (int i = _lineStart; i < end; i++)
            {
                var letter = Letters[i];
                tallest = MathF.Max(tallest, letter.Size);
                above = MathF.Max(above, letter.Size * letter.Font.Ascent);
                // Blanks at the end of a line don't count.
                if (!letter.IsBlank)
                    width = letter.X + letter.Width;
            }
            if (tallest == 0)
                (tallest, above) = (Size, Size * Font.Ascent);
            bool isFirst = into._lines.Count == 0;
            float? next = _lineHeights.TryPeek(out float told) ? told : null;
            float usual = tallest * style.LineHeight, height = _told ?? usual;
            // The first line keeps its full height, so that nothing is cut off at the top.
            float baseline = isFirst ? above + (next is null ? MathF.Max(0, usual - tallest) / 2 : 0)
                : _top + above + (height - tallest) * (_told is null ? .5f : 1);
            for (int i = _lineStart; i < end; i++)
                Letters[i] = Letters[i] with { Y = Letters[i].Y + baseline };
            _top = isFirst ? MathF.Max(tallest, next is null ? usual : 0) : _top + height;
            _told = next;
            into._lines.Add((_lineStart, end, width));
            into.Width = MathF.Max(into.Width, width);
            (_lineStart, _breakAt) = (end, -1);
        }

        void Align()
        {
            float share = style.Alignment.Across();
            if (share == 0)
                return;
            foreach (var (first, end, width) in into._lines)
            {
                // Lines are aligned in the label's width, or among each other.
                float shift = ((style.Width > 0 ? style.Width : into.Width) - width) * share;
                for (int i = first; i < end; i++)
                    Letters[i] = Letters[i] with { X = Letters[i].X + shift };
            }
        }
    }

    /// <summary>Where an inline picture stands: its middle and its size.</summary>
    public static (Vector2 middle, float size) SpritePlace(in Letter letter) =>
        (new(letter.X + letter.Width / 2, letter.Y - letter.Size * letter.Font.CapitalHeight / 2), letter.Size * SpriteHeight);
}
