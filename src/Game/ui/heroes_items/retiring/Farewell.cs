namespace Game;

/// <summary>
/// Animates the farewell of a retired hero: the controls disappear, his card rises into the light, and the screen fades out.
/// </summary>
public sealed class Farewell : Component
{
    const string Trigger = "Trigger";

    public Rays rays;

    /// <summary>Buttons and texts that fade out at the start of the farewell.</summary>
    public CanvasGroup controls;

    /// <summary>Resets the screen to how it looks before the farewell.</summary>
    public void Prepare(Rarity rarity)
    {
        TweenComponent.RewindAll(Object, Trigger);
        rays.Colour = rarity.Tint().Lighter(.25f);
        controls.BlocksPointer = true;
    }

    public void Play()
    {
        controls.BlocksPointer = false;
        TweenComponent.RestartAll(Object, Trigger);
    }

    /// <summary>Adds an animation to the farewell. Its begin and its end are in seconds after the start of the farewell.</summary>
    internal static TweenComponent Move(EngineObject thing, TweenTarget target, TweenValue from, TweenValue to, float begin, float end,
        Ease ease = Ease.OutQuad)
    {
        var moved = Placing.RectOf(thing).Object;
        if (target == TweenTarget.Fade && moved.Get<CanvasGroup>() is null)
            moved.Add<CanvasGroup>();
        return moved.Add<TweenComponent>(tween =>
        {
            (tween.id, tween.target, tween.from, tween.to) = (Trigger, target, from, to);
            (tween.delay, tween.duration, tween.ease, tween.playsWhenEnabled) = (begin, end - begin, ease, false);
        });
    }
}
