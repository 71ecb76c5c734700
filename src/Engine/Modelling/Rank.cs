namespace Engine;

/// <summary>Importance of an enemy, from low to high. The rank changes the size and the headgear of the figure.</summary>
public enum Rank { Minion, Elite, Miniboss, Boss }

public static class Ranks
{
    /// <summary>
    /// Returns the factor by which a rank enlarges a figure. <see cref="Figure.SizeOf"/> limits the result for large races.
    /// </summary>
    public static float Size(this Rank rank) => rank switch { Rank.Elite => 1.25f, Rank.Miniboss => 1.5f, Rank.Boss => 2, _ => 1 };
}
