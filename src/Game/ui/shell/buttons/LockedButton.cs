namespace Game;

/// <summary>
/// A lock over a button that opens with a chapter, a dungeon or a tutorial step. The condition is checked whenever the button is shown.
/// </summary>
public sealed partial class LockedButton : Component
{
    public CustomLocalizedText requirementText;
    public SceneObject lockPanel;

    /// <summary>Cuts off the button's picture and badge, which would stick out from under the lock.</summary>
    public RectMask? trim;

    public bool unlockWithMainQuest;

    /// <summary>
    /// Number of the chapter that opens the lock. Compared with the questId of the current main quest, which is the number of its chapter
    /// plus 1.
    /// </summary>
    public int requiredStage;

    public bool unlockWithDungeonComplete;
    public int requiredDungeonId;

    /// <summary>
    /// Whether the lock opens at a step of a tutorial. <c>tutorialId</c> is one of <see cref="Tutorial"/>, <c>tutorialIndex</c> one of
    /// <see cref="Lesson.Place"/>.
    /// </summary>
    public bool unlockWithTutorialComplete;
    public int tutorialId, tutorialIndex;

    /// <summary>The text on the lock. Without a key, the lock names the chapter that opens it.</summary>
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
