namespace Game;

partial class RetireHeroPanel
{
    public static RetireHeroPanel Build(Ui ui, HeroDetailsPanel details) => ui.Screen<RetireHeroPanel>("Retire Hero Menu", screen =>
    {
        const float CardMiddle = -76, CardSize = 1.55f;
        screen.heroDetailsPanel = details;
        var farewell = screen.animator = screen.Object.Add<Farewell>();
        ui.WideBackdrop();
        farewell.rays = ui.Rays(Theme.Gold).At(Anchor.MiddleCenter, 0, CardMiddle, 520, 520);
        screen.heroCardUi = HeroCardUi.Build(ui).At(Anchor.MiddleCenter, 0, CardMiddle, HeroCardUi.Width, HeroCardUi.Height);
        var payout = ui.Box("Payout", () =>
        {
            ui.Layer(Pieces.GoldPill, "Field");
            screen.currencyParticleStartPosition = ui.Picture(new ModelSprite("Medal")).At(Anchor.MiddleLeft, -22, 0, 66, 66).Transform;
            screen.amountToGiveText = ui.Label("", Text.Title.Of(Theme.Gold)).Fill(new(40, 18, 0, 0));
        }).At(Anchor.MiddleCenter, 6, 104, 160, 46);
        var controls = ui.Box("Controls", () => screen.LayControls(ui)).Fill();
        var banner = ui.Banner("Farewell!", Theme.Spend).Transform.Parent!.At(Anchor.MiddleCenter, 0, 190, 370, 59);
        screen.retireHeroMenuConfirmationPanel = RetireHeroMenuConfirmationPanel.Build(ui, screen);

        var card = screen.heroCardUi;
        farewell.controls = Farewell.Move(controls, TweenTarget.Fade, 1, 0, 0, .25f).Get<CanvasGroup>()!;
        Farewell.Move(banner, TweenTarget.Scale, 0, 1, .2f, .6f, Ease.OutBack);
        Farewell.Move(farewell.rays, TweenTarget.Scale, 1, 1.9f, 0, 1.2f);
        Farewell.Move(card, TweenTarget.Scale, CardSize, .5f, .5f, 1.5f, Ease.InBack);
        Farewell.Move(card, TweenTarget.Move, card.Object.Rect.AnchoredPosition, card.Object.Rect.AnchoredPosition + new Vector2(0, 90), .3f,
            1.5f, Ease.InQuad);
        Farewell.Move(card, TweenTarget.Fade, 1, 0, 1.1f, 1.5f);
        Farewell.Move(payout, TweenTarget.Scale, 1, 1.25f, MedalsFlyAfter - .3f, MedalsFlyAfter, Ease.OutBack);
        Farewell.Move(screen, TweenTarget.Fade, 1, 0, MedalsFlyAfter + .9f, MedalsFlyAfter + 1.3f).Completed += screen.ClosePanel;
    }, hidden: true);

    void LayControls(Ui ui)
    {
        characterInfoPanel = CharacterInfoPanel.Build(ui);
        ui.BackButton(this);
        ui.Column(() =>
        {
            ui.Label("A retired hero never comes back, but you keep the gear. The higher the level, the more Medals you get.", Text.Sentence)
                .Tall();
            retireButton = ui.Button("Retire", OnClickRetire, Theme.Danger, height: 52);
            ui.Button("", OnClickRetireWithAds, Theme.Video, height: 46, more: () =>
            {
                _videoIcon = ui.Picture(AdButton.Film, 22, outline: 1.2f).Object;
                _videoButtonText = ui.Localized(Text.Value.Sized(21));
                retireWithAdButtonText = ui.Label("", Text.Price.Sized(20));
            }).Named("Retire with a video");
        }, gap: 9).Bottom(184, up: 18, aside: 30);
    }
}

partial class RetireHeroMenuConfirmationPanel
{
    internal static RetireHeroMenuConfirmationPanel Build(Ui ui, RetireHeroPanel screen) =>
        ui.Popup<RetireHeroMenuConfirmationPanel>("Confirmation", question =>
        {
            question.retireHeroPanel = screen;
            ui.Label("Retire this hero?", Text.Heading.Sized(26));
            ui.Label("This can't be undone. You receive:", Text.Sentence);
            ui.Panel(() => question.amountToGiveText = ui.Label("", Text.Title.Of(Theme.Gold).Sized(36)), Pieces.Inset);
            ui.Row(() =>
            {
                ui.Button("Not yet", question.ClosePanel, height: 48).Wide(110);
                question.retireButton = ui.Button("Retire", question.OnClickRetire, Theme.Danger, height: 48).Named("Confirm").Object;
                var video = AdButton.Build(ui, "Watch and retire", "RetireHero", colour: Theme.Danger).Named("Watch and retire");
                ui.Within(video.Face, () =>
                    video.adAvailableTextNoAdsBought = ui.Label("Retire", Text.Value.Sized(19)).Fill(new(7, 7, 0, 3)).Hidden());
                question.retireWithAdsButton = AdLimiter.Build(ui, video, "RetireHero", maxWatchCount: 3).Object;
            });
        }, hidden: true);
}
