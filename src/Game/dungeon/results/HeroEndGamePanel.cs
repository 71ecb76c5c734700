namespace Game;

/// <summary>
/// Gives a hero the experience of a run all at once. Later the panel counts it in small steps, so that the player sees the bar fill.
/// </summary>
public sealed partial class HeroEndGamePanel : Component
{
    /// <summary>Experience that is counted in each physics step. The total is rounded up to a multiple of this.</summary>
    const float Step = 4;

    /// <summary>Real seconds before the counting begins.</summary>
    const float Pause = 2;

    /// <summary>Id of the community event's reward that raises the experience of all heroes.</summary>
    const int EventBonus = 1;

    public SceneObject levelUpNotification, skipXpButton;
    public Image bg, outline, accentR, accentL, classIcon;
    public AddressableImage heroAddressableImage;
    public CustomLocalizedText rarityCalssLevelText;
    public Slider slider;
    public Label xpText;
    public CameraShakeSource cameraShakeSource;

    Character_Data? characterData;

    /// <summary>Experience that is still to be counted.</summary>
    float xpToGive;

    /// <summary>Experience that has been counted.</summary>
    float givenXp;

    /// <summary>The level that the counting has reached. The hero himself already has his final level.</summary>
    int _level;
    (int level, float xp) _before;
    bool _isCounted;

    bool IsMaxedOut => _level >= characterData!.levelData.maxLevel;

    public void Init(Character_Data characterData, DungeonClearMenu dungeonClearMenu)
    {
        if (GlobalVariables.Instance.currentDungeon_SO is not { } dungeon)
            return;
        this.characterData = characterData;
        var level = characterData.levelData;
        _before = (level.currentLevel, level.currentXpAmount);
        xpToGive = MathF.Ceiling(CalculateXpToGive(characterData, dungeon) / Step) * Step;
        EventManager.AddXp(characterData, xpToGive);
        // Updates the hero's rating. Otherwise, the camp would show the old one.
        if (level.currentLevel > _before.level)
            EventManager.CalculateCharacterStats(characterData);
        dungeonClearMenu.LevelUpCompleted(level.currentLevel - _before.level);

        var frames = characterData.characterRarity.Frames();
        (outline.Sprite, bg.Sprite, accentL.Sprite, accentR.Sprite) = (frames.outline, frames.background, frames.accent, frames.accent);
        classIcon.ShowClassIcon(characterData);
        heroAddressableImage.ShowPortrait(characterData);
        xpText.Text = "";
        Count(0);
    }

    /// <summary>
    /// Returns the dungeon's experience for the share of enemies who were killed,
    /// plus all bonuses. Each percentage also applies to the bonuses before it.
    /// </summary>
    public static float CalculateXpToGive(Character_Data hero, DungeonData_SO dungeon)
    {
        int spawned = EventManager.GetSpawnedEnemyCount(), killed = EventManager.GetKilledEnemyAmount();
        float xp = spawned > 0 ? dungeon.GetEarnedXpAmount() / spawned * killed : 0;
        xp += xp / 100 * hero.equippedItems.GetBonusStatValue(Affix.Experience, 0, false);
        xp += hero.equippedItems.GetBonusStatValue(Affix.ExperienceOfEnemies, 0, false) * killed;
        xp += xp / 100 * (float)RetireBonus.Get(RetireBonus.Experience);
        float factor = 1 + (float)EventManager.GetCommunityEventRewardBonusAmount(EventBonus);
        return xp * (factor == 0 ? 1 : factor);
    }

    public void SkipXp()
    {
        if (!Object.ActiveInHierarchy || _isCounted)
            return;
        StopAllRoutines();
        if (CountRest())
            Celebrate();
    }

    public void SetXpAmountToGive(int xpAmount) => xpText.Say(() => $"+{xpAmount.ToStringWithThousandSeperators()} XP");

    public void SetMaxLevelXp() => xpText.Say(() => $"<color=#CFB172>{Localizer.GetLocalizedString(LocalizationTable.UI, "Maxed Out")}</color>");

    protected override void Started()
    {
        if (characterData is not null && !_isCounted)
            StartRoutine(Award());
    }

    protected override void Disabled()
    {
        if (characterData is not null && !_isCounted && CountRest())
            levelUpNotification.SetActive(true);
    }

    IEnumerator<Wait> Award()
    {
        skipXpButton.SetActive(!IsMaxedOut);
        if (IsMaxedOut)
            SetMaxLevelXp();
        yield return Wait.Real(Pause);
        while (xpToGive > 0 && !IsMaxedOut)
        {
            yield return Wait.PhysicsStep;
            if (Count(Step))
                Celebrate();
            SetXpAmountToGive((int)givenXp);
        }
        // The text is still empty if there was no experience to count. It must show a 0 then.
        if (xpText.Text == "")
            SetXpAmountToGive(0);
        Finish();
    }

    /// <summary>Counts all remaining experience at once. Returns whether the counted level has risen.</summary>
    bool CountRest()
    {
        bool isLevel = !IsMaxedOut && Count(xpToGive);
        if (IsMaxedOut)
            SetMaxLevelXp();
        else
            SetXpAmountToGive((int)givenXp);
        Finish();
        return isLevel;
    }

    /// <summary>Counts this much more experience and updates the bar. Returns whether the counted level has risen.</summary>
    bool Count(float amount)
    {
        (xpToGive, givenXp) = (xpToGive - amount, givenXp + amount);
        int before = _level;
        (_level, float xp) = (_before.level, _before.xp + givenXp);
        for (int need; !IsMaxedOut && xp >= (need = CharacterLevelManager.RequiredXp(_level)); _level++)
            xp -= need;
        slider.Value = IsMaxedOut ? 1 : xp / CharacterLevelManager.RequiredXp(_level);
        if (_level == before)
            return false;
        SetLevelText();
        return true;
    }

    void Celebrate()
    {
        // Deactivates the notification first, so that its animation starts again for every level.
        levelUpNotification.SetActive(false);
        levelUpNotification.SetActive(true);
        InGameAudioManager.Instance?.PlayLevelUp();
        cameraShakeSource.ShakeCamera();
    }

    void Finish()
    {
        _isCounted = true;
        skipXpButton.SetActive(false);
    }

    void SetLevelText()
    {
        var (colour, hero) = (characterData!.characterRarity.ColourCode(), characterData);
        rarityCalssLevelText.Apply(
            $"<color=#{colour}>{{RARITY}}</color><br>{{CLASS}}<size=12><color=#{colour}> {{LV}} </color>"
            + $"<size=14>{Writing.NumberFont}{_level}",
            ("RARITY", hero.characterRarity.Word()), ("CLASS", hero.characterClass.Word()), Writing.LevelWord);
    }
}
