namespace Game;

/// <summary>
/// Finds out where a hero works, and takes him away from there. He can work in the party, on the expedition or in a mine, but only in one
/// of them.
/// </summary>
public static class Workplaces
{
    public static List<Character_Data?> Party => GlobalVariables.Instance.selectedCharacterGroup;

    /// <summary>Whether heroes may leave the party. False while the tutorial sends the player to the map for the first dungeon.</summary>
    public static bool MayHeroesLeave => EventManager.GetCurrentTutorialStep()?.tutorialId != Lesson.ToTheMap;

    /// <summary>
    /// Whether heroes may enter or leave the mines and the expedition. False while the server's time is unknown, because the earnings so
    /// far can't be calculated without it.
    /// </summary>
    public static bool MayWorkersMove => ServerTimeManager.Instance.IsKnown;

    public static bool WorksAway(this Character_Data hero) => hero.IsOnExpedition() || hero.IsInMine();

    /// <summary>
    /// Returns the hero's slot in the party, or -1 if he isn't in it. For null, returns the first empty slot, or -1 if all are filled.
    /// </summary>
    public static int PartySlot(this Character_Data? hero) => Party.IndexOf(hero);

    public static bool IsInParty(this Character_Data hero) => hero.PartySlot() >= 0;

    public static bool IsOnExpedition(this Character_Data hero) => OfflineEarningsManager.Instance.IsCharacterSelectedInOfflineEarnings(hero);

    public static bool IsInMine(this Character_Data hero) => EventManager.IsCharacterAssignedToIslandMine(hero.characterId);

    /// <summary>Whether the hero is in a mine, on the expedition or in the party, depending on the purpose.</summary>
    public static bool WorksFor(this Character_Data hero, HeroDetailsPanelOpenPurpose purpose) => purpose switch
    {
        HeroDetailsPanelOpenPurpose.HeroSelectForIslandMine => hero.IsInMine(),
        HeroDetailsPanelOpenPurpose.HeroSelectForOfflineEarnings => hero.IsOnExpedition(),
        _ => hero.IsInParty(),
    };

    /// <summary>Whether the hero must be called back from the expedition before he can be assigned for this purpose.</summary>
    public static bool IsAwayOnExpedition(this Character_Data hero, HeroDetailsPanelOpenPurpose purpose) =>
        purpose is HeroDetailsPanelOpenPurpose.HeroSelectForGroup or HeroDetailsPanelOpenPurpose.HeroSelectForIslandMine && hero.IsOnExpedition();

    /// <summary>Whether the hero must be called back from a mine before he can be assigned for this purpose.</summary>
    public static bool IsAwayInMine(this Character_Data hero, HeroDetailsPanelOpenPurpose purpose) =>
        purpose is HeroDetailsPanelOpenPurpose.HeroSelectForGroup or HeroDetailsPanelOpenPurpose.HeroSelectForOfflineEarnings && hero.IsInMine();

    // LeaveParty, LeaveExpedition and LeaveMine do nothing if the hero isn't there.

    public static void LeaveParty(this Character_Data hero)
    {
        if (hero.IsInParty())
            EventManager.CharacterInSelectedGroupChanged(null, hero.PartySlot());
    }

    public static void LeaveExpedition(this Character_Data hero)
    {
        var expedition = OfflineEarningsManager.Instance;
        if (hero.IsOnExpedition())
            expedition.RemoveCharacterFromOfflineEarnings(expedition.ExpeditionData.selectedCharacterIDs.IndexOf(hero.characterId));
    }

    public static void LeaveMine(this Character_Data hero)
    {
        int island = EventManager.GetAssignedIslandMineIndexOfCharacter(hero.characterId);
        if (island != -1)
            EventManager.AssignCharacterToIslandMine(-1, island,
                Array.IndexOf(EventManager.GetIslandMineAssignedCharacterIds(island), hero.characterId));
    }

    /// <summary>Selects a hero. If he is in the party, the camp's camera moves to him.</summary>
    public static void Focus(this Character_Data hero)
    {
        if (hero.IsInParty())
            EventManager.ActivateMainMenuCloseUpCamera(hero.PartySlot());
        EventManager.CharacterFocusedInMainMenu(hero);
    }

    /// <summary>
    /// Returns the next hero in the list if <paramref name="step"/> is 1, or the previous one if it is -1. Skips empty slots, and continues
    /// at the other end of the list. Returns null if the list has no heroes.
    /// </summary>
    public static Character_Data? Beside(this Character_Data? hero, IReadOnlyList<Character_Data?> heroes, int step)
    {
        int from = Math.Max(0, heroes.ToList().IndexOf(hero));
        for (int way = 1; way <= heroes.Count; way++)
        {
            if (heroes[(from + way * step + heroes.Count) % heroes.Count] is { } found)
                return found;
        }
        return null;
    }
}

/// <summary>Remembers the party, to find out later who has joined it.</summary>
sealed class PartyMemory
{
    readonly int[] _ids = [-1, -1, -1];

    /// <summary>Compares the party with the remembered one, and remembers it as it is now.</summary>
    /// <returns>The hero who wasn't in his slot before, or null. If there are several, the one in the last slot.</returns>
    public Character_Data? Update()
    {
        Character_Data? newcomer = null;
        for (int slot = 0; slot < _ids.Length; slot++)
        {
            var hero = Workplaces.Party[slot];
            if (hero is not null && hero.characterId != _ids[slot])
                newcomer = hero;
            _ids[slot] = hero?.characterId ?? -1;
        }
        return newcomer;
    }
}
