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

    internal MainQuestData Copy() => (MainQuestData)MemberwiseClone();
}

/// <summary>A main quest with the live record of its progress.</summary>
public sealed record MainQuest(MainQuest_SO questSo, MainQuestData mainQuestData)
{
    /// <summary>Says what is to be done, behind a mark that tells whether it is.</summary>
    /// <param name="gap">Between the mark and the words.</param>
    public void Explain(CustomLocalizedText text, string gap) => text.Apply(LocalizationTable.ContractsAndQuests, questSo.GetQuestExplanationKey(),
        ("XX", Contract_Data_Base.GetProgressText(mainQuestData.isCompleted ? 1 : 0, 1, isActive: true)),
        ("YY", (mainQuestData.isCompleted ? "<sprite=18>" : "<sprite=17>") + gap));
}
