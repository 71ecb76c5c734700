namespace Game;

/// <summary>Calculates how far a hero is trained, how far he can be trained, and what the next step costs.</summary>
public static class Training
{
    /// <summary>
    /// Returns the hero's training level, which is 1 at first. Each training raises all three upgrades, so the level of the first one is
    /// enough.
    /// </summary>
    public static int Level(Character_Data hero) => hero.upgrades[0].upgradeLevel;

    /// <summary>Returns the highest training level that the hero's current level allows.</summary>
    public static int Cap(Character_Data hero) => StepsPerLevel(hero) * hero.levelData.currentLevel;

    /// <summary>Whether the hero is trained as far as his rarity allows.</summary>
    public static bool IsMaxLevel(Character_Data hero) => Level(hero) >= StepsPerLevel(hero) * hero.levelData.maxLevel;

    /// <summary>Returns the price of the next step in Gold. It is 0 while the tutorial explains training.</summary>
    public static double CalculateUpgradePrice(Character_Data hero) =>
        IsTutorialStepActive() ? 0 : EventManager.GetCharacterUpgradePrice(hero.upgrades[0], hero);

    public static bool ShouldBeBuyable(Character_Data hero) =>
        Level(hero) < Cap(hero) && EventManager.GetCurrency(CurrencyType.Gold).amount >= CalculateUpgradePrice(hero);

    static bool IsTutorialStepActive() => EventManager.GetCurrentTutorialStep()?.tutorialId is Lesson.TrainingTab or Lesson.Train;

    static int StepsPerLevel(Character_Data hero) =>
        GameConstants.Instance.upgradeLevelIncreaseForCharacterLevels.Find(row => row.rarity == hero.characterRarity).levelIncrease;
}
