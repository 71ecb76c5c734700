namespace Game;

/// <summary>Puts a few chests into a new dungeon.</summary>
public sealed class InGameChestManager : Component
{
    public List<Template> chests = [];

    /// <summary>Places for chests that are still free.</summary>
    public List<Transform> chestSpawnPositions = [];

    /// <summary>Largest number of chests in a dungeon. Ignored in the first fight, which has a chest at every place.</summary>
    public int chestAmountToPlace = 3;

    protected override void Enabled()
    {
        EventManager.OnDungeonGenerationFinished += PlaceChests;
        EventManager.OnGiveChestSpawnPositions += AddPosition;
    }

    protected override void Disabled()
    {
        EventManager.OnDungeonGenerationFinished -= PlaceChests;
        EventManager.OnGiveChestSpawnPositions -= AddPosition;
    }

    void AddPosition(Transform tf) => chestSpawnPositions.Add(tf);

    void PlaceChests()
    {
        // Without any place for a chest, the event has no handlers, and raising it would throw an exception.
        if (EventManager.OnGetChestSpawnPositions is not null)
            EventManager.GetChestSpawnPositions();
        int wanted = GlobalVariables.Instance.isFirstFightScene ? chestSpawnPositions.Count : chestAmountToPlace;
        for (; wanted > 0 && chestSpawnPositions.Count > 0; wanted--)
        {
            var place = Dice.Pick(chestSpawnPositions);
            chestSpawnPositions.Remove(place);
            Instantiate(Dice.Pick(chests), place);
        }
    }
}
