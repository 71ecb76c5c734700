namespace Game;

/// <summary>Covers an island until the dungeon before it is won. It parts once, the next time that the map is shown.</summary>
public sealed class MapCloud : Component
{
    /// <summary>Seconds, until the camera has come down from the sky.</summary>
    const float Arrival = 1;

    public DungeonData_SO dungeonSoRequiredToUnlock;

    /// <summary>0 to 10: a cloud save carries no others.</summary>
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
