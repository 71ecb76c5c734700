namespace Game;

/// <summary>A tutorial, as the content defines it.</summary>
public sealed class TutorialData_SO : DataAsset
{
    /// <summary>Number of steps in the starting tutorial. Must not change, because saved games contain the index of a step.</summary>
    public const int StartingSteps = 36;

    /// <summary>Id of the tutorial, from <see cref="Tutorial"/>.</summary>
    public int tutorialId;

    /// <summary>The steps, in the order in which they are played.</summary>
    public List<Tutorial_SO> tutorialSteps = [];

    /// <summary>All tutorials. The tutorial with the lowest id comes first and has priority.</summary>
    public static List<TutorialData_SO?> ByPriority => [.. Assets.All<TutorialData_SO>().OrderBy(static tutorial => tutorial.tutorialId)];

    protected override void Check() => new Rules(this)
        .Must(tutorialId != Tutorial.Starting || tutorialSteps.Count == StartingSteps,
            $"the starting tutorial needs {StartingSteps} steps, because the code finds some of them by their position.")
        .Must(tutorialSteps.TrueForAll(static step => Assets.All<Tutorial_SO>().Count(other => other.tutorialId == step.tutorialId) == 1),
            "each step needs a tutorialId of its own, because the code finds it by this id.")
        .Must(!tutorialSteps.Exists(static step => step is { clickOnButton: true, openSkipButton: true }),
            "a step with clickOnButton can't have a skip button, because skipping wouldn't press the target.")
        .End();
}

/// <summary>A tutorial with the player's progress in it.</summary>
public sealed class TutorialData(int tutorialId, List<Tutorial_SO> tutorialSteps)
{
    public int tutorialId = tutorialId;

    /// <summary>Index of the current step. Equal to the number of steps when all of them are done.</summary>
    public int currentStep;

    /// <summary>
    /// Whether the retire tutorial counts as done because the hero was freed without it. Currently without effect.
    /// </summary>
    public bool isCompleted;

    public List<Tutorial_SO> tutorialSteps = tutorialSteps;
    public List<TutorialWaiter> tutorialWaiters = [];
    public List<TutorialModifier> tutorialModifiers = [];

    public int Count => tutorialSteps.Count;

    /// <summary>The current step, or null if the tutorial is finished.</summary>
    public Tutorial_SO? Step => currentStep < Count ? tutorialSteps[currentStep] : null;
}
