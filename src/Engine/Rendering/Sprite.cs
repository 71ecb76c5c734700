namespace Engine;

/// <summary>An image for the interface. This object only describes what to show; the window provides the pixels.</summary>
public class Sprite : EngineObject
{
    public Sprite() { }

    public Sprite(string name) => Name = name;
}

/// <summary>An image of a model from the .model files. The model's "icon" note can set the angles from which it is seen.</summary>
public sealed class ModelSprite(string model, string? palette = null) : Sprite(model)
{
    public string Model { get; } = model;

    /// <summary>Name of a palette with other colours for the same model.</summary>
    public string? Palette { get; } = palette;
}

/// <summary>An image of a figure's head and shoulders.</summary>
public sealed class PortraitSprite(string model, Rank rank = Rank.Minion, string? palette = null) : Sprite(model)
{
    public string Model { get; } = model;

    public Rank Rank { get; } = rank;

    public string? Palette { get; } = palette;
}
