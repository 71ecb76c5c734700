namespace Game;

/// <summary>Sits on what the map's camera follows. It zooms by moving along the camera's line of sight, and keeps within its bounds.</summary>
public sealed class MapCameraConstraints : Component
{
    /// <summary>Units for a pinch that doubles the distance of the fingers.</summary>
    const float ZoomSpeed = 40;

    /// <summary>Seconds in which the camera follows a notch of the wheel.</summary>
    const float ZoomGlide = .09f;

    /// <summary>Of the local position.</summary>
    public float x_max, x_min, z_max, z_min, y_min, y_max;
    public FingerDrag dragComponent;
    public bool disableMovement, cameraZoomEnabled = true;
    public readonly FingerFilter Use = new();

    /// <summary>The camera that follows.</summary>
    public VirtualCamera view;

    public bool CanZoom => cameraZoomEnabled && !disableMovement;

    /// <summary>Units towards the ground.</summary>
    public static float GetZoomInput(FingerFilter fingers) => (fingers.Pinch - 1) * ZoomSpeed;

    protected override void Enabled()
    {
        dragComponent.Constraint = Constraint;
        EventManager.OnDisableMapCameraMove += DisableMove;
        EventManager.OnDisableMapCameraZoom += DisableZoom;
    }

    protected override void Disabled()
    {
        dragComponent.Constraint = null;
        EventManager.OnDisableMapCameraMove -= DisableMove;
        EventManager.OnDisableMapCameraZoom -= DisableZoom;
    }

    /// <summary>Late, so that the zoom panel sees the height before this notch: the one that reaches the top doesn't push beyond it yet.</summary>
    protected override void LateFrame()
    {
        // A camera that lags behind would let the ground slip from under the finger.
        if (Use.Fingers.Count == 1)
            view.Damping = 0;
        if (!disableMovement && GetZoomInput(Use) is not 0 and var amount)
            MoveUpOrDown(amount);
    }

    public void DisableMove(bool disable) => (disableMovement, dragComponent.IsEnabled) = (disable, !disable);

    public void DisableZoom(bool disable) => cameraZoomEnabled = !disable;

    public void MoveUpOrDown(float amount)
    {
        float height = Transform.LocalPosition.Y;
        if (!cameraZoomEnabled || amount > 0 && height <= y_min || amount < 0 && height >= y_max)
            return;
        // Only as far as the bound: the rest of the way would push the map aside.
        var forward = MapCameras.Forward;
        Transform.Position += forward * ((Math.Clamp(height + forward.Y * amount, y_min, y_max) - height) / forward.Y);
        view.Damping = ZoomGlide;
        Constraint();
    }

    public void Constraint() => Transform.LocalPosition = Vector3.Clamp(Transform.LocalPosition, At(x_min, y_min, z_min), At(x_max, y_max, z_max));
}
