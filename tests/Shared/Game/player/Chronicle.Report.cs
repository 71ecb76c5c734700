/*
 * Turns what the chronicle has recorded into text. Table yields a block of lines for each stage,
 * and Verdicts yields pairs of a goal's outcome and the sentence with the measured numbers. Both
 * are iterators, so they read the record only while they are enumerated, and they change nothing
 * in it. Measurements that were never taken are null, and a comparison with null is false, so the
 * goal then counts as missed.
 */
using static System.FormattableString;

namespace Game.Tests;

// The results of a playthrough: a table by island, and whether the campaign is good to play.
partial class Chronicle
{
    /// <summary>
    /// Island indexes start at 0, so this is the island that is printed as 6.
    /// </summary>
    const int LastIsland = 5;

    public IEnumerable<string> Table()
    {
        yield return "island   day  runs  won   run  boss  rating/required  C/R/E/L/M worn";
        // Distinct keeps the order in which the stages were first reached. The table ends before
        // the later islands of tier 3.
        foreach (var stage in _stages.Distinct().TakeWhile(static stage => stage != new Stage(3, 1)))
        {
            // Runs carry no stage. They are matched by position, so Begin must add one stage for
            // each run that End adds. A stage whose only run hasn't ended gives an empty list,
            // which the check for progress skips before runs[0] is read.
            var runs = Runs.Where((_, index) => _stages[index] == stage).ToList();
            var won = runs.FindAll(static run => run.IsWon);
            if (runs.FindLast(static run => run.IsProgress) is not { } last)
                continue;
            // The run time covers all victories of the stage, but the boss time only those over
            // new dungeons. Standings has this stage because Begin stores it for each run that is
            // progress.
            yield return Invariant($"{Name(stage),-7} {runs[0].Day,4} {runs.Count,5} {(double)won.Count / runs.Count,4:0%} ")
                + Invariant($"{Median(won, static run => run.Seconds),4:0}s ")
                + Invariant($"{Median(won.FindAll(static run => run.IsProgress), static run => run.BossSeconds),4:0}s ")
                + $"{Short(last.Rating),8}/{Short(last.Required),-7}  {string.Join('/', Standings[stage].Worn)}";
            foreach (var currency in (CurrencyType[])[CurrencyType.Gold, CurrencyType.Diamonds])
            {
                // Income comes first, then spending, each from large to small. The sign is dropped
                // because the activity's name already has it: -12000 for "-Forging" becomes
                // "-Forging 12K".
                var flows = Flows.Where(flow => flow.Key.stage == stage && flow.Key.currency == currency && flow.Value != 0)
                    .OrderByDescending(static flow => flow.Value > 0).ThenByDescending(static flow => Math.Abs(flow.Value));
                yield return $"  {currency} " + string.Join(' ', flows.Select(static flow => $"{flow.Key.what} {Short(Math.Abs(flow.Value))}"));
            }
        }
        yield return $"tier 1 with returns, invasions and expeditions: {Lengths(static run => run.Tier == 1)}";
        yield return $"tiers 2 and 3: {Lengths(static run => run.Tier > 1)}";
        yield return string.Join(", ", Deeds.Select(static deed => $"{deed.Value} {deed.Key}"));
    }

    public IEnumerable<(bool holds, string what)> Verdicts()
    {
        // A won dungeon is no longer new, so each group holds the tries up to the first victory,
        // in the order played.
        var campaign = Runs.FindAll(static run => run is { IsProgress: true, Tier: 1 });
        var tries = campaign.GroupBy(static run => run.Dungeon).ToList();
        double? firstWin = campaign.Find(static run => run.IsWon)?.Minute;
        yield return (Opening <= 8 && firstWin <= 8, Invariant($"opening after {Opening:0.0} s, first dungeon won in minute {firstWin:0.0}"));

        // Max throws if no campaign dungeon was tried.
        int mostTries = tries.Take(10).Max(static dungeon => dungeon.Count());
        yield return (tries.Count > 10 && mostTries <= 2 && PartyOfThree <= 30,
            Invariant($"first ten in at most {mostTries} tries, three heroes in minute {PartyOfThree:0}"));

        // The hold-up runs from the end of the first try to the end of the last: minutes 100 and
        // 190 give 2 days, which still passes. A victory at the first try gives 0.
        int? end = Cleared.TryGetValue(new(1, LastIsland), out int day) ? day : null;
        // The simulated player plays for 45 minutes a day.
        var (longest, days) = tries.Select(static dungeon => (dungeon.Key, (dungeon.Last().Minute - dungeon.First().Minute) / 45))
            .MaxBy(static one => one.Item2);
        // Counts the dungeons on each later island whose first try failed. A 0 means that an
        // island was no challenge, and fails the goal.
        var lost = Enumerable.Range(1, LastIsland)
            .Select(island => tries.Count(dungeon => dungeon.First() is { IsWon: false } run && run.Island == island)).ToList();
        yield return (end is >= 14 and <= 45 && days <= 2 && !lost.Contains(0),
            Invariant(
                $"end on day {end}, longest hold-up {days:0.0} days (dungeon {longest}), lost at first on islands 2 to 6: {string.Join(' ', lost)}"));

        var won = campaign.FindAll(static run => run.IsWon);
        int inTime = won.Count(static run => IsInTime(run.Seconds));
        var even = Runs.FindAll(static run => run.IsProgress && run.Rating / run.Required is >= .95 and < 1.05);
        // More than half of the even fights must be won: 4 of 6 pass, 3 of 6 don't, nor do 0 of 0.
        yield return (inTime == won.Count && even.Count(static run => run.IsWon) * 2 > even.Count,
            Invariant($"{inTime} of {won.Count} dungeons of the campaign took 1 to 4 minutes ")
            + Invariant($"({won.Min(static run => run.Seconds):0} to {won.Max(static run => run.Seconds):0} s), ")
            + $"{even.Count(static run => run.IsWon)} of {even.Count} won at the required rating");

        // This also counts repeated dungeons, invasions and expeditions. A run may be shorter if the party is more than twice as strong as
        // recommended, because then it hardly has to fight.
        var outside = Runs.FindAll(static run => run.Tier == 1 && !IsInTime(run.Seconds));
        // Defeats are accepted at any length, but a victory after more than 4 minutes always
        // fails.
        yield return (outside.TrueForAll(static run => !run.IsWon || run.Seconds < 60 && run.Rating > 2 * run.Required),
            $"of all {Runs.Count(static run => run.Tier == 1)} runs at tier 1, {outside.Count} lie outside 1 to 4 minutes"
            + string.Concat(outside.Select(static run => Invariant(
                $"; {run.Dungeon} {(run.IsWon ? "won" : "lost")} in {run.Seconds:0} s with {run.Rating / run.Required:0.0} of its rating"))));

        // Watch enters each day with 0, so a day without any improvement fails this.
        yield return (Gains.Values.Min() > 0, $"at least {Gains.Values.Min()} gains on each of {Gains.Count} days");

        // Falls back to the current stage if the last island was never tried.
        var standing = Standings.GetValueOrDefault(new(1, LastIsland)) ?? Standings[Now];
        yield return (standing.Worn[(int)Rarity.Legendary] > 0 && standing is { Forged: > 0, Legacy: >= .05 },
            $"at the end {standing.Worn[(int)Rarity.Legendary]} Legendary and {standing.Forged} forged items are worn, "
            + Invariant($"Medals give {standing.Legacy:0%} of the rating"));

        // Index counts the defeats too, so a loss and then a win give 2. Without the cast to int?,
        // no victory would give 0 and pass.
        int? begun = Runs.Where(static run => run is { Tier: 2, IsProgress: true }).Index().Where(static one => one.Item.IsWon)
            .Select(static one => (int?)one.Index + 1).FirstOrDefault();
        yield return (begun <= 2 && Cleared.ContainsKey(new(2, 0)) && Cleared.ContainsKey(new(3, 0)),
            $"tier 2 begun at try {begun}, an island cleared at tier 2 on day {Cleared.GetValueOrDefault(new(2, 0))}, "
            + $"at tier 3 on day {Cleared.GetValueOrDefault(new(3, 0))}");

        // Attempts to buy something or to watch a video are in this count as well.
        yield return (Faults.Count == 0, $"{Faults.Count} errors and stumbles");
    }

    public static string Describe(Run run) =>
        Invariant($"day {run.Day,2} min {run.Minute,5:0} T{run.Tier} {run.Dungeon,3} {(run.IsNew ? "new" : "   ")} {(run.IsWon ? "won " : "LOST")} ")
        + Invariant(
            $"{run.Seconds,4:0}s boss {run.BossSeconds,3:0}s {run.Rating,8:0}/{run.Required,-8:0} {run.Rating / run.Required:0.00}  {run.Party}")
        + $"  {run.Story}";

    /// <summary>
    /// Groups are never empty, so Min and Max have a value. Without matching runs the text is
    /// empty.
    /// </summary>
    string Lengths(Func<Run, bool> counts) => string.Join("; ", Runs.Where(counts).GroupBy(static run => run.IsWon, static run => run.Seconds)
        .OrderByDescending(static runs => runs.Key).Select(static runs => Invariant(
            $"{runs.Count()} {(runs.Key ? "won" : "lost")} in {runs.Min():0} to {runs.Max():0} s, {runs.Count(IsInTime)} in 1 to 4 minutes")));

    static bool IsInTime(double seconds) => seconds is >= 60 and <= 240;

    /// <summary>
    /// Begin puts all later islands of a higher tier under index 1, hence "2-6".
    /// </summary>
    static string Name(Stage stage) => stage.Tier == 1 ? $"{stage.Island + 1}" : $"T{stage.Tier} {(stage.Island == 0 ? "1" : "2-6")}";

    /// <summary>
    /// Takes the upper middle value of an even number, so 50, 70, 90 and 110 give 90. An empty list
    /// gives 0.
    /// </summary>
    static double Median(List<Run> runs, Func<Run, double> value) => runs.Select(value).Order().ElementAtOrDefault(runs.Count / 2);

    /// <summary>
    /// 9999 stays as it is, 12345 becomes "12K" and 1500000 becomes "1.5M". Callers remove the sign
    /// first, since negative amounts would never be shortened.
    /// </summary>
    static string Short(double amount) => amount switch
    {
        >= 1e6 => Invariant($"{amount / 1e6:0.#}M"),
        >= 1e4 => Invariant($"{amount / 1e3:0}K"),
        _ => Invariant($"{amount:0}"),
    };
}
