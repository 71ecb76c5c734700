namespace Game;

/// <summary>In a few runs, drops a second boss onto the party after the heroes have cleared a random room.</summary>
public sealed partial class SurpriseBossManager : Component
{
    const string ControlledRandomName = "SurpriseBoss", LandEventName = "TouchGround";

    /// <summary>Longest wait for the end of the boss's entrance before the heroes attack him, in game seconds.</summary>
    const float EntranceTimeout = 10;

    public List<Enemy_SO> bossSOs = [];

    /// <summary>Game seconds between the last death in the room and the creation of the boss.</summary>
    public float dropDelay = .3f;

    /// <summary>Distance in units from the impact within which heroes are stunned and pushed.</summary>
    public float impactRadius = 4;

    /// <summary>Distance in units from the impact to which heroes are pushed.</summary>
    public float pushDistance = 5;

    /// <summary>Seconds that the push takes.</summary>
    public float pushDuration = .25f;

    /// <summary>Seconds for which the heroes are stunned.</summary>
    public float stunDuration = 1.5f;

    public bool rolled, dropStarted;

    /// <summary>The room that the heroes must clear before the surprise boss drops. Null unless one is planned.</summary>
    public EnemySpawnPoints? chosenRoom;

    /// <summary>The kind of the surprise boss. Null unless one is planned.</summary>
    public Enemy_SO? chosenBoss;

    /// <summary>The surprise boss while its model is being loaded.</summary>
    public SceneObject? droppedBoss;

    /// <summary>The surprise boss from the moment when its model has been loaded until its death.</summary>
    public Enemy_Base? surpriseBoss;

    /// <summary>
    /// Chance of the first roll for a surprise boss, in per cent. Each failed roll adds the same amount, and a success resets the chance.
    /// </summary>
    static float Chance => EventManager.GetInvasionTier() switch
    {
        2 => 1,
        3 => 2,
        _ => .5f,
    };

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnAllEnemiesInstantiated, AllEnemiesInstantiated, listens);
        EventManager.Listen(ref EventManager.OnEnemyDied, EnemyDied, listens);
        EventManager.Listen(ref EventManager.OnEnemySpawned, EnemyModelReady, listens);
    }

    // ------------------------------------------------------------ choosing whether and where

    void AllEnemiesInstantiated()
    {
        if (rolled)
            return;
        rolled = true;
        var kinds = bossSOs.FindAll(static boss => boss != null);
        if (kinds.Count == 0 || GlobalVariables.Instance.isFirstFightScene || EventManager.OnGetCurrentTutorialStep?.Invoke() is not null)
            return;
        if (PickRoom() is not { } room)
            return;
        if (!DebugOptions.Current.GuaranteedSurpriseBoss && !MyTools.Instance.ControlledRandom(0, 100, ControlledRandomName, Chance, true))
            return;
        (chosenRoom, chosenBoss) = (room, Dice.Pick(kinds));
        chosenBoss.Prepare();
        CustomDebug.Log($"SurpriseBossManager: {chosenBoss.Name} will drop in {room.Name}");
    }

    /// <summary>
    /// Returns a random room with enemies, or null. Corridors and the boss's room
    /// are left out, and the first room is only chosen if there is no other.
    /// </summary>
    static EnemySpawnPoints? PickRoom()
    {
        List<EnemySpawnPoints> rooms = [];
        EnemySpawnPoints? start = null;
        foreach (var room in SceneObject.Find(RuntimeDungeon.RootName)?.GetAllInChildren<EnemySpawnPoints>() ?? [])
        {
            if (room.Get<DungeonTile>() is not { placement: { } placement } tile || room.bossSpawnPoint is not null || room.enemies.Count == 0)
                continue;
            if (placement is { IsOnMainPath: true, PathDepth: 0 })
                start = room;
            else if (!IsCorridor(tile))
                rooms.Add(room);
        }
        return rooms.Count > 0 ? Dice.Pick(rooms) : start;
    }

    static bool IsCorridor(DungeonTile tile) => tile.TileSet.Contains("Corridor") || tile.TileSet.Contains("Corner");

    // ------------------------------------------------------------ the fall

    void EnemyDied(Enemy_Base enemy)
    {
        if (ReferenceEquals(enemy, surpriseBoss))
        {
            surpriseBoss = null;
            EventManager.RemoveBossFromCameraFollow(enemy.Object);
        }
        else if (!dropStarted && chosenRoom is { enemies.Count: 0 })
        {
            dropStarted = true;
            StartRoutine(DropAfterDelay());
        }
    }

    IEnumerator<Wait> DropAfterDelay()
    {
        yield return Wait.Seconds(dropDelay);
        if (TryGetLandingSpot(0, 0, out var spot, out var facing))
            droppedBoss = EventManager.SpawnSurpriseEnemy(chosenBoss!, spot, facing, true, chosenRoom);
    }

    /// <summary>
    /// Moves the boss to its landing spot when its model has been loaded. The
    /// boss's entrance handles the same event later, and so starts from this spot.
    /// </summary>
    void EnemyModelReady(Enemy_Base enemy)
    {
        if (enemy.Object != droppedBoss)
            return;
        (droppedBoss, surpriseBoss) = (null, enemy);
        float landTime = GetLandTime(enemy);
        if (TryGetLandingSpot(landTime, EnemySpawner.BodyRadius(enemy.Object, withoutAgent: 0), out var spot, out var facing))
            (enemy.Transform.Position, enemy.Transform.Rotation) = (spot, facing);
        enemy.AddBossToCameraFollow();
        enemy.MarkAsSurpriseBoss();
        StartRoutine(ImpactAfterDelay(enemy, landTime));
    }

    static float GetLandTime(Enemy_Base boss)
    {
        foreach (var happening in boss.animator.OrNull()?.Clips.SelectMany(static clip => clip.Events) ?? [])
        {
            if (happening.Name == LandEventName)
                return happening.Time;
        }
        CustomDebug.LogWarning($"SurpriseBossManager: {boss.Name}'s drop animation has no \"{LandEventName}\" event, landing without prediction");
        return 0;
    }

    IEnumerator<Wait> ImpactAfterDelay(Enemy_Base boss, float landTime)
    {
        yield return Wait.Seconds(landTime);
        if (!Lives())
            yield break;
        boss.ActivateBossHealthBar();
        yield return Wait.Until(StartRoutine(KnockbackAndStun(boss)));
        for (double end = Clock.Time + EntranceTimeout; Lives() && !boss.isTargetable && Clock.Time < end;)
            yield return Wait.NextFrame;
        if (Lives())
            CharacterInstantiator.LivingHeroes().ForEach(hero => hero.ForceAttackTarget(boss));

        bool Lives() => boss != null && !boss.isDead;
    }
}
