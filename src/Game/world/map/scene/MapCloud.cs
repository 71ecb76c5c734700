namespace Game;

/// <summary>Clouds that cover an island until the dungeon before it is won. They disappear the next time the map is shown.</summary>
public sealed class MapCloud : Component
{
    /// <summary>Seconds before the clouds move. By then, the camera has come down from the sky.</summary>
    const float Arrival = 1;

    public DungeonData_SO dungeonSoRequiredToUnlock;

    /// <summary>Number of these clouds. It must be from 0 to 10, because the cloud save doesn't include others.</summary>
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
