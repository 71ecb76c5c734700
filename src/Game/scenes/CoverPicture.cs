namespace Game;

/// <summary>
/// A photograph for the first picture. Its model lies in content/models/cover, and the window has it ready before
/// anything else of the content is read.
/// </summary>
/// <param name="model">Turned as its "icon" note says, it fills the size.</param>
/// <param name="size">In canvas units.</param>
/// <param name="outline">Width of the dark line around it.</param>
public sealed class CoverPicture(string model, Vector2 size, float outline = 0) : Sprite(model)
{
    public Vector2 Size { get; } = size;

    public float Outline { get; } = outline;
}
