namespace Desktop.Tests;

/// <summary>All fourteen peoples and the second mimic in their four ranks, at their true sizes.</summary>
public sealed class RacesByRank : Exhibit
{
    static readonly string[] Races =
        ["Bandit", "Dwarf", "Skeleton", "Zombie", "Goblin", "Spider", "Ghost", "Mimic", "Coffer", "Wolf", "Boar", "Bear", "Golem", "Troll", "Giant"];

    public override void Build()
    {
        Light(Mood.Stage);
        Look(new(0, 34, 92), new(0, 14.2f, 0), 21.5f);
        for (int i = 0; i < Races.Length; i++)
        {
            float y = (4 - i / 3) * 6.6f, x = (i % 3 - 1) * 6.9f;
            for (var rank = Rank.Minion; rank <= Rank.Boss; rank++)
            {
                (float right, float front) = rank switch { Rank.Minion => (-2.2f, 2.6f), Rank.Elite => (-.3f, 2.8f), Rank.Miniboss => (-1.6f, -.8f), _ => (1.6f, -.6f) };
                Fighter(Races[i], new(x + right, y, front), Races[i] is "Wolf" or "Bear" or "Boar" ? 34 : 12, rank: rank, ring: .42f);
            }
        }
    }
}
