namespace Engine;

/// <summary>A picture for the interface. What it shows is told by its kind; the window bakes it once, when it is first drawn.</summary>
public class Sprite : EngineObject
{
    public Sprite() { }

    public Sprite(string name) => Name = name;
}
