namespace Game;

/// <summary>Holds the index of an island. It is on the collider by which <see cref="MapCameraRaycast"/> finds the island.</summary>
public sealed class MapIslandIndex : Component
{
    public int islandIndex;

    public int IslandIndex => islandIndex;
}

/// <summary>Finds the island in the middle of the screen. Over the open sea, the island that was found last still counts.</summary>
public sealed class MapCameraRaycast : Component
{
    public const string LayerName = "MapCameraRaycast";

    public int layerMask;
    public RayHit hit;
    public int currentIslandIndex;
    public MapController controller;

    protected override void Enabled()
    {
        layerMask = Layers.Mask(LayerName);
        StartRoutine(Watch());
    }

    /// <summary>Updates and returns the index of the island in the middle of the screen.</summary>
    public int Look()
    {
        // Uses the place to which the camera is moving, because it may still be on its way down from the sky.
        Transform.Position = controller.Focus - Transform.Forward * MapCameras.Distance;
        if (Space.Ray(Transform.Position, Transform.Forward, out hit, layers: layerMask)
            && hit.Collider.Get<MapIslandIndex>() is { } island && island.islandIndex != currentIslandIndex)
        {
            currentIslandIndex = island.islandIndex;
            // There may be no handler yet: the banner appears a moment after the map, and then calls this method.
            EventManager.OnMapCameraIslandFocusChanged?.Invoke(currentIslandIndex);
        }
        return currentIslandIndex;
    }

    IEnumerator<Wait> Watch()
    {
        while (true)
        {
            Look();
            yield return Wait.Real(.2f);
        }
    }
}
