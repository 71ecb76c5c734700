namespace Game;

/// <summary>
/// The button of a hero's ultimate, the only skill that the player triggers himself. The button fills up and then asks for a tap.
/// </summary>
public sealed partial class InGameUltimateUI : Component
{
    /// <summary>Seconds between two updates. In real time, so that the button also lights up while a tutorial pauses the fight.</summary>
    const float WatchInterval = .2f;

    public Image slider, ultimateButtonTopImage, ultimateButtonBottomImage, bg, fg;
    public SceneObject ultimateGlare, ultimateButton;

    Skill_Data? skillData;
    Character_InGame? characterInGame;
    Routine? _watch;

    /// <summary>Whether the player has tapped and the hero hasn't used the skill yet.</summary>
    bool isClicked;

    public bool IsUltimateReady { get; private set; }

    public SceneObject UltimateButton => ultimateButton;

    protected override void Enabled()
    {
        EventManager.OnUltimateUsed += UltimateUsed;
        EventManager.OnHeroDied += HeroDied;
    }

    protected override void Disabled()
    {
        EventManager.OnUltimateUsed -= UltimateUsed;
        EventManager.OnHeroDied -= HeroDied;
    }

    public void Init(Skill_Data? skillData, Character_InGame characterInGame)
    {
        (this.skillData, this.characterInGame) = (skillData, characterInGame);
        if (skillData is null)
            return;
        ultimateButtonTopImage.Sprite = ultimateButtonBottomImage.Sprite = Emblems.ThingOn(skillData.skillImage);
        ultimateButtonBottomImage.IsEnabled = true;
        var colour = GlobalVariables.Instance.GetSkillDataSOFromSkillData(skillData)?.ultiButtinUiColorEnum;
        var faces = GameConstants.Instance.ultiButtonImagesForAttackTypes.Find(row => row.uiColor == colour);
        (bg.Sprite, fg.Sprite) = (faces.bg ?? bg.Sprite, faces.fg ?? fg.Sprite);
        slider.Sprite = fg.Sprite;
        _watch = StartRoutine(WatchCharge(skillData));
    }

    public void OnClick()
    {
        if (isClicked || skillData is null || characterInGame is not { isDead: false, characterData: { } hero })
            return;
        isClicked = true;
        EventManager.UseUltimate(hero, skillData);
        EventManager.ContractRequirementIncreased(ContractKind.UsedUltimate, 1, "");
    }

    IEnumerator<Wait> WatchCharge(Skill_Data skill)
    {
        while (true)
        {
            if (skill.ultimateCurrentFill >= skill.ultimateMaxFill)
                ShowReady(true);
            slider.Fill = skill.ultimateCurrentFill / Math.Max(1, skill.ultimateMaxFill);
            yield return Wait.Real(WatchInterval);
        }
    }

    void UltimateUsed(Character_Data character, Skill_Data used)
    {
        if (character != characterInGame?.characterData)
            return;
        isClicked = false;
        ShowReady(false);
    }

    void HeroDied(SceneObject hero)
    {
        if (hero != characterInGame?.Object)
            return;
        StopRoutine(_watch);
        ShowReady(false);
    }

    void ShowReady(bool isReady)
    {
        IsUltimateReady = isReady;
        ultimateGlare.SetActive(isReady);
        ultimateButton.SetActive(isReady);
    }
}
