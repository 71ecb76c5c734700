/*
 * Builds the hidden window for choosing the world tier: a header, a strip of pages that scrolls
 * sideways, and the button that applies the choice. LayPages adds the pages in tier order, so the
 * page for a tier has the index tier - 1, which GoToScreen relies on. Locks, marks of the current
 * tier and the button's text are filled in when the window opens, by Init of each page and by
 * PageChanged.
 */
namespace Game;

partial class WorldTierPanel
{
    const float PageWidth = 236, PageHeight = 344;
    /// <summary>
    /// Says in words what IsTierUnlocked checks: tiers above 1 open when no main quest is left.
    /// </summary>
    const string WhyLocked = "Opens after the last main quest";

    /// <summary>
    /// Read at tier - 1, so tier 3 takes Theme.Danger. A HighestTier above 3 needs more entries, or
    /// LayPage fails with an index out of range.
    /// </summary>
    static readonly Colour[] Colours = [Theme.Confirm, Theme.Travel, Theme.Danger];

    public static WorldTierPanel Build(Ui ui) => ui.Popup<WorldTierPanel>("World Tier Panel", panel =>
    {
        ui.Row(() =>
        {
            panel.headerFirstWord = ui.Localized(Text.Title.Of(Theme.Gold));
            panel.headerRestOfText = ui.Localized(Text.Title);
        }, gap: 7, name: "Header").Tall(32);
        // The extra 18 equals the strip's vertical padding of 12 + 6, so a page keeps its full
        // height.
        ui.Box("Pages", () => panel.LayPages(ui)).Tall(PageHeight + 18);
        panel.changeTierButton = ui.Button("", panel.OnClickChangeTier, Theme.Travel, height: 50,
            more: () => panel.buttonText = ui.Localized(Text.Value.Sized(22))).Named("Change");
        // PageChanged also turns the button off on the page of the current tier. This reason must
        // not appear there, so the condition looks at the lock of the page in view.
        panel.changeTierButton.SaysWhy(WhyLocked, () => !panel.containers[panel.scrollSnap.Page].IsUnlocked());
        ui.WindowCloser(panel.Object);
    }, width: 372, hidden: true);

    void LayPages(Ui ui)
    {
        var view = ui.ScrollAcross(() =>
        {
            var group = ui.Here.Object.Add<ToggleGroup>();
            for (int tier = 1; tier <= InvasionGeneralData.HighestTier; tier++)
                containers.Add(LayPage(ui, tier, group));
        }, gap: 16, padding: new(64, 64, 12, 6)).Fill(new(-15, -15, 0, 0));
        scrollSnap = view.Object.Add<PageView>(pages => pages.View = view);
        // Needs no check of the range, because PageChanged turns this button off on the first page
        // and the next one off on the last.
        previousButton = ui.SignButton(Signs.Back, () => scrollSnap.GoTo(scrollSnap.Page - 1), size: 36).Named("Previous")
            .SaysWhy("There is no lower tier");
        nextButton = ui.SignButton(Signs.Forward, () => scrollSnap.GoTo(scrollSnap.Page + 1), size: 36).Named("Next")
            .SaysWhy("There is no higher tier");
        previousButton.At(Anchor.MiddleLeft, -8, 0, 36, 44);
        nextButton.At(Anchor.MiddleRight, -8, 0, 36, 44);
    }

    WorldTierPanelContainer LayPage(Ui ui, int tier, ToggleGroup group) => ui.Part<WorldTierPanelContainer>($"Tier {tier}", page =>
    {
        var colour = Colours[tier - 1];
        page.tier = tier;
        page.toggle = Ui.Clicking(page).Add<Toggle>(toggle => (toggle.Group, toggle.LooksDim) = (group, false));
        page.toggle.Changed.Bind(isOn =>
        {
            // When a page is chosen, the toggle of the page before it turns off and reports that
            // too. Reacting to it would scroll back to the old page.
            if (isOn)
                scrollSnap.GoTo(tier - 1);
        });
        page.activeOutline = ui.Layer(Emblems.TallFrame(Theme.Gold), "Active Outline").Fill(new(-3.5f));
        ui.Shade(Emblems.TallFrame(colour));
        ui.Layer(Emblems.TallField(colour), "Field");
        ui.Rays(colour.Lighter(.5f).Cover(.5f), count: 12).At(Anchor.UpperCenter, 0, 4, 210, 210);
        ui.Picture(Landmark(tier), outline: 1.6f).At(Anchor.UpperCenter, 0, 8, 186, 186);
        ui.Picture(GameConstants.Instance.ImagesOfTier(tier).tierIcon).At(10, 16, 48, 48);
        page.lockedOutline = LayLock(ui);
        ui.Layer(Pieces.CardFoot, "Foot").Bottom(150, up: 3.4f, aside: 3.4f);
        ui.Layer(Pieces.PanelOf(colour.Shade(.38f), colour), "Banner").Top(40, down: 172, aside: 26);
        ui.Localized(Text.Title.Sized(27)).Top(40, down: 172, aside: 32)
            .Apply(LocalizationTable.General, Writing.TierKey(tier));
        // Both fields must be set before the card is enabled, because Enabled calls SetTexts,
        // which reads them.
        page.Object.Add<TierSelectCardUi>(card =>
            (card.tier, card.explanationText) =
                (tier, ui.Localized(Text.Sentence.Sized(17).Of(Theme.Cream)).Named("Explanation").Bottom(116, up: 10, aside: 12)));
        page.activeIndicator = ui.Picture(Emblems.Medal(Signs.Check, Theme.Confirm)).Named("Active").At(Anchor.UpperRight, 10, 18, 40, 40).Object;
    }).Wide(PageWidth).Tall(PageHeight);

    static SceneObject LayLock(Ui ui) => ui.Box("Locked", () =>
    {
        ui.Layer(Pieces.CardCover(Theme.Ink), "Cover");
        ui.Picture(Emblems.Medal(Signs.Lock, Theme.Plain)).At(Anchor.UpperCenter, 0, 34, 72, 72);
        ui.Label(WhyLocked, Text.Value).Top(44, down: 112, aside: 30).Wraps = true;
    }).Fill().Object;

    /// <summary>
    /// Tiers 2 and 3 share a model, and the last case adds a variant name to it.
    /// </summary>
    static ModelSprite Landmark(int tier) => tier switch
    {
        1 => new("TierHamlet"),
        2 => new("TierKeep"),
        _ => new("TierKeep", "Overrun"),
    };
}
