namespace Game;

/// <summary>
/// Delays the very first fight for a look at the party, and then moves a camera over the heroes as the fight begins. In every other run,
/// this component destroys its object at once.
/// </summary>
public sealed class FirstTimePlayInGameController : Component
{
    /// <summary>Game seconds for which the close-up first stands still. It then moves for just as long.</summary>
    public const float Seconds = 5;

    /// <summary>Units by which the close-up moves in each physics step.</summary>
    public const float Glide = .07f;

    public Template closeUpCamera;

    /// <summary>
    /// Views that are switched off during the close-up. The main camera isn't listed, because it must be active when the party appears.
    /// </summary>
    public List<SceneObject> cameraStuffToClose = [];
    public DungeonManager dungeonManager;

    SceneObject? instantiated;
    bool shouldCameraMove;

    public static FirstTimePlayInGameController Build(DungeonManager run, CameraInGame camera) =>
        new SceneObject("First Time Play").Add<FirstTimePlayInGameController>(staging =>
        {
            (staging.dungeonManager, staging.cameraStuffToClose, staging.closeUpCamera) = (run, [camera.vcam.Object], CloseUp.Template);
            // Cuts to the close-up, because a blend could lead the camera through the heroes.
            camera.brain.CustomBlends.Add(new(null, CloseUp.ObjectName, 0));
        });

    protected override void Created()
    {
        // The quest alone isn't enough to recognise the very first fight, because it is also open in the first dungeon of the campaign.
        if (!GlobalVariables.Instance.isFirstFightScene || EventManager.GetMainQuest() is not { mainQuestData.questId: 0 })
        {
            Destroy(Object);
            return;
        }
        cameraStuffToClose.ForEach(static view => view.SetActive(false));
        instantiated = Instantiate(closeUpCamera);
        dungeonManager.dungeonStartWaitTimer = Seconds;
    }

    protected override void Enabled() => EventManager.OnStartDungeonGameplay += DungeonStarted;

    protected override void Disabled() => EventManager.OnStartDungeonGameplay -= DungeonStarted;

    protected override void PhysicsStep()
    {
        if (shouldCameraMove && instantiated != null)
            instantiated.Transform.Position += instantiated.Transform.Forward * Glide;
    }

    public void End()
    {
        shouldCameraMove = false;
        cameraStuffToClose.ForEach(static view => view.SetActive(true));
        Destroy(instantiated);
        Destroy(Object);
    }

    void DungeonStarted()
    {
        shouldCameraMove = true;
        CallLater(Seconds, End);
    }
}
