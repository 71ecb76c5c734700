/*
 * Builds the party screen, hidden at first, with the hero's info panel, the party's rating, a row
 * of slots and a button that leads to the roster.
 */
namespace Game;

partial class HeroesPanel
{
    public static HeroesPanel Build(Ui ui, TabsPanel tabs) => ui.Screen<HeroesPanel>("Heroes Panel", party =>
    {
        party.tabsPanel = tabs;
        party.characterInfoPanel = CharacterInfoPanel.Build(ui);
        party.closeButton = ui.BackButton(party);
        party.partyRatingText = ui.PowerPill("Party");
        ui.Sheet(() =>
        {
            ui.Row(() =>
            {
                // The slots are added from left to right, so "Party Slot 1" has index 0 in
                // heroSlotPanels.
                for (int slot = 1; slot <= 3; slot++)
                    party.heroSlotPanels.Add(HeroSlotPanel.Build(ui, canBeEmptied: true).Named($"Party Slot {slot}"));
            }, gap: 7, name: "Party").Tall();
            party.rosterButton = ui.Button("All heroes", party.OnClickRoster, Theme.Travel, Signs.Helm, 46, () =>
                party.availableHeroesText = ui.Label("", Text.Price.Sized(21)));
            NotificationUI.Build(ui, party.rosterButton, InGameNotificationType.NewCharacter);
        });
    }, hidden: true);
}
