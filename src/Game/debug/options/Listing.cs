namespace Game;

/// <summary>Names of the pages in the debug panel.</summary>
public static class DebugCategory
{
    public const string Utilities = "Utilities", Dungeon = "Dungeon", HeroGroup = "HeroGroup", Level = "Level", Currencies = "Currencies";
    public const string Items = "Items", Heroes = "Heroes", Retire = "Retire", DailyRewards = "Daily Rewards", Expedition = "Expedition";
    public const string Graphics = "Graphics", Ads = "Ads", Test = "Test", PlayTest = "PlayTest", NavMeshTest = "NavMeshTest";
    public const string CommunityEvent = "Community Event", Invasion = "Invasion", TestDungeon = "TestDungeon";

    /// <summary>Page for everything without a category.</summary>
    public const string Other = "Other";

    public static IReadOnlyList<string> All { get; } =
    [
        Utilities, Dungeon, HeroGroup, Level, Currencies, Items, Heroes, Retire, DailyRewards, Expedition, Graphics, Ads, Test, PlayTest,
        NavMeshTest, CommunityEvent, Invasion, TestDungeon, Other,
    ];
}

/// <summary>Sets the page on which the debug panel lists an option or an action.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Method)]
public sealed class ListedAttribute(string category) : Attribute
{
    public string Category => category;

    /// <summary>Whether the panel closes after the action, so that the effect is visible.</summary>
    public bool ClosesPanel { get; init; }
}

/// <summary>
/// Sets the range of a number in the debug panel, and the step of its buttons. The range doesn't apply to code that sets the option.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class BetweenAttribute(double least, double most, double step) : Attribute
{
    public double Least => least;

    public double Most => most;

    public double Step => step;
}
