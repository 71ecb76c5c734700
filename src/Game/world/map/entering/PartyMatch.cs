namespace Game;

/// <summary>Compares the party's rating with the one that is recommended for a dungeon.</summary>
/// <param name="Code">HTML code of the colour for large numbers, on the party's screen.</param>
/// <param name="Colour">Lighter colour for the small numbers on cards.</param>
/// <param name="Lead">1 if the party is stronger than recommended, -1 if it is weaker, and 0 if it is about equal.</param>
sealed record PartyMatch(string Code, Colour Colour, int Lead)
{
    /// <summary>Difference between the two ratings, in per cent, below which the party counts as about equal.</summary>
    const double Margin = 5;

    static readonly PartyMatch
        Strong = new("#91D85A", Theme.Better, 1), Even = new("#FFB82D", Theme.Gold, 0), Weak = new("#D9092B", Theme.Worse, -1);

    public static PartyMatch Of(double rating, double required)
    {
        double margin = required * Margin / 100;
        return rating >= required + margin ? Strong : rating < required - margin ? Weak : Even;
    }

    public static PartyMatch For(DungeonData_SO dungeon) => Of(GlobalVariables.Instance.GetPartyRating(), dungeon.GetVisualDifficulty());
}
