namespace Game;

/// <summary>
/// A lock over a button. A chapter, a dungeon or a tutorial step opens the lock. This is checked whenever the button is shown.
/// </summary>
public sealed partial class LockedButton : Component
{
    public CustomLocalizedText requirementText;
    public SceneObject lockPanel;

    /// <summary>Cuts off the button's picture and badge, which would stick out from under the lock.</summary>
    public RectMask? trim;

    public bool unlockWithMainQuest;

    /// <summary>Number of the chapter that opens the lock.</summary>
    public int requiredStage;

    public bool unlockWithDungeonComplete;
    public int requiredDungeonId;

    /// <summary>Whether the lock opens at a step of a tutorial.</summary>
    public bool unlockWithTutorialComplete;

    /// <summary>The tutorial that opens the lock: one of the constants in <see cref="Tutorial"/>.</summary>
    public int tutorialId;

    /// <summary>The step that opens the lock: one of the constants in <see cref="Lesson.Place"/>.</summary>
    public int tutorialIndex;

    /// <summary>String table of the text on the lock.</summary>
    public LocalizationTable customTable = LocalizationTable.UI;

    /// <summary>Key of the text on the lock. If empty, the lock names the chapter that opens it.</summary>
    public string customKey = "";

    public bool IsLocked { get; private set; }

    // From chapter 2 on, the questId of a main quest is the number of its chapter plus 1.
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
