namespace Game;

/// <summary>A chest may stand here.</summary>
public class ChestSpawnPosition : Component
{
    protected override void Enabled() => EventManager.OnGetChestSpawnPositions += Answer;

    protected override void Disabled() => EventManager.OnGetChestSpawnPositions -= Answer;

    void Answer() => EventManager.GiveChestSpawnPositions(Transform);
}
