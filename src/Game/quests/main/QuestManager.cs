namespace Game;

/// <summary>The saved progress of all main quests.</summary>
public sealed class MainQuestDatas
{
    public List<MainQuestData> mainQuestDatas = [];
}

/// <summary>
/// Manages the main quests, which follow one another. A quest is completed by
/// winning its dungeon. When its reward is claimed, the next quest begins.
/// </summary>
public sealed class QuestManager : Component
{
    const string Key = "MainQuestDatas";

    /// <summary>All main quests, in the order in which the player gets them.</summary>
    public List<MainQuest_SO> mainQuestSOs = [];

    /// <summary>
    /// The player's progress in each quest. Records of quests that are new in the game are added at the end, and records of removed quests
    /// stay.
    /// </summary>
    public List<MainQuestData> mainQuestDatas = [];

    protected override void Created()
    {
        QuestMenuMainQuestUi.showCompleteUiThisSession = false;
        LoadMainQuestData();
    }

    protected override void Enabled()
    {
        Listen(true);
        SetMainQuestDatas();
    }

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnGetMainQuest, GetActiveMainQuest, listens);
        EventManager.Listen(ref EventManager.OnGetNextMainQuest, GetNextMainQuest, listens);
        EventManager.Listen(ref EventManager.OnIsMainQuestCompleted_GetWithDungeonId, IsMainQuestCompleted_GetWithDungeonId, listens);
        EventManager.Listen(ref EventManager.OnClaimMainQuest, ClaimMainQuest, listens);
        EventManager.Listen(ref EventManager.OnDungeonCompleted, DungeonCompleted, listens);
        EventManager.Listen(ref EventManager.OnSaveGame, SaveMainQuestData, listens);
    }

    /// <summary>Loads the player's progress. Must be called after the dungeons are loaded.</summary>
    public void Init()
    {
        LoadMainQuestData();
        SetMainQuestDatas();
        SyncCompletedDungeons();
        SetActiveMainQuest();
    }

    /// <summary>Returns the current quest, or null if there is none.</summary>
    public MainQuest? GetActiveMainQuest() => Pair(mainQuestDatas.Find(static data => data.isActive));

    /// <summary>
    /// Returns the quest after the current one, or null if the current one is the last.
    /// If there is no current quest, returns the first one.
    /// </summary>
    public MainQuest? GetNextMainQuest() => Pair(mainQuestDatas.ElementAtOrDefault(mainQuestDatas.FindIndex(static data => data.isActive) + 1));

    public bool IsMainQuestCompleted_GetWithDungeonId(int dungeonId) => RecordFor(dungeonId)?.isCompleted == true;

    public void DungeonCompleted(bool isSuccesfull, int dungeonId)
    {
        if (!isSuccesfull || RecordFor(dungeonId) is not { isCompleted: false } data)
            return;
        data.isCompleted = true;
        SaveMainQuestData(SaveType.SaveMainQuestData);
        if (data.isActive)
            EventManager.AddNotification(InGameNotificationType.QuestComplete, 1, 0);
    }

    /// <summary>
    /// Pays the reward of the current quest and begins the next one. The caller must check first that the quest is completed.
    /// </summary>
    public void ClaimMainQuest()
    {
        if (GetActiveMainQuest() is not var (quest, data))
            return;
        Pay(quest);
        AnalyticsManager.Instance.MainQuestClaimed(data.index);
        data.isClaimed = true;
        SetActiveMainQuest();
        SaveMainQuestData(SaveType.SaveMainQuestData);
        EventManager.RemoveNotification(InGameNotificationType.QuestComplete, 1, 0);
    }

    public void SaveMainQuestData(SaveType saveType)
    {
        if (saveType is not (SaveType.SaveAll or SaveType.SaveMainQuestData))
            return;
        var copies = new MainQuestDatas { mainQuestDatas = mainQuestDatas.ConvertAll(static data => data.Copy()) };
        Preferences.Set(Key, () => Json.General.Write(copies));
    }

    static void Pay(MainQuest_SO quest)
    {
        if (quest.rewardCharacter)
        {
            var hero = new CharacterCreator().CreateCharacter(quest.characterClass, quest.rarity, -1);
            var welcomed = new PackOpener().OpenCharacterPack(hero);
            TutorialModifier_GetHero.Welcome(hero);
            EventManager.OpenStoreItemClaimPanel(null, welcomed, null, null);
            EventManager.SaveGame(SaveType.SaveCharacters);
            EventManager.SaveGame(SaveType.SaveInventory);
        }
        if (quest.reward_Gem)
            Pay(CurrencyType.Diamonds, quest.gemAmount);
        if (quest.reward_Gold)
            Pay(CurrencyType.Gold, quest.GoldAmount);
        if (quest.rewardItems)
        {
            EventManager.OpenStoreItemClaimPanel(null, null, new PackOpener().OpenItemPack(quest.itemNames), null);
            EventManager.SaveGame(SaveType.SaveInventory);
        }
    }

    static void Pay(CurrencyType currency, double amount)
    {
        EventManager.IncreaseCurrency(currency, amount);
        EventManager.SaveGame(SaveType.SaveCurrencies);
        AnalyticsManager.Instance.ResourceFlow(currency, amount, "Quest", "MainQuest");
    }

    void LoadMainQuestData() => mainQuestDatas = SavedText.TryRead(Json.General, Key, Preferences.GetText(Key), out MainQuestDatas? saved)
        ? [.. (saved.mainQuestDatas ?? []).OfType<MainQuestData>()]
        : [];

    void SetMainQuestDatas()
    {
        foreach (var (place, quest) in mainQuestSOs.Index())
        {
            quest.index = place + 1;
            if (!mainQuestDatas.Exists(data => data.questId == quest.questId))
                mainQuestDatas.Add(new() { questId = quest.questId, index = quest.index });
        }
    }

    /// <summary>
    /// Updates the quests to match the dungeons that the player has won. A completed quest
    /// is opened again if its dungeon is no longer won, unless its reward was claimed.
    /// </summary>
    void SyncCompletedDungeons()
    {
        bool hasChanged = false;
        foreach (var data in mainQuestDatas)
        {
            if (data.isClaimed || Pair(data) is not var (quest, _))
                continue;
            bool isWon = GlobalVariables.Instance.allDungeons.Find(dungeon => dungeon.id == quest.dungeonId)?.isCompleted == true;
            hasChanged |= data.isCompleted != isWon;
            data.isCompleted = isWon;
        }
        if (hasChanged)
            SaveMainQuestData(SaveType.SaveMainQuestData);
    }

    void SetActiveMainQuest()
    {
        int last = mainQuestDatas.FindLastIndex(static data => data is { isCompleted: true, isClaimed: true });
        if (last >= 0)
            mainQuestDatas[last].isActive = false;
        if (last + 1 < mainQuestDatas.Count)
        {
            mainQuestDatas[last + 1].isActive = true;
        }
        else if (last >= 0)
        {
            AchievmentsManager.Instance?.CompleteAllMainQuests();
            AnalyticsManager.Instance.MainQuestCompleted();
        }
    }

    MainQuestData? RecordFor(int dungeonId) =>
        mainQuestSOs.Find(quest => quest.dungeonId == dungeonId) is { } first ? mainQuestDatas.Find(data => data.questId == first.questId) : null;

    MainQuest? Pair(MainQuestData? data) =>
        data is not null && mainQuestSOs.Find(quest => quest.questId == data.questId) is { } found ? new(found, data) : null;
}
