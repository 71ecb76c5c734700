/*
 * Builds the quest screen: a head with two tabs over one scroll view, which holds the quests and
 * the contracts one below the other. The tabs don't swap pages but scroll to a marker box at the
 * top of their section. Build stores the widgets in the fields that the other half of the class
 * uses once the screen is enabled. The contract lists start empty, and BuildRows fills them with
 * copies of contractItem.
 */
namespace Game;

// The menu leaves the wallet at the top visible, because claimed rewards fly there.
partial class QuestMenuPanel
{
    /// <summary>
    /// Both count from the top of the screen. The 41 is the height of the Head box below, so change
    /// the two together, or the list would overlap the tabs or leave a gap.
    /// </summary>
    const float TabsDown = TopPanel.Height + 6, ListDown = TabsDown + 41;

    /// <summary>Card of the current main quest.</summary>
    public QuestMenuMainQuestUi mainQuestUi;

    public static QuestMenuPanel Build(Ui ui, QuestPanel summary) => ui.Screen<QuestMenuPanel>("Quest Menu", menu =>
    {
        (menu.questPanel, menu.contractItem) = (summary, ContractItemUi.Row);
        ui.WideBackdrop();
        // Replaced in the callback of Head. The loop over tabs and sections needs the real tabs,
        // because Zip yields nothing for an empty array.
        Toggle[] tabs = [];
        ui.Box("Head", () => tabs = ui.PageTabs(
            (Signs.Book, "Quests", menu.OnSelectTabMainQuest), (Signs.Star, "Contracts", menu.OnSelectTabContracts)))
            .At(58, TabsDown, 332, 41).Children[0].Fill();
        ui.Shade(Pieces.Sheet).Fill(new(0, 0, ListDown, 0));
        menu.closePanelButton = ClosePanelButton.Build(ui, menu.Object, size: 36).At(Theme.Margin, TabsDown, 40, 36);

        List<RectTransform> sections = [];
        menu.scrollRect = ui.Scroll(() =>
        {
            sections.Add(ui.Column(() =>
            {
                // An empty box that only marks a position. Init and OnSelectTabMainQuest scroll to
                // it.
                menu.mainQuestTab = ui.Box("Top", static () => { }).Top(0, down: -10);
                menu.mainQuestUi = QuestMenuMainQuestUi.Build(ui);
                menu.sideQuestContainer = QuestMenuSideQuestContrainerPanel.Build(ui).Object;
                menu.CommunityEventPanel = QuestMenuCommunityEventsContainerPanel.Build(ui).Object;
            }, gap: 10, name: "Quests Section"));
            sections.Add(ui.Column(() => menu.BuildContracts(ui), gap: 8, name: "Contracts Section"));
        }, gap: 12, padding: new(Theme.Margin, Theme.Margin, 10, 16));
        menu.scrollRect.Object.Rect.Pivot = new(.5f, 1);
        menu.scrollRect.Fill(new(0, 0, ListDown + 2, 0));

        menu.scrollToggleController = menu.scrollRect.Object.Add<ScrollToggleController>(follower =>
        {
            follower.scrollRect = menu.scrollRect;
            // Zip pairs by position, so sections must be added in the order of the tabs: Quests at
            // 0, Contracts at 1. Init relies on this too when it selects scrollToggles[0] as the
            // first tab.
            foreach (var (tab, section) in tabs.Zip(sections))
                follower.scrollToggles.Add(new() { toggle = tab, image = ui.Underline(tab), rectTransforms = [section] });
        });
        menu.questMenuConfirmPanel = QuestMenuConfirmPanel.Build(ui);
    }, hidden: true);

    void BuildContracts(Ui ui)
    {
        contractsTab = ui.Box("Top", static () => { }).Top(0);
        ui.Row(() =>
        {
            ui.Label("Daily contracts", Text.Heading, Anchor.MiddleLeft).Wide();
            // Has no text yet. ShowTimeLeft writes the countdown every second while the screen is
            // enabled.
            contractRefreshTimer = ui.Localized(Text.Small, alignment: Anchor.MiddleRight).Wide(190);
        }).Tall(26);
        // Only the first list keeps its empty text in a field, because Refresh changes the wording
        // depending on whether contracts are still on offer. The text of the second list is fixed.
        var sentence = Text.Sentence.Sized(14);
        (activeContractCountText, noActiveContractsPanel, activeParent) =
            List(ui, "Accepted", () => noActiveContractsText = ui.Localized(sentence));
        (inactiveContractCountText, noInactiveContractsPanel, inactiveParent) =
            List(ui, "Available", () => ui.Label("The board is empty until tomorrow.", sentence));
    }

    /// <param name="whenEmpty">Builds the text that is shown while the list is empty.</param>
    static (Label count, SceneObject empty, Transform rows) List(Ui ui, string name, Action whenEmpty)
    {
        Label count = null!;
        ui.Row(() =>
        {
            ui.Label(name, Text.Label, Anchor.MiddleLeft);
            ui.Rule().Wide().Tall(2);
            count = ui.Label("", Text.Gold.Sized(16), Anchor.MiddleRight).Wide(30);
        }, name: $"{name} Head").Tall(18);
        // A sibling of the rows, not one of them, so Refresh can show or hide it by the count, and
        // ClearRows leaves it alone.
        var empty = ui.Panel(whenEmpty, Pieces.Inset, name: "Empty").Object;
        // Put nothing but contract rows in this column: Refresh moves the bonus contract to the
        // last index, ChildCount - 1.
        return (count, empty, ui.Column(static () => { }, gap: 8, name: $"{name} List"));
    }
}
