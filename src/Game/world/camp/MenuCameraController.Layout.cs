namespace Game;

partial class MenuCameraController
{
    const string Group = "Group Camera", Sky = "Group To Map", Opening = "Splash Camera";

    /// <summary>
    /// Basic direction of the close-up camera for each seat, in degrees: how far it is turned to the side, and how far downwards. The
    /// angles of its <see cref="PointOfView"/> are added.
    /// </summary>
    static readonly (float turn, float down)[] CloseUpWays = [(8, 10), (-26, 10), (-18, 10)];

    /// <summary>Builds the cameras of the camp, of the hero details and of the map.</summary>
    public static MenuCameraController Build() => new SceneObject("Menu Cameras").Add<MenuCameraController>(rig =>
    {
        rig.BuildCampCamera();
        rig.groupCamera = Orbit(Group, At(.15f, 1.2f, -1.2f), 180 + GroupHorizontal, 12, lens: 44, new() { distance = 17.9f }, new()
        {
            horizontal = GroupHorizontal,
            vertical = GroupVertical,
            horizontalRange = (GroupHorizontal - 24, GroupHorizontal + 24),
            verticalRange = (GroupVertical - 7, GroupVertical + 12),
        });
        for (int spot = 0; spot < Camp.Seats.Length; spot++)
            rig.BuildCloseUp(spot);

        rig.splashCamera = Fixed(Opening, At(.15f, 9.5f, 24), At(.6f, 6.5f, -6), priority: 12);
        rig.splashCamera.SetActive(GlobalVariables.Instance.isMainMenuOpenedForTheFirstTimeThisSession);
        rig.groupToMapTransition = Fixed(Sky, At(.15f, 19, 17), At(.15f, 15, -8), priority: 30);
        rig.groupToMapTransition.SetActive(false);

        rig.secondCamera = HeroStage.Build();
        (rig.mapCamera, rig.mapToGroupTransition) = MapCameras.BuildRig();
        rig.curtain = CloudCurtain.Build();
    });

    void BuildCampCamera()
    {
        mainCamera = new("Main Camera") { Tag = "MainCamera" };
        mainCamera.Add<Camera>(static camera => camera.CullingMask = SceneLayers.CampMask);
        mainCamera.Add<FingerTap>(static tap => tap.LayerMask = SceneLayers.CampHeroesMask);
        cameraBrain = mainCamera.Add<CameraBrain>(static brain =>
        {
            brain.DefaultBlend = .6f;
            brain.CustomBlends.AddRange([new(Opening, Group, 2), new(Group, Opening, 0), new(null, Sky, .6f), new(Sky, null, .8f)]);
        });
    }

    /// <summary>
    /// Builds the close-up camera for one seat. It shows the hero in the upper half of the screen, because panels cover the lower one.
    /// </summary>
    void BuildCloseUp(int spot)
    {
        var (turn, down) = CloseUpWays[spot];
        float middle = CloseUpHorizontal[spot];
        var (seat, facing) = Camp.Seats[spot];
        var chest = seat + Vector3.Transform(At(0, 1.15f, PlayableCharacter_InMenu.Step), TurnY(facing));
        var camera = Orbit($"Close-Up Camera {spot}", chest, 180 + turn, down, lens: 36,
            new() { distance = 10.8f, screenY = .645f }, new() { horizontalRange = (middle - 30, middle + 30), verticalRange = (0, 20) });
        camera.Get<VirtualCamera>()!.Priority = 20;
        camera.SetActive(false);
        closeUpCameras.Add(camera);

        string layer = $"Camp Hero {spot}";
        Layers.Name(SceneLayers.CampHero + spot, layer);
        layersForHidingCharacters.Add(layer);
    }

    /// <summary>Builds a camera that the player can turn around a point by dragging.</summary>
    static SceneObject Orbit(string name, Vector3 around, float turn, float down, float lens, Framing framing, PointOfView aim)
    {
        var camera = new SceneObject(name) { Transform = { Position = around, Rotation = Euler(down, turn, 0) } };
        camera.Add<VirtualCamera>(view =>
            (view.Follow, view.Framing, view.Aim, view.FieldOfView, view.Damping) = (camera.Transform, framing, aim, lens, .08f));
        camera.Add<CameraDrag>(static drag => drag.degreesPerWidth = 60);
        return camera;
    }

    static SceneObject Fixed(string name, Vector3 eye, Vector3 target, int priority)
    {
        var camera = new SceneObject(name) { Transform = { Position = eye } };
        camera.Transform.LookAt(target);
        camera.Add<VirtualCamera>(view => (view.FieldOfView, view.Priority) = (44, priority));
        return camera;
    }
}
