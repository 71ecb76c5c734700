namespace Game;

/// <summary>The lock over an entry that opens with a chapter, a dungeon or a lesson. It is judged whenever the entry is shown.</summary>
public sealed partial class LockedButton : Component
{
    public CustomLocalizedText requirementText;
    public SceneObject lockPanel;

    /// <summary>Keeps the entry's picture and badge from looking out from under the lock.</summary>
    public RectMask? trim;

    public bool unlockWithMainQuest;

    /// <summary>A chapter. The questId of its quest is one larger, so the entry is open once the main quest's id is past this number.</summary>
    public int requiredStage;

    public bool unlockWithDungeonComplete;
    public int requiredDungeonId;

    /// <summary>Open from one lesson of a tutorial on: a <see cref="Tutorial"/>, and a <see cref="Lesson.Place"/> in it.</summary>
    public bool unlockWithTutorialComplete;
    public int tutorialId, tutorialIndex;

    /// <summary>Without a key the lock names the chapter.</summary>
    public LocalizationTable customTable = LocalizationTable.UI;
    public string customKey = "";

    public bool IsLocked { get; private set; }

    bool IsPastQuest => EventManager.GetMainQuest() is not { } quest || quest.mainQuestData.questId > requiredStage;

    bool IsPastDungeon => GlobalVariables.Instance.allDungeons.Exists(dungeon => dungeon.id == requiredDungeonId && dungeon.isCompleted);

    bool IsPastLesson => EventManager.IsTutorialCompleted(tutorialId)
        || EventManager.GetCurrentTutorialId() == tutorialId && EventManager.GetCurrentTutorialStep()?.index >= tutorialIndex;

    protected override void Enabled()
    {
        IsLocked = !(unlockWithMainQuest && IsPastQuest
            || unlockWithDungeonComplete && IsPastDungeon
            || unlockWithTutorialComplete && IsPastLesson);
        lockPanel.SetActive(IsLocked);
        trim?.IsEnabled = IsLocked;
        if (!IsLocked)
            return;
        if (customKey != "")
            requirementText.Apply(customTable, customKey);
        else
            requirementText.Apply(LocalizationTable.UI, "ReachChapterToUnlock",
                ("ChapterNum", requiredStage.ToString().ConvertToRomanNumeral()));
    }
}
