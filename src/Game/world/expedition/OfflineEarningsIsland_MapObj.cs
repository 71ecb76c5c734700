namespace Game;

/// <summary>
/// The expedition's island. It lies below the sea until a certain dungeon of the campaign is won, and rises the next time the map opens.
/// </summary>
public sealed partial class OfflineEarningsIsland_MapObj : Component
{
    const string RevealedKey = "IsOfflineEarningsIslandUnlocked";

    public bool isUnlocked;
    public int requiredDungeonIdToUnlock;
    public SceneObject islandObj;
    public Transform camTarget, camCloseUpTarget;
    public SoundClip unlockSound;

    /// <summary>The map's canvas. It ignores taps while the island rises.</summary>
    public Canvas graphicRaycaster;

    internal bool IsLocked { get; private set; }

    OfflineEarningsTile Tile => GetInChildren<OfflineEarningsTile>(inactive: true)!;

    public void Init()
    {
        isUnlocked = Preferences.GetInt(RevealedKey) == 1;
        if (isUnlocked)
        {
            islandObj.SetActive(true);
            Tile.EnableIndicator(isFirstTime: false);
        }
        else if (GetShouldUnlockIsland())
        {
            // Reveals the island at the end of the frame, when the map has placed its camera and this component is enabled.
            MyTools.Instance.WaitOneFrameToCallAction(Reveal);
        }
    }

    public Transform GiveObj() => camCloseUpTarget;

    public bool GetShouldUnlockIsland() =>
        !isUnlocked && GlobalVariables.Instance.allDungeons.Exists(dungeon => dungeon.id == requiredDungeonIdToUnlock && dungeon.isCompleted);

    public void AnimationFinished()
    {
        Lock(false);
        Tile.EnableIndicator(isFirstTime: true);
    }

    protected override void Enabled()
    {
        EventManager.OnGetOfflineEarningsMapObjTransform += GiveObj;
        EventManager.OnShouldUnlockOfflineEarningsIsland += GetShouldUnlockIsland;
    }

    protected override void Disabled()
    {
        EventManager.OnGetOfflineEarningsMapObjTransform -= GiveObj;
        EventManager.OnShouldUnlockOfflineEarningsIsland -= GetShouldUnlockIsland;
        if (IsLocked)
            Lock(false);
    }

    void Reveal()
    {
        if (!IsRunning || isUnlocked)
            return;
        Lock(true);
        MainSceneAudioManager.Instance?.PlayCustomSfx(unlockSound, 1);
        islandObj.SetActive(true);
        islandObj.Get<AnimationEventListener>()!.ListenAnimationEvent(AnimationFinished);
        var animator = islandObj.Get<Animator>()!;
        animator.SetTrigger("trigger");
        Effects.Show("Island Surge", Transform.Position).SetLayer(Object.Layer);
        EventManager.PanMapCameraToPosition(camTarget.Position, false);
        isUnlocked = true;
        Preferences.Set(RevealedKey, 1);
        CallLater(1, () => EventManager.ShakeCamera(
            new() { amplitude = .25f, frequency = 10, duration = animator.GetCurrentState().Length + 3, useEase = true, ease = Ease.OutBack }));
    }

    /// <summary>Locks or unlocks the map's camera and controls.</summary>
    internal void Lock(bool isLocked)
    {
        IsLocked = isLocked;
        graphicRaycaster.CatchesPointer = !isLocked;
        EventManager.DisableMapCameraMove(isLocked);
    }
}

/// <summary>The part of the expedition's island that reacts to clicks.</summary>
public sealed class OfflineEarningsTile : Component
{
    public MarkerTarget marker;

    /// <summary>Whether the card of a dungeon is open.</summary>
    public bool isAnyMapTileSelected;

    OfflineEarningsIsland_MapObj Island => GetInParents<OfflineEarningsIsland_MapObj>()!;

    public void EnableIndicator(bool isFirstTime)
    {
        Object.SetActive(true);
        if (isFirstTime)
            CallLater(1, () => marker.IsEnabled = true);
        else
            marker.IsEnabled = true;
    }

    public void OnClick()
    {
        if (isAnyMapTileSelected || Island.IsLocked)
            return;
        EventManager.ActivateMapIndicatorCamera(EventManager.GetOfflineEarningsMapObjTransform(), MapVirtualCameraType.Normal);
        MapCameras.Whoosh();
        // Locks the map until the menu opens. Otherwise, the player could leave the map
        // first. The menu would then open without the map, and the close-up would never end.
        Island.Lock(true);
        CallLater(.3f, OpenMenu);
    }

    public void PanCamera(DungeonData_SO dungeonSO, bool closeUp, bool lerp)
    {
        if (dungeonSO.IsExpedition())
            EventManager.PanMapCameraToPosition(EventManager.GetOfflineEarningsMapObjTransform().Position, lerp);
    }

    protected override void Enabled() => Listen(true);

    protected override void Disabled()
    {
        Listen(false);
        isAnyMapTileSelected = false;
    }

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnOpenMapDungeonSelectUi, CardOpened, listens);
        EventManager.Listen(ref EventManager.OnMapDungeonSelectUiClosed, CardClosed, listens);
        EventManager.Listen(ref EventManager.OnPanMapCameraToPositionFromDungeonSO, PanCamera, listens);
    }

    /// <summary>Opens the expedition's menu, unless the player has selected a dungeon while the camera was moving.</summary>
    void OpenMenu()
    {
        Island.Lock(false);
        if (!isAnyMapTileSelected)
            EventManager.OpenOfflineEarningsMenu();
    }

    void CardOpened(DungeonData_SO dungeon) => isAnyMapTileSelected = true;

    void CardClosed() => isAnyMapTileSelected = false;
}
