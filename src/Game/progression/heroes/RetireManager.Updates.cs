namespace Game;

// What players of older versions get once. Each step is marked as done only after its result is saved, so that no crash can lose it.
partial class RetireManager
{
    const string Top3HeroesAvgMigrationKey = "top3HeroesAvgMigration_done";
    const string MedalRefundKey = "retire_refund_done_0";

    // The upgrade that gives more Medals was dearer once.
    const double OldMedalBonusPrice = 10;
    const double OldMedalBonusPriceIncrease = 5;

    /// <summary>Levels count fewer and larger steps than in older versions.</summary>
    const int LargeSteps = 1;

    /// <summary>What one level gave while steps were small, and what it cost. The first was a Medal cheaper than the second.</summary>
    static readonly (int id, double value, double basePrice, double priceIncrease)[] SmallSteps =
    [
        (RetireBonus.SkillDamage, 2, 40, 1.09), (RetireBonus.CriticalDamage, 3, 45, 1.1), (RetireBonus.DodgeChance, .4, 60, 1.14),
        (RetireBonus.Healing, 2.5, 35, 1.09), (RetireBonus.Passives, .5, 90, 1.16), (RetireBonus.CriticalChance, .5, 60, 1.13),
        (RetireBonus.UltimateCharge, 3, 50, 1.1), (RetireBonus.MineYield, 5, 50, 1.08), (RetireBonus.Experience, 2, 40, 1.08),
        (RetireBonus.Medals, 5, 30, 1.1), (RetireBonus.AttackSpeed, .75, 70, 1.13), (RetireBonus.MovementSpeed, 1.5, 35, 1.12),
        (RetireBonus.SkillCooldown, .8, 80, 1.13), (RetireBonus.GoldChance, .5, 40, 1.12), (RetireBonus.GoldAmount, 4, 35, 1.09),
        (RetireBonus.ItemChance, 3, 55, 1.1), (RetireBonus.ContractReward, 1, 150, 1.25), (RetireBonus.CombineChance, 1.5, 120, 1.16),
        (RetireBonus.ForgeDiscount, 2, 110, 1.14),
    ];

    static readonly int[] StatUpgrades = [RetireBonus.FighterDamage, RetireBonus.MageDamage, RetireBonus.Health, RetireBonus.Defence];

    /// <summary>Which steps the levels count: 0 for the small ones of older versions.</summary>
    public int steps = LargeSteps;

    /// <summary>After everything is loaded and initialised, also from a copy that an older version has left in the cloud.</summary>
    public void Init()
    {
        TurnProgressOfHeroesIntoUpgrades();
        RefundMedalBonus();
        TakeLargeSteps();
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
                - (steps == LargeSteps ? CalculatePrice(RetireBonus.Medals, level) : PriceOfSmallStep(RetireBonus.Medals, level));
        }
        if (refund > 0)
        {
            EventManager.IncreaseCurrency(CurrencyType.Medal, (float)refund);
            EventManager.SaveGame(SaveType.SaveCurrencies);
        }
        Preferences.Set(MedalRefundKey, 1);
        Preferences.FlushLater();
    }

    /// <summary>Everybody keeps at least what he had, and gets back what it has cost beyond today's price.</summary>
    void TakeLargeSteps()
    {
        var bought = SmallSteps.Where(step => steps != LargeSteps && GetRetireUpgrade(step.id) is { level: > 0 }).ToList();
        steps = LargeSteps;
        if (bought.Count == 0)
            return;
        double refund = 0;
        foreach (var (id, value, _, _) in bought)
        {
            var (upgrade, definition) = (GetRetireUpgrade(id)!, GetRetireUpgradeSO(id)!);
            // Nobody has paid for levels beyond the last one, whatever a file says.
            int mostSmall = (int)Math.Round(definition.maxLevel * definition.valueIncrease / value);
            double paid = Enumerable.Range(0, Math.Min(upgrade.level, mostSmall)).Sum(level => PriceOfSmallStep(id, level));
            upgrade.level = (int)Math.Ceiling(Math.Round(upgrade.level * value / definition.valueIncrease, 6));
            double price = Enumerable.Range(0, Math.Min(upgrade.level, definition.maxLevel)).Sum(level => CalculatePrice(id, level));
            refund += Math.Max(0, paid - price);
        }
        if (refund > 0)
            EventManager.IncreaseCurrency(CurrencyType.Medal, refund);
        foreach (var hero in GlobalVariables.Instance.allCharacters)
            EventManager.CalculateCharacterStats(hero);
        // Levels and Medals reach the disk with one flush, or neither does.
        EventManager.SaveGame(SaveType.SaveAll);
    }

    static double PriceOfSmallStep(int id, int level)
    {
        var (_, _, basePrice, priceIncrease) = Array.Find(SmallSteps, step => step.id == id);
        return Math.Round(MyTools.CalculateIncrease_Exponential(basePrice, priceIncrease, level, forceMinIncrease: true), MidpointRounding.AwayFromZero);
    }
}
