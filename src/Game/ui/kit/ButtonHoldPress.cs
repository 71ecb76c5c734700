namespace Game;

/// <summary>Repeats the click of the button on its object while that is held, faster and faster. Letting go adds none.</summary>
public sealed class ButtonHoldPress : Component, IPointerDown, IPointerUp
{
    const float FirstWait = .5f, FirstInterval = .25f, ShortestInterval = .03f, Faster = .02f;

    Button button;
    Routine? _repeat;

    protected override void Started() => button = Get<Button>()!;

    public void PointerDown(PointerEvent pointer)
    {
        if (button.Interactable)
            _repeat = StartRoutine(Repeat(pointer));
    }

    public void PointerUp(PointerEvent pointer) => StopRoutine(_repeat);

    IEnumerator<Wait> Repeat(PointerEvent pointer)
    {
        float interval = FirstInterval;
        string? meaning = button.Meaning;
        yield return Wait.Seconds(FirstWait);
        // Behind a screen that has come meanwhile, nobody sees what it costs.
        while (Hand.Reach(Object) is not null)
        {
            pointer.HasActed = true;
            // Whoever has held on to a gift hasn't agreed to its price.
            if (button.Meaning != meaning)
                yield break;
            button.Clicked.Raise();
            yield return Wait.Seconds(interval);
            // By then everybody has said whether it can be pressed again.
            yield return Wait.EndOfFrame;
            interval = MathF.Max(ShortestInterval, interval - Faster);
        }
        // A locked button says why it can't go on.
        pointer.HasActed = button.Interactable;
    }
}
