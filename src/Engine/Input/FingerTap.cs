namespace Engine;

/// <summary>
/// Something in the world that can be tapped. Its collider may sit on a child. A <see cref="FingerTap"/> in the scene must look for it.
/// </summary>
public sealed class FingerSelectable : Component
{
    /// <summary>Hears which one was tapped. Several things may share one: then a tap on any of them is as good.</summary>
    public Listeners<FingerSelectable?> Selected { get; set; } = new();
}

/// <summary>Carries taps into the world: what is nearest under the finger is selected, if it can be.</summary>
public sealed class FingerTap : Component
{
    /// <summary>Canvas units from the middle of the only thing that answers, or from where a slipping finger came down.</summary>
    const float JustBeside = 34;

    readonly List<RayHit> _hits = [];

    /// <summary>A finger that came down on the interface taps nothing behind it.</summary>
    public bool IgnoresStartedOverInterface { get; set; } = true;

    /// <summary>Nor does one that goes up over the interface.</summary>
    public bool IgnoresOverInterface { get; set; } = true;

    /// <summary>Layers that can be touched, as a mask. The others are looked through.</summary>
    public int LayerMask { get; set; } = ~0;

    /// <summary>What can't be selected hides nothing behind it.</summary>
    public bool LooksThroughScenery { get; set; }

    /// <summary>Where nothing is dragged and things move, a finger that follows one a little way still taps it.</summary>
    public bool ForgivesSlips { get; set; }

    /// <summary>While it is set, only this one answers, and those that share its listeners. A tap just beside it is taken to mean it.</summary>
    public FingerSelectable? Only { get; set; }

    /// <summary>Answers whose sign is drawn at a pixel. Signs lie over the world, so that one comes before whatever stands there.</summary>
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
