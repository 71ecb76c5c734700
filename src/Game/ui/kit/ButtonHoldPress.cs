namespace Game;

/// <summary>
/// Repeats the click of its button while the button is held down, faster and faster. Releasing the button adds no further click.
/// </summary>
public sealed class ButtonHoldPress : Component, IPointerDown, IPointerUp
{
    const float FirstWait = .5f, FirstInterval = .25f, ShortestInterval = .03f, IntervalStep = .02f;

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
        // Stops when the button is disabled, or covered by another screen: the player must see what each click costs.
        while (Hand.Reach(Object) is not null)
        {
            pointer.HasActed = true;
            // Stops when a click would now do something else, such as pay a price after a free gift.
            if (button.Meaning != meaning)
                yield break;
            button.Clicked.Raise();
            yield return Wait.Seconds(interval);
            // Waits until other code has updated whether the button can be pressed again.
            yield return Wait.EndOfFrame;
            interval = MathF.Max(ShortestInterval, interval - IntervalStep);
        }
        // If the button is disabled now, releasing it counts as a click, which shows the player why the button is disabled.
        pointer.HasActed = button.Interactable;
    }
}
