namespace Game;

/// <summary>A chest to be opened with a tap.</summary>
public class ChestInGame : Component
{
    public bool isOpened;

    /// <summary>Where its loot appears.</summary>
    public Transform dropPosition;
    public Animator animator;

    /// <summary>Whether it may have teeth.</summary>
    public bool canSpawnMimic = true;
    public List<Enemy_SO> mimicEnemySOs = [];
}
