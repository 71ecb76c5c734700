/*
 * Builds the hidden skills tab and the popup that confirms a skill reset. SkillsPanel.Build stores
 * the objects it makes in fields of the tab, and Show later fills them or switches them on and
 * off, depending on the hero and on where the tab was opened from. No hero is known yet at this
 * point, so the popup starts with an empty text for the returned points.
 */
namespace Game;

partial class SkillsPanel
{
    public static SkillsPanel Build(Ui ui) => ui.Screen<SkillsPanel>("Skills Menu", tab =>
    {
        tab.LayHead(ui);
        tab.availablePointsPanel = ui.Panel(() =>
        {
            ui.Label("Skill points", Text.Label.Of(Theme.Cream)).Tall(16);
            ui.Box("Amount", () => tab.skillPointsAmountTexts.Add(Skills.LayPoints(ui, 25))).Tall(32);
        }, Pieces.GoldPanel, name: "Points").At(Anchor.UpperRight, Theme.Margin, 132, 100, 76).Object;
        tab.heroPowerText = ui.PowerPill();

        var slots = tab.skillSelectSlotPanel = tab.Object.Add<SkillSelectSlotPanel>();
        ui.Sheet(() =>
        {
            // Row 0 makes the buttons 0 and 1, row 1 makes 2 and 3, so a button's place in the
            // list equals the number it was built with. The row's content must run at once: the
            // lambda shares the single loop variable, which is 2 after the loop.
            for (int row = 0; row < 2; row++)
            {
                ui.Row(() => slots.skillSelectSlotButtons.AddRange(
                    SkillSelectSlotButton.Build(ui, 2 * row, height: 52), SkillSelectSlotButton.Build(ui, 2 * row + 1, height: 52)));
            }
            tab.skillsMenuButtons = ui.Label("This hero fights with these skills.", Text.Sentence).Tall().Object;
            ui.Row(() =>
            {
                tab.resetButton = ui.Button("Reset skills", tab.OnClickResetSkills, height: 44).Wide(124);
                tab.treeButton = ui.Button("Skill tree", tab.OpenSkillTree, Theme.Spend, Signs.Book, 44);
            });
            tab.heroDetailsMenuButtons = CharacterEquipUnequipButtons.Build(ui, height: 44).Object;
        });
        slots.skillSelectPanel = SkillSelectPanel.Build(ui);
        tab.skillResetPanel = SkillResetPanel.Build(ui, tab);
    }, hidden: true);
}

partial class SkillResetPanel
{
    public static SkillResetPanel Build(Ui ui, SkillsPanel tab) => ui.Popup<SkillResetPanel>("Skill Reset Panel", offer =>
    {
        (offer.panel, offer.skillsPanel) = (offer.Object, tab);
        ui.Label("Reset all skills?", Text.Heading.Sized(26));
        ui.Label("Your hero gets back a skill point for every level learned. After the first reset, it costs five times as much.", Text.Sentence);
        ui.Panel(() => offer.returnedPointsText = ui.Label("", Text.Title.Of(Theme.Better)), Pieces.Inset);
        offer.buyButton = BuyButton.Build(ui, "Reset", CurrencyType.Diamonds, 50);
        offer.buyButton.namesWares = static name => name.Apply(LocalizationTable.UI, "Reset skills");
        // Asks again through a delegate, because Levels depends on the hero shown. Null means that
        // there is no reason to give.
        offer.buyButton.Get<Button>()!.SaysWhy(() => offer.Levels == 0 ? new LocalizedString(LocalizationTable.UI, "NothingToForget") : null);
        ui.WindowCloser(offer.Object);
    }, hidden: true);
}
