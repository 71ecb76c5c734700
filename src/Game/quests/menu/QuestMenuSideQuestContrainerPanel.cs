/*
 * Shows the active side quest with its texts, its reward and a button to its dungeon. Build
 * creates the card hidden, and QuestMenuPanel.Init activates it only if a side quest is active.
 * Enabled then reads the quest anew from EventManager and fills the card.
 */
namespace Game;

/// <summary>The card of the active side quest.</summary>
public sealed class QuestMenuSideQuestContrainerPanel : QuestCard
{
    public CustomLocalizedText questName, questExplanation;
    /// <summary>
    /// Set each time the card is enabled, and null if no quest is active. OnClickGoToMap relies on
    /// it being set.
    /// </summary>
    public SideQuestSO? sideQuestSO;

    public static QuestMenuSideQuestContrainerPanel Build(Ui ui) => ui.Section<QuestMenuSideQuestContrainerPanel>("Side Quest", card =>
    {
        ui.Localized(Text.Label.Of(Theme.Experience.Lighter(.3f)), "SideQuest", Anchor.MiddleLeft);
        card.questName = ui.Localized(Text.Heading, alignment: Anchor.MiddleLeft);
        card.questExplanation = ui.Localized(Text.Sentence, alignment: Anchor.UpperLeft);
        // The player receives the reward in the dungeon, so there is nothing to claim here.
        card.BuildFoot(ui, card.OnClickGoToMap, static () => { });
    }, Pieces.PanelOf(Theme.Panel, Theme.Experience), hidden: true);

    public void OnClickGoToMap() => QuestMenuPanel.GoToMap(this, sideQuestSO!.dungeonID);

    protected override void Enabled()
    {
        sideQuestSO = EventManager.GetActiveSideQuestSO();
        if (sideQuestSO is not { } quest)
        {
            CustomDebug.LogError("No active side quest found when enabling QuestMenuSideQuestContrainerPanel.");
            return;
        }
        questName.Apply(LocalizationTable.ContractsAndQuests, quest.titleKey);
        questExplanation.Apply(LocalizationTable.ContractsAndQuests, quest.explanationKey);
        // Chest, Item and other currencies match neither branch, so no Show method is called for
        // them.
        if (quest.rewardType == SideQuestRewardType.Hero)
            ShowHero(quest.heroClass, quest.heroRarity);
        else if (quest is { rewardType: SideQuestRewardType.Currency, currencyType: CurrencyType.Gold or CurrencyType.Diamonds })
            ShowMoney(quest.currencyType, quest.rewardAmount);
        // SideQuestManager looks up the quest by the id in this data, so the data exists once a
        // quest was found by its id.
        bool isCompleted = EventManager.GetActiveSideQuestData()!.isCompleted;
        // Without a specific dungeon, dungeonID isn't a destination, so the button is hidden even
        // while the quest is open.
        goToMapBtn.Object.SetActive(quest.requiresSpecificDungeon && !isCompleted);
        claimBtn.Object.SetActive(isCompleted);
    }
}
