namespace Game;

partial class DungeonData_SO
{
    /// <summary>
    /// Returns the dungeons that this one unlocks, followed by the dungeons that unlock this one. The list can contain a dungeon twice.
    /// </summary>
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

    /// <summary>Marks the dungeon as won and unlocks the next ones.</summary>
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

    /// <summary>Restores saved progress. The JSON holds the state of the dungeon's invasion; null if there is none.</summary>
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
