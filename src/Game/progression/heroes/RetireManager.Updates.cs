namespace Game;

// Changes for players of older versions. Each change is made once for each player.
partial class RetireManager
{
    const string Top3HeroesAvgMigrationKey = "top3HeroesAvgMigration_done";
    const string MedalRefundKey = "retire_refund_done_0";

    /// <summary>Base price that the upgrade for more Medals had in older versions.</summary>
    const double OldMedalBonusPrice = 10;

    /// <summary>Factor by which each level raised the price of the upgrade for more Medals in older versions.</summary>
    const double OldMedalBonusPriceIncrease = 5;

    static readonly int[] StatUpgrades = [RetireBonus.FighterDamage, RetireBonus.MageDamage, RetireBonus.Health, RetireBonus.Defence];

    /// <summary>Makes the changes that this player hasn't had yet. Must be called after the saved game is loaded.</summary>
    public void Init()
    {
        TurnProgressOfHeroesIntoUpgrades();
        RefundMedalBonus();
    }

    /// <summary>
    /// Sets the levels of four retire upgrades. They depend on how late in the campaign the player's heroes were found. Only the three
    /// heroes that were found furthest into the campaign count.
    /// </summary>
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
