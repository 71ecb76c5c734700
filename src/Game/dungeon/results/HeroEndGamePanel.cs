namespace Game;

/// <summary>
/// Pays a hero the experience of a run in small steps, so that the bar is seen to fill. Whatever is left when it is hidden is paid then.
/// </summary>
public sealed partial class HeroEndGamePanel : Component
{
    /// <summary>Experience for each physics step. The last step is a whole one too.</summary>
    const float Step = 4;

    /// <summary>Real seconds before the counting begins.</summary>
    const float Pause = 2;

    /// <summary>The reward of an event that gives more experience.</summary>
    const int EventBonus = 1;

    public SceneObject levelUpNotification, skipXpButton;
    public Image bg, outline, accentR, accentL, classIcon;
    public AddressableImage heroAddressableImage;
    public CustomLocalizedText rarityCalssLevelText;
    public Slider slider;
    public Label xpText;
    public CameraShakeSource cameraShakeSource;

    Character_Data? characterData;
    DungeonClearMenu dungeonClearMenu;
    float xpToGive, givenXp;
    int totalLevelGained;
    bool _hasReported;

    CharacterLevelData Level => characterData!.levelData;

    bool IsMaxedOut => Level.currentLevel >= Level.maxLevel;

    public void Init(Character_Data characterData, DungeonClearMenu dungeonClearMenu)
    {
        if (GlobalVariables.Instance.currentDungeon_SO is not { } dungeon)
            return;
        (this.characterData, this.dungeonClearMenu) = (characterData, dungeonClearMenu);
        xpText.Text = "";
        xpToGive = CalculateXpToGive(characterData, dungeon);

        var frames = characterData.characterRarity.Frames();
        (outline.Sprite, bg.Sprite, accentL.Sprite, accentR.Sprite) = (frames.outline, frames.background, frames.accent, frames.accent);
        classIcon.ShowClassIcon(characterData);
        heroAddressableImage.ShowPortrait(characterData);
        SetTexts();
        SetSliderValue();
    }

    /// <summary>The dungeon's experience, as far as its enemies have fallen, and then every bonus on top of those before it.</summary>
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
        if (!Object.ActiveInHierarchy || xpToGive == 0)
            return;
        StopAllRoutines();
        if (PayRest() > 0)
            Celebrate();
        Finish();
    }

    public void SetXpAmountToGive(int xpAmount) => xpText.Text = $"+{xpAmount} XP";

    public void SetMaxLevelXp() => xpText.Text = $"<color=#CFB172>{Localizer.GetLocalizedString(LocalizationTable.UI, "Maxed Out")}</color>";

    protected override void Started()
    {
        if (characterData is not null && !_hasReported)
            StartRoutine(Award());
    }

    protected override void Disabled()
    {
        if (characterData is null || _hasReported)
            return;
        if (PayRest() > 0)
            levelUpNotification.SetActive(true);
        Report();
    }

    /// <summary>The game has been saved by now, without what is still owed.</summary>
    protected override void Quitting() => SkipXp();

    IEnumerator<Wait> Award()
    {
        skipXpButton.SetActive(!IsMaxedOut);
        if (IsMaxedOut)
            SetMaxLevelXp();
        yield return Wait.Real(Pause);
        while (xpToGive > 0 && !IsMaxedOut)
        {
            yield return Wait.PhysicsStep;
            if (Pay(Step) > 0)
                Celebrate();
            SetXpAmountToGive((int)givenXp);
        }
        // A party that fell before its first victim still reads what it has earned.
        if (xpText.Text == "")
            SetXpAmountToGive(0);
        Finish();
    }

    /// <returns>The levels that it was worth.</returns>
    int PayRest()
    {
        int levels = xpToGive > 0 && !IsMaxedOut ? Pay(xpToGive) : 0;
        if (IsMaxedOut)
            SetMaxLevelXp();
        else
            SetXpAmountToGive((int)givenXp);
        return levels;
    }

    /// <returns>The levels that it was worth.</returns>
    int Pay(float amount)
    {
        int before = Level.currentLevel;
        (xpToGive, givenXp) = (xpToGive - amount, givenXp + amount);
        EventManager.AddXp(characterData!, amount);
        SetSliderValue();
        int levels = Level.currentLevel - before;
        totalLevelGained += levels;
        if (levels > 0)
        {
            // Or the camp would show the old rating until the next run.
            EventManager.CalculateCharacterStats(characterData!);
            SetTexts();
        }
        return levels;
    }

    void Celebrate()
    {
        // It springs up again for every level.
        levelUpNotification.SetActive(false);
        levelUpNotification.SetActive(true);
        InGameAudioManager.Instance?.PlayLevelUp();
        cameraShakeSource.ShakeCamera();
    }

    void Finish()
    {
        Report();
        EventManager.SaveGame(SaveType.SaveCharacters);
    }

    /// <summary>Once, when nothing more can be gained: the menu counts who has reported.</summary>
    void Report()
    {
        skipXpButton.SetActive(false);
        if (_hasReported)
            return;
        _hasReported = true;
        dungeonClearMenu.LevelUpCompleted(totalLevelGained);
    }

    void SetTexts()
    {
        var (colour, hero) = (characterData!.characterRarity.ColourCode(), characterData);
        rarityCalssLevelText.Apply(
            $"<color=#{colour}>{{RARITY}}</color><br>{{CLASS}}<size=12><color=#{colour}> {{LV}} </color>"
            + $"<size=14>{Writing.NumberFont}{Level.currentLevel}",
            ("RARITY", hero.characterRarity.Word()), ("CLASS", hero.characterClass.Word()), Writing.LevelWord);
    }

    void SetSliderValue() => slider.Value = IsMaxedOut ? 1 : Level.currentXpAmount / Level.requiredXpAmountToLevelUp;
}
