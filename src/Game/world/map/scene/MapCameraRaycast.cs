namespace Game;

/// <summary>On the collider that stands for an island.</summary>
public sealed class MapIslandIndex : Component
{
    public int islandIndex;

    public int IslandIndex => islandIndex;
}

/// <summary>Knows which island lies in the middle of the picture. Over open sea it is still the last one.</summary>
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

    /// <summary>Looks now, and answers the island.</summary>
    public int Look()
    {
        // From where the camera is going to be: it may still be on its way down from the sky.
        Transform.Position = controller.Focus - Transform.Forward * MapCameras.Distance;
        if (Space.Ray(Transform.Position, Transform.Forward, out hit, layers: layerMask)
            && hit.Collider.Get<MapIslandIndex>() is { } island && island.islandIndex != currentIslandIndex)
        {
            currentIslandIndex = island.islandIndex;
            // The banner comes a moment after the map, and then asks by itself.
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
