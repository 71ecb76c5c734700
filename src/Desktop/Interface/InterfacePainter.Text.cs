using System.Runtime.CompilerServices;

namespace Desktop.Interface;

/// <summary>Draws the letters of a text where the engine has placed them.</summary>
public sealed partial class InterfacePainter
{
    void Paint(Label label)
    {
        var lines = label.Lines;
        var corner = new Vector2(label.Rect.Area.X + label.Left, label.Rect.Area.Top - label.Top);
        var bend = label.Get<CircleText>();
        if (bend is not null)
            bend.ForceUpdate = false;
        int count = label.VisibleLetters < 0 ? lines.Letters.Count : Math.Min(label.VisibleLetters, lines.Letters.Count);
        bool isBare = Batch.IsPlain && bend is null && count > 0 && IsOnDark(lines.Letters[0], corner) && IsOnDark(lines.Letters[count - 1], corner);
        Write(lines, count, corner, isBare ? 0 : label.Outline, label.OutlineColour,
            bend is { IsEnabled: true, Radius: not 0 } ? bend.Radius : 0, label.Rect.Area.Middle.X);
    }

    /// <summary>Returns whether a letter is on a dark background, where its outline would hardly be visible.</summary>
    bool IsOnDark(in Letter letter, Vector2 corner) =>
        _batch.IsDarkAt(Place(corner.X + letter.X + letter.Width / 2, corner.Y - letter.Y + letter.Size / 3));

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Write(RichText text, int count, Vector2 corner, float outline, Colour ink, float radius = 0, float middle = 0)
    {
        var (tint, place) = (_tint, _place);
        // Draws all outlines before the letters. Otherwise, each outline would cover a part of the letter before it.
        for (int pass = outline > 0 ? 0 : 1; pass < 2; pass++)
        {
            for (int i = 0; i < count; i++)
            {
                var letter = text.Letters[i];
                if (letter.IsBlank)
                    continue;
                if (radius != 0)
                    _place = Bend(letter, corner, radius, middle) * place;
                if (letter.Sprite >= 0)
                {
                    if (pass == 1)
                        PaintInline(letter, corner, tint);
                    continue;
                }
                var origin = new Vector2(corner.X + letter.X, corner.Y - letter.Y);
                if (pass == 0)
                    origin.Y -= outline / 2 * letter.Size;
                _tint = new(1, 1, 1, tint.A);
                var colour = pass == 0 ? ink : letter.Colour ?? tint with { A = 1 };
                Stroke(_ink.Letter(letter.Font, letter.Code), origin, letter.Size, InkAtlas.LinePixels, colour, colour, pass == 0 ? outline : 0);
            }
        }
        (_tint, _place) = (tint, place);
    }

    /// <summary>Draws an image within a text. The image has its usual colour unless the text sets one.</summary>
    void PaintInline(in Letter letter, Vector2 corner, Colour label)
    {
        if (InlineSprites.Get(letter.Sprite) is not var (sprite, own))
            return;
        var (middle, size) = RichText.SpritePlace(letter);
        var tint = letter.Colour ?? own;
        _tint = tint with { A = tint.A * label.A };
        Paint(sprite, new(corner.X + middle.X - size / 2, corner.Y - middle.Y - size / 2, size, size), outline: size * .05f);
    }

    /// <summary>Returns the matrix that moves a letter to its place on a circle, for a text that is bent.</summary>
    static Matrix3x2 Bend(in Letter letter, Vector2 corner, float radius, float middle)
    {
        float x = corner.X + letter.X + letter.Width / 2, line = corner.Y - letter.Y;
        float angle = (middle - x) / radius;
        return Matrix3x2.CreateTranslation(middle - x, 0) * Matrix3x2.CreateRotation(angle, new(middle, line - radius));
    }
}
