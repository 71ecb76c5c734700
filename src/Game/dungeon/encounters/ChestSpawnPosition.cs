namespace Game;

/// <summary>Offers its place to the <see cref="InGameChestManager"/>, which may put a chest there.</summary>
public class ChestSpawnPosition : Component
{
    protected override void Enabled() => EventManager.OnGetChestSpawnPositions += Answer;

    protected override void Disabled() => EventManager.OnGetChestSpawnPositions -= Answer;

    void Answer() => EventManager.GiveChestSpawnPositions(Transform);
}
