namespace Game;

/// <summary>Leads one visit of a dungeon, from the first frame of its scene to the way home.</summary>
public sealed class DungeonManager : Component
{
    /// <summary>What the tiles lie under. It goes when the result is shown.</summary>
    public SceneObject dungeon;
    public List<PlayableCharacter_Base> playableGroup = [];

    /// <summary>Game seconds between the end of the loading screen and the fight.</summary>
    public float dungeonStartWaitTimer = .1f;

    /// <summary>The run is decided, won or lost.</summary>
    public bool dungeonCompleted;

    public float DungeonStartWaitTimer { get => dungeonStartWaitTimer; set => dungeonStartWaitTimer = value; }

    public bool IsDungeonCompleted() => dungeonCompleted;

    public void StartTimeline(int index) => EventManager.PlayInGameTimeline(index);

    public void EndDungeon() { }

    public void RestartDungeon() { }
}
