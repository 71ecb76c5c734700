using Tests;

namespace Game.Tests;

/// <summary>
/// Starts the game for a <see cref="Player"/> three times a day, and closes it when he has had his quarter of an hour. The
/// <see cref="Chronicle"/> hears what he is about; nothing goes back from it to him.
/// </summary>
/// <param name="folder">His data folder, empty at first.</param>
sealed class Playthrough(string folder, int seed)
{
    public static readonly DateTime UsualFirstDay = new(2026, 1, 5, 0, 0, 0, DateTimeKind.Utc);
    static readonly int[] HoursOfVisits = [8, 13, 20];

    /// <summary>He never takes a hero of this class along once the first lessons are over.</summary>
    public CharacterClass Without { get; init; }

    public double SecondsOfAVisit { get; init; } = 15 * 60;

    public bool WantsAllLegacies { get; init; }

    /// <summary>When the first day begins. Contracts, deals and events follow the calendar, so a seed only repeats with the same one.</summary>
    public DateTime FirstDay { get; init; } = UsualFirstDay;

    /// <summary>Those behind him.</summary>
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

    /// <summary>The first day with which the last visit of another one is over about half an hour before that moment.</summary>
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
