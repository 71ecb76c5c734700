namespace Game;

/// <summary>
/// Zooms the map's camera and keeps it within its limits. This component is on the object that the camera follows: zooming moves that
/// object along the camera's line of sight.
/// </summary>
public sealed class MapCameraConstraints : Component
{
    /// <summary>Speed of zooming: the camera moves forward by 0.4 units if the distance between two fingers grows by 1 %.</summary>
    const float ZoomSpeed = 40;

    /// <summary>The camera's <see cref="VirtualCamera.Damping"/> after zooming, in seconds.</summary>
    const float ZoomGlide = .09f;

    /// <summary>Limits of the object's local position.</summary>
    public float x_max, x_min, z_max, z_min, y_min, y_max;
    public FingerDrag dragComponent;
    public bool disableMovement, cameraZoomEnabled = true;
    public readonly FingerFilter Use = new();

    /// <summary>The camera that follows this object.</summary>
    public VirtualCamera view;

    public bool CanZoom => cameraZoomEnabled && !disableMovement;

    /// <summary>Returns how far the player has just zoomed in, in units. The result is negative for zooming out.</summary>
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

    /// <summary>
    /// Zooms the map only after <see cref="MapZoomPanel"/> has checked the same input. Otherwise, the zoom that just reaches the
    /// greatest height would already count towards opening the overview.
    /// </summary>
    protected override void LateFrame()
    {
        // While one finger drags the map, the camera follows without a delay, so that the ground stays under the finger.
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
        // Stops at the limits of the height. Beyond them, zooming would only shift the view over the ground.
        var forward = MapCameras.Forward;
        Transform.Position += forward * ((Math.Clamp(height + forward.Y * amount, y_min, y_max) - height) / forward.Y);
        view.Damping = ZoomGlide;
        Constraint();
    }

    public void Constraint() => Transform.LocalPosition = Vector3.Clamp(Transform.LocalPosition, At(x_min, y_min, z_min), At(x_max, y_max, z_max));
}
