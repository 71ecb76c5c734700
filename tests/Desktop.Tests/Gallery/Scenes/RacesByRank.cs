namespace Desktop.Tests;

/// <summary>All fourteen races of enemies in their four ranks, at their true sizes. Mimics are shown with both of their models.</summary>
public sealed class RacesByRank : Exhibit
{
    static readonly string[] Races =
        ["Bandit", "Skeleton", "Zombie", "Goblin", "Dwarf", "Ghost", "Mimic", "Coffer", "Wolf", "Boar", "Spider", "Bear", "Troll", "Golem", "Giant"];

    public override void Build()
    {
        Light(Mood.Stage);
        var lineup = new Lineup(17.5f);
        foreach (string race in Races)
        {
            float turn = race is "Wolf" or "Bear" or "Boar" ? 34 : 12;
            lineup.Add([.. Enum.GetValues<Rank>().Select(rank => Fighter(race, default, turn, rank: rank, ring: .42f))]);
        }
        lineup.Show();
    }
}
