namespace Game;

/// <summary>How far a main quest is. Saved.</summary>
public sealed class MainQuestData
{
    public int questId;

    /// <summary>Place in the line, from 1.</summary>
    public int index;
    public bool isCompleted;
    public bool isClaimed;

    /// <summary>This is the current quest.</summary>
    public bool isActive;
}

/// <summary>A main quest with the live record of its progress.</summary>
public sealed record MainQuest(MainQuest_SO questSo, MainQuestData mainQuestData);
