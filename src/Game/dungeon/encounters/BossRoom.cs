namespace Game;

/// <summary>Bars the way into the boss's room.</summary>
public class BossRoomGate : Component
{
    /// <summary>They cut the ground while they are switched on. The generator lays its ground with all of them open.</summary>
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

/// <summary>The leaves of the door to the boss's room. Its trigger notices fighters, the tweens below it open it.</summary>
public class BossRoomDoor : Component
{
    public SceneObject? doorsParent;
    public SoundClip? openClip;

    /// <summary>Seconds until the sound.</summary>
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
        // Whoever storms out of the room pushes it open, too: nobody walks through its leaves.
        if (other.Object.Tag is not (Marks.HeroTag or Marks.EnemyTag))
            return;
        heroesInside.Add(other);
        CustomDebug.Log($"[BossRoomDoor] {Name} hero entered: {other.Name}");
        Follow();
    }

    /// <summary>It stays open behind them.</summary>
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

    /// <summary>At once, whoever stands before it.</summary>
    public void BurstOpen()
    {
        SetDoor(true);
        foreach (var tween in doorTweens)
            tween.Complete();
    }

    /// <summary>Shuts with the gate, and opens for the first who comes to an open one.</summary>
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
