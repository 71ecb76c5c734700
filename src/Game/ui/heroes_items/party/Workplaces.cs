namespace Game;

/// <summary>Where a hero works: in the party, on the expedition or in a mine, and never in two of them.</summary>
public static class Workplaces
{
    public static List<Character_Data?> Party => GlobalVariables.Instance.selectedCharacterGroup;

    /// <summary>Not while the guide sends the party to its first dungeon.</summary>
    public static bool MayHeroesLeave => EventManager.GetCurrentTutorialStep()?.tutorialId != Lesson.ToTheMap;

    /// <summary>
    /// Mines and expedition pay for the time away by who works there when the server tells the time. Until then nobody comes or goes.
    /// </summary>
    public static bool MayWorkersMove => ServerTimeManager.Instance.IsKnown;

    public static bool WorksAway(this Character_Data hero) => hero.IsOnExpedition() || hero.IsInMine();

    /// <summary>-1 for a hero who isn't in the party. No hero is found in the first empty slot.</summary>
    public static int PartySlot(this Character_Data? hero) => Party.IndexOf(hero);

    public static bool IsInParty(this Character_Data hero) => hero.PartySlot() >= 0;

    public static bool IsOnExpedition(this Character_Data hero) => OfflineEarningsManager.Instance.IsCharacterSelectedInOfflineEarnings(hero);

    public static bool IsInMine(this Character_Data hero) => EventManager.IsCharacterAssignedToIslandMine(hero.characterId);

    /// <summary>Whether the hero works in the kind of place that is being filled.</summary>
    public static bool WorksFor(this Character_Data hero, HeroDetailsPanelOpenPurpose purpose) => purpose switch
    {
        HeroDetailsPanelOpenPurpose.HeroSelectForIslandMine => hero.IsInMine(),
        HeroDetailsPanelOpenPurpose.HeroSelectForOfflineEarnings => hero.IsOnExpedition(),
        _ => hero.IsInParty(),
    };

    /// <summary>He can't fill a place of this kind before he is called back from the expedition.</summary>
    public static bool IsAwayOnExpedition(this Character_Data hero, HeroDetailsPanelOpenPurpose purpose) =>
        purpose is HeroDetailsPanelOpenPurpose.HeroSelectForGroup or HeroDetailsPanelOpenPurpose.HeroSelectForIslandMine && hero.IsOnExpedition();

    /// <inheritdoc cref="IsAwayOnExpedition"/>
    public static bool IsAwayInMine(this Character_Data hero, HeroDetailsPanelOpenPurpose purpose) =>
        purpose is HeroDetailsPanelOpenPurpose.HeroSelectForGroup or HeroDetailsPanelOpenPurpose.HeroSelectForOfflineEarnings && hero.IsInMine();

    // Each does nothing for a hero who isn't there.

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

    /// <summary>Swings the camp's camera to a member of the party, and tells everybody who is being looked at.</summary>
    public static void Focus(this Character_Data hero)
    {
        if (hero.IsInParty())
            EventManager.ActivateMainMenuCloseUpCamera(hero.PartySlot());
        EventManager.CharacterFocusedInMainMenu(hero);
    }

    /// <summary>The hero before (-1) or after (1) this one, around the ends and past empty places. None in a list without heroes.</summary>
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

/// <summary>Remembers who stood in the party when a screen was last seen.</summary>
sealed class PartyMemory
{
    readonly int[] _ids = [-1, -1, -1];

    /// <summary>Looks at the party again.</summary>
    /// <returns>The last of those who are new in their slot.</returns>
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
