namespace Game;

/// <summary>The player's progress in a side quest, as it is saved.</summary>
public sealed class SideQuestData
{
    public string questID;
    public bool isCompleted;
    public bool isClaimed;
    public int currentProgress;
}
