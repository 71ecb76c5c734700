namespace Game;

/// <summary>Where a hero works: in the party, on the expedition or in a mine, and never in two of them.</summary>
public static class Workplaces
{
    /// <summary>-1 for a hero who isn't in the party. No hero is found in the first empty slot.</summary>
    public static int PartySlot(this Character_Data? hero) => GlobalVariables.Instance.selectedCharacterGroup.IndexOf(hero);

    public static bool IsInParty(this Character_Data hero) => hero.PartySlot() >= 0;

    public static bool IsOnExpedition(this Character_Data hero) => OfflineEarningsManager.Instance.IsCharacterSelectedInOfflineEarnings(hero);

    public static bool IsInMine(this Character_Data hero) => EventManager.IsCharacterAssignedToIslandMine(hero.characterId);
}
