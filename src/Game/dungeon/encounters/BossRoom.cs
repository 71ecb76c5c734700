namespace Game;

/// <summary>Bars the way into the boss's room.</summary>
public class BossRoomGate : Component
{
    /// <summary>They cut the ground while they are switched on. The generator lays its ground with all of them open.</summary>
    public List<WalkObstacle> obstacles = [];
}

/// <summary>The leaves of the door to the boss's room. Its trigger notices heroes, the tweens below it open it.</summary>
public class BossRoomDoor : Component
{
    public SceneObject? doorsParent;
    public SoundClip? openClip;

    /// <summary>Seconds until the sound.</summary>
    public float delay;
    public bool customizeAudioSourceValues;
    public AudioSourceCustomValuesData? audioSourceCustomValuesData;
}

/// <summary>A hero to be freed may wait here in a cage.</summary>
public class BossRoomCageHeroRescueSpawner : Component
{
    public Transform spawnPosition;
}
