namespace Game;

/// <summary>How the party stands to a dungeon. Every screen that shows one of the two ratings before a run takes its colour from here.</summary>
/// <param name="Code">On the party's screen, where the number is large.</param>
/// <param name="Colour">The same on a card, light enough for a small number.</param>
/// <param name="Lead">Above zero: the party is stronger.</param>
sealed record PartyMatch(string Code, Colour Colour, int Lead)
{
    /// <summary>Within so many per cent of the required rating, the party is a match.</summary>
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
