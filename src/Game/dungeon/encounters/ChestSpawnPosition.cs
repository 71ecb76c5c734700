namespace Game;

/// <summary>Marks a place for a chest. Only some of these places get one.</summary>
public class ChestSpawnPosition : Component
{
    protected override void Enabled() => EventManager.OnGetChestSpawnPositions += Answer;

    protected override void Disabled() => EventManager.OnGetChestSpawnPositions -= Answer;

    void Answer() => EventManager.GiveChestSpawnPositions(Transform);
}
