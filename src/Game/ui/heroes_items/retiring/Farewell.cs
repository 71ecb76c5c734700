namespace Game;

/// <summary>The last moment of a retired hero: the controls go, the card rises into the light, and the screen fades away.</summary>
public sealed class Farewell : Component
{
    const string Trigger = "Trigger";

    public Rays rays;

    /// <summary>Everything that can be pressed.</summary>
    public CanvasGroup controls;

    /// <summary>Shows the screen as it is before the farewell.</summary>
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

    /// <summary>For the layout: one movement of the farewell, in seconds from its beginning.</summary>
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
