namespace Game;

/// <summary>The card of the current main quest.</summary>
public sealed partial class QuestMenuMainQuestUi : QuestCard
{
    /// <summary>
    /// Whether to show the panel for the end of all main quests. Becomes true when the last reward is claimed. This isn't saved.
    /// </summary>
    public static bool showCompleteUiThisSession;

    public CustomLocalizedText headerText, explanationText;
    public Label questIndexText;

    /// <summary>Landscape of the quest's dungeon.</summary>
    public Image vista;

    /// <summary>Background behind the landscape, in a colour that depends on the biome.</summary>
    public Image sky;
    public Rays glow;
    public AddressableImage boss;
    public SceneObject mainQuestCompleteUi, mainQuestParentToDisableOnRestart;
    public MainQuest? mainQuest;

    protected override void Enabled() => Fill();

    public void OnClickClaim()
    {
        if (mainQuest?.questSo is not { } claimed)
            return;
        EventManager.ClaimMainQuest();
        showCompleteUiThisSession = EventManager.GetMainQuest() is null;
        if (claimed.reward_Gold)
            EventManager.PlayClaimCurrencyParticle(rewardImg.Transform, CurrencyType.Gold);
        if (claimed.reward_Gem)
            EventManager.PlayClaimCurrencyParticle(rewardImg.Transform, CurrencyType.Diamonds);
        Fill();
    }

    public void OnClickGoToMap() => QuestMenuPanel.GoToMap(this, mainQuest!.questSo.dungeonId);

    void Fill()
    {
        mainQuest = EventManager.GetMainQuest();
        mainQuestCompleteUi.SetActive(mainQuest is null && showCompleteUiThisSession);
        if (mainQuest is not var (quest, data))
        {
            (showCompleteUiThisSession ? Object : mainQuestParentToDisableOnRestart).SetActive(false);
            return;
        }
        headerText.Apply(LocalizationTable.ContractsAndQuests, quest.GetQuestNameKey());
        mainQuest.Explain(explanationText, gap: " ");
        questIndexText.Text = $"{quest.index}";
        ShowPlace(GlobalVariables.Instance.allDungeons.Find(dungeon => dungeon.id == quest.dungeonId)!);
        if (quest.rewardCharacter)
            ShowHero(quest.characterClass, quest.rarity);
        else if (quest.reward_Gem)
            ShowMoney(CurrencyType.Diamonds, quest.gemAmount);
        else if (quest.reward_Gold)
            ShowMoney(CurrencyType.Gold, quest.GoldAmount);
        else if (quest.rewardItems)
            ShowItem(Assets.Get<ItemDefinition>(quest.itemNames[0]));
        goToMapBtn.Object.SetActive(!data.isCompleted && QuestMenuPanel.MayLeadToTheMap);
        claimBtn.Object.SetActive(data.isCompleted);
    }
}
