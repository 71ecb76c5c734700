namespace Engine;

/// <summary>
/// Makes an object in the world react to taps. Its collider may be on a child. The scene needs a <see cref="FingerTap"/>.
/// </summary>
public sealed class FingerSelectable : Component
{
    /// <summary>
    /// Raised with the tapped object. Several objects can share these listeners, so that a tap on any of them does the same.
    /// </summary>
    public Listeners<FingerSelectable?> Selected { get; set; } = new();
}

/// <summary>
/// Selects the object in the world that the player taps, if the object or one of its parents has a <see cref="FingerSelectable"/>.
/// </summary>
public sealed class FingerTap : Component
{
    /// <summary>
    /// Tolerance in canvas units. A tap this close to the middle of <see cref="Only"/> still selects it, and a finger may slip this far if
    /// <see cref="ForgivesSlips"/> is set.
    /// </summary>
    const float JustBeside = 34;

    readonly List<RayHit> _hits = [];

    /// <summary>If true, a finger that came down on the interface selects nothing in the world.</summary>
    public bool IgnoresStartedOverInterface { get; set; } = true;

    /// <summary>If true, a finger that goes up over the interface selects nothing in the world.</summary>
    public bool IgnoresOverInterface { get; set; } = true;

    /// <summary>Bit mask of the layers that can be tapped. Objects on other layers are ignored and hide nothing.</summary>
    public int LayerMask { get; set; } = ~0;

    /// <summary>If true, objects that can't be selected don't block a tap on what lies behind them.</summary>
    public bool LooksThroughScenery { get; set; }

    /// <summary>
    /// If true, a tap counts even if the finger slips a little, for example while it follows a moving target. Only for places where nothing
    /// can be dragged.
    /// </summary>
    public bool ForgivesSlips { get; set; }

    /// <summary>
    /// If set, only this object can be selected, or one that shares its listeners. A tap near the middle of this object counts, too.
    /// </summary>
    public FingerSelectable? Only { get; set; }

    /// <summary>Returns the object whose icon is drawn at a pixel, or null. This object is preferred to those behind the icon.</summary>
    public Func<Vector2, FingerSelectable?>? Signed { get; set; }

    protected override void Frame()
    {
        for (int i = 0; i < Input.Fingers.Count; i++)
        {
            var finger = Input.Fingers[i];
            bool slips = ForgivesSlips && Vector2.Distance(finger.Start, finger.Position) <= JustBeside * PhoneFrame.Scale;
            if (!finger.IsReleased || finger.IsEcho || finger.IsDragging && !slips || IgnoresStartedOverInterface && finger.BeganOverInterface)
                continue;
            if (!IgnoresOverInterface || !Pointer.IsInterfaceAt(finger.Position))
                Select(finger.Position);
        }
    }

    void Select(Vector2 pixel)
    {
        if (Camera.Main is not { } camera)
            return;
        var (from, way) = camera.ScreenRay(pixel);
        Space.RayAll(from, way, _hits, layers: LayerMask);
        var selected = _hits.Take(LooksThroughScenery || Only is not null ? _hits.Count : 1)
            .Select(static hit => hit.Collider.GetInParents<FingerSelectable>()).Prepend(Signed?.Invoke(pixel))
            .FirstOrDefault(thing => thing is { IsRunning: true } && (Only is null || thing.Selected == Only.Selected));
        if (selected is null && Only is { IsRunning: true } && Hand.Middle(Only.Object) is { } middle
            && Vector2.Distance(middle, pixel) <= JustBeside * PhoneFrame.Scale)
        {
            selected = Only;
        }
        selected?.Selected.Raise(selected, selected);
    }
}
