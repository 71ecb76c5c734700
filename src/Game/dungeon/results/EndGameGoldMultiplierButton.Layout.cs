/*
 * Builds the offer to multiply the gold, with the multiplier and the amount on the left and the
 * video button on the right. Labels for the time before and after the video are both built now,
 * partly at the same place. SetButton and SetButtonAfterWatchingAd then switch between them. The
 * plate stays hidden until Init decides that there is an offer.
 */
namespace Game;

partial class EndGameGoldMultiplierButton
{
    const int VideosADay = 10;

    public static EndGameGoldMultiplierButton Build(Ui ui) => ui.Part<EndGameGoldMultiplierButton>("Gold Offer", offer =>
    {
        const float Right = 164;
        (offer.bgx2, offer.bgx3) = (Assets.Get<Sprite>("banners/x2"), Assets.Get<Sprite>("banners/x3"));
        var plate = ui.Box("Offer", () =>
        {
            offer.bg = ui.Layer(offer.bgx2, "Field");
            offer.multiplierHeaderText = ui.Label("", Text.Title.Sized(40).Of(Theme.Cream)).Named("Times").At(Anchor.MiddleLeft, 10, 0, 54, 44);
            offer.multiplierSubHeaderText = ui.Localized(Text.Label.Of(Theme.Cream), alignment: Anchor.MiddleLeft).Named("Kind").At(70, 8, 126, 16);
            offer.goldAmountBeforeAdText = ui.Label("", Text.Heading.Sized(26), Anchor.MiddleLeft).Named("Promised").At(68, 25, 128, 28);
            // Covers the same place as the promised amount, so only one of the two may be active
            // at a time.
            offer.goldAmountAfterAdText = ui.Label("", Text.Gold.Sized(26), Anchor.MiddleLeft).Named("Paid").At(68, 25, 128, 28);
            offer.afterAdWatchedExplanationText = ui.Localized(Text.Label.Of(Theme.White)).Named("Congratulations")
                .At(Anchor.UpperRight, 9, 11, Right, 18);
            offer.adRemainingText = ui.Localized(Text.Small.Of(Theme.Cream)).Named("Left Today").At(Anchor.UpperRight, 9, 33, Right, 16);
            // Takes the place of the limiter's own text once a video has been watched, and is
            // hidden until then.
            offer.adRemainingAfterWatchingAd = offer.adRemainingText.Hidden();
            // Creates adButton, so it must run before the next line places that button.
            offer.LayVideoButton(ui);
            offer.adButton.At(Anchor.MiddleRight, 9, -1, Right, 44);
            offer.goldParticle = Coins(ui).At(Anchor.MiddleLeft, 110, 0, 10, 10).Hidden();
        }).At(Anchor.LowerCenter, 0, 0, 376, 60);
        // Init moves the plate by its middle. With a height of 60, the usual position of 120 makes
        // it reach from 90 to 150 above the lower edge, and 153 after an expedition from 123 to
        // 183.
        plate.Pivot = new(.5f);
        offer.button = plate.Hidden();
    }).Fill();

    void LayVideoButton(Ui ui)
    {
        adButton = AdButton.Build(ui, "", "GoldMultiplier", height: 44);
        adLimiter = AdLimiter.Build(ui, adButton, "GoldMultiplierAd", VideosADay, hours: 24);
        (watchAdButton, adRemainingBeforeWatchingAd) = (adButton.Object, adLimiter.reminingWatchText!.Transform.Parent!.Object);
        // The button is built with an empty text because this component writes the translated one
        // into the same label, as soon as SetButton knows the multiplier.
        adText = adButton.buttonText.Object.Add<CustomLocalizedText>(text => text.tmpUi = adButton.buttonText);
        // A second text for players who have bought the removal of ads. SetButton shows it instead
        // of adText.
        ui.Within(adButton.Face, () => adTextNoAds = ui.Localized(Text.Value).Fill(new(7, 7, 0, 3)));
        adButton.adAvailableTextNoAdsBought = adTextNoAds.Hidden();
    }

    /// <summary>
    /// The emitter is built hidden, and SetButtonAfterWatchingAd activates it when the gold has
    /// been paid.
    /// </summary>
    static RectTransform Coins(Ui ui) => ui.Box("Coins", () =>
    {
        ui.Here.Object.Add<CanvasParticles>();
        ui.Here.Object.Add<ParticleSystem>(static coins =>
        {
            (coins.Look, coins.Shines, coins.StartColour, coins.StartSize, coins.Spin) =
                (ParticleLook.Coin, false, Theme.Gold, (14, 22), (-300, 300));
            (coins.Rate, coins.Duration, coins.Lifetime, coins.IsLocal, coins.UsesRealTime) = (70, .5f, (.9f, 1.3f), true, true);
            (coins.Shape, coins.Way, coins.Angle, coins.Radius, coins.StartSpeed, coins.Gravity) =
                (ParticleShape.Cone, Vector3.UnitY, 38, 20, (260, 480), 75);
        });
    });
}
