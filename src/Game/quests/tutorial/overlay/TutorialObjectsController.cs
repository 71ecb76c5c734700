namespace Game;

/// <summary>
/// The characters who explain the tutorials, and the camera that shows them
/// in the speech boxes. They stand far away from the rest of the scene.
/// </summary>
public sealed class TutorialObjectsController : Component
{
    /// <summary>Texture into which the camera draws the guide. All scenes share it, because its graphics memory is never freed.</summary>
    static readonly RenderTexture Picture = new(300, 300);

    static readonly Vector3 Place = At(0, -300, 0);

    /// <summary>
    /// The characters who speak in the tutorial. <see cref="Tutorial_SO.tutorialCharacterId"/> is an index into this list.
    /// </summary>
    public List<SceneObject> tutorialCharacters = [];

    public Camera camera;

    Animator? _speaker;

    /// <summary>Builds the characters and their camera, hidden at first.</summary>
    public static TutorialObjectsController Build()
    {
        var stage = new SceneObject("Guides") { Transform = { Position = Place } };
        stage.SetActive(false);
        stage.Add<Sunlight>(static sun => sun.Mood = Mood.Stage with { Backdrop = null });
        new SceneObject("Lantern Light", stage.Transform) { Transform = { LocalPosition = At(-.9f, 1.7f, 1.1f) } }
            .Add<Lamp>(static lamp => (lamp.Colour, lamp.Range) = (new(.9f, .5f, .16f), 3.2f));

        var eye = new SceneObject("Guide Camera", stage.Transform) { Transform = { LocalPosition = At(0, 1.7f, 7) } };
        eye.Transform.LookAt(Place + At(0, 1.54f, 0));
        var built = stage.Add<TutorialObjectsController>(guides =>
        {
            guides.camera = eye.Add<Camera>(static camera =>
                (camera.Target, camera.Background, camera.FieldOfView, camera.CullingMask, camera.Far) =
                    (Picture, Colour.Clear, 15.6f, 1 << SceneLayers.Guide, 12));
            var wick = Figure.Add("Lamplighter", stage.Transform);
            wick.Transform.LocalRotation = Euler(0, 12, 0);
            wick.Object.SetActive(false);
            guides.tutorialCharacters = [wick.Object];
        });
        stage.SetLayer(SceneLayers.Guide);
        return built;
    }

    public void Init(Tutorial_SO step)
    {
        var character = tutorialCharacters[step.tutorialCharacterId];
        character.SetActive(true);
        Object.SetActive(true);
        _speaker = character.GetInChildren<Animator>();
        if (step.useAnimationForTutorialCharacter)
            PlayAnimation(step, character);
    }

    public static void PlayAnimation(Tutorial_SO step, SceneObject character)
    {
        var animator = character.GetInChildren<Animator>()!;
        animator.SetInteger("TriggerNumber", step.trigger);
        animator.SetInteger("ActionNumber", step.action);
        animator.SetTrigger("Trigger");
    }

    public void Disable()
    {
        tutorialCharacters.ForEach(static character => character.SetActive(false));
        Object.SetActive(false);
    }

    /// <summary>Keeps the speaker moving while the game time is stopped.</summary>
    protected override void Frame()
    {
        if (Clock.Scale == 0)
            _speaker?.Update(Clock.RealDelta);
    }
}
