/*
 * Lays out the two forms of the community event card and assigns the fields that the rest of the
 * class fills. Build makes the large card and BuildNarrow the smaller one, both from the shared
 * Lay methods, which store the texts they create in the card. Texts that a form lacks stay null,
 * and the filling code skips them. The fields that aren't nullable must be set before the card is
 * first enabled, because enabling it fills them at once without null checks.
 */
namespace Game;

partial class CommunityMissionPanel
{
    /// <summary>
    /// Height of the row with the reward and the points. The reward's texts count on it: insets of
    /// 19 and 5 leave 50 - 19 - 5 = 26, the fixed height of the amounts beside them, so that both
    /// share one line.
    /// </summary>
    const float FieldHeight = 50;

    static readonly Lettering Caption = Text.Small.Sized(12), Amount = Text.Gold.Sized(24);

    /// <summary>Builds the large card for the screen with the ranking. The card is as wide as its column.</summary>
    /// <param name="screen">The screen that the card is on. It is closed when the player goes to the event's island.</param>
    public static CommunityMissionPanel Build(Ui ui, SceneObject screen) => ui.Section<CommunityMissionPanel>("Community Event", card =>
    {
        (card.setRewardUi, card.shouldShowContributionAmount) = (true, true);
        ui.Box("Head", () =>
        {
            ui.Picture(new ModelSprite("Trophy"), outline: 1.4f).At(-8, -14, 40, 40);
            // The right inset of 92 keeps the name clear of the time box, which is 86 wide. That
            // leaves a gap of 6.
            card.eventNameText = ui.Localized(Text.Heading.Of(Theme.Gold), alignment: Anchor.MiddleLeft).Fill(new(35, 92, 0, 0));
            card.LayTime(ui).At(Anchor.MiddleRight, 0, 0, 86, 22);
        }).Tall(22);
        ui.Row(() =>
        {
            card.eventDescriptionText = ui.Localized(Text.Sentence.Sized(14).Of(Theme.White), alignment: Anchor.MiddleLeft).Wide();
            var go = ui.Button("", card.OnClickGoToMap, Theme.Travel, height: 34,
                more: () => ui.Picture(new ModelSprite("MapSheet"), 30, outline: 1.2f));
            // The screen is closed here because OnClickGoToMap has no reference to the screen that
            // the card is on.
            go.Clicked.Add(() => screen.SetActive(false));
            card.goToMapButton = go.Wide(48).Named("Go To Island").Object;
        }).Tall(34);
        card.LayBar(ui, 19);
        ui.Row(() =>
        {
            card.LayReward(ui).Wide();
            card.LayShare(ui, Pieces.Inset).Wide(92);
        }).Tall(FieldHeight);
        ui.OthersAreSimulated();
        card.LayCover(ui).Fill(new(5, 5, 5, 32));
    }, Pieces.GoldPanel);

    /// <summary>Builds a smaller card for the map of all islands, with the short explanation only.</summary>
    /// <param name="share">Object that gets a field with the player's points.</param>
    public static CommunityMissionPanel BuildNarrow(Ui ui, Transform share) => ui.Part<CommunityMissionPanel>("Community Event", card =>
    {
        card.shouldShowContributionAmount = true;
        ui.Shade(Pieces.GoldPanel);
        ui.Picture(new ModelSprite("Trophy"), outline: 1.3f).At(-3, -7, 38, 38);
        card.LayTime(ui).At(Anchor.UpperRight, 5, 6, 69, 20);
        // The insets follow from the neighbours: the time box ends 6 + 20 = 26 below the top, and
        // the bar ends 27 + 15 = 42 above the bottom.
        card.eventDescriptionShort = ui.Localized(Text.Sentence.Sized(14).Of(Theme.White)).Fill(new(7, 7, 26, 42));
        card.LayBar(ui, 15).Bottom(15, up: 27, aside: 6);
        ui.SimulatedMark().At(Anchor.LowerCenter, 0, 7, 76, 17);
        // Laying the reward assigns its fields, but it stays hidden and unfilled, because
        // setRewardUi isn't set in this form.
        card.LayReward(ui).Hidden();
        card.LayCover(ui).Fill(new(4));
        ui.Within(share, () =>
        {
            ui.Shade(Pieces.Panel);
            ui.Label("Your points", Caption, Anchor.MiddleLeft).Fill(new(8, 40, 0, 0));
            card.contributionUi = ui.Label("", Text.Value.Sized(16), Anchor.MiddleRight).Fill(new(60, 8, 0, 0));
        });
    });

    /// <summary>
    /// The text must stay a direct child of this box: ShowTime switches the text's parent on and
    /// off, to hide the clock and the field along with it.
    /// </summary>
    RectTransform LayTime(Ui ui) => ui.Box("Time", () =>
    {
        ui.Layer(Pieces.Inset, "Field");
        ui.Picture(Signs.Clock, colour: Theme.Quiet).At(Anchor.MiddleLeft, 5, 0, 13, 13);
        eventRemainingTime = ui.Localized(Text.Value.Sized(15)).Fill(new(19, 4, 0, 0));
    });

    RectTransform LayShare(Ui ui, Piece field) => ui.Box("Share", () =>
    {
        ui.Layer(field, "Field");
        ui.Label("Your points", Caption).Top(14, down: 4, aside: 6);
        contributionUi = ui.Label("", Text.Value.Sized(22)).Fill(new(6, 6, 18, 4));
    });

    /// <summary>
    /// Lays the three kinds of reward in the same place, all hidden. SetRewardUi then shows the one
    /// that fits the next reward, or none.
    /// </summary>
    RectTransform LayReward(Ui ui) => ui.Box("Reward", () =>
    {
        ui.Layer(Pieces.Inset, "Field");
        ui.Label("Reward for everyone", Caption, Anchor.MiddleLeft).Top(14, down: 4, aside: 9);
        rewardTypeContainer1 = Kind("Money", () => rewardTypeContainer1Text = ui.Label("", Amount.Sized(30)).Fill(new(0, 0, 16, 2)));
        rewardTypeContainer2 = Kind("Thing", () =>
        {
            plusIcon = ui.Picture(Signs.Plus, outline: 1.2f).At(Anchor.LowerLeft, 0, 11, 14, 14);
            rewardTypeContainer2AmountText = ui.Label("", Amount.Of(Theme.White), Anchor.MiddleLeft).At(Anchor.LowerLeft, 15, 5, 18, 26);
            rewardTypeContainer2Text = ui.Localized(Text.Value, alignment: Anchor.MiddleLeft).Fill(new(34, 44, 19, 5));
            ui.Picture(new ModelSprite("Chest"), outline: 1.3f).At(Anchor.MiddleRight, -3, 0, 44, 44);
        });
        rewardTypeContainer3 = Kind("Bonus", () =>
        {
            rewardDurationText = ui.Localized(Caption.Of(Theme.Better), alignment: Anchor.MiddleRight).At(Anchor.UpperRight, 0, 4, 120, 14);
            rewardTypeContainer3Text2 = ui.Label("", Amount, Anchor.MiddleLeft).At(Anchor.LowerLeft, 0, 5, 48, 26);
            rewardTypeContainer3Text1 = ui.Localized(Text.Value.Sized(16), alignment: Anchor.MiddleLeft).Fill(new(50, 0, 19, 5));
        });

        SceneObject Kind(string name, Action build) => ui.Box(name, build).Fill(new(9, 9, 0, 0)).Hidden();
    });

    SceneObject LayCover(Ui ui) => loadingPanel = ui.Box("Cover", () =>
    {
        ui.Shade(Pieces.Inset);
        Curtain.Dots(ui).At(Anchor.MiddleCenter, 0, -22, 100, 20);
        ui.Label("No news from the guild yet", Text.Sentence.Sized(14)).Fill(new(6, 6, 36, 0));
    }).Object;
}
