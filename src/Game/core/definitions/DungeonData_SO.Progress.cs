namespace Game;

partial class DungeonData_SO
{
    /// <summary>The dungeons that this one leads to, then those that lead here. One may be both, and is listed twice.</summary>
    public List<DungeonData_SO> GetNeighboringDungeons() =>
        [.. nextDungeons, .. GlobalVariables.Instance.allDungeons.Where(other => other.nextDungeons.Contains(this))];

    public void UnlockDungeon()
    {
        isUnlocked = true;
        foreach (var next in nextDungeons)
        {
            if (next.Exists())
                next.isBeforeDungeonUnlocked = true;
        }
    }

    /// <summary>A run was won.</summary>
    public void DungeonCompleted()
    {
        isCompleted = true;
        invasionModeData?.DungeonCompleted();
        foreach (var next in nextDungeons)
        {
            if (next.Exists())
                next.UnlockDungeon();
        }
    }

    /// <summary>Takes over saved progress. The text holds the state of the invasion, if there is any.</summary>
    public void LoadDungeonData(bool isUnlocked, bool isBeforeDungeonUnlocked, bool isCompleted, string? dungeonInvasionDataJson)
    {
        if (isUnlocked)
            UnlockDungeon();
        else
            this.isUnlocked = false;
        this.isBeforeDungeonUnlocked = isBeforeDungeonUnlocked;
        this.isCompleted = isCompleted;

        invasionModeData = new(this);
        invasionModeData.SetDefaults();
        if (Json.General.TryRead(dungeonInvasionDataJson, out DungeonInvasionSaveData? saved))
            invasionModeData.Load(saved);
    }
}
