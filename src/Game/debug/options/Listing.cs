namespace Game;

/// <summary>The pages of the debug panel.</summary>
public static class DebugCategory
{
    public const string Utilities = "Utilities", Dungeon = "Dungeon", HeroGroup = "HeroGroup", Level = "Level", Currencies = "Currencies";
    public const string Items = "Items", Heroes = "Heroes", Retire = "Retire", DailyRewards = "Daily Rewards", Expedition = "Expedition";
    public const string Graphics = "Graphics", Ads = "Ads", Test = "Test", PlayTest = "PlayTest", NavMeshTest = "NavMeshTest";
    public const string CommunityEvent = "Community Event", Invasion = "Invasion", TestDungeon = "TestDungeon";

    /// <summary>For whatever names none.</summary>
    public const string Other = "Other";

    public static IReadOnlyList<string> All { get; } =
    [
        Utilities, Dungeon, HeroGroup, Level, Currencies, Items, Heroes, Retire, DailyRewards, Expedition, Graphics, Ads, Test, PlayTest,
        NavMeshTest, CommunityEvent, Invasion, TestDungeon, Other,
    ];
}

/// <summary>On which page the debug panel lists an option or an action.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Method)]
public sealed class ListedAttribute(string category) : Attribute
{
    public string Category => category;

    /// <summary>For an action whose effect is seen behind the panel.</summary>
    public bool ClosesPanel { get; init; }
}

/// <summary>What the debug panel lets a number be. Code may set any other.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class BetweenAttribute(double least, double most, double step) : Attribute
{
    public double Least => least;

    public double Most => most;

    public double Step => step;
}
