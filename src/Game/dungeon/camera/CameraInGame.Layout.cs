namespace Game;

partial class CameraInGame
{
    /// <summary>From the fight to the camera. Tiles are built for this view: their high walls stand on the far sides.</summary>
    public static readonly Vector3 ToCamera = Vector3.Normalize(At(5.95f, 14.4f, 13.7f));

    /// <summary>Units around a hero and around a boss that stay in the picture: room for what they fight.</summary>
    const float AroundHero = 2.2f, AroundBoss = 2.6f;

    /// <summary>
    /// Shares of the picture: where the fight stands, above the heroes' cards, and how far it gives way to what lies ahead of the party.
    /// </summary>
    static readonly Vector2 Middle = new(.5f, .49f), Lead = new(.19f, .07f);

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
            camera.objectHideTarget = eye.Add<ObjectHidingCamera>();
            var party = Enumerable.Repeat(new TargetSlot(null, 1, AroundHero), HeroSlots).ToArray();
            (camera.ctg, camera.vcam) =
                View(views, "Party", party, new() { distance = 20.5f, longestDistance = 35, fill = .95f, screenY = Middle.Y });
            (camera.ctg_Boss, camera.vcam_Boss) =
                View(views, "Boss", [.. party, new(null, 1, AroundBoss)], new() { distance = 20, longestDistance = 30, fill = .9f, screenY = .44f });
            camera.ctg_Boss.Object.SetActive(false);
            camera.vcam_Boss.Object.SetActive(false);
        });
    }

    static (TargetGroup, VirtualCamera) View(Transform parent, string name, TargetSlot[] slots, Framing framing)
    {
        var group = new SceneObject($"{name} Group", parent).Add<TargetGroup>(made => made.targets = slots);
        var view = new SceneObject($"{name} View", parent);
        view.Transform.Rotation = LookRotation(-ToCamera);
        var camera = view.Add<VirtualCamera>(made => (made.Follow, made.Framing, made.Damping) = (group.Transform, framing, .6f));
        view.Add<CameraShaker>();
        return (group, camera);
    }
}
