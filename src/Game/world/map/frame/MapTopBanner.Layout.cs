/*
 * Creates the banner's pictures and texts and stores those that change in the component's fields,
 * which Init and its helpers fill later. The raycast and the two count backgrounds are assigned
 * before anything is laid out, because the count field takes the green one while it is being
 * built. BuildTier adds the tier field in the same pass.
 */
namespace Game;

partial class MapTopBanner
{
    /// <summary>Builds the banner. The time until the next invasion is placed below the banner's own area.</summary>
    public static MapTopBanner Build(Ui ui, MapCameraRaycast ray) => ui.Part<MapTopBanner>("Banner", banner =>
    {
        (banner.ray, banner.invadedCountBgRed, banner.invadedCountBgGreen) = (ray, Pieces.Tag(Theme.Danger.Shade(.72f)), Pieces.Tag(Theme.Better));
        // SetCounts hides this box together with the skull count while the island isn't in
        // invasion mode.
        banner.nextInvasionObj = ui.Box("Next Invasion", () =>
        {
            ui.Layer(Pieces.Pill, "Field");
            InvasionRemainingTimeText.Build(ui).Fill(new(10, 10, 3, 0));
        }).At(Anchor.LowerCenter, -24, -19, 200, 23).Object;
        ui.Shade(Pieces.GoldPanel);
        banner.islandName = ui.Localized(Text.Heading, alignment: Anchor.MiddleLeft).Named("Island").At(13, 4, 222, 25);
        banner.BuildTier(ui);
        ui.Row(() =>
        {
            banner.completedVsNotText = ui.Label("", Text.Label.Sized(14).Of(Theme.White));
            // With 3 of 12 dungeons won, SetCounts writes "3/12" into the label and sets the bar
            // to 0.25.
            banner.progress = ui.Bar(Theme.Health, 15, banner.completedVsNotText);
            banner.invadedCountObj = ui.Box("Invaded", () =>
            {
                banner.invadedCountBg = ui.Layer(banner.invadedCountBgGreen, "Field");
                ui.Picture(Signs.Skull, outline: 1).At(Anchor.MiddleLeft, 8, 0, 13, 13);
                banner.invadedCountText = ui.Label("", Text.Label).WithoutOutline().Fill(new(22, 5, 0, 0));
            }).Wide(46).Tall(16).Object;
        }, name: "Counts").Bottom(16, up: 7, aside: 11);
    });

    void BuildTier(Ui ui) => ui.Box("Tier", () =>
    {
        tierBannerImg = ui.Layer(Pieces.Pill, "Field");
        tierShine = tierBannerImg.Object.Add<ShineEffect>(static shine => shine.Pause = -1);
        // Has no picture yet, because SetTier chooses it by the world tier.
        tierBg = ui.Picture(null).At(Anchor.MiddleLeft, -8, 0, 23, 23);
        ui.Picture(Signs.Star, outline: .8f).At(Anchor.MiddleLeft, -3, 0, 13, 13);
        tierText = ui.Localized(Text.Label.Sized(14).Of(Theme.White)).Fill(new(17, 5, 0, 0));
    }).At(Anchor.UpperRight, 11, 6, 76, 21);
}
