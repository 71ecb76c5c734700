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

    /// <summary>Every popup that comes by itself, with something to show.</summary>
    public static IEnumerable<(string name, uint popup, object? payload)> Popups()
    {
        var calendar = Scenes.Find<DailyRewardManager>()!;
        calendar.DebugResetEvent();
        OfflineEarningsManager.Instance.expeditionData.accumulatedGold = 987_654_321;
        yield return ("earnings", PopupId.OfflineEarnings, null);
        yield return ("calendar", PopupId.DailyReward, calendar);
        yield return ("notification", PopupId.Notification, calendar.GetRewardSoForDay(2));
        foreach (var (weeks, reward) in Assets.All<CommunityEventReward_SO>().Append(null).Index())
        {
            yield return (reward is null ? "guild failed" : $"guild {weeks % 4}", PopupId.CommunityEventReward, new CommunityEventRewardPopupInfo
            {
                communityEventReward = reward,
                isSuccesfull = reward is not null,
                leaderboardVersion = $"{Clock.UtcNow.AddDays(-7 * (weeks + 1)):yyyy-MM-dd}",
            });
        }
    }

    public static double Money(CurrencyType currency) => EventManager.GetCurrency(currency).amount;

    public static void SetMoney(CurrencyType currency, double amount)
    {
        EventManager.DecreaseCurrency(currency, Money(currency));
        EventManager.IncreaseCurrency(currency, amount);
    }

    /// <summary>A short dungeon: the start, these tiles, and the boss.</summary>
    public static DungeonFlow FlowOf(Biome biome, params TileKind[] between)
    {
        TileKind[] tiles = [TileKind.Start, .. between, TileKind.Boss];
        return new() { Name = "Small", biome = biome, steps = [.. tiles.Select(static kind => new FlowStep { tiles = kind })] };
    }
}
