namespace Engine;

/// <summary>Importance of an enemy. Higher ranks have a larger figure, more headgear and more light.</summary>
public enum Rank { Minion, Elite, Miniboss, Boss }

public static class Ranks
{
    /// <summary>Returns how many times larger a figure is than a minion of the same race.</summary>
    public static float Size(this Rank rank) => rank switch { Rank.Elite => 1.25f, Rank.Miniboss => 1.5f, Rank.Boss => 2, _ => 1 };
}
