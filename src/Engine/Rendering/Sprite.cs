namespace Engine;

/// <summary>A picture for the interface. What it shows is told by its kind; the window bakes it when it is drawn.</summary>
public class Sprite : EngineObject
{
    public Sprite() { }

    public Sprite(string name) => Name = name;
}

/// <summary>A photograph of a model from the .model texts, turned as its "icon" note says.</summary>
public sealed class ModelSprite(string model, string? palette = null) : Sprite(model)
{
    public string Model { get; } = model;

    /// <summary>Other colours for the same model, such as those of a rarity.</summary>
    public string? Palette { get; } = palette;
}

/// <summary>Head and shoulders of a figure.</summary>
public sealed class PortraitSprite(string model, Rank rank = Rank.Minion, string? palette = null) : Sprite(model)
{
    public string Model { get; } = model;

    public Rank Rank { get; } = rank;

    public string? Palette { get; } = palette;
}
