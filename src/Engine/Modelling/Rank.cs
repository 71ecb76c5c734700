namespace Engine;

/// <summary>How much a figure has to say: size, headgear and light grow with it.</summary>
public enum Rank { Minion, Elite, Miniboss, Boss }

public static class Ranks
{
    /// <summary>How much larger than a minion of the same race.</summary>
    public static float Size(this Rank rank) => rank switch { Rank.Elite => 1.25f, Rank.Miniboss => 1.5f, Rank.Boss => 2, _ => 1 };
}
