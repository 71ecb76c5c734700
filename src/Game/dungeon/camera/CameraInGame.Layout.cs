namespace Game;

partial class CameraInGame
{
    /// <summary>
    /// Direction from the fight to the camera. Dungeon tiles are built for this view: their high walls stand on the far sides.
    /// </summary>
    public static readonly Vector3 ToCamera = Vector3.Normalize(At(5.95f, 14.4f, 13.7f));

    /// <summary>Units of free space around a hero that stay in view.</summary>
    const float AroundHero = 1.1f;

    /// <summary>Units of free space around a boss that stay in view.</summary>
    const float AroundBoss = 2.6f;

    /// <summary>
    /// Lower edge of the part of the screen that isn't covered by the heroes' panels: 0 is the bottom of the screen, 1 the top.
    /// </summary>
    const float Lowest = .165f;

    /// <summary>
    /// Upper edge of the part of the screen that isn't covered by the controls at the top: 0 is the bottom of the screen, 1 the top.
    /// </summary>
    const float Highest = .905f;

    /// <summary>
    /// Builds the camera of a dungeon, and the two views that it changes between: one for the party and one for boss fights.
    /// </summary>
    public static CameraInGame Build()
    {
        var views = new SceneObject("Camera Views").Transform;
        var eye = new SceneObject(ObjectName) { Tag = "MainCamera" };
        eye.Add<Camera>(static camera => camera.ShowLayer(SceneLayers.Guide, false));
        eye.Add<AudioListener>();
        eye.Add<PostVolume>(static edges => edges.Profile = new());
        return eye.Add<CameraInGame>(camera =>
        {
            camera.brain = eye.Add<CameraBrain>();
            // Cuts back to the fight after a cut-scene's shot of a hero, because a blend could swing the camera through walls.
            foreach (var hero in Enum.GetValues<CharacterClass>())
                camera.brain.CustomBlends.Add(new(Screenplay.NameOfShot($"{hero}"), null, 0));
            camera.objectHideTarget = eye.Add<ObjectHidingCamera>();
            var party = Enumerable.Repeat(new TargetSlot(null, 1, AroundHero), HeroSlots).ToArray();
            (camera.ctg, camera.vcam) = View(views, "Party", party, Free(20.5f, 28));
            (camera.ctg_Boss, camera.vcam_Boss) = View(views, "Boss", [.. party, new(null, 1, AroundBoss)], Free(20, 32));
            camera.vcam.Framing!.guests = camera.vcam_Boss.Framing!.guests = camera._foes;
            camera.ctg_Boss.Object.SetActive(false);
            camera.vcam_Boss.Object.SetActive(false);
        });
    }

    /// <summary>
    /// Returns the framing of a view. Prefers a steady camera to a tight frame, because fighters keep moving and falling.
    /// </summary>
    static Framing Free(float distance, float longest) => new()
    {
        distance = distance,
        longestDistance = longest,
        fill = new(.92f, Highest - Lowest),
        screenY = (Lowest + Highest) / 2,
        aimsWithin = .37f,
        slack = .08f,
        slackDistance = .2f,
        nearing = 4,
    };

    static (TargetGroup, VirtualCamera) View(Transform parent, string name, TargetSlot[] slots, Framing framing)
    {
        var group = new SceneObject($"{name} Group", parent).Add<TargetGroup>(made => made.targets = slots);
        var view = new SceneObject($"{name} View", parent);
        view.Transform.Rotation = LookRotation(-ToCamera);
        var camera = view.Add<VirtualCamera>(made => (made.Follow, made.Framing, made.Damping) = (group.Transform, framing, .85f));
        view.Add<CameraShaker>();
        return (group, camera);
    }
}
