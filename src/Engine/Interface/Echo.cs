namespace Engine;

/// <summary>
/// The place and the control that a finger has touched. Copies details of the control, because the tap may move, rename or destroy it.
/// </summary>
/// <param name="Control">The touched control. Null in the world and on an empty part of the interface.</param>
readonly record struct Touch(Vector2 Place, SceneObject? Control)
{
    readonly string? _path = Control?.Path, _meaning = Control?.Get<Selectable>()?.Meaning;

    /// <summary>
    /// Whether the touched toggle was on. A second tap on this toggle does the opposite of the first. Null for other controls.
    /// </summary>
    readonly bool? _isOn = Control?.Get<Toggle>()?.IsOn;

    /// <summary>Real time of the first frame after the tap, when the player can see its effect. Null before that.</summary>
    public double? AnsweredAt { get; init; }

    public bool IsAt(Vector2 place) => Vector2.Distance(Place, place) < Pointer.DragThreshold * PhoneFrame.Scale;

    /// <summary>
    /// Returns whether both taps do the same. Without a <see cref="Selectable.Meaning"/>, controls with the same path count as one,
    /// because the control may have been rebuilt.
    /// </summary>
    public bool MeansTheSame(Touch other) =>
        _meaning == other._meaning && _isOn == other._isOn
        && (_meaning is not null || ReferenceEquals(Control, other.Control) || _path == other._path);
}

/// <summary>
/// Recognises the second half of a double tap, the echo. An echo must not press a control that the first half has changed or brought under
/// the finger. Taps that do the same again, and taps in other places, always count.
/// </summary>
static class Echo
{
    /// <summary>Longest time between the visible effect of a tap and its echo, in real seconds.</summary>
    const double Seconds = .3;

    /// <summary>The last tap at each place.</summary>
    static readonly List<Touch> Taps = [];

    /// <summary>Notes when the effects of taps were drawn, and forgets old taps. Must run before new touches are checked.</summary>
    public static void BeginFrame()
    {
        // Old taps would keep closed screens in memory. They are only forgotten after a few seconds, because a slow frame can delay the
        // check of a press.
        Taps.RemoveAll(static tap => Clock.RealTime - tap.AnsweredAt > 10 * Seconds);
        for (int i = 0; i < Taps.Count; i++)
            Taps[i] = Taps[i] with { AnsweredAt = Taps[i].AnsweredAt ?? Clock.RealTime };
    }

    /// <summary>Returns whether a touch is an echo of an earlier tap.</summary>
    /// <param name="time">Real time at which the finger came down.</param>
    public static bool Is(Touch touch, double time) =>
        Taps.Exists(tap => tap.IsAt(touch.Place) && time - tap.AnsweredAt < Seconds && !tap.MeansTheSame(touch));

    public static void Remember(Touch tap)
    {
        Taps.RemoveAll(old => old.IsAt(tap.Place));
        Taps.Add(tap);
    }

    public static void Forget() => Taps.Clear();
}
