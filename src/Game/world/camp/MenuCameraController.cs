namespace Game;

/// <summary>Chooses how the camp is seen: the whole party, one hero close up, or the flight to the map and back.</summary>
public sealed partial class MenuCameraController : Component
{
    /// <summary>Places in the lists of custom blends: the first two are the map's, the others the camp's.</summary>
    const int DownToMap = 0, UpFromMap = 1, UpFromCamp = 2, DownToCamp = 3;

    const float GroupHorizontal = -13.25f, GroupVertical = 10, CloseUpVertical = 5;

    static readonly float[] CloseUpHorizontal = [-22, -6, 15];

    public List<SceneObject> closeUpCameras = [];
    public SceneObject groupCamera;
    public CameraBrain cameraBrain;
    public List<string> layersForHidingCharacters = [];
    public int lastActiveSpot;
    public SceneObject secondCamera, mainCamera, mapCamera, splashCamera;

    /// <summary>High in the sky. While one is shown, its camera stays up there.</summary>
    public SceneObject mapToGroupTransition, groupToMapTransition;

    /// <summary>Hides the moment in which one sky takes the place of the other.</summary>
    public CloudCurtain curtain;

    /// <summary>The map's sea and islands. No camera of the camp sees them, so they are made ready during the flight.</summary>
    public SceneObject mapLand;

    Routine? _dragEnabling;

    /// <summary>What screens switch off while they cover everything.</summary>
    public static Camera CampCamera => Scenes.Find<MenuCameraController>(inactive: true)!.mainCamera.Get<Camera>()!;

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnActivateMainMenuCloseUpCamera, ActivateMainMenuCloseUpCamera, listens);
        EventManager.Listen(ref EventManager.OnDeactivateMainMenuCloseUpCamera, DeactivateMainMenuCloseUpCamera, listens);
        EventManager.Listen(ref EventManager.OnMoveCharacterCloseUpCameraToRight, MoveCharacterCloseUpCameraToRight, listens);
        EventManager.Listen(ref EventManager.OnDeactivateCameraMouseControllsInMenu, DeactivateCameraMouseControlls, listens);
        EventManager.Listen(ref EventManager.OnActivateSecondCameraInMenu, ActivateSecondCamera, listens);
        EventManager.Listen(ref EventManager.OnOpenMap, OpenMap, listens);
    }

    public void MainSceneLoaded() => CallLater(1.5f, () => splashCamera.SetActive(false));

    // ------------------------------------------------------------ close-ups

    public void ActivateMainMenuCloseUpCamera(int number)
    {
        FixCameraAngles(number);
        LeaveCloseUps();
        lastActiveSpot = number;
        closeUpCameras[number].SetActive(true);
        ShowOthers(false);
        _dragEnabling = StartRoutine(EnableDrag(closeUpCameras[number]));
    }

    public void DeactivateMainMenuCloseUpCamera()
    {
        Aim(groupCamera, GroupHorizontal, GroupVertical);
        LeaveCloseUps();
    }

    /// <summary>Makes room for a panel beside the hero.</summary>
    public void MoveCharacterCloseUpCameraToRight(bool activate)
    {
        foreach (var camera in closeUpCameras.Where(static camera => camera.ActiveSelf))
            camera.Get<VirtualCamera>()!.Framing!.screenX = activate ? .35f : .5f;
    }

    public void DeactivateCameraMouseControlls(bool deactivate)
    {
        foreach (var camera in closeUpCameras.Where(static camera => camera.ActiveSelf).Append(groupCamera))
            camera.Get<CameraDrag>()!.IsEnabled = !deactivate;
    }

    public void ActivateSecondCamera(bool activate)
    {
        (GlobalVariables.Instance.mainMenuState == MainMenuState.Map ? mapCamera : mainCamera).SetActive(!activate);
        secondCamera.SetActive(activate);
    }

    void FixCameraAngles(int number) => Aim(closeUpCameras[number], CloseUpHorizontal[number], CloseUpVertical);

    static void Aim(SceneObject camera, float horizontal, float vertical)
    {
        var aim = camera.Get<VirtualCamera>()!.Aim!;
        (aim.horizontal, aim.vertical) = (horizontal, vertical);
    }

    void LeaveCloseUps()
    {
        StopRoutine(_dragEnabling);
        foreach (var camera in closeUpCameras)
        {
            camera.Get<CameraDrag>()!.IsEnabled = false;
            camera.SetActive(false);
        }
        ShowOthers(true);
    }

    /// <summary>All but the hero of the last close-up.</summary>
    void ShowOthers(bool shown)
    {
        for (int spot = 0; spot < layersForHidingCharacters.Count; spot++)
        {
            if (spot != lastActiveSpot)
                cameraBrain.Get<Camera>()!.ShowLayer(Layers.Find(layersForHidingCharacters[spot]), shown);
        }
        // Heroes are picked at the fire, not in a close-up, where the hidden ones would still be in the finger's way.
        cameraBrain.Get<FingerTap>()!.IsEnabled = shown;
    }

    /// <summary>The finger that picked the hero must not turn the picture as well.</summary>
    static IEnumerator<Wait> EnableDrag(SceneObject camera)
    {
        for (int frame = 0; frame < 8; frame++)
            yield return Wait.EndOfFrame;
        camera.Get<CameraDrag>()!.IsEnabled = true;
    }

    // ------------------------------------------------------------ the flights

    public void OpenMap(int dungeonId, int type)
    {
        GlobalVariables.Instance.mainMenuState = MainMenuState.Map;
        StartRoutine(FlyToMap(dungeonId, type));
    }

    public void CloseMap()
    {
        GlobalVariables.Instance.mainMenuState = MainMenuState.Normal;
        StartRoutine(FlyToCamp());
    }

    IEnumerator<Wait> FlyToMap(int dungeonId, int type)
    {
        groupToMapTransition.SetActive(true);
        mapLand.SetActive(true);
        EventManager.ChangeAmbianceManually(1);
        yield return Wait.Seconds(curtain.Close(BlendTime(mainCamera, UpFromCamp)));
        EventManager.CloseMainMenu();
        EventManager.OpenMapPanel(dungeonId, type);
        mainCamera.SetActive(false);
        mapCamera.SetActive(true);
        yield return Wait.EndOfFrame;
        mapToGroupTransition.SetActive(false);
        yield return Wait.Seconds(curtain.Open(BlendTime(mapCamera, DownToMap)));
    }

    IEnumerator<Wait> FlyToCamp()
    {
        EventManager.DisableMapTileSelect(true);
        mapToGroupTransition.SetActive(true);
        EventManager.ChangeAmbianceManually(0);
        yield return Wait.Seconds(curtain.Close(BlendTime(mapCamera, UpFromMap)));
        mapCamera.SetActive(false);
        EventManager.CloseMap();
        EventManager.OpenMainMenu();
        // Every push of the map has turned it, unseen.
        Aim(groupCamera, GroupHorizontal, GroupVertical);
        mainCamera.SetActive(true);
        yield return Wait.EndOfFrame;
        groupToMapTransition.SetActive(false);
        yield return Wait.Seconds(curtain.Open(BlendTime(mainCamera, DownToCamp)));
        EventManager.DisableMapTileSelect(false);
    }

    static float BlendTime(SceneObject rig, int blend) => rig.Get<CameraBrain>()!.CustomBlends[blend].Time;
}
