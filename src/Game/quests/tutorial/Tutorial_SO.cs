namespace Game;

/// <summary>Size and place of the box with a step's text.</summary>
public enum TutorialPanelType { Full, Small_Top, Small_Bottom }

/// <summary>One step of a tutorial.</summary>
public class Tutorial_SO : DataAsset
{
    /// <summary>
    /// Whether the step ends with a tap on its target. Otherwise, or if the target can't be tapped, the step ends with a tap on the text.
    /// </summary>
    public bool clickOnButton;

    /// <summary>Whether the hand follows a moving target.</summary>
    public bool makeHandChildOfButton;

    /// <summary>Whether <see cref="vector2"/> is added to the position at which the hand points.</summary>
    public bool alterHandPosition;
    public Vector2 vector2;

    public bool requiresMoreThanOneClick;
    public int requiredClickCount;

    /// <summary>Unused. Players see the texts of <see cref="tutorialSpeechKey"/> and <see cref="tutorialPromptKey"/>.</summary>
    public string tutorialSpeechText, tutorialPromptText;
    public string tutorialSpeechKey, tutorialPromptKey;

    public TutorialPanelType tutorialPanelType;
    public bool hideBackground;

    /// <summary>Index of the character who speaks.</summary>
    public int tutorialCharacterId;

    /// <summary>Id of the step, from <see cref="Lesson"/>. Unique over all tutorials.</summary>
    public int tutorialId;

    /// <summary>Whether the speaker plays the animation that <see cref="action"/> and <see cref="trigger"/> choose.</summary>
    public bool useAnimationForTutorialCharacter;
    public int action, trigger;

    /// <summary>Set to true when the step becomes visible.</summary>
    [NonSerialized] public bool isActive;

    /// <summary>Whether the step is waiting for the right moment to become visible.</summary>
    [NonSerialized] public bool isWaiting;

    /// <summary>Index of the step in its tutorial, from 0.</summary>
    [NonSerialized] public int index;

    public bool openSkipButton;
    public SoundClip? tutorialAudioClip;

    public void ResetValuesAtStart() => isActive = isWaiting = false;
}
