namespace Game;

/// <summary>
/// Holds the very first fight back for a look at the party, and lets a camera glide over it as it begins. In every other run it goes at once.
/// </summary>
public sealed class FirstTimePlayInGameController : Component
{
    /// <summary>Game seconds that the close-up stands, and then glides.</summary>
    public const float Seconds = 5;

    /// <summary>Units for each physics step.</summary>
    public const float Glide = .07f;

    public Template closeUpCamera;

    /// <summary>The usual views. The camera itself must stay: it has to hear of the party.</summary>
    public List<SceneObject> cameraStuffToClose = [];
    public DungeonManager dungeonManager;

    SceneObject? instantiated;
    bool shouldCameraMove;

    public static FirstTimePlayInGameController Build(DungeonManager run, CameraInGame camera) =>
        new SceneObject("First Time Play").Add<FirstTimePlayInGameController>(staging =>
        {
            (staging.dungeonManager, staging.cameraStuffToClose, staging.closeUpCamera) = (run, [camera.vcam.Object], CloseUp.Template);
            // The last shot of the opening looks the other way: a blend would lead through the heroes.
            camera.brain.CustomBlends.Add(new(null, CloseUp.ObjectName, 0));
        });

    protected override void Created()
    {
        // The first quest is still open in the first dungeon of the campaign.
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
