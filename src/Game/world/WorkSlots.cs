namespace Game;

/// <summary>
/// Helpers for the three slots of a mine or of the expedition. A slot holds the id of a hero, who may have retired since.
/// </summary>
static class WorkSlots
{
    public const int Count = 3, Nobody = -1;

    public static int[] Empty() => From(null);

    /// <summary>
    /// Returns exactly three slots. If the saved list is too short, empty slots are added; if it is too long, the rest is ignored.
    /// </summary>
    public static int[] From(IEnumerable<int>? saved) => [.. (saved ?? []).Concat(Enumerable.Repeat(Nobody, Count)).Take(Count)];

    public static bool Exists(int index) => index is >= 0 and < Count;

    /// <summary>Returns the hero with this id, or null if the slot is empty or the hero no longer exists.</summary>
    public static Character_Data? Hero(int id)
    {
        if (id == Nobody)
            return null;
        foreach (var hero in GlobalVariables.Instance.allCharacters)
        {
            if (hero.characterId == id)
                return hero;
        }
        return null;
    }
}
