namespace Engine;

/// <summary>
/// An image for the interface. Each subclass describes what it shows; the window creates the pixels when the image is drawn.
/// </summary>
public class Sprite : EngineObject
{
    public Sprite() { }

    public Sprite(string name) => Name = name;
}

/// <summary>An image of a model from the .model files, seen from the angles that the model's "icon" note gives.</summary>
public sealed class ModelSprite(string model, string? palette = null) : Sprite(model)
{
    public string Model { get; } = model;

    /// <summary>Name of a palette with other colours for the same model, such as those of a rarity.</summary>
    public string? Palette { get; } = palette;
}

/// <summary>An image of a figure's head and shoulders.</summary>
public sealed class PortraitSprite(string model, Rank rank = Rank.Minion, string? palette = null) : Sprite(model)
{
    public string Model { get; } = model;

    public Rank Rank { get; } = rank;

    public string? Palette { get; } = palette;
}
