namespace Game;

/// <summary>
/// Shows the guide and his text, which appears letter by letter. If the step has no target, a tap anywhere completes the text, and a tap
/// after that ends the step.
/// </summary>
public sealed partial class TutorialContainerUi : Component
{
    /// <summary>Real seconds from one letter to the next.</summary>
    const float PerLetter = .025f;

    /// <summary>Number of letters for each sound that the guide makes.</summary>
    const int Syllable = 4;

    public CustomLocalizedText speechText, promptText;

    /// <summary>Dims the screen. Catches taps even while it is transparent.</summary>
    public Image background;

    /// <summary>The box with the guide's text.</summary>
    public RectTransform box;

    /// <summary>Picture of the guide.</summary>
    public RectTransform guide;

    /// <summary>Fades the prompt in when the text is complete.</summary>
    public TweenComponent tween1;

    /// <summary>Moves the arrow beside the prompt when the text is complete.</summary>
    public TweenComponent tween2;

    public SceneObject skipTextBtn, continueButton, skipTutorialButton;
    public TutorialPanel tutorialPanel;
    public List<SoundClip> syllables = [];
    public bool isClickOnThis;

    Tween? tween;

    public void PlaySpeechText(TutorialPanel tutorialPanel, string textKey, bool isClickOnThis, bool openSkipButton, bool hideBackground)
    {
        (this.tutorialPanel, this.isClickOnThis) = (tutorialPanel, isClickOnThis);
        skipTextBtn.SetActive(isClickOnThis);
        continueButton.SetActive(false);
        skipTutorialButton.SetActive(openSkipButton);
        tween1.Object.SetActive(isClickOnThis);
        tween1.Rewind();
        tween2.Rewind();
        background.Opacity = 1;
        if (hideBackground)
            HideBackground();

        // The whole text is set at once, so that the box has its final size. Then the letters become visible one by one.
        speechText.Apply(LocalizationTable.Tutorial, textKey);
        var label = speechText.tmpUi!;
        int letters = label.PlainText.Length;
        label.VisibleLetters = 0;
        tween?.Kill();
        tween = Tweens.To(() => 0f, Type, letters, letters * PerLetter)
            .With(Ease.Linear).On(TweenClock.Real).LivesWith(this).OnComplete(Completed);
    }

    public void HideBackground() => background.Opacity = 0;

    public void Completed()
    {
        speechText.tmpUi!.VisibleLetters = -1;
        skipTextBtn.SetActive(false);
        if (!isClickOnThis)
            return;
        tween1.Restart();
        tween2.Restart();
        continueButton.SetActive(true);
    }

    public void OnClick() => tween?.Complete();

    /// <summary>Returns whether the speech box or the guide would be in the way of a hand at this point of the canvas.</summary>
    public bool Covers(Vector2 point)
    {
        Layout.ForceUpdate();
        return IsNear(box) || IsNear(guide);

        bool IsNear(RectTransform part) => part.Area.Grow(TutorialHand.Size).Contains(part.ToLocal(new(point, 0)).AsVector2());
    }

    protected override void Disabled() => tween?.Kill();

    void Type(float letters)
    {
        var label = speechText.tmpUi!;
        if ((int)letters / Syllable != label.VisibleLetters / Syllable && syllables.Count > 0)
            tutorialPanel.audioSource.PlayOneShot(syllables[0], .5f);
        label.VisibleLetters = (int)letters;
    }
}

/// <summary>A button that skips the step. Currently unused: no step sets <see cref="Tutorial_SO.openSkipButton"/>.</summary>
public sealed class SkipTutorialButton : Component
{
    public TutorialPanel tutorialPanel;

    public void OnButtonClick()
    {
        Object.SetActive(false);
        tutorialPanel.TouchClicked(null);
    }
}
