namespace Game;

/// <summary>Switches the cameras of the camp: the whole party, a close-up of one hero, and the flights to the map and back.</summary>
public sealed partial class MenuCameraController : Component
{
    /// <summary>Index of the blend for the flight down to the map, in the custom blends of the map's camera.</summary>
    const int DownToMap = 0;

    /// <summary>Index of the blend for the flight up from the map, in the custom blends of the map's camera.</summary>
    const int UpFromMap = 1;

    /// <summary>Index of the blend for the flight up from the camp, in the custom blends of the camp's camera.</summary>
    const int UpFromCamp = 2;

    /// <summary>Index of the blend for the flight down to the camp, in the custom blends of the camp's camera.</summary>
    const int DownToCamp = 3;

    const float GroupHorizontal = -13.25f, GroupVertical = 10, CloseUpVertical = 5;

    static readonly float[] CloseUpHorizontal = [-22, -6, 15];

    public List<SceneObject> closeUpCameras = [];
    public SceneObject groupCamera;
    public CameraBrain cameraBrain;
    public List<string> layersForHidingCharacters = [];
    public int lastActiveSpot;
    public SceneObject secondCamera, mainCamera, mapCamera, splashCamera;

    /// <summary>Virtual camera high above the map, at the map's end of the flights between camp and map.</summary>
    public SceneObject mapToGroupTransition;

    /// <summary>Virtual camera high above the camp, at the camp's end of the flights between camp and map.</summary>
    public SceneObject groupToMapTransition;

    /// <summary>Clouds that hide the switch between the camp's camera and the map's.</summary>
    public CloudCurtain curtain;

    /// <summary>The map's sea and islands, which are activated when the flight to the map begins.</summary>
    public SceneObject mapLand;

    Routine? _dragEnabling;

    /// <summary>The camp's camera. Disabled by screens that cover the whole camp.</summary>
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

    /// <summary>
    /// Moves the hero of the close-up to the left, to make room for a panel beside him. False moves him back to the middle.
    /// </summary>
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

    /// <summary>Shows or hides all heroes except the one of the last close-up.</summary>
    void ShowOthers(bool shown)
    {
        for (int spot = 0; spot < layersForHidingCharacters.Count; spot++)
        {
            if (spot != lastActiveSpot)
                cameraBrain.Get<Camera>()!.ShowLayer(Layers.Find(layersForHidingCharacters[spot]), shown);
        }
        // Heroes can't be selected during a close-up, because the hidden ones would still catch the taps.
        cameraBrain.Get<FingerTap>()!.IsEnabled = shown;
    }

    /// <summary>
    /// Lets the player turn the camera after a few frames. Otherwise the tap that selected the hero could already turn it.
    /// </summary>
    static IEnumerator<Wait> EnableDrag(SceneObject camera)
    {
        for (int frame = 0; frame < 8; frame++)
            yield return Wait.EndOfFrame;
        camera.Get<CameraDrag>()!.IsEnabled = true;
    }

    // ------------------------------------------------------------ flights to the map and back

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
        // The camp's camera also reacts to the pointer, so it may have turned while the player dragged the map.
        Aim(groupCamera, GroupHorizontal, GroupVertical);
        mainCamera.SetActive(true);
        yield return Wait.EndOfFrame;
        groupToMapTransition.SetActive(false);
        yield return Wait.Seconds(curtain.Open(BlendTime(mainCamera, DownToCamp)));
        EventManager.DisableMapTileSelect(false);
    }

    static float BlendTime(SceneObject rig, int blend) => rig.Get<CameraBrain>()!.CustomBlends[blend].Time;
}
