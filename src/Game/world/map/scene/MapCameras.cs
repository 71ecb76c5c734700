namespace Game;

/// <summary>Builds the cameras of the map, and starts and ends their close-ups.</summary>
static class MapCameras
{
    /// <summary>Usual distance from the camera to what it follows, in units.</summary>
    public const float Distance = 31;

    const string Sky = "Map To Group";
    const int Channel = 1;
    const float Lens = 37.6f;

    public static readonly Quaternion Turn = Euler(51, 180, 0);
    public static readonly Vector3 Forward = Vector3.Transform(Vector3.UnitZ, Turn);

    /// <summary>
    /// Builds the camera that draws the map, and the virtual camera high in the sky, where every visit to the map begins.
    /// </summary>
    public static (SceneObject rig, SceneObject sky) BuildRig()
    {
        var rig = new SceneObject("Map Camera") { Tag = "MainCamera" };
        rig.Add<Camera>(static camera => (camera.CullingMask, camera.Near, camera.Far) = (1 << SceneLayers.Map, 4, 260));
        rig.Add<FingerTap>(static tap => (tap.LayerMask, tap.Signed) = (1 << SceneLayers.Map, DungeonMarker.TileAt));
        rig.Add<CameraBrain>(static brain =>
        {
            (brain.Channel, brain.DefaultBlend) = (Channel, .6f);
            brain.CustomBlends.AddRange([new(Sky, null, .9f), new(null, Sky, .6f)]);
        });
        rig.SetActive(false);
        return (rig, View(Sky, null, Distance * 1.7f, priority: 50).Object);
    }

    /// <param name="height">Where the followed object appears on the screen: 0 is the lower edge, 1 the upper one.</param>
    public static VirtualCamera View(string name, Transform? follow, float distance, int priority, float height = .5f) =>
        new SceneObject(name) { Transform = { Rotation = Turn } }.Add<VirtualCamera>(view =>
        {
            (view.Channel, view.Priority, view.FieldOfView, view.Damping) = (Channel, priority, Lens, 0);
            (view.Follow, view.Framing) = (follow, new() { distance = distance, screenY = height });
        });

    /// <summary>Starts a close-up of an object with this camera.</summary>
    public static void CloseIn(this VirtualCamera camera, Transform thing)
    {
        camera.Follow = camera.LookAt = thing;
        camera.Object.SetActive(true);
    }

    /// <summary>
    /// Ends a close-up. The map's camera stays over the object that was shown, or goes to the given local position if that isn't zero.
    /// </summary>
    public static void Leave(this VirtualCamera camera, Transform target, Vector3 place)
    {
        target.Position = camera.Follow!.Position;
        if (place != Vector3.Zero)
            target.LocalPosition = place;
        camera.Follow = camera.LookAt = null;
        camera.Object.SetActive(false);
    }

    /// <summary>Plays the sounds for a tap that moves the camera.</summary>
    public static void Whoosh()
    {
        MainSceneAudioManager.Instance?.PlayClickSound(0);
        MainSceneAudioManager.Instance?.PlayCameraTransitionSound(0);
    }
}
