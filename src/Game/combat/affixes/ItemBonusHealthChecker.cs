namespace Game;

/// <summary>Watches a hero's health for the affixes that wait for it to rise or fall.</summary>
public sealed class ItemBonusHealthChecker
{
    /// <summary>Seconds.</summary>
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
