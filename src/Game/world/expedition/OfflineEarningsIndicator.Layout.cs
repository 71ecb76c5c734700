/*
 * Builds the map marker in two versions: a sign with the state and a gold icon for an island on
 * screen, and a medal with an arrow for one off screen. Marker receives both objects and the
 * arrow's pivot. The sign and the medal open the expedition through OnClick, while the gold icon
 * claims the gold directly. LateFrame hides the whole marker through the group added here.
 */
namespace Game;

partial class OfflineEarningsIndicator
{
    static readonly Colour Violet = Colour.Hex(0x8c45ff);

    static readonly Sign Flag = new("Flag", "M4 1.5 L6.8 1.5 L6.8 22.5 L4 22.5 Z M7.8 2.5 L22 2.5 L18 8 L22 13.5 L7.8 13.5 Z");

    public static readonly Template Template = Ui.Template<OfflineEarningsIndicator>("Expedition Marker", static (ui, indicator) =>
    {
        (indicator.active, indicator.idle) = (Pieces.Tag(Theme.Better), Pieces.Tag(Theme.Cream));
        indicator.group = indicator.Object.Add<CanvasGroup>();
        indicator.Object.Add<Marker>(marker =>
        {
            marker.OnScreen = ui.Box("On Screen", () => indicator.LayOnScreen(ui)).Fill().Object;
            marker.OffScreen = ui.Box("Off Screen", () => marker.Pointer = indicator.LayOffScreen(ui)).Fill().Object;
        });
    });

    void LayOnScreen(Ui ui)
    {
        ui.Here.Object.Add<OfflineEarningsIndicatorOnscreen>(static first => first.firstOpenSfx = Assets.Get<SoundClip>("Expedition"));
        var sign = ui.Box("Expedition Sign", () =>
        {
            img = ui.Shade(idle).Fill(new(30, 0, 9, 9));
            expeditionStatusText = ui.Localized(Text.Value.Sized(16).Of(Theme.OnLight)).Named("Time").Fill(new(44, 4, 9, 9));
            expeditionStatusText.tmpUi!.WithoutOutline();
            ui.Shade(Emblems.Medal(Flag, Violet)).At(Anchor.MiddleLeft, 0, 0, 44, 44);
        }).At(Anchor.MiddleCenter, 0, 0, 112, 44);
        OpenOnClick(sign);
        // The pop waits for OfflineEarningsIndicatorOnscreen, which restarts it the first time and
        // completes it at once after that.
        sign.Object.Pops(from: 0, seconds: .6f, waits: true);

        // The icon is 44 wide, so its near edge is 80 - 22 = 58 from the centre, 2 units past the
        // sign's edge at 56.
        goldIcon = ui.Box("Expedition Gold", () =>
        {
            ui.Rays(Theme.Gold, count: 10).Fill(new(-20));
            ui.Shade(Pieces.Medallion(Theme.Gold, Theme.Panel));
            ui.Picture(new ModelSprite("Coins"), outline: 1.3f).Fill(new(2));
        }).At(Anchor.MiddleCenter, 80, 0, 44, 44).Object;
        Ui.Pressable(goldIcon, OnClickClaimGold);
    }

    RectTransform LayOffScreen(Ui ui)
    {
        // The arrow sits 22 units from the centre of a box without size, so turning the box
        // carries the arrow round the medal, whose radius is 19.
        var pointer = ui.Box("Pointer", () =>
            ui.Picture(Signs.Pointer, colour: Violet.Lighter(.45f), outline: 1.4f).At(Anchor.MiddleCenter, 0, -22, 14, 12)
                .Transform.LocalEulerAngles = new(0, 0, 180));
        OpenOnClick(ui.Box("Expedition Arrow", () => ui.Shade(Emblems.Medal(Flag, Violet))).At(Anchor.MiddleCenter, 0, 0, 38, 38));
        return pointer.At(Anchor.MiddleCenter, 0, 0, 0, 0);
    }

    /// <summary>Makes an object open the expedition when it is clicked.</summary>
    void OpenOnClick(EngineObject thing) => Ui.Pressable(thing, OnClick);
}
