namespace Game;

partial class CameraInGame
{
    /// <summary>From the fight to the camera. Tiles are built for this view: their high walls stand on the far sides.</summary>
    public static readonly Vector3 ToCamera = Vector3.Normalize(At(5.95f, 14.4f, 13.7f));

    /// <summary>Units around a hero and around a boss that stay in the picture.</summary>
    const float AroundHero = 1.1f, AroundBoss = 2.6f;

    /// <summary>The part of the picture's height between the heroes' strip and the top row.</summary>
    const float Lowest = .165f, Highest = .905f;

    /// <summary>The camera of a fight, and beside it the two views between which it changes.</summary>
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
            // A film that ends on a hero's face looks the other way: a blend would swing past the walls while the fight goes on.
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

    /// <summary>Calm before all: in a fight there is always somebody who steps aside or falls.</summary>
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
