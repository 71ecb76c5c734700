namespace Game;

/// <summary>Objects that stay bright during a step, because its text is about them. This doesn't let the player press them.</summary>
public sealed record ObjectsToLightWithTutorial(int tutorialId, List<SceneObject> objects);

// Darkens the screen while a step is visible, except for the step's target and the objects that its text is about. Steps with
// hideBackground leave the whole screen bright.
partial class TutorialPanel
{
    /// <summary>Radius of the bright circle around an object in the world, in canvas units.</summary>
    const float Circle = 46;

    static readonly Piece
        RoundHole = new("Round Hole", new Field(default, Circle, TutorialContainerUi.Night) { Around = 4000, Softness = 14 }),
        Hole = new("Hole", new Field(default, 12, TutorialContainerUi.Night) { Around = 4000, Softness = 6 });

    /// <summary>Objects that stay bright, for each step. A step needs no entry if only its target stays bright.</summary>
    public List<ObjectsToLightWithTutorial> objectsToLightWithTutorial = [];

    /// <summary>Image that darkens everything around the bright area. Hidden while there is no such area.</summary>
    public Image dark;

    IReadOnlyList<SceneObject> _lit = [];

    public void Light(int tutorialId, params ReadOnlySpan<SceneObject> objects) =>
        objectsToLightWithTutorial.Add(new(tutorialId, [.. objects]));

    void ChooseLight(Tutorial_SO step)
    {
        _lit = step.hideBackground ? []
            : objectsToLightWithTutorial.Find(entry => entry.tutorialId == step.tutorialId)?.objects
            ?? (Target is { Transform: not RectTransform } thing ? [thing] : []);
        FollowLight(step);
    }

    /// <summary>
    /// Places the bright area around the objects that stay bright. Called every frame, because objects in the world move.
    /// </summary>
    void FollowLight(Tutorial_SO step)
    {
        Area? light = null;
        foreach (var thing in _lit)
        {
            if (thing == null || !thing.ActiveInHierarchy || !TutorialScene.IsOnScreen(thing))
                continue;
            var control = thing.Transform as RectTransform;
            Vector2 middle = TutorialScene.PointOf(thing), half = control?.Size / 2 ?? new(Circle);
            dark.Sprite = control is null ? RoundHole : Hole;
            light = light is { } before
                ? Area.Around(new(before.X, before.Y), new(before.Right, before.Top), middle - half, middle + half)
                : Area.Around(middle - half, middle + half);
        }
        dark.Object.SetActive(light is not null);
        Container?.background.Opacity = step.hideBackground || light is not null ? 0 : 1;
        if (light is { } area)
            (dark.Transform.Position, dark.Rect.SizeDelta) = (new(area.Middle, 0), area.Size);
    }
}
