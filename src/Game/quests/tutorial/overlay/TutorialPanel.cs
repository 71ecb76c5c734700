namespace Game;

/// <summary>The target of a step: a button, a toggle, or an object in the world that can be selected.</summary>
public sealed record RequiredButtonAndTutorialId(SceneObject button, int tutorialId);

public sealed record ObjectsToDisableWithTutorial(int tutorialId, List<SceneObject> objects);

/// <summary>
/// Shows a step over any open screen: the guide, his text, and a hand that points at the step's target. The panel's object is always
/// active; only its canvas is switched on and off.
/// </summary>
public sealed partial class TutorialPanel : Component
{
    public const string ObjectName = "Tutorial Panel";

    /// <summary>Longest time for which taps are blocked between two steps, in game seconds.</summary>
    const float LongestHold = 4;

    /// <summary>A speech box for each <see cref="TutorialPanelType"/>, in the same order.</summary>
    public List<TutorialContainerUi> tutorialContainers = [];

    public TutorialHand hand;
    public SceneObject renderTextureCam;
    public TutorialObjectsController tutorialObjectsController;
    public TouchTutorialController touchController;
    public AudioSource audioSource;

    /// <summary>Blocks all taps while the next step is about to appear.</summary>
    public SceneObject blocker;

    /// <summary>Targets of the steps. Some are set when the scene is built, others while the game runs.</summary>
    public List<RequiredButtonAndTutorialId> requiredButtonAndTutorialIds = [];

    public List<ObjectsToDisableWithTutorial> objectsToDisableWithTutorial = [];

    /// <summary>The visible step, or null if there is none.</summary>
    public Tutorial_SO? tutorialStep;

    public int clickCount;

    Routine? _hold;

    /// <summary>The panel of the current scene, or null if the scene has none.</summary>
    public static TutorialPanel? Current => SceneObject.FindWithTag("MainCanvas")?.Transform.Find(ObjectName)?.Object.Get<TutorialPanel>();

    /// <summary>The visible speech box, or null.</summary>
    public TutorialContainerUi? Container => tutorialContainers.Find(static container => container.Object.ActiveSelf);

    /// <summary>Pixel that the player should tap: where the hand points, or else on the text. Null while there is nothing to tap.</summary>
    public Vector2? WantedTap =>
        hand.isEnabled ? hand.Pixel : Target is null && Container is { } speech ? TutorialScene.PixelOf(speech.box.Object) : null;

    protected override void Enabled() => EventManager.OnActivateTutorialStep += Set;

    protected override void Disabled()
    {
        EventManager.OnActivateTutorialStep -= Set;
        if (tutorialStep is { } step)
            Scenes.Find<TutorialManager>()?.WaitAnew(step);
    }

    public void SetRequiredButton(SceneObject button, int tutorialId) => requiredButtonAndTutorialIds.Add(new(button, tutorialId));

    public void Set(Tutorial_SO tutorialStep)
    {
        Close();
        (this.tutorialStep, clickCount) = (tutorialStep, 0);
        Get<Canvas>()!.IsEnabled = true;
        if (tutorialStep.clickOnButton)
            SetButton(tutorialStep);
        DeactivateObjectsForTutorial(tutorialStep, true);
        SetContainer(tutorialStep);
        if (tutorialStep.tutorialAudioClip is { } clip)
        {
            audioSource.Clip = clip;
            audioSource.Play();
        }
        if (GlobalVariables.Instance.gameState is GameState.InGameScene or GameState.LoadingGameScene)
            Clock.Hold(this);
    }

    /// <summary>Blocks all taps until the next step appears, but only for a few seconds.</summary>
    public void HoldTaps()
    {
        Close();
        Get<Canvas>()!.IsEnabled = true;
        blocker.SetActive(true);
        _hold = CallLater(LongestHold, Close);
    }

    public void ContinueToNextTutorialStep() => EndTutorialStep();

    /// <summary>Counts a tap on the target, and returns whether it was the last one that the step needs.</summary>
    public bool ShouldAdvanceToNextTutorialStep() =>
        tutorialStep is { } step && (!step.requiresMoreThanOneClick || ++clickCount >= step.requiredClickCount);

    public void EndTutorialStep()
    {
        if (tutorialStep is null)
            return;
        Close();
        EventManager.TutorialStepFinished();
    }

    /// <summary>Hides the step and lets the player use the game again. The step doesn't count as finished.</summary>
    public void Close()
    {
        StopRoutine(_hold);
        Get<Canvas>()!.IsEnabled = false;
        blocker.SetActive(false);
        if (tutorialStep is not { } step)
            return;
        tutorialStep = null;
        Container?.Object.SetActive(false);
        dark.Object.SetActive(false);
        renderTextureCam.SetActive(false);
        tutorialObjectsController.Disable();
        DeSetButton();
        DeactivateObjectsForTutorial(step, false);
        Clock.LetGo(this);
    }

    void SetContainer(Tutorial_SO step)
    {
        var container = tutorialContainers[(int)step.tutorialPanelType];
        renderTextureCam.SetActive(true);
        tutorialObjectsController.Init(step);
        Speak(container, step);

        // If the speech box covers the target, a small box at the opposite end of the screen is used instead.
        if (!CanBeReached || !container.Covers(TutorialScene.PointOf(Target!)))
            return;
        container.Object.SetActive(false);
        bool isHigh = TutorialScene.PointOf(Target!).Y > PhoneFrame.Size.Y / 2;
        Speak(tutorialContainers[(int)(isHigh ? TutorialPanelType.Small_Bottom : TutorialPanelType.Small_Top)], step);
    }

    void Speak(TutorialContainerUi container, Tutorial_SO step)
    {
        bool isClickOnThis = Target is null;
        // If the step's target is missing, the prompt asks for a tap anywhere instead.
        container.promptText.Apply(LocalizationTable.Tutorial, step.clickOnButton && isClickOnThis ? "Prompt_Continue" : step.tutorialPromptKey);
        container.Object.SetActive(true);
        container.PlaySpeechText(this, step.tutorialSpeechKey, isClickOnThis, step.openSkipButton, step.hideBackground);
        ChooseLight(step);
    }

    void DeactivateObjectsForTutorial(Tutorial_SO step, bool deactivate) =>
        objectsToDisableWithTutorial.Find(entry => entry.tutorialId == step.tutorialId)?.objects.ForEach(thing => thing.SetActive(!deactivate));
}
