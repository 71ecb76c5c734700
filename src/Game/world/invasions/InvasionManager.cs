namespace Game;

/// <summary>The last dungeon of an island. Winning it completes the island.</summary>
public struct IslandUnlockDungeon
{
    public int islandIndex;
    public int dungeonId;

    public static List<IslandUnlockDungeon> LastOfEachIsland() => GameConstants.Instance.islandNames.ConvertAll(island => new IslandUnlockDungeon
    {
        islandIndex = island.islandIndex,
        dungeonId = GlobalVariables.Instance.allDungeons.FindLast(dungeon => dungeon.islandIndex == island.islandIndex)!.id,
    });
}

/// <summary>Manages the invasions of completed islands. Also keeps the world tier and the contents of the mines.</summary>
public sealed partial class InvasionManager : Component
{
    internal const string Key = "InvasionGeneralSaveData";

    public InvasionGeneralData invasionGeneralData = new();
    public List<IslandUnlockDungeon> islandUnlockDungeons = [];

    /// <summary>Whether the player's state has been loaded. Until then, nothing is saved.</summary>
    bool inited;

    static List<DungeonData_SO> Campaign => GlobalVariables.Instance.allDungeons;

    /// <summary>Creates empty records, because other managers ask about islands before this one has loaded the player's state.</summary>
    protected override void Created() => invasionGeneralData.CreateAllIslandDatas();

    protected override void Paused(bool paused)
    {
        if (paused)
            StopAllRoutines();
    }

    public void Init()
    {
        StopAllRoutines();
        Load();
        ClearInvasionsAtStart();
        StartRoutine(CheckIslands());
        inited = true;

        // After another save was restored, the server's time is already known, so its event doesn't come again.
        if (ServerTimeManager.Instance.IsKnown)
            TimeFetched();
    }

    /// <summary>Forgets the player's state until the next <see cref="Init"/>. Called when another save replaces the current one.</summary>
    internal void Forget()
    {
        inited = false;
        invasionGeneralData = new();
        invasionGeneralData.CreateAllIslandDatas();
    }

    public bool IsIslandComplete(int islandIndex) =>
        islandUnlockDungeons.Exists(entry => entry.islandIndex == islandIndex && Find(entry.dungeonId)?.isCompleted == true);

    /// <summary>
    /// Whether the hero works in a mine according to the saved game. For code that runs before this manager has loaded its state.
    /// </summary>
    internal static bool IsSavedInMine(Character_Data hero) =>
        Json.General.TryRead(Preferences.GetText(Key), out InvasionGeneralSaveData? saved)
        && saved.islandDatas?.Exists(island => island?.mineAssignedCharacterIds?.Contains(hero.characterId) == true) == true;

    void Load()
    {
        string text = EventManager.Load(Key);
        CustomDebug.Log("load : " + text);
        invasionGeneralData = new();
        invasionGeneralData.Load(SavedText.TryRead(Json.General, Key, text, out InvasionGeneralSaveData? saved) ? saved : null);
        if (!IsTierUnlocked(invasionGeneralData.tier))
            invasionGeneralData.tier = 1;
        foreach (int islandIndex in Campaign.Select(static dungeon => dungeon.islandIndex).Distinct())
            CheckIfIslandInvasionCleared(islandIndex);
    }

    void Save(SaveType saveType)
    {
        if (!inited || saveType is not (SaveType.SaveInvasion or SaveType.SaveAll))
            return;
        var record = invasionGeneralData.CreateSaveData();
        Preferences.Set(Key, () =>
        {
            string text = Json.General.Write(record);
            CustomDebug.Log("save : " + text);
            return text;
        });
    }

    /// <summary>Unlocks the invasions of islands that were completed before the game had invasions.</summary>
    IEnumerator<Wait> CheckIslands()
    {
        yield return Wait.Seconds(1);
        foreach (var entry in islandUnlockDungeons)
        {
            UnlockIslandIfCompleted(entry.islandIndex);
            CheckIfIslandClearedForTheFirstTimeInTier(entry.islandIndex);
        }
    }

    /// <summary>Updates the state of the dungeon's island after a victory.</summary>
    void DungeonCompleted(bool isSuccesfull, int dungeonId)
    {
        if (!isSuccesfull || Find(dungeonId) is not { } dungeon)
            return;
        UnlockIslandIfCompleted(dungeon.islandIndex);
        CheckIfIslandInvasionCleared(dungeon.islandIndex);
        CheckIfIslandClearedForTheFirstTimeInTier(dungeon.islandIndex);
    }

    void UnlockIslandIfCompleted(int islandIndex)
    {
        if (!invasionGeneralData.IsIslandUnlocked(islandIndex) && IsIslandComplete(islandIndex))
            IslandCompleted(islandIndex);
    }

    void IslandCompleted(int islandIndex)
    {
        CustomDebug.Log("Island Completed: " + islandIndex);
        invasionGeneralData.UnlockIsland(islandIndex);
        foreach (var dungeon in Campaign.Where(dungeon => IsIslandComplete(dungeon.islandIndex)))
            dungeon.InvasionModeData.ActivateInvasionMode();
        if (!invasionGeneralData.IsInvaded(islandIndex))
            InvadeRandomDungeon(islandIndex, forceInvade: false);
        if (islandIndex == 0)
        {
            StopAllRoutines();
            StartTimer();
        }
        foreach (var dungeon in DungeonsOf(islandIndex))
            dungeon.UnlockDungeon();
        Save(SaveType.SaveInvasion);
        EventManager.SaveGame(SaveType.SaveAll);
    }

    void CheckIfIslandInvasionCleared(int islandIndex)
    {
        var dungeons = DungeonsOf(islandIndex).Select(static dungeon => dungeon.InvasionModeData).ToList();
        invasionGeneralData.SetCurrentHighestClearedTier(islandIndex, dungeons.Min(static data => data.lastCompletedTier));
        if (invasionGeneralData.IsInvaded(islandIndex) && !dungeons.Exists(static data => data.IsInvadedInCurrentTier))
            invasionGeneralData.IslandInvasionCleared(islandIndex);
    }

    void CheckIfIslandClearedForTheFirstTimeInTier(int islandIndex)
    {
        int lowest = DungeonsOf(islandIndex).Min(static dungeon => dungeon.InvasionModeData.highestCompletedTier);
        if (invasionGeneralData.GetHighestClearedTier(islandIndex) < invasionGeneralData.tier)
            invasionGeneralData.SetHighestClearedTier(islandIndex, lowest);
    }

    static DungeonData_SO? Find(int dungeonId) => Campaign.Find(dungeon => dungeon.id == dungeonId);

    static IEnumerable<DungeonData_SO> DungeonsOf(int islandIndex) => Campaign.Where(dungeon => dungeon.islandIndex == islandIndex);
}
