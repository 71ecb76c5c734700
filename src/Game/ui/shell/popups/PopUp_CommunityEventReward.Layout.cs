namespace Game;

partial class PopUp_CommunityEventReward
{
    static readonly Piece
        Flat = new("Flat", new Field(default, 8, Colour.White)),
        Glow = new("Glow", new Field(default, 0, Colour.White) { IsGlow = true });

    public static PopUp_CommunityEventReward Build(Ui ui) =>
        Build<PopUp_CommunityEventReward>(ui, "Event Result", Game.PopupId.CommunityEventReward, popup =>
        {
            ui.Headline(Theme.Plain, ui.Label("The event is over", Text.Title.Sized(27)));
            popup.BuildBanner(ui);
            popup.eventDescriptionText = ui.Localized(Text.Sentence.Sized(14).Of(Theme.White), alignment: Anchor.UpperLeft);
            ui.Panel(() =>
            {
                ui.Localized(Text.Label, "DelversGuildEffort");
                popup.progressSlider = ui.Bar(Theme.Progress, 20, popup.currentTotalScoresText = ui.Label("", Text.Label.Of(Theme.White)));
                popup.contributionUi = ui.Localized(Text.Sentence.Sized(14));
            });
            popup.BuildReward(ui);
            ui.Row(() =>
            {
                popup.claimButton =
                    ui.Button("", popup.OnClickButton, Theme.Confirm, height: 48, more: () => popup.buttonText = ui.Localized(Text.Value.Sized(22)))
                    .Named("Large Claim").Object;
                popup.smallClaimButton = ui.Button("Claim", popup.OnClickButton, Theme.Confirm, height: 48).Wide(116).Object;
                popup.adButton = AdButton.Build(ui, "Claim double", "CommunityEventReward");
            }, gap: 8);
            popup.loadingPanel = ui.Box("Cover", () =>
            {
                ui.Shade(Pieces.PanelOf(Theme.Panel, Theme.Panel));
                Curtain.Dots(ui).At(Anchor.MiddleCenter, 0, 0, 100, 20);
            }).Fill(new(8, 8, 36, 10)).Object;

            popup.audioSource = SoundSources.OneShots(popup.Transform.Parent!.Parent!, "Event Result Sound");
            (popup.successClip, popup.failClip) = (Sounds.Get("PopupSuccess"), Sounds.Get("PopupFail"));
        });

    void BuildBanner(Ui ui) => ui.Box("Outcome", () =>
    {
        bannerImgs = [new ModelSprite("Trophy"), new ModelSprite("Skulls")];
        bannerBg = ui.Shade(Flat);
        bannerAccent = ui.Shade(Glow).Fill(new(0, 0, -10, -10));
        bannerSeperator = ui.Shade(Flat).Bottom(3, aside: 6);
        bannerGraphic = ui.Picture(null, outline: 1.6f).At(Anchor.MiddleLeft, 8, -2, 66, 66);
        successStateText = ui.Localized(Text.Title).Fill(new(78, 10, 0, 3));
    }).Tall(74);

    void BuildReward(Ui ui) => rewardUi = ui.Box("Prize", () =>
    {
        rewardImgs = [.. ((string[])["Coins", "Diamond", "Crystals", "Potion", "Chest"]).Select(static model => new ModelSprite(model))];
        ui.Shade(Pieces.GoldPanel);
        rewardImg = Treasure(ui, rewardImgs[0], 68);
        rewardImg.Transform.Parent!.At(Anchor.MiddleLeft, 14, 0, 68, 68);

        var amount = Text.Title.Of(Theme.Gold);
        rewardTypeContainer1 = Words("Money", () => rewardTypeContainer1Text = ui.Label("", amount.Sized(38)));
        rewardTypeContainer2 = Words("Bonus", () =>
        {
            rewardTypeContainer2Text2 = ui.Label("", amount.Sized(27));
            rewardTypeContainer2Text1 = ui.Localized(Text.Sentence.Sized(14).Of(Theme.White));
            rewardDurationText = ui.Localized(Text.Small);
        });
        rewardTypeContainer3 = Words("Thing", () =>
        {
            ui.Row(() =>
            {
                plusIcon = ui.Picture(Signs.Plus, 18, outline: 1.2f);
                rewardTypeContainer3Text2 = ui.Label("", amount);
            }, gap: 3).Object.Get<LineGroup>()!.FillsAcross = false;
            rewardTypeContainer3Text = ui.Localized(Text.Sentence.Sized(14).Of(Theme.White));
        });

        SceneObject Words(string name, Action build)
        {
            var column = ui.Column(build, gap: 1, name: name).Fill(new(90, 10, 4, 4)).Object;
            column.Get<LineGroup>()!.ChildAlignment = Anchor.MiddleCenter;
            return column;
        }
    }).Tall(92).Object;
}
