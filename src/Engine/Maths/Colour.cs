using System.Globalization;

namespace Engine;

/// <summary>
/// Red, green, blue and alpha, usually from 0 to 1. On a model, <see cref="A"/> says how much light affects the surface: 1 is a normal
/// surface, 0 glows by itself.
/// </summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(0, 0, 0, 0);

    /// <summary>Dark colour for outlines.</summary>
    public static readonly Colour Ink = Hex(0x120c1a);

    /// <summary>Converts a colour that is written as 0xrrggbb.</summary>
    public static Colour Hex(uint rgb, float a = 1) => Bytes((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb) with { A = a };

    public static Colour Bytes(byte r, byte g, byte b, byte a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    public (byte R, byte G, byte B, byte A) ToBytes() => (Byte(R), Byte(G), Byte(B), Byte(A));

    /// <summary>Reads #rgb, #rgba, #rrggbb, #rrggbbaa and common colour names. Returns transparent black for anything else.</summary>
    public static Colour FromHtml(string? text) => TryHtml(text, out var colour) ? colour : Clear;

    public static bool TryHtml(string? text, out Colour colour)
    {
        colour = Clear;
        text = text?.Trim() ?? "";
        if (!text.StartsWith('#'))
            return Names.TryGetValue(text, out colour);
        string digits = text[1..];
        if (digits.Length is 3 or 4)
            digits = string.Concat(digits.Select(digit => new string(digit, 2)));
        if (digits.Length == 6)
            digits += "FF";
        if (digits.Length != 8 || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value))
            return false;
        colour = Bytes((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    public static Colour Mix(Colour from, Colour to, float share)
    {
        share = Math.Clamp(share, 0, 1);
        return new(float.Lerp(from.R, to.R, share), float.Lerp(from.G, to.G, share),
            float.Lerp(from.B, to.B, share), float.Lerp(from.A, to.A, share));
    }

    /// <summary>Returns a darker colour if the factor is below 1, and a lighter one if it is above 1. Alpha stays the same.</summary>
    public Colour Shade(float by) => new(Math.Clamp(R * by, 0, 1), Math.Clamp(G * by, 0, 1), Math.Clamp(B * by, 0, 1), A);

    public Colour Lighter(float share) => Mix(this, White with { A = A }, share);

    /// <summary>Returns the same colour with this alpha.</summary>
    public Colour Cover(float a) => this with { A = a };

    static byte Byte(float value) => (byte)MathF.Round(Math.Clamp(value, 0, 1) * 255);

    static readonly Dictionary<string, Colour> Names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = White,
        ["black"] = Black,
        ["red"] = Hex(0xff0000),
        ["green"] = Hex(0x008000),
        ["blue"] = Hex(0x0000ff),
        ["yellow"] = Hex(0xffff00),
        ["orange"] = Hex(0xffa500),
        ["purple"] = Hex(0x800080),
        ["cyan"] = Hex(0x00ffff),
        ["magenta"] = Hex(0xff00ff),
        ["grey"] = Hex(0x808080),
        ["gray"] = Hex(0x808080),
        ["lime"] = Hex(0x00ff00),
        ["silver"] = Hex(0xc0c0c0),
        ["brown"] = Hex(0xa52a2a),
        ["teal"] = Hex(0x008080),
        ["navy"] = Hex(0x000080),
        ["olive"] = Hex(0x808000),
        ["maroon"] = Hex(0x800000),
        ["lightblue"] = Hex(0xadd8e6),
        ["darkblue"] = Hex(0x0000a0),
        ["fuchsia"] = Hex(0xff00ff),
        ["aqua"] = Hex(0x00ffff),
    };
}
