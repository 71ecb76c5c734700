namespace Desktop.Tests;

/// <summary>All fourteen peoples and the second mimic in their four ranks, at their true sizes.</summary>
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
