namespace Game;

// What players of older versions get once. Each step is marked as done only after its result is saved, so that no crash can lose it.
partial class RetireManager
{
    const string Top3HeroesAvgMigrationKey = "top3HeroesAvgMigration_done";
    const string MedalRefundKey = "retire_refund_done_0";

    // The upgrade that gives more Medals was dearer once.
    const double OldMedalBonusPrice = 10;
    const double OldMedalBonusPriceIncrease = 5;

    static readonly int[] StatUpgrades = [RetireBonus.FighterDamage, RetireBonus.MageDamage, RetireBonus.Health, RetireBonus.Defence];

    /// <summary>After everything is loaded and initialised.</summary>
    public void Init()
    {
        TurnProgressOfHeroesIntoUpgrades();
        RefundMedalBonus();
    }

    /// <summary>The dungeons behind the best three heroes once made all heroes stronger; retire upgrades have taken their place.</summary>
    void TurnProgressOfHeroesIntoUpgrades()
    {
        if (Preferences.Has(Top3HeroesAvgMigrationKey))
            return;
        var stages = GlobalVariables.Instance.allCharacters.Select(hero => hero.stageCharacterCreatedAt).OrderDescending().Take(3).ToList();
        if (stages.Count > 0)
        {
            int level = (int)(stages.Average() / 1.9);
            foreach (int id in StatUpgrades)
            {
                if (GetRetireUpgrade(id) is { } upgrade)
                    upgrade.level = level;
            }
            EventManager.SaveGame(SaveType.SaveRetire);
        }
        Preferences.Set(Top3HeroesAvgMigrationKey, 1);
    }

    void RefundMedalBonus()
    {
        if (Preferences.GetInt(MedalRefundKey) == 1 || GetRetireUpgrade(RetireBonus.Medals) is not { } upgrade)
            return;
        var formula = GetRetireUpgradeSO(RetireBonus.Medals)!.priceCalculationFormula;
        double refund = 0;
        for (int level = 1; level <= upgrade.level; level++)
        {
            refund += MyTools.Instance.CalculateIncreaseUsingFormula(formula, OldMedalBonusPrice, OldMedalBonusPriceIncrease, level, false)
                - CalculatePrice(RetireBonus.Medals, level);
        }
        if (refund > 0)
        {
            EventManager.IncreaseCurrency(CurrencyType.Medal, (float)refund);
            EventManager.SaveGame(SaveType.SaveCurrencies);
        }
        Preferences.Set(MedalRefundKey, 1);
        Preferences.FlushLater();
    }
}
