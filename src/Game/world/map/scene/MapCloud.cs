namespace Game;

/// <summary>Clouds that cover an island until the island before it is completed. They disappear the next time the map is shown.</summary>
public sealed class MapCloud : Component
{
    /// <summary>Seconds before the clouds move. By then, the camera has come down from the sky.</summary>
    const float Arrival = 1;

    public DungeonData_SO dungeonSoRequiredToUnlock;

    /// <summary>
    /// Id under which the game stores that these clouds are gone. Must be from 0 to 10, because cloud saves don't include higher ids.
    /// </summary>
    public int cloudId;
    public SceneObject cameraTarget, cameraPanPoint;
    public CloudBank clouds;

    string Key => "cloudOpened:" + cloudId;

    protected override void Enabled()
    {
        if (!dungeonSoRequiredToUnlock.isCompleted)
            return;
        if (Preferences.GetInt(Key) != 0)
        {
            Object.SetActive(false);
            return;
        }
        Preferences.Set(Key, 1);
        cameraTarget.Transform.Position = cameraPanPoint.Transform.Position;
        clouds.Part(Arrival).OnComplete(() => Object.SetActive(false));
    }
}
