using Game;

namespace Tests;

/// <summary>What a player would take hours for, at a stroke. Tests, gallery and benchmarks share it.</summary>
static class Shortcut
{
    /// <summary>The game's own content, which lies beside every program.</summary>
    public static readonly string Content = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>Before a game begins: no guide, no question and no gift stands between the player and his camp.</summary>
    public static void Return()
    {
        Novice.Graduate();
        Simulation.Tell("consent.answer", "accept");
        HeroTour.SkipDailyGifts();
    }

    /// <summary>As the end of a run tells it, at the world tier that holds.</summary>
    public static void Win(params IEnumerable<DungeonData_SO> dungeons)
    {
        foreach (var dungeon in dungeons)
        {
            dungeon.DungeonCompleted();
            EventManager.DungeonCompleted(true, dungeon.id);
        }
    }

    /// <summary>The map has shown the rise of the expedition's island, and the clouds parting beyond so many islands.</summary>
    public static void KnowTheMap(int islands = 0)
    {
        Preferences.Set("IsOfflineEarningsIslandUnlocked", 1);
        for (int island = 0; island < islands; island++)
            Preferences.Set("cloudOpened:" + island, 1);
    }

    public static double Money(CurrencyType currency) => EventManager.GetCurrency(currency).amount;

    public static void SetMoney(CurrencyType currency, double amount)
    {
        EventManager.DecreaseCurrency(currency, Money(currency));
        EventManager.IncreaseCurrency(currency, amount);
    }
}
