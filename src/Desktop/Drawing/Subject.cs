namespace Desktop.Drawing;

/// <summary>What a photograph shows. Many sprites may mean the same.</summary>
/// <param name="Rank">Only a portrait has one.</param>
readonly record struct Subject(string Model, string? Palette, Rank? Rank)
{
    /// <summary>None for kinds that aren't photographs of a model.</summary>
    public static Subject? Of(Sprite sprite) => sprite switch
    {
        ModelSprite model => new(model.Model, model.Palette, null),
        PortraitSprite portrait => new(portrait.Model, portrait.Palette, portrait.Rank),
        _ => null,
    };
}
