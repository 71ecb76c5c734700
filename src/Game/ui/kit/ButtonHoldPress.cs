namespace Game;

/// <summary>Repeats the click of its button while the button is held down, faster and faster.</summary>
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
        // Stops when the button is disabled or something covers it.
        while (Hand.Reach(Object) is not null)
        {
            pointer.HasActed = true;
            // Stops when a click would now do something else, such as pay a price after a free gift.
            if (button.Meaning != meaning)
                yield break;
            button.Clicked.Raise();
            yield return Wait.Seconds(interval);
            // Waits for the end of the frame, because other code may still disable the button in this frame.
            yield return Wait.EndOfFrame;
            interval = MathF.Max(ShortestInterval, interval - IntervalStep);
        }
        // If the button is disabled now, its release counts as a click. This lets the button explain why it is disabled.
        pointer.HasActed = button.Interactable;
    }
}
