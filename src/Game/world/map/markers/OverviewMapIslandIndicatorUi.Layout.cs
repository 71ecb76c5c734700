/*
 * Builds the island marker from a plate with the name, the counts and two badges, plus a swaying
 * button for the stone. The pieces that change are stored in the component's fields, and `SetUis`
 * sets their content later; until then the counts are empty and both badges are hidden. The plate
 * is made pressable before the stone, which keeps the panel's button first.
 */
namespace Game;

partial class OverviewMapIslandIndicatorUi
{
    /// <summary>
    /// Template of the marker. Its first button must be the one that opens the island's panel, because a tutorial points at it.
    /// </summary>
    public static readonly Template Template = Ui.Template<OverviewMapIslandIndicatorUi>("Island Marker", static (ui, marker) =>
    {
        marker.Object.Rect.SizeDelta = default;
        marker.Object.Add<Marker>();
        // Must be set before the plate is built, because the plate's background already reads the
        // first sprite.
        marker.invadedSprites = [Pieces.Plate(Theme.Plain.Shade(.62f)), Pieces.Plate(Theme.Danger.Shade(.62f))];
        var plate = ui.Box("Open Island", () =>
        {
            marker.invadedStatusImage = ui.Shade(marker.invadedSprites[0]);
            marker.islandName = ui.Localized(Text.Label.Sized(14).Of(Theme.White)).Top(16, down: 2, aside: 5);
            ui.Row(() =>
            {
                ui.Picture(Signs.Check, 11, Theme.Better, .8f);
                marker.completedDungeonCountText = ui.Label("", Text.Gold.Sized(15));
                ui.Label("/", Text.Label);
                marker.totalDungeonCountText = ui.Label("", Text.Label);
            }, gap: 2, name: "Counts").Bottom(16, up: 4);
            marker.invadedIcon = ui.Picture(Emblems.Medal(Signs.Skull, Theme.Danger)).At(Anchor.LowerLeft, -5, -9, 29, 29).Hidden();
            marker.communityEventNotificationIcon = ui.Picture(new ModelSprite("Trophy"), outline: 1.3f)
                .At(Anchor.LowerRight, -8, -7, 27, 27).Hidden();
        }).At(Anchor.MiddleCenter, 0, 16, 104, 38);
        // Includes inactive pieces, because both badges are hidden at this point and would
        // otherwise be left out.
        plate.Object.GetAllInChildren<Image>(inactive: true).ForEach(static piece => piece.CatchesPointer = true);
        Ui.Pressable(plate, marker.OnClickIslandInfo);

        var stone = ui.Box("Claim Darizavare", () =>
        {
            ui.Shade(Pieces.Medallion(Theme.Gold, Theme.Panel));
            ui.Picture(new ModelSprite("Crystals"), outline: 1.3f).Fill(new(2, 2, -3, 5));
        }).At(Anchor.MiddleCenter, 34, -24, 36, 36);
        stone.Object.Sways(TweenTarget.Scale, 1, 1.12f, .6f);
        // Keeps the object of the whole button, so hiding `stoneIcon` also takes away the place to
        // tap.
        marker.stoneIcon = Ui.Pressable(stone, marker.OnClickStoneIcon).Object;
    });
}
