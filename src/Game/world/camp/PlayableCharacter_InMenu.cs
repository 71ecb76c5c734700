namespace Game;

/// <summary>A hero who sits at the camp's fire. He stands up while a screen about him is open.</summary>
public sealed class PlayableCharacter_InMenu : HeroModelHolder
{
    /// <summary>Distance in units that a hero steps forward when he stands up.</summary>
    public const float Step = .48f;

    public Character_Data characterData;
    public MainSceneCharacterInstantiator? mainSceneCharacterInstantiator;
    public bool focused;

    RandomGestureTrigger? _gestures;
    Vector3 _seat;
    Tween? _stepping;

    public Character_Data CharacterData => characterData;

    public void Init(Character_Data characterSO, MainSceneCharacterInstantiator mainSceneCharacterInstantiator)
    {
        (characterData, this.mainSceneCharacterInstantiator) = (characterSO, mainSceneCharacterInstantiator);
        _seat = Transform.Position;
        Load(characterSO);
    }

    protected override void Enabled() => EventManager.OnCharacterFocusedInMainMenu += CharacterFocused;

    protected override void Disabled() => EventManager.OnCharacterFocusedInMainMenu -= CharacterFocused;

    public void CharacterFocused(Character_Data? character)
    {
        if (character == characterData)
        {
            // The animation begins with a sitting hero, so a hero who already stands must not play it.
            if (!focused)
                animatorController?.RelaxedToIdle();
            if (animatorController is not null)
                Speak(moveBackwards: false);
            Focus(true);
        }
        else if (focused)
        {
            animatorController?.IdleToRelaxed();
            Focus(false);
            if (character is null)
                Speak(moveBackwards: true);
        }
    }

    protected override void ModelLoaded(SceneObject model)
    {
        int spot = GlobalVariables.Instance.selectedCharacterGroup.FindIndex(hero => hero?.characterId == characterData.characterId);
        if (spot >= 0)
            SetLayer(model, SceneLayers.CampHero + spot);
        if (model.Get<Animator>() is { } animator)
        {
            animator.Moveset = Moveset.Get("Camper");
            _gestures = RandomGestureTrigger.AddTo(model);
            Focus(focused);
            StartRoutine(TakeSeat());
        }
        mainSceneCharacterInstantiator.OrNull()?.CharacterInstantiated();
        Get<SimpleDecalProjector>()?.InitializeProjector();
    }

    /// <summary>Counts the hero as ready even without a model, because the main scene waits for all heroes.</summary>
    protected override void ModelMissing() => mainSceneCharacterInstantiator.OrNull()?.CharacterInstantiated();

    IEnumerator<Wait> TakeSeat()
    {
        yield return Wait.EndOfFrame;
        if (focused)
            animatorController?.InstantIdle();
        else
            animatorController?.Relaxed();
    }

    /// <summary>Moves the hero forward from his seat, or back to it. He only makes gestures while he sits.</summary>
    void Focus(bool isFocused)
    {
        focused = isFocused;
        _stepping?.Kill();
        _stepping = Tweens.Move(Transform, _seat + Transform.Forward * (isFocused ? Step : 0), .7f).With(Ease.InOutSine);
        if (_gestures is not null)
            _gestures.IsEnabled = !isFocused;
    }

    void Speak(bool moveBackwards) =>
        MainSceneAudioManager.Instance?.PlayCharacterOnClickAudio(moveBackwards, characterData.characterClass);
}
