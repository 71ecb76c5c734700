namespace Game;

/// <summary>Checks a hero's health regularly, and triggers the timed affixes that depend on it.</summary>
public sealed class ItemBonusHealthChecker
{
    /// <summary>Seconds between two checks.</summary>
    const float Every = .3f;

    public void Init(Character_InGame characterInGame, ItemBonusStatController itemBonusStatController, List<ItemStatBonusMythicSO> bonusStats) =>
        characterInGame.StartRoutine(HealthChecker(characterInGame, itemBonusStatController, bonusStats));

    static IEnumerator<Wait> HealthChecker(Character_InGame hero, ItemBonusStatController affixes, List<ItemStatBonusMythicSO> bonusStats)
    {
        while (true)
        {
            yield return Wait.Seconds(Every);
            float health = hero.GetHealthPercentage();
            foreach (var affix in bonusStats)
            {
                if (affix.HoldsAt(health))
                    affixes.BonusStatHealthRequirementMet(affix.id);
            }
        }
    }
}
