using System.Globalization;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Font, size and layout of a text, before tags change anything.</summary>
public readonly record struct TextStyle(FontFace Font, float Size)
{
    /// <summary>Width at which lines break. With 0 or less, they only break where the text itself has a line break.</summary>
    public float Width { get; init; }

    public Anchor Alignment { get; init; }

    /// <summary>Height of a line, as a multiple of the font size.</summary>
    public float LineHeight { get; init; } = 1;
}

/// <summary>A letter or an inline image at its place: x from the left, and y down from the top to the baseline.</summary>
public record struct Letter(int Code, FontFace Font, float Size, float X, float Y, float Width)
{
    /// <summary>Colour from a tag. If null, a letter has the colour of the label, and an inline image its own colour.</summary>
    public Colour? Colour { get; set; }

    /// <summary>Number of an inline image, or -1 for a letter.</summary>
    public int Sprite { get; set; } = -1;

    public readonly bool IsBlank => Sprite < 0 && Code is ' ' or 0xa0;
}

/// <summary>
/// Breaks a text with tags into lines, and places its letters. Tags of different kinds may be closed in any order or never. Upper and lower
/// case make no difference in tags. Invalid tags are shown as text.
/// </summary>
public sealed partial class RichText
{
    /// <summary>Height of an inline image, as a share of the font size.</summary>
    const float SpriteHeight = .92f;

    /// <summary>Width of an inline image with some space on both sides, as a share of the font size.</summary>
    const float SpriteWidth = 1.2f;

    readonly List<Letter> _letters = [];
    readonly List<(int first, int end, float width)> _lines = [];

    public IReadOnlyList<Letter> Letters => _letters;

    public int LineCount => _lines.Count;

    /// <summary>Width of the longest line.</summary>
    public float Width { get; private set; }

    public float Height { get; private set; }

    /// <summary>Replaces the text. The lists are reused, so that a label that changes in every frame allocates little memory.</summary>
    public void Set(string text, in TextStyle style)
    {
        _letters.Clear();
        _lines.Clear();
        (Width, Height) = (0, 0);
        new Typesetter(this, style).Run(text);
    }

    /// <summary>Returns the text as a player reads it: without tags, but with line breaks.</summary>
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

    /// <summary>Returns the text with all tags disabled, so that a text from a player is shown as it was typed.</summary>
    public static string Escape(string? text)
    {
        // An invisible character without width. After the bracket, it makes every tag invalid.
        const char Joiner = '\u2060';
        return (text ?? "").Replace("<", "<" + Joiner);
    }

    /// <summary>
    /// Goes through a text once and places its letters. The values of open tags are kept on stacks, so that closing a tag restores the
    /// earlier value.
    /// </summary>
    ref struct Typesetter(RichText into, TextStyle style)
    {
        // Shared by all texts to save memory. Only one text is laid out at a time.
        static readonly Stack<Colour> _colours = [];
        static readonly Stack<float> _sizes = [], _raises = [], _spacings = [], _indents = [], _lineHeights = [];
        static readonly Stack<FontFace> _fonts = [];

        /// <summary>Number of open tags that forbid line breaks.</summary>
        int _noBreak;

        /// <summary>Number of open tags for bold text.</summary>
        int _bold;

        /// <summary>Index of the first letter in this line.</summary>
        int _lineStart;

        /// <summary>Index of the first letter after the last blank at which the line may break.</summary>
        int _wordStart;

        /// <summary>Horizontal position of the next letter.</summary>
        float _pen;

        /// <summary>Height of all finished lines together.</summary>
        float _bottom;

        /// <summary>
        /// Height of this line, from a line-height tag that was still open when the previous line ended. Null if there was none.
        /// </summary>
        float? _lineHeight;

        float Size => _sizes.TryPeek(out float size) ? size : style.Size;

        FontFace Font => _bold > 0 ? Fonts.Bold : _fonts.TryPeek(out var font) ? font : style.Font;

        float Margin => _indents.TryPeek(out float indent) ? indent : 0;

        List<Letter> Letters => into._letters;

        public void Run(string text)
        {
            CloseAllTags();
            for (int i = 0; i < text.Length;)
            {
                if (text[i] == '<' && Tag.Read(text, i) is { } tag)
                {
                    Apply(tag);
                    i = tag.End;
                }
                else if (text[i] is '\n' or '\r' or '\v')
                {
                    bool isWindowsBreak = text[i] == '\r' && i + 1 < text.Length && text[i + 1] == '\n';
                    i += isWindowsBreak ? 2 : 1;
                    EndLine();
                }
                else
                {
                    int code = char.IsSurrogatePair(text, i) ? char.ConvertToUtf32(text, i) : text[i];
                    i += code > char.MaxValue ? 2 : 1;
                    // Skips characters without width, such as joiners and soft hyphens.
                    if (code is not (0x2060 or 0x200b or 0x200d or 0xfeff or 0xad))
                        Put(new(code, Font, Size, 0, 0, Font.Width(code)));
                }
            }
            EndLine();
            into.Height = _bottom;
            Align();
        }

        static void CloseAllTags()
        {
            _colours.Clear();
            _fonts.Clear();
            foreach (var numbers in (ReadOnlySpan<Stack<float>>)[_sizes, _raises, _spacings, _indents, _lineHeights])
                numbers.Clear();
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

        /// <summary>Adds a letter. If it doesn't fit into the line, breaks the line where this is allowed.</summary>
        /// <param name="letter">The letter to add. Its width is still a share of its size.</param>
        void Put(Letter letter)
        {
            const float Rounding = .01f;
            letter.Width *= letter.Size;
            letter.X = _pen;
            // Keeps the distance by which the letter is raised. The baseline is added when the line is finished.
            letter.Y = -(_raises.TryPeek(out float raise) ? raise : 0);
            if (letter.Sprite < 0 && _colours.TryPeek(out var colour))
                letter.Colour = colour;
            bool isTooWide = style.Width > 0 && _pen + letter.Width > style.Width + Rounding;
            if (isTooWide && !letter.IsBlank && Letters.Count > _lineStart)
                Wrap(ref letter);
            _pen = letter.X + letter.Width + (_spacings.TryPeek(out float spacing) ? spacing : 0);
            Letters.Add(letter);
            if (letter.Code == ' ' && letter.Sprite < 0 && _noBreak == 0)
                _wordStart = Letters.Count;
        }

        /// <summary>Moves the last word to the next line. A word that is wider than a line is split, unless a tag forbids this.</summary>
        /// <param name="newest">The letter that didn't fit. It isn't in the list yet.</param>
        void Wrap(ref Letter newest)
        {
            bool fillsLine = _wordStart <= _lineStart;
            if (fillsLine && _noBreak > 0)
                return;
            int moved = fillsLine ? Letters.Count : _wordStart;
            float shift = Margin - (moved < Letters.Count ? Letters[moved].X : newest.X);
            FinishLine(moved);
            MoveAcross(moved, Letters.Count, shift);
            newest.X += shift;
        }

        void EndLine()
        {
            FinishLine(Letters.Count);
            _pen = Margin;
        }

        /// <summary>Calculates the height of the line, and places its letters on the baseline.</summary>
        void FinishLine(int end)
        {
            var line = CollectionsMarshal.AsSpan(Letters)[_lineStart..end];
            float tallest = 0, ascent = 0, width = 0;
            foreach (ref readonly var letter in line)
            {
                tallest = MathF.Max(tallest, letter.Size);
                ascent = MathF.Max(ascent, letter.Size * letter.Font.Ascent);
                // Blanks at the end of a line don't count for its width.
                if (!letter.IsBlank)
                    width = letter.X + letter.Width;
            }
            // An empty line is as high as if it contained a letter.
            if (tallest == 0)
                (tallest, ascent) = (Size, Size * Font.Ascent);

            float? nextHeight = _lineHeights.TryPeek(out float told) ? told : null;
            float usualHeight = tallest * style.LineHeight, baseline;
            if (into._lines.Count == 0)
            {
                // The first line is at least as high as its tallest letter, so that nothing is cut off at the top.
                baseline = ascent + (nextHeight is null ? MathF.Max(0, usualHeight - tallest) / 2 : 0);
                _bottom = MathF.Max(tallest, nextHeight is null ? usualHeight : 0);
            }
            else
            {
                float height = _lineHeight ?? usualHeight, air = height - tallest;
                // If a tag sets the height, all extra space goes above the letters. Otherwise, half of it goes below them.
                baseline = _bottom + ascent + (_lineHeight is null ? air / 2 : air);
                _bottom += height;
            }
            foreach (ref var letter in line)
                letter.Y += baseline;

            into._lines.Add((_lineStart, end, width));
            into.Width = MathF.Max(into.Width, width);
            _lineStart = end;
            _lineHeight = nextHeight;
        }

        void Align()
        {
            float share = style.Alignment.Across();
            if (share == 0)
                return;
            // Aligns the lines within the given width or, if there is none, within the longest line.
            float room = style.Width > 0 ? style.Width : into.Width;
            foreach (var (first, end, width) in into._lines)
                MoveAcross(first, end, (room - width) * share);
        }

        void MoveAcross(int first, int end, float distance)
        {
            foreach (ref var letter in CollectionsMarshal.AsSpan(Letters)[first..end])
                letter.X += distance;
        }
    }

    public static (Vector2 middle, float size) SpritePlace(in Letter letter) =>
        (new(letter.X + letter.Width / 2, letter.Y - letter.Size * letter.Font.CapitalHeight / 2), letter.Size * SpriteHeight);
}
