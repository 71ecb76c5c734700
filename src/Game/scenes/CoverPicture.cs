namespace Game;

/// <summary>
/// An image on the splash screen, rendered from a model in content/models/cover. It can be shown before the rest of the content is read.
/// </summary>
/// <param name="model">Name of the model. The model fills the image, and its note "icon" sets the rotation.</param>
/// <param name="size">Size of the image in canvas units.</param>
/// <param name="outline">Width of the dark line around the model, in canvas units.</param>
public sealed class CoverPicture(string model, Vector2 size, float outline = 0) : Sprite(model)
{
    public Vector2 Size { get; } = size;

    public float Outline { get; } = outline;
}
