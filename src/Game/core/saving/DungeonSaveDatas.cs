namespace Game;

// The names and the order of the fields are the saved form.

public sealed class DungeonSaveData
{
    public bool isUnlocked;
    public bool isBeforeDungeonUnlocked;
    public bool isCompleted;
    public int id;

    /// <summary>The state of the dungeon's invasion, itself a saved record.</summary>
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

/// <summary>
/// How far the player is in the campaign and in the expedition. Dungeons that were added to the game since then are made to fit in.
/// </summary>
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

    /// <summary>The text of what <see cref="CreateSaveData"/> has copied. It is long, and can be made beside the game.</summary>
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
        OpenTheFirst();
        UnlockDungeonIfDungeonAddedLaterToTheGameAndBeforeDungeonIsFinished();
        UnlockOfflineEarningsDungeonIfDungeonAddedLaterToTheGameAndBeforeDungeonIsFinished();
    }

    /// <summary>Only the first dungeon of the campaign and of the expedition are open.</summary>
    public void SetDefault()
    {
        foreach (var dungeon in Campaign.Concat(Expedition))
            dungeon.LoadDungeonData(false, false, false, null);
        GlobalVariables.Instance.lastEnteredDungeonId = 0;
        OpenTheFirst();
    }

    /// <summary>No win opens these two, so no save may lock them.</summary>
    static void OpenTheFirst()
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

    void UnlockDungeonIfDungeonAddedLaterToTheGameAndBeforeDungeonIsFinished() => OpenTheWayOn(Campaign);

    void UnlockOfflineEarningsDungeonIfDungeonAddedLaterToTheGameAndBeforeDungeonIsFinished() => OpenTheWayOn(Expedition);

    /// <summary>Whoever had won the last dungeon before the new ones came goes on from there.</summary>
    static void OpenTheWayOn(List<DungeonData_SO> dungeons)
    {
        if (dungeons.FindLast(dungeon => dungeon.isCompleted) is not { nextDungeons: [{ isUnlocked: false }, ..] } last)
            return;
        foreach (var next in last.nextDungeons)
            next.LoadDungeonData(true, true, false, null);
    }
}
