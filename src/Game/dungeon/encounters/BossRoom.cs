namespace Game;

/// <summary>Blocks the way into the boss's room until the gate is opened.</summary>
public class BossRoomGate : Component
{
    /// <summary>Obstacles that block the way while they are enabled. They have no effect until the dungeon has been generated.</summary>
    public List<WalkObstacle> obstacles = [];

    protected override void Enabled()
    {
        EventManager.OnDungeonGenerationFinished += Reset;
        EventManager.OnBossRoomGateStateChanged += GateStateChanged;
    }

    protected override void Disabled()
    {
        EventManager.OnDungeonGenerationFinished -= Reset;
        EventManager.OnBossRoomGateStateChanged -= GateStateChanged;
    }

    void Reset() => obstacles.ForEach(static obstacle => obstacle.Carves = obstacle.IsEnabled = true);

    void GateStateChanged(bool isOpen) => obstacles.ForEach(obstacle => obstacle.IsEnabled = !isOpen);
}

/// <summary>The door to the boss's room. Its trigger detects fighters, and tweens on its child objects open and close it.</summary>
public class BossRoomDoor : Component
{
    public SceneObject? doorsParent;
    public SoundClip? openClip;

    /// <summary>Seconds from the opening to its sound.</summary>
    public float delay;
    public bool customizeAudioSourceValues;
    public AudioSourceCustomValuesData? audioSourceCustomValuesData;
    public bool gateOpen, doorOpen;

    readonly HashSet<Collider> heroesInside = [];
    TweenComponent[] doorTweens = [];

    protected override void Created()
    {
        doorTweens = [.. GetAllInChildren<TweenComponent>(inactive: true)];
        CustomDebug.Log($"[BossRoomDoor] {Name} found {doorTweens.Length} tweens");
    }

    protected override void Enabled()
    {
        EventManager.OnDungeonGenerationFinished += Reset;
        EventManager.OnBossRoomGateStateChanged += GateStateChanged;
    }

    protected override void Disabled()
    {
        EventManager.OnDungeonGenerationFinished -= Reset;
        EventManager.OnBossRoomGateStateChanged -= GateStateChanged;
    }

    protected override void TriggerEntered(Collider other)
    {
        // Also opens for enemies, because those who leave the boss's room would otherwise walk through the closed door.
        if (other.Object.Tag is not (Marks.HeroTag or Marks.EnemyTag))
            return;
        heroesInside.Add(other);
        CustomDebug.Log($"[BossRoomDoor] {Name} hero entered: {other.Name}");
        Follow();
    }

    /// <summary>Forgets a fighter who leaves. The door stays open.</summary>
    protected override void TriggerLeft(Collider other) => heroesInside.Remove(other);

    void Reset()
    {
        doorOpen = false;
        heroesInside.Clear();
        foreach (var tween in doorTweens)
            tween.Rewind();
        doorsParent.OrNull()?.SetActive(true);
    }

    void GateStateChanged(bool isOpen)
    {
        gateOpen = isOpen;
        CustomDebug.Log($"[BossRoomDoor] {Name} gate open: {isOpen}");
        Follow();
    }

    /// <summary>Opens the door at once, without an animation and even if the gate is shut.</summary>
    public void BurstOpen()
    {
        SetDoor(true);
        foreach (var tween in doorTweens)
            tween.Complete();
    }

    /// <summary>Closes the door if the gate is shut, and opens it if the gate is open and a fighter is near.</summary>
    void Follow()
    {
        heroesInside.RemoveWhere(static hero => hero == null || !hero.Object.ActiveInHierarchy);
        if (!gateOpen || heroesInside.Count > 0)
            SetDoor(gateOpen);
    }

    void SetDoor(bool isOpen)
    {
        if (doorOpen == isOpen)
            return;
        doorOpen = isOpen;
        CustomDebug.Log($"[BossRoomDoor] {Name} door open: {isOpen}");
        foreach (var tween in doorTweens)
        {
            if (isOpen)
                tween.Play();
            else
                tween.PlayBackwards();
        }
        if (isOpen)
        {
            InGameAudioManager.Instance?.PlayEmptyAudioSource(
                Transform, openClip, delay, customizeAudioSourceValues ? audioSourceCustomValuesData : null);
        }
    }
}
