using Game;

namespace Tests;

/// <summary>Gives the player at once what would take him hours. Tests, the gallery and benchmarks share this class.</summary>
static class Shortcut
{
    /// <summary>Folder with the game's content. There is a copy of it beside every program.</summary>
    public static readonly string Content = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>
    /// Skips the tutorials, the question about privacy and the daily gifts, so
    /// that nothing covers the camp. Must be called before the game starts.
    /// </summary>
    public static void Return()
    {
        Novice.Graduate();
        Simulation.Tell("consent.answer", "accept");
        HeroTour.SkipDailyGifts();
    }

    /// <summary>Marks these dungeons as won at the current world tier, and raises the same event as a real victory.</summary>
    public static void Win(params IEnumerable<DungeonData_SO> dungeons)
    {
        foreach (var dungeon in dungeons)
        {
            dungeon.DungeonCompleted();
            EventManager.DungeonCompleted(true, dungeon.id);
        }
    }

    /// <summary>
    /// Marks animations of the map as already shown: the expedition's island
    /// rising from the sea, and the clouds in front of this many islands.
    /// </summary>
    public static void KnowTheMap(int islands = 0)
    {
        Preferences.Set("IsOfflineEarningsIslandUnlocked", 1);
        for (int island = 0; island < islands; island++)
            Preferences.Set("cloudOpened:" + island, 1);
    }

    /// <summary>Returns all popups that open by themselves, each with something to show.</summary>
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

    /// <summary>Returns the layout of a short dungeon: a start, these tiles, and the boss.</summary>
    public static DungeonFlow FlowOf(Biome biome, params TileKind[] between)
    {
        TileKind[] tiles = [TileKind.Start, .. between, TileKind.Boss];
        return new() { Name = "Small", biome = biome, steps = [.. tiles.Select(static kind => new FlowStep { tiles = kind })] };
    }
}
