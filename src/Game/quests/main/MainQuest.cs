namespace Game;

/// <summary>The player's progress in a main quest, as it is saved.</summary>
public sealed class MainQuestData
{
    public int questId;

    /// <summary>Number of the quest in the campaign, starting at 1.</summary>
    public int index;
    public bool isCompleted;
    public bool isClaimed;

    /// <summary>Whether this is the current quest.</summary>
    public bool isActive;

    internal MainQuestData Copy() => (MainQuestData)MemberwiseClone();
}

/// <summary>A main quest and the player's progress in it.</summary>
public sealed record MainQuest(MainQuest_SO questSo, MainQuestData mainQuestData)
{
    /// <summary>Shows what the player has to do, with an icon in front that says whether it is done.</summary>
    /// <param name="gap">Text between the icon and the explanation.</param>
    public void Explain(CustomLocalizedText text, string gap) => text.Apply(LocalizationTable.ContractsAndQuests, questSo.GetQuestExplanationKey(),
        ("XX", Contract_Data_Base.GetProgressText(mainQuestData.isCompleted ? 1 : 0, 1, isActive: true)),
        ("YY", (mainQuestData.isCompleted ? "<sprite=18>" : "<sprite=17>") + gap));
}
