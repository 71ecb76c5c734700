namespace Game;

/// <summary>What the words of a step are about. It doesn't answer, but can be read.</summary>
public sealed record ObjectsToLightWithTutorial(int tutorialId, List<SceneObject> objects);

// While a step is shown, all that doesn't answer lies in the dark.
partial class TutorialPanel
{
    /// <summary>The light around a thing in the world, in units from its middle.</summary>
    const float Circle = 46;

    static readonly Piece
        RoundHole = new("Round Hole", new Field(default, Circle, TutorialContainerUi.Night) { Around = 4000, Softness = 14 }),
        Hole = new("Hole", new Field(default, 12, TutorialContainerUi.Night) { Around = 4000, Softness = 6 });

    /// <summary>Without an entry it is the step's target, which is always lit.</summary>
    public List<ObjectsToLightWithTutorial> objectsToLightWithTutorial = [];

    /// <summary>The dark around the light. Where nothing but a control is lit, the container's own covers all.</summary>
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

    /// <summary>In every frame: things move.</summary>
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
