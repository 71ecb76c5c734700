namespace Engine;

/// <summary>Something in the world that can be tapped. Its collider may sit on a child. A <see cref="FingerTap"/> in the scene must look for it.</summary>
public sealed class FingerSelectable : Component
{
    /// <summary>Hears which one was tapped. Several things may share one: then a tap on any of them is as good.</summary>
    public Listeners<FingerSelectable?> Selected { get; set; } = new();
}

/// <summary>Carries taps into the world: what is nearest under the finger is selected, if it can be.</summary>
public sealed class FingerTap : Component
{
    readonly List<RayHit> _hits = [];

    /// <summary>A finger that came down on the interface taps nothing behind it.</summary>
    public bool IgnoresStartedOverInterface { get; set; } = true;

    /// <summary>Nor does one that goes up over the interface.</summary>
    public bool IgnoresOverInterface { get; set; } = true;

    /// <summary>Layers that can be touched, as a mask. The others are looked through.</summary>
    public int LayerMask { get; set; } = ~0;

    /// <summary>What can't be selected hides nothing behind it.</summary>
    public bool LooksThroughScenery { get; set; }

    protected override void Frame()
    {
        for (int i = 0; i < Input.Fingers.Count; i++)
        {
            var finger = Input.Fingers[i];
            if (!finger.IsReleased || finger.IsDragging || IgnoresStartedOverInterface && finger.BeganOverInterface)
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
        var selected = _hits.Take(LooksThroughScenery ? _hits.Count : 1)
            .Select(static hit => hit.Collider.GetInParents<FingerSelectable>())
            .FirstOrDefault(static thing => thing is { IsRunning: true });
        selected?.Selected.Raise(selected, selected);
    }
}
