namespace Game;

/// <summary>
/// Marks a dungeon on the map. Dungeons that need the player's attention have a pin above their landmark, and all others have a badge at
/// its foot. If a dungeon with a pin is out of view, an icon with an arrow at the edge of the screen points to it.
/// </summary>
public abstract partial class DungeonMarker : Component
{
    /// <summary>The marked dungeon. Null until <see cref="Init"/> is called.</summary>
    public DungeonData_SO? dungeonData;

    /// <summary>The marker on the dungeon. <see cref="MarkerLayer"/> shows and hides its parent.</summary>
    public SceneObject onScreen;

    /// <summary>The icon at the edge of the screen. <see cref="MarkerLayer"/> shows and hides its parent.</summary>
    public SceneObject offScreenIcon;

    /// <summary>The arrow beside the icon at the edge of the screen.</summary>
    public SceneObject offScreenPointer;

    public SceneObject sideQuestIcon;

    /// <summary>Holds the small icons of the marker. It has the place and the size of the pin's head or of the badge.</summary>
    public RectTransform head;

    protected DungeonData_SO? Selected => GetInParents<MapMarkers>(inactive: true)?.selected;

    /// <summary>
    /// Returns the tile whose pin or badge is at this pixel, or null. Markers don't catch the pointer themselves, so that the player can
    /// drag the map through them.
    /// </summary>
    public static FingerSelectable? TileAt(Vector2 pixel) => TileOf(marker => marker.head.Contains(new(PhoneFrame.ToCanvas(pixel), 0)));

    /// <summary>
    /// Returns whether a tap on a button was meant for a pin in front of it. If so, also selects the pin's dungeon. The button gets such
    /// taps, because pins don't catch them.
    /// </summary>
    internal static bool IsMeantAbove(Component button)
    {
        // Pins are round. In the corners of the square around a pin, the button behind it is visible, so a tap there is meant for the
        // button.
        var tile = TileOf(marker => marker.Transform.SiblingIndex > button.Transform.SiblingIndex
            && marker.head.ToLocal(new(PhoneFrame.ToCanvas(Input.Pointer), 0)).Length() <= marker.head.Width / 2);
        tile?.Selected.Raise(tile, tile);
        return tile is not null;
    }

    static FingerSelectable? TileOf(Func<DungeonMarker, bool> isMeant) => Scenes.FindAll<DungeonMarker>()
        .Where(marker => marker.head.Object.ActiveInHierarchy && isMeant(marker))
        .MaxBy(static marker => marker.Transform.SiblingIndex)?.Get<Marker>()!.Target.GetInParents<MapTile>()!.GetInChildren<FingerSelectable>();

    public void Init(DungeonData_SO dungeonData)
    {
        this.dungeonData = dungeonData;
        Refresh();
    }

    public void Refresh()
    {
        if (dungeonData is not { } dungeon)
            return;
        var (isPin, points) = SetUi(dungeon);
        bool isSeen = Selected is null || Selected == dungeon;
        onScreen.SetActive(isSeen);
        offScreenIcon.SetActive(isSeen && points);
        offScreenPointer.SetActive(isSeen && points);
        sideQuestIcon.SetActive(dungeon.HasSideQuest());
        // Draws pins in front of badges.
        Transform.SiblingIndex = isPin ? int.MaxValue : 0;
        head.AnchoredPosition = new(0, isPin ? MarkerPictures.PinHeight : 0);
        head.SizeDelta = new(isPin ? MarkerPictures.PinSize : MarkerPictures.BadgeSize);
        // Keeps the badge of the selected dungeon close to its landmark, because
        // the open card would cover a badge at the foot of a large landmark.
        float width = Math.Min(Islands.Stops[dungeon.id].landmark.Size, Selected == dungeon ? 1.2f : float.MaxValue);
        Get<Marker>()!.Target.Offset = isPin
            ? At(0, MapTile.Depth + Archipelago.HeightOf(dungeon.id) * .9f, 0)
            : At(0, MapTile.Depth, .8f * width);
    }

    /// <summary>Moves the camera to the dungeon, without opening its card.</summary>
    public void OnClick()
    {
        if (Selected is not null || IsMeantAbove(this))
            return;
        EventManager.PanMapCameraToPositionFromDungeonSO(dungeonData!, closeUp: false, lerp: true);
        MainSceneAudioManager.Instance?.PlayCameraTransitionSound(0);
    }

    protected override void Enabled() => Refresh();

    /// <summary>
    /// Makes the marker smaller when the camera is high, because the dungeons then appear closer together. The size has a lower limit, so
    /// that the marker stays readable.
    /// </summary>
    protected override void Frame()
    {
        if (Camera.Main is not { } camera)
            return;
        var size = new Vector3(Math.Clamp(MapCameras.Distance * -MapCameras.Forward.Y * 1.05f / camera.Transform.Position.Y, .72f, 1));
        if (onScreen.Transform.LocalScale != size)
            onScreen.Transform.LocalScale = size;
    }

    /// <summary>
    /// Sets the images of the marker. Returns whether it is a pin, and whether it may point to the dungeon from the edge of the screen.
    /// </summary>
    protected abstract (bool isPin, bool points) SetUi(DungeonData_SO dungeon);
}

/// <summary>
/// Marks a dungeon on an island that isn't completed yet. Shows whether the dungeon is locked, open or won, and whether the main quest
/// leads there.
/// </summary>
public sealed partial class DungeonIndicatorUI : DungeonMarker
{
    public MainQuest? mainQuest;
    public Image bg, offScreenBg, offScreenPointerBg;
    public Label dungeonNumber;
    public Sprite lockedBg, lockedMainQuestBg, unlockedBg, unlockedMainQuestBg, completedBg;
    public Sprite mainQuestOffScreenBg, unlockedOffScreenBg, mainQuestOffScreenPointerBg, unlockedOffScreenPointerBg;
    public ShineEffect mainImgShine, offScreenImgShine;

    protected override (bool isPin, bool points) SetUi(DungeonData_SO dungeon)
    {
        SetIfMainQuestDungeon(dungeon);
        SetImages(dungeon);
        SetTexts(dungeon);
        return (!dungeon.isCompleted && (dungeon.isUnlocked || mainQuest is not null), true);
    }

    void SetTexts(DungeonData_SO dungeon)
    {
        dungeonNumber.Text = mainQuest?.mainQuestData.index.ToString() ?? "";
        dungeonNumber.Object.SetActive(mainQuest is not null && !dungeon.isCompleted);
    }

    /// <summary>
    /// Sets the main quest that leads to this dungeon, if there is one. It is never removed, because the dungeon is won when the quest
    /// ends.
    /// </summary>
    void SetIfMainQuestDungeon(DungeonData_SO dungeon)
    {
        if (EventManager.GetMainQuest() is { } active && active.questSo.dungeonId == dungeon.id)
            mainQuest = active;
        else if (EventManager.GetNextMainQuest() is { } next && next.questSo.dungeonId == dungeon.id)
            mainQuest = next;
    }

    void SetImages(DungeonData_SO dungeon)
    {
        bool hasQuest = mainQuest is not null;
        (offScreenBg.Sprite, offScreenPointerBg.Sprite) =
            hasQuest ? (mainQuestOffScreenBg, mainQuestOffScreenPointerBg) : (unlockedOffScreenBg, unlockedOffScreenPointerBg);
        if (!dungeon.isUnlocked)
            bg.Sprite = hasQuest ? lockedMainQuestBg : lockedBg;
        else if (!dungeon.isCompleted)
            bg.Sprite = hasQuest ? unlockedMainQuestBg : unlockedBg;
        else if (!dungeon.InvasionModeData.isInInvasionMode)
            bg.Sprite = completedBg;
        if (bg.Sprite != unlockedMainQuestBg)
            return;
        mainImgShine.Play();
        offScreenImgShine.Play();
    }
}

/// <summary>
/// Marks a dungeon on a completed island. Shows its state at the current world tier, and a small dot for each of the three tiers.
/// </summary>
public sealed partial class DungeonIndicatorInvasionUi : DungeonMarker
{
    public SceneObject invasionIcon, communityEventIcon;
    public Image invasionMapIndicatorImg;
    public Sprite mapIndicatorNormal, mapIndicatorInvaded, mapIndicatorNotCompleted;
    public List<Image> tierIndicators = [];
    public Sprite tierIndicatorLocked, tierIndicatorUnlocked, tierIndicatorCompleted, tierIndicatorInvaded;

    protected override (bool isPin, bool points) SetUi(DungeonData_SO dungeon)
    {
        var invasion = dungeon.InvasionModeData;
        bool isInvaded = invasion.IsShownAsInvaded();
        invasionIcon.SetActive(isInvaded);
        invasionMapIndicatorImg.Sprite = isInvaded ? mapIndicatorInvaded
            : invasion.highestCompletedTier < EventManager.GetInvasionTier() ? mapIndicatorNotCompleted : mapIndicatorNormal;
        for (int tier = 1; tier <= tierIndicators.Count; tier++)
        {
            tierIndicators[tier - 1].Sprite = invasion.StateAt(tier) switch
            {
                TierState.Locked => tierIndicatorLocked,
                TierState.Completed => tierIndicatorCompleted,
                TierState.Invaded => tierIndicatorInvaded,
                _ => tier <= invasion.highestCompletedTier ? tierIndicatorCompleted : tierIndicatorUnlocked,
            };
        }
        communityEventIcon.SetActive(EventTargets.Marks(dungeon));
        return (isInvaded, isInvaded);
    }
}
