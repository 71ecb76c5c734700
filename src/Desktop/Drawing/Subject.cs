namespace Desktop.Drawing;

/// <summary>What an image shows: a model in certain colours. Sprites with the same subject share one image.</summary>
/// <param name="Rank">Rank of the figure in a portrait. Null for an icon.</param>
readonly record struct Subject(string Model, string? Palette, Rank? Rank)
{
    /// <summary>Returns what a sprite shows. Null if the sprite isn't an image of a model.</summary>
    public static Subject? Of(Sprite sprite) => sprite switch
    {
        ModelSprite model => new(model.Model, model.Palette, null),
        PortraitSprite portrait => new(portrait.Model, portrait.Palette, portrait.Rank),
        _ => null,
    };
}
