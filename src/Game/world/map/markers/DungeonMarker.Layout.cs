/*
 * Builds the objects of both kinds of dungeon markers as templates. Each template calls Lay for
 * the shared parts and passes a callback that adds its own content to the head. Lay's nested
 * callbacks fill the fields and the returned images while the boxes are being built, so all of
 * them are set when it returns. The templates then hand the marker its sprites, from which SetUi
 * picks whenever the marker is refreshed.
 */
using static Game.MarkerPictures;

namespace Game;

partial class DungeonMarker
{
    /// <summary>
    /// Builds the parts that both kinds of markers have. Returns the image on the dungeon, the icon at the edge of the screen, and the
    /// arrow of that icon.
    /// </summary>
    private protected (Image sign, Image icon, Image arrow) Lay(Ui ui, string edgeButton, Action onHead)
    {
        (Image sign, Image icon, Image arrow) made = (null!, null!, null!);
        // The marker itself is a point without size. The boxes that fill it are too, so their
        // centred pictures all lie on that point.
        Object.Rect.SizeDelta = default;
        var marker = Object.Add<Marker>();
        // There are two levels, because visibility has two owners: the outer box belongs to the
        // Marker, and Refresh switches the inner one. The sign appears only if both are active.
        marker.OnScreen = ui.Box("On Screen", () => onScreen = ui.Box("Sign", () =>
        {
            made.sign = ui.Picture(null).At(Anchor.MiddleCenter, 0, 0, Size, Size);
            // The size is only a start value. Refresh sets the size and the height for a pin or a
            // badge, and taps are tested against this box.
            head = ui.Box("Head", () =>
            {
                onHead();
                sideQuestIcon = Corner(ui, "Side Quest", new ModelSprite("Scroll"), Anchor.UpperRight);
            }).At(Anchor.MiddleCenter, 0, 0, PinSize, PinSize);
        }).Fill().Object).Fill().Object;
        marker.OffScreen = ui.Box("Off Screen", () =>
        {
            // The arrow lies off the centre of this box, so turning the box moves the arrow around
            // the icon.
            marker.Pointer = ui.Box("Pointer", () => made.arrow = ui.Picture(null).At(Anchor.UpperCenter, 0, 0, 20, 20))
                .At(Anchor.MiddleCenter, 0, 0, 54, 54);
            made.arrow.Transform.LocalEulerAngles = At(0, 0, 180);
            // With the pivot in its middle, the half turn leaves the arrow in place. Its centre is
            // 10 units below the box's upper edge, which is 27 - 10 = 17 units from the icon's
            // centre.
            made.arrow.Rect.Pivot = new(.5f);
            made.arrow.Rect.AnchoredPosition = new(0, -10);
            made.icon = ui.Picture(null).At(Anchor.MiddleCenter, 0, 0, Size, Size);
        }).Fill().Object;
        (offScreenIcon, offScreenPointer) = (made.icon.Object, made.arrow.Object);
        // Only the icon at the edge of the screen reacts to taps. On the dungeon, taps must reach the tile below the marker.
        ui.Within(made.icon.Transform, () =>
        {
            // Transparent area for taps. As a child of the icon, it disappears when Refresh hides
            // the icon.
            var reach = ui.Picture(null, colour: Colour.Clear).At(Anchor.MiddleCenter, 0, 0, 40, 40).Named(edgeButton);
            reach.CatchesPointer = true;
            Ui.Pressable(reach, OnClick);
        });
        return made;
    }

    /// <summary>
    /// Starts hidden. Refresh shows the side quest's icon, and SetUi of the invasion marker shows
    /// the event's icon.
    /// </summary>
    private protected static SceneObject Corner(Ui ui, string name, Sprite picture, Anchor corner) =>
        ui.Picture(picture, outline: 1.3f).At(corner, -14, -9, 23, 23).Named(name).Hidden();
}

partial class DungeonIndicatorUI
{
    /// <summary>
    /// The quest pin has no sign of its own, because the label with the quest's number lies on it.
    /// Static fields are initialised in the order of the text, so these pictures must stay above
    /// the template that uses them.
    /// </summary>
    static readonly Sprite
        LockedBadge = Badge(Signs.Lock, Colour.Hex(0x363248), Colour.Hex(0x5a5478)), LockedPin = PinWithLock(),
        OpenPin = Pin(Signs.CrossedSwords, Open), QuestPin = Pin(null, Quest),
        QuestAtEdge = AtEdge(Signs.Star, Quest), OpenAtEdge = AtEdge(Signs.CrossedSwords, Open),
        QuestArrow = Emblems.Pointer(Quest), OpenArrow = Emblems.Pointer(Open);

    /// <summary>
    /// Also used by the invasion marker, for dungeons that are won at the current tier and not
    /// invaded.
    /// </summary>
    internal static readonly Sprite WonBadge = Badge(Signs.Check, Colour.Hex(0x35703a), Colour.Hex(0x58b840));

    public static readonly Template Template = Ui.Template<DungeonIndicatorUI>("Dungeon Marker", static (ui, marker) =>
    {
        (marker.bg, marker.offScreenBg, marker.offScreenPointerBg) =
            marker.Lay(ui, "Show Dungeon", () => marker.dungeonNumber = ui.Label("", Text.Heading).Fill());
        (marker.lockedBg, marker.lockedMainQuestBg, marker.completedBg) = (LockedBadge, LockedPin, WonBadge);
        (marker.unlockedBg, marker.unlockedOffScreenBg, marker.unlockedOffScreenPointerBg) = (OpenPin, OpenAtEdge, OpenArrow);
        (marker.unlockedMainQuestBg, marker.mainQuestOffScreenBg, marker.mainQuestOffScreenPointerBg) = (QuestPin, QuestAtEdge, QuestArrow);
        (marker.mainImgShine, marker.offScreenImgShine) = (marker.bg.Object.Add<ShineEffect>(), marker.offScreenBg.Object.Add<ShineEffect>());
    });
}

partial class DungeonIndicatorInvasionUi
{
    static readonly Colour DarkRed = Colour.Hex(0x8c1c1c);

    /// <summary>
    /// The invaded pin is empty, because the skull is a separate picture that SetUi shows and
    /// hides.
    /// </summary>
    static readonly Sprite
        InvadedPin = Pin(null, DarkRed, Invasion), ToWinBadge = Badge(Signs.CrossedSwords, Quest, Colour.Hex(0x3a2c5c)),
        InvadedAtEdge = AtEdge(Signs.Skull, DarkRed, Invasion), InvadedArrow = Emblems.Pointer(Invasion),
        LockedPip = Pip(Colour.Hex(0x3c3654)), OpenPip = Pip(Colour.Hex(0xd8d2ee)), WonPip = Pip(Theme.Health), InvadedPip = Pip(Invasion);

    /// <summary>
    /// The icon and the arrow at the edge get their sprites here once, because this marker points
    /// to its dungeon only during an invasion.
    /// </summary>
    public static readonly Template Template = Ui.Template<DungeonIndicatorInvasionUi>("Invasion Marker", static (ui, marker) =>
    {
        var (sign, icon, arrow) = marker.Lay(ui, "Show Invasion", () =>
        {
            marker.invasionIcon = ui.Picture(Signs.Skull, outline: 1).Fill(new(6.5f)).Object;
            // Places the dots at x = -8.4, 0 and 8.4 and y = -3.5, -6 and -3.5, so they form a
            // shallow arc. They must be added from left to right, because SetUi takes the dot at
            // index tier - 1 for each tier.
            for (int side = -1; side <= 1; side++)
                marker.tierIndicators.Add(ui.Picture(LockedPip).At(Anchor.LowerCenter, side * 8.4f, -6 + side * side * 2.5f, 6, 6));
            // Sits in the corner opposite the side quest's icon, because both can be visible at
            // once.
            marker.communityEventIcon = Corner(ui, "Event", new ModelSprite("Trophy"), Anchor.UpperLeft);
        });
        (marker.invasionMapIndicatorImg, icon.Sprite, arrow.Sprite) = (sign, InvadedAtEdge, InvadedArrow);
        (marker.mapIndicatorNormal, marker.mapIndicatorInvaded, marker.mapIndicatorNotCompleted) =
            (DungeonIndicatorUI.WonBadge, InvadedPin, ToWinBadge);
        (marker.tierIndicatorLocked, marker.tierIndicatorUnlocked) = (LockedPip, OpenPip);
        (marker.tierIndicatorCompleted, marker.tierIndicatorInvaded) = (WonPip, InvadedPip);
    });
}
