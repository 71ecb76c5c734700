/*
 * Builds the card that shows one hero's experience, from the frame and the portrait up to the band
 * with the level, the bar and the gained amount. Pictures that depend on the hero are only
 * placeholders here, and Init replaces them. The notification and the area for skipping start
 * hidden, and the counting switches them on and off.
 */
namespace Game;

partial class HeroEndGamePanel
{
    public const float Width = 122, Height = 160;

    /// <param name="ui">The place in the interface where the panel is built.</param>
    /// <param name="skip">Called when the player taps the panel while it is counting.</param>
    public static HeroEndGamePanel Build(Ui ui, Action skip) => ui.Part<HeroEndGamePanel>("Experience", panel =>
    {
        // Band is the height at which the lower part ends: it starts at 2.6 and is 83.4 high,
        // which gives 86. The accents reach from 80 to 92 and so sit centred on that edge.
        const float Edge = 2.6f, Band = 86;
        panel.cameraShakeSource = panel.Object.Add<CameraShakeSource>(static source =>
            source.cameraShakeOptions = new() { amplitude = .18f, frequency = 14, duration = .3f });
        panel.outline = ui.Layer(Pieces.CardFrame(0), "Outline");
        panel.bg = ui.Layer(Pieces.CardField(0), "Background");
        panel.heroAddressableImage = ui.LoadedPicture("Portrait").At(Anchor.UpperCenter, 0, 3, 78, 78);
        ui.Layer(Pieces.CardFoot, "Band").Bottom(Band - Edge, up: Edge, aside: Edge);
        panel.accentL = ui.Picture(null).At(Anchor.LowerLeft, -4, Band - 6, 12, 12);
        panel.accentR = ui.Picture(null).At(Anchor.LowerRight, -4, Band - 6, 12, 12);
        panel.classIcon = ui.Picture(null, outline: 1.3f).Named("Class").At(Anchor.UpperRight, 8, 8, 16, 16);
        panel.rarityCalssLevelText = ui.Localized(Text.Label.Of(Theme.White)).Named("Level").Bottom(32, up: 49, aside: 6);
        // Leaves a rim of 1.5 around the bar: it spans 30.5 to 46.5 in height, and the bar 32 to
        // 45.
        ui.Layer(Pieces.Pill, "Rim").Bottom(16, up: 30.5f, aside: 7.5f);
        panel.slider = ui.Bar(Theme.Experience).Bottom(13, up: 32, aside: 9);
        panel.xpText = ui.Label("", Text.Value.Of(Theme.Experience.Lighter(.35f)).Sized(19)).Named("Gained").Bottom(20, up: 8, aside: 8);

        var risen = ui.Box("Level Up", () =>
        {
            ui.Layer(Pieces.Tag(Theme.Confirm), "Field");
            ui.Label("Level up!", Text.Label.Of(Theme.White)).Fill(new(4, 4, 0, 0));
        }).At(Anchor.UpperCenter, 0, -4, 88, 21);
        // Lets the notification pop around its middle instead of its upper edge.
        risen.Pivot = new(.5f);
        risen.Object.Pops(from: 1.9f, seconds: .45f, Ease.OutBounce);
        panel.levelUpNotification = risen.Hidden();

        // Built last and as large as the card, so that a tap anywhere on it skips. Award shows it
        // unless the hero is at his highest level, and Finish hides it again.
        panel.skipXpButton = ui.Box("Skip Experience", () =>
        {
            // Invisible, but gives the whole area a surface that can be tapped.
            ui.Here.Object.Add<Image>(static reach => reach.Colour = Colour.Clear);
            Ui.Pressable(ui.Here, skip);
            ui.Picture(Signs.Haste, colour: Theme.Cream, outline: 1.2f).At(8, 9, 14, 14);
        }).Fill().Hidden();
    });
}
