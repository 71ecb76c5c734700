/*
 * Lays out a vertical slider between two buttons and connects them to the camera. Moving the
 * slider calls ZoomTo, while PhysicsStep sets it silently to follow the camera, so that the two
 * don't drive each other. Each button knows the other, because MapZoomButton.OnClick starts no
 * flight while either one is running.
 */
namespace Game;

partial class MapZoomPanel
{
    /// <summary>
    /// The panel is 78 + 2 * 36 + 22 = 172 units tall, which leaves 11 units between the slider and
    /// each button.
    /// </summary>
    const float ButtonSize = 36, Track = 78;

    /// <summary>Builds the panel. The button for the overview is above the slider, and the one for the near view is below it.</summary>
    public static MapZoomPanel Build(Ui ui, MapCameraConstraints camera) => ui.Part<MapZoomPanel>("Zoom Panel", panel =>
    {
        panel.mapCameraConstraints = camera;
        panel.slider = ui.Bar(Theme.Travel, 10).At(Anchor.MiddleCenter, 0, 0, Track, 10);
        Ui.Clicking(panel.slider.Named("Height"));
        // The quarter turn puts the bar's right end, where the value is 1, at the top.
        panel.slider.Transform.LocalEulerAngles = At(0, 0, 90);
        ui.Within(panel.slider.Transform, () =>
        {
            // Invisible, but reaches 8 units beyond the bar on each side, so that the thin bar is
            // easier to hit.
            ui.Picture(null, colour: Colour.Clear).Named("Reach").Fill(new(-8)).CatchesPointer = true;
            panel.handle = ui.Picture(Pieces.Medallion(Theme.White, Theme.Travel)).At(Anchor.MiddleCenter, 0, 0, 15, 15).Object;
            panel.overviewIndicator = ui.Picture(Pieces.Medallion(Theme.Gold, Theme.Gold)).At(Anchor.MiddleRight, -7, 0, 15, 15).Object;
        });
        panel.slider.Handle = panel.handle.Rect;
        panel.slider.SaysWhy("You can't zoom out any further").Changed.Bind(panel.ZoomTo);

        var up = ui.SignButton(FoldedMap, null, Theme.Travel, ButtonSize).At(Anchor.UpperCenter, 0, 0, ButtonSize, ButtonSize);
        up.Named("Overview").SaysWhy("You can't zoom out any further");
        var down = ui.SignButton(Signs.Search, null, Theme.Travel, ButtonSize).At(Anchor.LowerCenter, 0, 0, ButtonSize, ButtonSize);
        down.Named("Zoom In").SaysWhy("You can't zoom in any further");
        (panel.zoomOutButton, panel.zoomInButton) = (MapZoomButton.On(up, zoomOut: true), MapZoomButton.On(down, zoomOut: false));
        (panel.zoomOutButton.other, panel.zoomInButton.other) = (panel.zoomInButton, panel.zoomOutButton);
    }).At(Anchor.LowerRight, 8, 150, ButtonSize, Track + 2 * ButtonSize + 22);

    static readonly Sign FoldedMap =
        new("Folded Map", "M1 5 L7.4 2.6 L7.4 19 L1 21.4 Z M8.8 2.6 L15.2 5 L15.2 21.4 L8.8 19 Z M16.6 5 L23 2.6 L23 19 L16.6 21.4 Z");
}
