namespace Game;

/// <summary>The saved side quests. If no quest is active, <see cref="activeQuestData"/> is saved with an empty id.</summary>
public sealed class SideQuestManagerSaveData
{
    public SideQuestData? activeQuestData;
    public List<SideQuestData> questHistory = [];
}

/// <summary>Starts side quests and counts their progress. Only one can be active at a time.</summary>
public sealed class SideQuestManager : Component
{
    /// <summary>Id of the side quest to rescue a hero, the only one that starts automatically.</summary>
    public const string Rescue = "SideQuest_SaveHeroForRetireTutorial";

    /// <summary>Id of the dungeon that the player must win before the rescue quest starts.</summary>
    public const int RescueAfter = 9;

    const string Key = "SideQuestManagerSaveData";

    public List<SideQuestSO> questDatabaseList = [];
    public SideQuestData? activeQuestData;
    public List<SideQuestData> questHistory = [];

    readonly OrderedDictionary<string, SideQuestSO> questDictionary = [];

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnGetActiveSideQuestSO, GetActiveSideQuestSO, listens);
        EventManager.Listen(ref EventManager.OnGetActiveSideQuestData, GetActiveSideQuestData, listens);
        EventManager.Listen(ref EventManager.OnGetSideQuestSO, GetSideQuestSO, listens);
        EventManager.Listen(ref EventManager.OnIsSideQuestCompletedBefore, IsQuestCompletedBefore, listens);
        EventManager.Listen(ref EventManager.OnAddProgressToSideQuest, AddProgress, listens);
        EventManager.Listen(ref EventManager.OnDungeonCompleted, DungeonCompleted, listens);
    }

    /// <summary>Loads the player's progress. Must be called after the dungeons are loaded.</summary>
    public void Init()
    {
        InitializeDatabase();
        Load();
        CheckIfShouldActivateSideQuest();
    }

    public SideQuestSO? GetActiveSideQuestSO() => GetSideQuestSO(activeQuestData?.questID);

    public SideQuestData? GetActiveSideQuestData() => activeQuestData;

    public SideQuestSO? GetSideQuestSO(string? questID) => questDictionary.GetValueOrDefault(questID ?? "");

    public bool IsQuestCompletedBefore(string questID) => questHistory.Exists(quest => quest.questID == questID && quest.isClaimed);

    /// <summary>Called when a run was won or lost.</summary>
    public void DungeonCompleted(bool isSuccesfull, int dungeonId) => CheckIfShouldActivateSideQuest();

    public void CheckIfShouldActivateSideQuest()
    {
        Trace("CheckIfShouldActivateSideQuest called. activeQuestData=" + (activeQuestData?.questID ?? "null"));
        if (activeQuestData is not null)
        {
            Trace("Skipping activation — quest already active: " + activeQuestData.questID);
            return;
        }
        foreach (string id in questDictionary.Keys)
        {
            bool isDone = IsQuestCompletedBefore(id);
            Trace($"Checking quest '{id}' — completedBefore={isDone}");
            if (isDone || id != Rescue)
                continue;
            if (EventManager.GetCurrentTutorialId() != Tutorial.None)
                return;
            var dungeon = GlobalVariables.Instance.allDungeons.Find(static dungeon => dungeon.id == RescueAfter);
            bool isDue = dungeon?.isCompleted == true;
            Trace($"'{id}' — dungeon9 found={dungeon is not null}, IsCompleted={isDue}");
            Trace(isDue ? $"Condition met — starting quest '{id}'" : $"Condition NOT met — quest '{id}' will not start");
            if (isDue)
                StartQuest(id);
        }
    }

    public void StartQuest(string questID)
    {
        if (activeQuestData is not null)
        {
            CustomDebug.LogWarning("A quest is already active. Complete or abandon it first.");
            return;
        }
        if (GetSideQuestSO(questID) is not { } quest)
        {
            CustomDebug.LogError($"Quest {questID} not found in database.");
            return;
        }
        Trace("Starting quest " + questID);
        activeQuestData = new() { questID = questID };
        EventManager.SideQuestStarted(quest);
        Save();
    }

    public void AddProgress(string questID, int contributionAmount)
    {
        if (activeQuestData is not { isCompleted: false } held || held.questID != questID || GetSideQuestSO(questID) is not { } quest)
            return;
        held.currentProgress += contributionAmount;
        EventManager.SideQuestProgressed(quest, held.currentProgress, quest.targetProgress);
        Save();
        if (held.currentProgress >= quest.targetProgress)
            CompleteQuest(held, quest);
    }

    /// <summary>Completes the quest and marks its reward as claimed, because the player has already received it in the dungeon.</summary>
    void CompleteQuest(SideQuestData held, SideQuestSO quest)
    {
        (held.isCompleted, held.currentProgress, held.isClaimed) = (true, quest.targetProgress, true);
        EventManager.SideQuestCompleted(quest);
        EventManager.SideQuestRewardClaimed(quest);
        questHistory.Add(held);
        activeQuestData = null;
        Save();
    }

    void InitializeDatabase()
    {
        questDictionary.Clear();
        foreach (var quest in questDatabaseList)
        {
            if (!questDictionary.TryAdd(quest.questID, quest))
                CustomDebug.LogWarning("Duplicate Quest ID found: " + quest.questID);
        }
    }

    /// <summary>Loads the side quests. Replaces all current ones, which may belong to another saved game.</summary>
    void Load()
    {
        var saved = SavedText.TryRead(Json.Records, Key, Preferences.GetText(Key), out SideQuestManagerSaveData? read) ? read : new();
        (activeQuestData, questHistory) = (saved.activeQuestData, [.. saved.questHistory.OfType<SideQuestData>()]);
    }

    void Save() => Preferences.Set(Key,
        Json.Records.Write(new SideQuestManagerSaveData { activeQuestData = activeQuestData, questHistory = questHistory }));

    static void Trace(string text) => CustomDebug.Log("[SideQuestManager] " + text);
}
