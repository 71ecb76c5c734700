namespace Game;

/// <summary>Marks a place where a chest can appear.</summary>
public class ChestSpawnPosition : Component
{
    protected override void Enabled() => EventManager.OnGetChestSpawnPositions += Answer;

    protected override void Disabled() => EventManager.OnGetChestSpawnPositions -= Answer;

    void Answer() => EventManager.GiveChestSpawnPositions(Transform);
}
