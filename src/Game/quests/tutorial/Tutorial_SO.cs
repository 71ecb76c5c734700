namespace Game;

/// <summary>Where a step's text stands.</summary>
public enum TutorialPanelType { Full, Small_Top, Small_Bottom }

/// <summary>One step of a tutorial.</summary>
public class Tutorial_SO : DataAsset
{
    /// <summary>The step ends with a tap on its target. Otherwise the text itself is tapped.</summary>
    public bool clickOnButton;

    /// <summary>The pointing hand moves with the target.</summary>
    public bool makeHandChildOfButton;

    /// <summary>Moves the hand by <see cref="vector2"/>.</summary>
    public bool alterHandPosition;
    public Vector2 vector2;

    public bool requiresMoreThanOneClick;
    public int requiredClickCount;

    /// <summary>For whoever writes the step; players read the texts of the two keys.</summary>
    public string tutorialSpeechText, tutorialPromptText;
    public string tutorialSpeechKey, tutorialPromptKey;

    public TutorialPanelType tutorialPanelType;
    public bool hideBackground;

    /// <summary>Who speaks.</summary>
    public int tutorialCharacterId;

    /// <summary>The step's own number over all tutorials, a <see cref="Lesson"/>. The rules of many screens ask for it.</summary>
    public int tutorialId;

    /// <summary>The speaker plays the animation of <see cref="action"/> and <see cref="trigger"/>.</summary>
    public bool useAnimationForTutorialCharacter;
    public int action, trigger;

    // Set while the game runs: shown now, waiting for its moment, place in its tutorial.
    [NonSerialized] public bool isActive;
    [NonSerialized] public bool isWaiting;
    [NonSerialized] public int index;

    public bool openSkipButton;
    public SoundClip? tutorialAudioClip;

    public void ResetValuesAtStart() => isActive = isWaiting = false;
}
