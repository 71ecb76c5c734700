namespace Game;

/// <summary>Repeats the click of the button on its object while that is held, faster and faster.</summary>
public sealed class ButtonHoldPress : Component, IPointerDown, IPointerUp
{
    const float FirstWait = .5f, FirstInterval = .25f, ShortestInterval = .04f, Quicker = .02f;

    Button button;
    Routine? _repeat;

    protected override void Started() => button = Get<Button>()!;

    public void PointerDown(PointerEvent pointer)
    {
        if (button.Interactable)
            _repeat = StartRoutine(Repeat());
    }

    public void PointerUp(PointerEvent pointer) => StopRoutine(_repeat);

    IEnumerator<Wait> Repeat()
    {
        float interval = FirstInterval;
        yield return Wait.Seconds(FirstWait);
        while (button.Interactable)
        {
            button.Clicked.Raise();
            yield return Wait.Seconds(interval);
            yield return Wait.EndOfFrame;
            if (interval >= ShortestInterval)
                interval -= Quicker;
        }
    }
}
