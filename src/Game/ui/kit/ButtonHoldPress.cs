namespace Game;

/// <summary>
/// Repeats the click of the button on its object while that is held, gently faster: whoever pays can read each price before it is taken, and
/// pays nothing more once he lets go.
/// </summary>
public sealed class ButtonHoldPress : Component, IPointerDown, IPointerUp
{
    const float FirstWait = .5f, FirstInterval = .8f, ShortestInterval = .1f, Faster = .88f;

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
        while (button.Interactable)
        {
            pointer.HasActed = true;
            button.Clicked.Raise();
            yield return Wait.Seconds(interval);
            interval = MathF.Max(ShortestInterval, interval * Faster);
            // Whoever has held on to a gift hasn't agreed to its price.
            if (button.Meaning != meaning)
                yield break;
        }
        // The button says why it can't go on.
        pointer.HasActed = false;
    }
}
