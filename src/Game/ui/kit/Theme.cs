namespace Game;

/// <summary>The colours and distances that the screens share.</summary>
public static class Theme
{
    public static readonly Colour Ink = Colour.Ink;
    public static readonly Colour Panel = Colour.Hex(0x26213a);
    public static readonly Colour Inset = Colour.Hex(0x17122a);
    public static readonly Colour Edge = Colour.Hex(0x5a5278);
    public static readonly Colour White = Colour.White;
    public static readonly Colour Cream = Colour.Hex(0xfff1d6);
    public static readonly Colour Quiet = Colour.Hex(0xcfc4ee);
    public static readonly Colour Gold = Colour.Hex(0xffd050);
    public static readonly Colour Better = Colour.Hex(0x8cf06c);
    public static readonly Colour Worse = Colour.Hex(0xff7a6a);

    /// <summary>Colour of text without an outline on a light background.</summary>
    public static readonly Colour OnLight = Colour.Hex(0x1c1b1f);

    /// <summary>Colour of text without an outline on a dark background.</summary>
    public static readonly Colour OnDark = Colour.Hex(0xd3d1c6);

    /// <summary>Colour of the label "Simulated".</summary>
    public static readonly Colour Simulated = Colour.Hex(0x2494a4);

    // Colours of buttons, by what the button does.
    public static readonly Colour Video = Colour.Hex(0x9a4fe0);
    public static readonly Colour Confirm = Colour.Hex(0x52b23e);
    public static readonly Colour Spend = Colour.Hex(0xe8902c);
    public static readonly Colour Travel = Colour.Hex(0x2f86dc);
    public static readonly Colour Danger = Colour.Hex(0xd0463c);
    public static readonly Colour Plain = Colour.Hex(0x62558f);

    // Colours of bars, by what the bar measures.
    public static readonly Colour Health = Colour.Hex(0x62c84a);
    public static readonly Colour Wounded = Colour.Hex(0xf0a030);
    public static readonly Colour Foe = Colour.Hex(0xd0463c);
    public static readonly Colour Experience = Colour.Hex(0x3fb6f5);
    public static readonly Colour Progress = Colour.Hex(0xf0b440);

    /// <summary>Colour of bars for training and enhancing. Dark enough for the small number that is written on the bar.</summary>
    public static readonly Colour Steps = Colour.Hex(0xb86a20);

    /// <summary>Colours of the rarities: common, rare, epic, legendary, mythic.</summary>
    public static readonly Colour[] Rarity =
        [Colour.Hex(0x9aa3b5), Colour.Hex(0x528dff), Colour.Hex(0xb060f0), Colour.Hex(0xf0a030), Colour.Hex(0xf0484f)];

    /// <summary>Lighter colours of the rarities, for names on a dark panel.</summary>
    public static readonly Colour[] RarityText =
        [Colour.Hex(0xd4dae6), Colour.Hex(0x9cc0ff), Colour.Hex(0xd8a4ff), Colour.Hex(0xffc868), Colour.Hex(0xff8f8f)];

    /// <summary>Usual distance of elements from the edges of the screen, in units.</summary>
    public const float Margin = 10;

    /// <summary>Usual distance between two elements, in units.</summary>
    public const float Gap = 6;
}

/// <summary>The style of a text: condensed letters with an outline for names and numbers, or plain letters for sentences.</summary>
/// <param name="Size">Font size in canvas units.</param>
public readonly record struct Lettering(float Size, Colour Colour, bool IsSentence = false);

/// <summary>The text styles of the interface.</summary>
public static class Text
{
    /// <summary>Smallest size to which a text normally shrinks if there is too little room.</summary>
    public const float Least = 11;

    public static readonly Lettering Title = new(30, Theme.White);
    public static readonly Lettering Heading = new(21, Theme.White);
    public static readonly Lettering Value = new(17, Theme.White);
    public static readonly Lettering Label = new(15, Theme.Quiet);
    public static readonly Lettering Small = new(13, Theme.Quiet);
    public static readonly Lettering Price = new(17, Colour.Hex(0xffe9a8));
    public static readonly Lettering Gold = new(17, Theme.Gold);
    public static readonly Lettering Sentence = new(15, Theme.Quiet, IsSentence: true);

    public static Lettering Of(this Lettering style, Colour colour) => style with { Colour = colour };

    public static Lettering Sized(this Lettering style, float size) => style with { Size = size };
}
