namespace Game;

partial class InGameLootPanel
{
    /// <summary>Seconds for which a card is shown.</summary>
    const float Stays = 2.2f;

    /// <summary>Seconds in which a card slides in or fades out.</summary>
    const float Slides = .3f;

    /// <summary>Builds the panel on the left side of the screen.</summary>
    public static InGameLootPanel Build(Ui ui) => ui.Screen<InGameLootPanel>("Loot Panel", panel =>
    {
        // Lets taps through to the fight behind the card.
        panel.Get<Canvas>()!.CatchesPointer = false;
        panel.cardParent = ui.Box("Found", () =>
        {
            ui.Box("Slide", () =>
            {
                ui.Rays(Theme.Cream.Cover(.55f), count: 12).At(Anchor.MiddleCenter, 0, 0, 170, 170);
                panel.itemCardUi = Shrunk(ItemCardUi.Build(ui), ItemCardUi.Width, ItemCardUi.Height, .8f);
                panel.heroCardUi = Shrunk(HeroCardUi.Build(ui), HeroCardUi.Width, HeroCardUi.Height, .7f);
                (panel.itemCard, panel.heroCard) = (panel.itemCardUi.Hidden(), panel.heroCardUi.Hidden());
                panel.seperator = ui.Picture(Emblems.Studs(Theme.Gold, isUpright: false)).At(Anchor.LowerCenter, 0, -11, 34, 14).Hidden();
                ui.Here.Object.Add<TweenComponent>(static come =>
                    (come.target, come.from, come.to, come.duration, come.ease) =
                        (TweenTarget.Move, new Vector2(-110, 0), Vector2.Zero, Slides, Ease.OutBack));
            }).Fill();
            ui.Here.Object.Add<CanvasGroup>();
            ui.Here.Object.Add<TweenComponent>(static go =>
                (go.target, go.from, go.to, go.delay, go.duration) =
                    (TweenTarget.Fade, 1, 0, Stays - Slides, Slides)).Completed += panel.ShowItemIfExists;
        }).At(Anchor.UpperLeft, 6, 92, 88, 108).Hidden();
    });

    /// <summary>Scales a card down and aligns its lower edge with the decoration below, whatever the card's height is.</summary>
    static T Shrunk<T>(T card, float width, float height, float share) where T : Component
    {
        const float Foot = 56;
        card.At(Anchor.MiddleCenter, 0, Foot - height * share / 2, width, height).Transform.LocalScale = new(share);
        return card;
    }
}
