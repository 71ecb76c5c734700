namespace Engine;

/// <summary>What a finger has come down on, as it was then: a tap may move, rename or destroy it.</summary>
/// <param name="Control">None in the world, and on a bare field.</param>
readonly record struct Touch(Vector2 Place, SceneObject? Control)
{
    readonly string? _path = Control?.Path, _meaning = Control?.Get<Selectable>()?.Meaning;

    /// <summary>A switch means the opposite once it is on.</summary>
    readonly bool? _isOn = Control?.Get<Toggle>()?.IsOn;

    /// <summary>Real time at which the answer to it was drawn, which may take a long frame. None before.</summary>
    public double? AnsweredAt { get; init; }

    public bool IsAt(Vector2 place) => Vector2.Distance(Place, place) < Pointer.DragThreshold * PhoneFrame.Scale;

    /// <summary>One that was built anew has the same path, and so has that of the next row. One that is gone isn't the same as none.</summary>
    public bool MeansTheSame(Touch other) =>
        _meaning == other._meaning && _isOn == other._isOn
        && (_meaning is not null || ReferenceEquals(Control, other.Control) || _path == other._path);
}

/// <summary>
/// A double tap means one thing: its second half is an echo and presses nothing that the first half has brought under the finger.
/// Whoever goes on with the same control, or taps elsewhere, is never held up.
/// </summary>
static class Echo
{
    /// <summary>Real seconds after which a player has seen what his tap has changed.</summary>
    const double Seconds = .3;

    /// <summary>The last tap at each place.</summary>
    static readonly List<Touch> Taps = [];

    /// <summary>Before the fingers of a frame are judged.</summary>
    public static void BeginFrame()
    {
        // Later than a press can still be heard of in a slow frame. Screens that are gone aren't kept in memory.
        Taps.RemoveAll(static tap => Clock.RealTime - tap.AnsweredAt > 10 * Seconds);
        for (int i = 0; i < Taps.Count; i++)
            Taps[i] = Taps[i] with { AnsweredAt = Taps[i].AnsweredAt ?? Clock.RealTime };
    }

    /// <param name="time">Real time at which it came down.</param>
    public static bool Is(Touch touch, double time) =>
        Taps.Exists(tap => tap.IsAt(touch.Place) && time - tap.AnsweredAt < Seconds && !tap.MeansTheSame(touch));

    public static void Remember(Touch tap)
    {
        Taps.RemoveAll(old => old.IsAt(tap.Place));
        Taps.Add(tap);
    }

    public static void Forget() => Taps.Clear();
}
