namespace Game;

/// <summary>
/// Registers the icons that texts can contain, each with a number. Don't change these numbers: texts, currencies and elements refer to
/// them.
/// </summary>
static class TextPictures
{
    static readonly Colour Good = Colour.Hex(0x91d85a), Bad = Colour.Hex(0xdf112d);

    public static void Register()
    {
        // Icons of currencies, in this order: Gold, Diamonds, Medals, Darizavare.
        InlineSprites.Set(0, new ModelSprite("Coin"));
        InlineSprites.Set(1, new ModelSprite("Diamond"));
        InlineSprites.Set(2, new ModelSprite("Medal"));
        InlineSprites.Set(34, new ModelSprite("Crystals"));

        // Icons of stats, classes and elements.
        InlineSprites.Set(4, Signs.Sword);
        InlineSprites.Set(5, Signs.Heart);
        InlineSprites.Set(6, Signs.Shield);
        InlineSprites.Set(7, Signs.CrossedSwords);
        InlineSprites.Set(8, Signs.Hat);
        InlineSprites.Set(10, Signs.Hood);
        InlineSprites.Set(11, Signs.Sword);
        InlineSprites.Set(29, Signs.Flame, Colour.Hex(0xff7a33));
        InlineSprites.Set(30, Signs.Frost, Colour.Hex(0x6ccbff));
        InlineSprites.Set(31, Signs.Bolt, Colour.Hex(0xffe14a));
        InlineSprites.Set(32, Signs.Droplet, Colour.Hex(0x7edb4b));
        InlineSprites.Set(33, Signs.Cuts, Colour.Hex(0xd8d2c4));

        // Icons, in this order: skill points (two icons), enemies, heroes, items, taps, the guild's event.
        InlineSprites.Set(3, Signs.Book);
        InlineSprites.Set(12, Signs.Book);
        InlineSprites.Set(9, Signs.Skull);
        InlineSprites.Set(35, Signs.Helm);
        InlineSprites.Set(36, Signs.Sword);
        InlineSprites.Set(25, Signs.Finger);
        InlineSprites.Set(38, new ModelSprite("Trophy"));

        // Marks, in this order: locked, not done, done, worse, better, changes into, normal affix, perfect affix, reforged affix.
        InlineSprites.Set(15, Signs.Lock);
        InlineSprites.Set(17, Signs.Burst, Theme.Progress);
        InlineSprites.Set(18, Signs.Check, Good);
        InlineSprites.Set(21, Signs.Down, Bad);
        InlineSprites.Set(22, Signs.Up, Good);
        InlineSprites.Set(23, Signs.Forward);
        InlineSprites.Set(27, Signs.Diamond);
        InlineSprites.Set(28, Signs.Star);
        InlineSprites.Set(37, Signs.Hammer);
    }
}
