using Tests;

namespace Game.Tests;

/// <summary>
/// Starts the game for the simulated <see cref="Player"/> three times a day, and closes it after a quarter of an hour. The
/// <see cref="Chronicle"/> records what he does, but tells him nothing.
/// </summary>
/// <param name="folder">The data folder. If it is empty, the player starts a new game.</param>
sealed class Playthrough(string folder, int seed)
{
    public static readonly DateTime UsualFirstDay = new(2026, 1, 5, 0, 0, 0, DateTimeKind.Utc);
    static readonly int[] HoursOfVisits = [8, 13, 20];

    /// <summary>The class that the player keeps out of his party after the first tutorial.</summary>
    public CharacterClass Without { get; init; }

    public double SecondsOfAVisit { get; init; } = 15 * 60;

    public bool WantsAllLegacies { get; init; }

    /// <summary>
    /// The first day of the playthrough. Contracts, offers and events depend on
    /// the date, so a seed only gives the same results with the same first day.
    /// </summary>
    public DateTime FirstDay { get; init; } = UsualFirstDay;

    /// <summary>Number of visits that are over.</summary>
    public int Visits { get; set; }

    public int Day => Visits / HoursOfVisits.Length + 1;

    public bool IsEvening => Visits % HoursOfVisits.Length == 0;

    public Chronicle Chronicle { get; } = new();

    Player Player => field ??= new()
    {
        Without = $"{Without}",
        SecondsOfAVisit = SecondsOfAVisit,
        WantsAllLegacies = WantsAllLegacies,
        Favourites = [.. FairParty.Favourites.Values.SelectMany(static skills => skills)],
        OnlyOnTheWay = FairParty.OnlyOnTheWay,
        Begins = deed => Chronicle.Doing = deed,
        Consents = Chronicle.NoteConsent,
        Complains = what => Chronicle.Faults.Add($"Day {Day}, {Chronicle.Doing}: {what}"),
    };

    /// <summary>Returns the first day of a playthrough whose last visit on this day ends about half an hour before this moment.</summary>
    public static DateTime FirstDayToEnd(int day, DateTime before) => before.AddDays(1 - day).AddHours(-HoursOfVisits[^1] - .75);

    public void Visit()
    {
        var now = FirstDay.AddDays(Day - 1).AddHours(HoursOfVisits[Visits % HoursOfVisits.Length]);
        using var world = World.Start(new() { DataFolder = folder, Seed = seed * 1000 + Visits, Utc = now, IsUnseen = true });
        GameStart.Begin(Shortcut.Content);
        World.Step(Player.Frame);
        using (Chronicle.Watch(Day))
        {
            Player.Play();
            World.Quit();
        }
        Visits++;
    }
}
