namespace Game;

/// <summary>Moves the camera over the islands, and close to a dungeon or to the expedition.</summary>
public sealed class MapController : Component
{
    public VirtualCamera indicatorCamera, indicatorCameraOfflineEarnings;
    public SceneObject mapCameraTarget;
    public OfflineEarningsIsland_MapObj offlineEarningsIsland;

    Tween? cameraPanTween;

    /// <summary>What the player looks at, or will in a moment.</summary>
    public Vector3 Focus => (CloseUp?.Follow.OrNull() ?? mapCameraTarget.Transform).Position;

    VirtualCamera? CloseUp => indicatorCamera.Object.ActiveSelf ? indicatorCamera
        : indicatorCameraOfflineEarnings.Object.ActiveSelf ? indicatorCameraOfflineEarnings : null;

    protected override void Enabled()
    {
        Listen(true);
        offlineEarningsIsland.Init();
    }

    protected override void Disabled() => Listen(false);

    public void SetMapCameraPosition(Vector3 position, bool lerp)
    {
        cameraPanTween?.Kill();
        if (lerp)
            cameraPanTween = Tweens.Move(mapCameraTarget.Transform, position, .6f).With(Ease.OutQuad);
        else
            mapCameraTarget.Transform.Position = position;
    }

    public void EnableIndicatorCamera(Transform target, MapVirtualCameraType mapVirtualCameraType)
    {
        DisableIndicatorCamera(Vector3.Zero);
        if (mapVirtualCameraType != MapVirtualCameraType.IslandOverview)
            (mapVirtualCameraType == MapVirtualCameraType.Normal ? indicatorCamera : indicatorCameraOfflineEarnings).CloseIn(target);
    }

    /// <param name="specificDisableLocation">Zero stays over what was looked at.</param>
    public void DisableIndicatorCamera(Vector3 specificDisableLocation)
    {
        if (CloseUp is not { } camera)
            return;
        cameraPanTween?.Kill();
        camera.Leave(mapCameraTarget.Transform, camera == indicatorCamera ? specificDisableLocation : Islands.Expedition);
    }

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnActivateMapIndicatorCamera, EnableIndicatorCamera, listens);
        EventManager.Listen(ref EventManager.OnDeactivateMapIndicatorCamera, DisableIndicatorCamera, listens);
        EventManager.Listen(ref EventManager.OnPanMapCameraToPosition, SetMapCameraPosition, listens);
    }
}

/// <summary>The cameras of the overview: all islands, or one of them from nearer.</summary>
public sealed class MapSmall : Component
{
    public VirtualCamera indicatorCamera, indicatorToMapCamera, smallMapCam;
    public SceneObject mapCameraTarget;

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    public void EnableIndicatorCamera(Transform target, MapVirtualCameraType mapVirtualCameraType)
    {
        DisableIndicatorCamera(Vector3.Zero);
        if (mapVirtualCameraType != MapVirtualCameraType.IslandOverview)
            return;
        indicatorToMapCamera.Follow = indicatorToMapCamera.LookAt = target;
        indicatorCamera.CloseIn(target);
        smallMapCam.Object.SetActive(false);
    }

    public void DisableIndicatorCamera(Vector3 specificDisableLocation)
    {
        if (!indicatorCamera.Object.ActiveSelf)
            return;
        smallMapCam.Object.SetActive(true);
        indicatorCamera.Leave(mapCameraTarget.Transform, specificDisableLocation);
    }

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnActivateMapIndicatorCamera, EnableIndicatorCamera, listens);
        EventManager.Listen(ref EventManager.OnDeactivateMapIndicatorCamera, DisableIndicatorCamera, listens);
    }
}
