namespace Game;

/// <summary>The places of heroes in a mine or on the expedition. They hold ids, and a hero may have retired since.</summary>
static class WorkSlots
{
    public const int Count = 3, Nobody = -1;

    public static int[] Empty() => From(null);

    /// <summary>Exactly three, whatever a saved text held.</summary>
    public static int[] From(IEnumerable<int>? saved) => [.. (saved ?? []).Concat(Enumerable.Repeat(Nobody, Count)).Take(Count)];

    public static bool Exists(int index) => index is >= 0 and < Count;

    /// <summary>None for an empty slot, and for a hero who is gone.</summary>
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
