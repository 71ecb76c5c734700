namespace Game;

/// <summary>How far a hero has trained and may train, and what the next step costs.</summary>
public static class Training
{
    /// <summary>Every step raises all three kinds, so the first speaks for them.</summary>
    public static int Level(Character_Data hero) => hero.upgrades[0].upgradeLevel;

    /// <summary>What the hero's level allows now.</summary>
    public static int Cap(Character_Data hero) => StepsPerLevel(hero) * hero.levelData.currentLevel;

    /// <summary>Not even a higher level would allow more.</summary>
    public static bool IsMaxLevel(Character_Data hero) => Level(hero) >= StepsPerLevel(hero) * hero.levelData.maxLevel;

    /// <summary>The tutorial's lesson is free.</summary>
    public static double CalculateUpgradePrice(Character_Data hero) =>
        IsTutorialStepActive() ? 0 : EventManager.GetCharacterUpgradePrice(hero.upgrades[0], hero);

    public static bool ShouldBeBuyable(Character_Data hero) =>
        Level(hero) < Cap(hero) && EventManager.GetCurrency(CurrencyType.Gold).amount >= CalculateUpgradePrice(hero);

    static bool IsTutorialStepActive() => EventManager.GetCurrentTutorialStep()?.tutorialId is Lesson.TrainingTab or Lesson.Train;

    static int StepsPerLevel(Character_Data hero) =>
        GameConstants.Instance.upgradeLevelIncreaseForCharacterLevels.Find(row => row.rarity == hero.characterRarity).levelIncrease;
}
