namespace Game;

// These fields are the saved format: never rename or reorder them.

public sealed class DungeonSaveData
{
    public bool isUnlocked;
    public bool isBeforeDungeonUnlocked;
    public bool isCompleted;
    public int id;

    /// <summary>The state of the dungeon's invasion as JSON.</summary>
    public string dungeonInvasionSaveDataJson = "";

    DungeonInvasionSaveData? _invasion;

    public void CreateSaveData(DungeonData_SO dungeonData)
    {
        isUnlocked = dungeonData.isUnlocked;
        isBeforeDungeonUnlocked = dungeonData.isBeforeDungeonUnlocked;
        isCompleted = dungeonData.isCompleted;
        id = dungeonData.id;
        _invasion = dungeonData.InvasionModeData.CreateSaveData();
    }

    internal void WriteInvasion() => dungeonInvasionSaveDataJson = Json.Records.Write(_invasion);
}

/// <summary>The saved progress in the campaign and the expedition.</summary>
public sealed class DungeonSaveDatas
{
    internal const string Key = "dungeonSaveDatas";

    public List<DungeonSaveData> dungeonSaveDatas = [];
    public List<DungeonSaveData> offlineEarningsDungeonsSaveDatas = [];

    static List<DungeonData_SO> Campaign => GlobalVariables.Instance.allDungeons;

    static List<DungeonData_SO> Expedition => OfflineEarningsManager.Instance.dungeons.ConvertAll(step => step.dungeonSO);

    public void CreateSaveData()
    {
        dungeonSaveDatas = Campaign.ConvertAll(Describe);
        offlineEarningsDungeonsSaveDatas = Expedition.ConvertAll(Describe);

        static DungeonSaveData Describe(DungeonData_SO dungeon)
        {
            var data = new DungeonSaveData();
            data.CreateSaveData(dungeon);
            return data;
        }
    }

    /// <summary>
    /// Converts the saved data to JSON. This takes a while, but may run on another thread, because <see cref="CreateSaveData"/> has copied
    /// everything that is needed.
    /// </summary>
    public string ToJson()
    {
        foreach (var data in dungeonSaveDatas.Concat(offlineEarningsDungeonsSaveDatas))
            data.WriteInvasion();
        return Json.Records.Write(this);
    }

    public void LoadData(string json)
    {
        if (!SavedText.TryRead(Json.Records, Key, json, out DungeonSaveDatas? saved))
        {
            SetDefault();
            return;
        }
        (dungeonSaveDatas, offlineEarningsDungeonsSaveDatas) = (saved.dungeonSaveDatas, saved.offlineEarningsDungeonsSaveDatas);
        Apply(dungeonSaveDatas, Campaign, json, data => data.dungeonInvasionSaveDataJson);
        Apply(offlineEarningsDungeonsSaveDatas, Expedition, json, _ => null);
        ResetDungeonsNotFoundInSaveDataToDefault();
        UnlockFirstDungeons();
        UnlockDungeonIfDungeonAddedLaterToTheGameAndBeforeDungeonIsFinished();
        UnlockOfflineEarningsDungeonIfDungeonAddedLaterToTheGameAndBeforeDungeonIsFinished();
    }

    /// <summary>
    /// Resets the progress in all dungeons. Only the first dungeon of the campaign and the first of the expedition are unlocked.
    /// </summary>
    public void SetDefault()
    {
        foreach (var dungeon in Campaign.Concat(Expedition))
            dungeon.LoadDungeonData(false, false, false, null);
        GlobalVariables.Instance.lastEnteredDungeonId = 0;
        UnlockFirstDungeons();
    }

    /// <summary>
    /// Unlocks the first dungeon of the campaign and of the expedition, even if they are locked in the save, because no victory would
    /// unlock them.
    /// </summary>
    static void UnlockFirstDungeons()
    {
        foreach (var first in Campaign.Take(1).Concat(Expedition.Take(1)))
        {
            first.UnlockDungeon();
            first.isBeforeDungeonUnlocked = true;
        }
    }

    static void Apply(List<DungeonSaveData> saved, List<DungeonData_SO> dungeons, string json, Func<DungeonSaveData, string?> invasion) =>
        SavedText.TakeEach(Key, json, saved, data =>
        {
            if (dungeons.Find(dungeon => dungeon.id == data.id) is { } dungeon)
                dungeon.LoadDungeonData(data.isUnlocked, data.isBeforeDungeonUnlocked, data.isCompleted, invasion(data));
            else
                SavedText.Skip(Key, json, $"the dungeon {data.id}, which is not in the game");
        });

    void ResetDungeonsNotFoundInSaveDataToDefault()
    {
        var campaign = dungeonSaveDatas.Select(data => data?.id).ToHashSet();
        var all = offlineEarningsDungeonsSaveDatas.Select(data => data?.id).Concat(campaign).ToHashSet();
        foreach (var dungeon in Campaign.Where(dungeon => !campaign.Contains(dungeon.id)))
            dungeon.LoadDungeonData(false, false, false, null);
        foreach (var dungeon in Expedition.Where(dungeon => !all.Contains(dungeon.id)))
            dungeon.LoadDungeonData(false, false, false, null);
    }

    void UnlockDungeonIfDungeonAddedLaterToTheGameAndBeforeDungeonIsFinished() => UnlockNextDungeons(Campaign);

    void UnlockOfflineEarningsDungeonIfDungeonAddedLaterToTheGameAndBeforeDungeonIsFinished() => UnlockNextDungeons(Expedition);

    /// <summary>
    /// Unlocks the dungeons after the last completed one. If they were added to the game after the player's victory, they are still locked.
    /// </summary>
    static void UnlockNextDungeons(List<DungeonData_SO> dungeons)
    {
        if (dungeons.FindLast(dungeon => dungeon.isCompleted) is not { nextDungeons: [{ isUnlocked: false }, ..] } last)
            return;
        foreach (var next in last.nextDungeons)
            next.LoadDungeonData(true, true, false, null);
    }
}
