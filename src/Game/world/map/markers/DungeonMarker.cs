namespace Game;

/// <summary>
/// The sign of a dungeon. What calls for the player hangs over its landmark as a pin, and everything else lies at its foot as a badge. Out of
/// sight, a pin waits at the edge with an arrow.
/// </summary>
public abstract partial class DungeonMarker : Component
{
    /// <summary>None until it is filled.</summary>
    public DungeonData_SO? dungeonData;

    /// <summary>These lie below the parts that the marker layer switches by itself.</summary>
    public SceneObject onScreen, offScreenIcon, offScreenPointer;
    public SceneObject sideQuestIcon;

    /// <summary>Carries the small signs, and follows the head of the pin or badge.</summary>
    public RectTransform head;

    protected DungeonData_SO? Selected => GetInParents<MapMarkers>(inactive: true)?.selected;

    /// <summary>The tile whose pin or badge is seen at this pixel. Markers let the pointer through, so that the map can be dragged by them.</summary>
    public static FingerSelectable? TileAt(Vector2 pixel) => TileOf(marker => marker.head.Contains(new(PhoneFrame.ToCanvas(pixel), 0)));

    /// <summary>So a button below a pin hears taps that mean the pin. Then its dungeon is selected.</summary>
    internal static bool IsMeantAbove(Component button)
    {
        // Pins are round. In the corners around one, the button is seen.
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
        // No badge may cover a pin.
        Transform.SiblingIndex = isPin ? int.MaxValue : 0;
        head.AnchoredPosition = new(0, isPin ? MarkerPictures.PinHeight : 0);
        head.SizeDelta = new(isPin ? MarkerPictures.PinSize : MarkerPictures.BadgeSize);
        // The open card would reach the foot of a large landmark.
        float width = Math.Min(Islands.Stops[dungeon.id].landmark.Size, Selected == dungeon ? 1.2f : float.MaxValue);
        Get<Marker>()!.Target.Offset = isPin
            ? At(0, MapTile.Depth + Archipelago.HeightOf(dungeon.id) * .9f, 0)
            : At(0, MapTile.Depth, .8f * width);
    }

    /// <summary>Only leads there; the tile opens the card.</summary>
    public void OnClick()
    {
        if (Selected is not null || IsMeantAbove(this))
            return;
        EventManager.PanMapCameraToPositionFromDungeonSO(dungeonData!, closeUp: false, lerp: true);
        MainSceneAudioManager.Instance?.PlayCameraTransitionSound(0);
    }

    protected override void Enabled() => Refresh();

    /// <summary>Seen from high up, dungeons stand close together: their signs shrink with them, but stay readable.</summary>
    protected override void Frame()
    {
        if (Camera.Main is not { } camera)
            return;
        var size = new Vector3(Math.Clamp(MapCameras.Distance * -MapCameras.Forward.Y * 1.05f / camera.Transform.Position.Y, .72f, 1));
        if (onScreen.Transform.LocalScale != size)
            onScreen.Transform.LocalScale = size;
    }

    /// <summary>Sets its pictures. Answers whether it is a pin now, and whether it may point from the edge.</summary>
    protected abstract (bool isPin, bool points) SetUi(DungeonData_SO dungeon);
}

/// <summary>Until its island is won: locked, open, the goal of a main quest, or won.</summary>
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

    /// <summary>Never taken back: by the time that a quest ends, its dungeon is won.</summary>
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

/// <summary>Once its island can be invaded: how things stand at this world tier, and a pip for each of the three.</summary>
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
