/*
 * Build runs Make through Construction, so that a copy's components are first called after the
 * recipe has run and the place is set.
 */
namespace Engine;

/// <summary>A recipe for an object with all its components and children. Every copy runs the recipe again.</summary>
public sealed class Template : EngineObject
{
    readonly Action<SceneObject> _recipe;
    readonly bool _isRect;
    readonly string _copyName;

    public Template(string name, Action<SceneObject> recipe, bool isRect = false)
    {
        (Name, _copyName) = (name, name + "(Clone)");
        _recipe = recipe;
        _isRect = isRect;
    }

    internal SceneObject Build(Transform? parent, (Vector3 position, Quaternion rotation)? place) =>
        Construction.Follow((template: this, parent, place), static argument => argument.template.Make(argument.parent, argument.place));

    SceneObject Make(Transform? parent, (Vector3 position, Quaternion rotation)? place)
    {
        // Below a rectangle, the copy becomes one too, whatever _isRect says.
        var made = new SceneObject(_copyName, parent, _isRect || parent is RectTransform);
        _recipe(made);
        // The place is in world space and overrides the root position and rotation that the recipe
        // set; with null, those stay, relative to the parent.
        if (place is var (position, rotation))
        {
            made.Transform.Position = position;
            made.Transform.Rotation = rotation;
        }
        return made;
    }
}
