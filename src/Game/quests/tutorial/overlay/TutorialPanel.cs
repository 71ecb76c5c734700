namespace Game;

/// <summary>What a step points at: a button, a toggle, or something in the world that can be selected.</summary>
public sealed record RequiredButtonAndTutorialId(SceneObject button, int tutorialId);

public sealed record ObjectsToDisableWithTutorial(int tutorialId, List<SceneObject> objects);

/// <summary>
/// Shows a step over whatever screen is open: the guide, his words, and a hand on the one thing that still answers. Its object stays active;
/// its canvas shows and hides it.
/// </summary>
public sealed partial class TutorialPanel : Component
{
    public const string ObjectName = "Tutorial Panel";

    /// <summary>Real seconds that taps are held between two steps at most.</summary>
    const float LongestHold = 4;

    /// <summary>By <see cref="TutorialPanelType"/>.</summary>
    public List<TutorialContainerUi> tutorialContainers = [];

    public TutorialHand hand;
    public SceneObject renderTextureCam;
    public TutorialObjectsController tutorialObjectsController;
    public TouchTutorialController touchController;
    public AudioSource audioSource;

    /// <summary>Takes all taps between two steps.</summary>
    public SceneObject blocker;

    /// <summary>Those of the scene, then those that waiters have found.</summary>
    public List<RequiredButtonAndTutorialId> requiredButtonAndTutorialIds = [];

    public List<ObjectsToDisableWithTutorial> objectsToDisableWithTutorial = [];

    /// <summary>None between two steps.</summary>
    public Tutorial_SO? tutorialStep;

    public int clickCount;

    Routine? _hold;

    /// <summary>Of the scene that is loaded.</summary>
    public static TutorialPanel? Current => SceneObject.FindWithTag("MainCanvas")?.Transform.Find(ObjectName)?.Object.Get<TutorialPanel>();

    /// <summary>The one that speaks now.</summary>
    public TutorialContainerUi? Container => tutorialContainers.Find(static container => container.Object.ActiveSelf);

    /// <summary>The pixel that the step asks for: where the hand points, or else the words. None while there is nothing to tap.</summary>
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

    /// <summary>Until the next step is shown, which is about to happen.</summary>
    public void HoldTaps()
    {
        Close();
        Get<Canvas>()!.IsEnabled = true;
        blocker.SetActive(true);
        _hold = CallLater(LongestHold, Close);
    }

    public void ContinueToNextTutorialStep() => EndTutorialStep();

    /// <summary>Counts a tap on the target, and answers whether that was the last one needed.</summary>
    public bool ShouldAdvanceToNextTutorialStep() =>
        tutorialStep is { } step && (!step.requiresMoreThanOneClick || ++clickCount >= step.requiredClickCount);

    public void EndTutorialStep()
    {
        if (tutorialStep is null)
            return;
        Close();
        EventManager.TutorialStepFinished();
    }

    /// <summary>Leaves everything as it was before the step, which is not finished by that.</summary>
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

        // Where a thing in a dungeon stands, nobody knows beforehand.
        if (!CanBeReached || !container.Covers(TutorialScene.PointOf(Target!)))
            return;
        container.Object.SetActive(false);
        bool isHigh = TutorialScene.PointOf(Target!).Y > PhoneFrame.Size.Y / 2;
        Speak(tutorialContainers[(int)(isHigh ? TutorialPanelType.Small_Bottom : TutorialPanelType.Small_Top)], step);
    }

    void Speak(TutorialContainerUi container, Tutorial_SO step)
    {
        bool isClickOnThis = Target is null;
        // A step that has lost its target asks for a tap on its words instead.
        container.promptText.Apply(LocalizationTable.Tutorial, step.clickOnButton && isClickOnThis ? "Prompt_Continue" : step.tutorialPromptKey);
        container.Object.SetActive(true);
        container.PlaySpeechText(this, step.tutorialSpeechKey, isClickOnThis, step.openSkipButton, step.hideBackground);
        ChooseLight(step);
    }

    void DeactivateObjectsForTutorial(Tutorial_SO step, bool deactivate) =>
        objectsToDisableWithTutorial.Find(entry => entry.tutorialId == step.tutorialId)?.objects.ForEach(thing => thing.SetActive(!deactivate));
}
