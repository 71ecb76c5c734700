namespace Game;

// Moves the rings with their fighters, and checks which fighters are in view.
partial class DecalProjectorPoolManager
{
    /// <summary>Distance from the camera beyond which an ordinary enemy counts as out of view.</summary>
    public float maxProjectorDistance = 50;

    /// <summary>Frames between two updates of <see cref="frustumPlanes"/>, the bounds of what the camera sees.</summary>
    public int frustumUpdateInterval = 3;

    /// <summary>Frames between two searches for the main camera.</summary>
    public int cameraCheckInterval = 30;

    readonly Plane[] frustumPlanes = new Plane[6];
    readonly List<ProjectorInstance> cachedToReleaseList = [];
    Camera? mainCamera;

    public float GetMaxDistance() => maxProjectorDistance;

    public void SetMaxDistance(float distance) => maxProjectorDistance = distance;

    protected override void Started() => FindCamera();

    /// <summary>Moves the rings to their fighters, after the fighters have moved.</summary>
    protected override void LateFrame()
    {
        if (Clock.Frame % cameraCheckInterval == 0)
            FindCamera();
        if (mainCamera == null)
            return;
        if (Clock.Frame % frustumUpdateInterval == 0)
            mainCamera.GetPlanes(frustumPlanes);
        cachedToReleaseList.Clear();
        foreach (var (fighter, ring) in activeAssignments)
        {
            if (!Refresh(fighter, ring))
                cachedToReleaseList.Add(ring);
        }
        foreach (var ring in cachedToReleaseList)
            Release(ring);
    }

    /// <summary>Updates the ring of a fighter. Returns false if the fighter no longer needs the ring.</summary>
    bool Refresh(Character_InGame fighter, ProjectorInstance ring)
    {
        if (fighter == null || fighter.isDead)
            return false;
        if (!ring.isPriority && !IsVisible(fighter))
        {
            ring.isInVisibilityBuffer = true;
            return (ring.visibilityBufferTimer += Clock.Delta) < ring.visibilityBufferDuration;
        }
        ring.StopBuffer();
        ring.Follow();
        return true;
    }

    void FindCamera()
    {
        var camera = Camera.Main;
        if (ReferenceEquals(camera, mainCamera))
            return;
        mainCamera = camera;
        if (camera is null)
        {
            LogWarning("No active MainCamera found!");
            return;
        }
        camera.GetPlanes(frustumPlanes);
        LogInfo("Active camera changed to: {0}, Position: {1}", camera.Name, camera.Transform.Position);
    }

    bool IsVisible(Character_InGame fighter) =>
        mainCamera != null && DistanceTo(fighter) <= maxProjectorDistance
        && Camera.Touches(frustumPlanes, new(fighter.Transform.Position, Vector3.One));

    float DistanceTo(Character_InGame fighter) => Vector3.Distance(mainCamera!.Transform.Position, fighter.Transform.Position);
}
