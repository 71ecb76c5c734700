namespace Game;

/// <summary>One tutorial.</summary>
public sealed class TutorialData_SO : DataAsset
{
    /// <summary>Saved progress counts steps, so a shipped tutorial can't change its length.</summary>
    public const int StartingSteps = 36;

    /// <summary>A <see cref="Tutorial"/>.</summary>
    public int tutorialId;

    /// <summary>In the order of playing.</summary>
    public List<Tutorial_SO> tutorialSteps = [];

    /// <summary>The one with the lowest id goes first.</summary>
    public static List<TutorialData_SO?> ByPriority => [.. Assets.All<TutorialData_SO>().OrderBy(static tutorial => tutorial.tutorialId)];

    protected override void Check() => new Rules(this)
        .Must(tutorialId != Tutorial.Starting || tutorialSteps.Count == StartingSteps,
            $"the starting tutorial needs {StartingSteps} steps: its checkpoints and waiters count on them.")
        .Must(tutorialSteps.TrueForAll(static step => Assets.All<Tutorial_SO>().Count(other => other.tutorialId == step.tutorialId) == 1),
            "give each step an id of its own: targets and rules find it by that.")
        .Must(!tutorialSteps.Exists(static step => step is { clickOnButton: true, openSkipButton: true }),
            "take the skip button from the steps that end on a target: it counts the tap without doing it.")
        .End();
}

/// <summary>A tutorial as far as this player has come in it.</summary>
public sealed class TutorialData(int tutorialId, List<Tutorial_SO> tutorialSteps)
{
    public int tutorialId = tutorialId;

    /// <summary>The place of the step that is next. When all are done, their number.</summary>
    public int currentStep;

    /// <summary>Only for a retire tutorial whose hero was freed without it.</summary>
    public bool isCompleted;

    public List<Tutorial_SO> tutorialSteps = tutorialSteps;
    public List<TutorialWaiter> tutorialWaiters = [];
    public List<TutorialModifier> tutorialModifiers = [];

    public int Count => tutorialSteps.Count;

    /// <summary>None when it is finished.</summary>
    public Tutorial_SO? Step => currentStep < Count ? tutorialSteps[currentStep] : null;
}
