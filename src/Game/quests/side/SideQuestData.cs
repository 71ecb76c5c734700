namespace Game;

/// <summary>How far a side quest is. Saved.</summary>
public sealed class SideQuestData
{
    public string questID;
    public bool isCompleted;
    public bool isClaimed;
    public int currentProgress;
}
