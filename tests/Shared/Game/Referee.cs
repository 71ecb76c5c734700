using static System.FormattableString;

namespace Game.Tests;

/// <summary>
/// Watches a run from its beginning, and uses the ultimates as a player
/// would. Measures how the fights go, and finds fighters who are stuck.
/// </summary>
public sealed class Referee
{
    /// <summary>Seconds between two looks at the fight, which is about as fast as a player reacts.</summary>
    const double Glance = .25;

    /// <summary>Number of enemies from which a part of the dungeon counts as a room. Smaller fights on the way aren't measured.</summary>
    const int EnemiesInRoom = 3;

    sealed class Watched
    {
        public int Attacks;
        public Vector3 Place;
        public double ActiveAt = Clock.Time;
    }

    readonly DungeonManager _run = Scenes.Find<DungeonManager>()!;
    readonly EnemySpawner _spawner = Scenes.Find<EnemySpawner>()!;
    readonly Dictionary<Character_InGame, Watched> _fighters = [];
    readonly Dictionary<EnemySpawnPoints, double?> _roomsBegun;
    readonly double _start = Clock.Time;
    double _nextLook;
    double? _bossBegun;

    public Referee()
    {
        _roomsBegun = _spawner.enemySpawnPoints.Where(tile => tile != _spawner.bossRoomSpawnPoints && tile.enemies.Count >= EnemiesInRoom)
            .ToDictionary(static tile => tile, static _ => (double?)null);
        Boss = (Enemy_Boss)EventManager.GetBossObject()!.Get<Enemy_Base>()!;
        Heroes = [.. PlayableCharacter_Base.Party];
    }

    public bool FiresUltimates { get; set; } = true;

    public Enemy_Boss Boss { get; }

    public List<PlayableCharacter_Base> Heroes { get; }

    public bool IsOver => _run == null || _run.dungeonCompleted;

    public bool IsWon => IsOver && Boss.isDead && Heroes.Exists(static hero => !hero.isDead);

    public double Seconds { get; private set; }

    /// <summary>Seconds that each room took, from the first hit on its enemies until all of them were dead.</summary>
    public List<double> RoomSeconds { get; } = [];

    /// <summary>Length of the fight against the boss in seconds. It begins when the boss notices the party, and is 0 before that.</summary>
    public double BossSeconds { get; private set; }

    /// <summary>Lowest health of the whole party during the run, from 0 to 1.</summary>
    public double LowestHealth { get; private set; } = 1;

    /// <summary>Longest time that a fighter did nothing although an enemy was in reach, and who it was.</summary>
    public (double seconds, string who) LongestIdle { get; private set; } = (0, "");

    /// <summary>Attacks that got stuck and had to be ended by the game.</summary>
    public List<string> Stuck { get; } = [];

    public IEnumerable<Character_InGame> Living => _fighters.Keys.Where(static fighter => fighter.IsAlive);

    /// <summary>Runs the game until the run is won or lost, the time is over, or the condition is true.</summary>
    public Referee Watch(double seconds = 600, Func<bool>? until = null)
    {
        for (double end = Clock.Time + seconds; !IsOver && Clock.Time < end && until?.Invoke() != true; Look())
            World.Step(Arena.Frame);
        return this;
    }

    /// <summary>Measures the run. Must be called after every frame.</summary>
    public void Look()
    {
        Seconds = IsOver ? Seconds : Clock.Time - _start;
        if (Clock.Time < _nextLook || IsOver)
            return;
        _nextLook = Clock.Time + Glance;
        foreach (var body in Character_InGame.allBodies)
            LookAt(body.Get<Character_InGame>()!);
        LookAtRooms();
        if (Boss.currentAttackingTarget is not null)
            _bossBegun ??= Clock.Time;
        if (_bossBegun is { } begun && !Boss.isDead)
            BossSeconds = Clock.Time - begun;
        LowestHealth = Math.Min(LowestHealth, Heroes.Sum(static hero => hero.currentHealth) / Heroes.Sum(static hero => hero.maxHealth));
    }

    public override string ToString() =>
        Invariant($"{(IsWon ? "won" : IsOver ? "lost" : "undecided")} after {Seconds:0.0} s; ")
        + Invariant($"rooms {string.Join(' ', RoomSeconds.Select(static time => (int)time))}, ")
        + Invariant($"boss {BossSeconds:0.0} s{(Boss.isEnraged ? ", enraged" : "")}; lowest health {LowestHealth:0%}; ")
        + string.Join(", ", Heroes.Select(static hero =>
        Invariant($"{hero.characterClass} dealt {InGameStats.Instance?.DamageDealtDict.GetValueOrDefault(hero.characterData!):0} ")
            + Invariant($"and has {hero.currentHealth:0}")));

    void LookAt(Character_InGame fighter)
    {
        if (fighter.attackControler is not { } loop)
            return;
        if (!_fighters.TryGetValue(fighter, out var seen))
            Meet(fighter, seen = new());
        if (FiresUltimates && fighter is { isDead: false, shouldAttack: true } && loop.GetUltimateFillPercentage() >= 1)
            EventManager.UseUltimate(fighter.characterData!, loop.ultimate!);

        var place = fighter.Transform.Position;
        if (fighter.isDead || fighter.isStunned || loop.usingSkill || loop.totalAttackCount != seen.Attacks || FlatDistance(place, seen.Place) > .5f
            || !HasFoeInReach(fighter))
        {
            (seen.Attacks, seen.Place, seen.ActiveAt) = (loop.totalAttackCount, place, Clock.Time);
        }
        if (Clock.Time - seen.ActiveAt > LongestIdle.seconds)
            LongestIdle = (Clock.Time - seen.ActiveAt, Describe(fighter));
    }

    static string Describe(Character_InGame fighter) =>
        Invariant($"{fighter.Name}, {fighter.GetDistanceWithAttackTarget():0.0} m from {fighter.TargetFighter?.Name ?? "nobody"}, ")
        + (fighter.shouldAttack ? "attacking" : fighter.isMoving ? "walking" : "standing");

    void Meet(Character_InGame fighter, Watched seen)
    {
        _fighters[fighter] = seen;
        fighter.attackControler.Unstuck += attack => Stuck.Add($"{fighter.Name}: {attack?.Name}");
    }

    static bool HasFoeInReach(Character_InGame fighter)
    {
        foreach (var body in Character_InGame.allBodies)
        {
            if (body.IsRunning && body.Object.Tag != fighter.Object.Tag && fighter.DistanceTo(body.Transform) <= fighter.agent.StoppingDistance + .5f)
                return fighter is not Enemy_Base enemy || !enemy.IsBehindClosedGate();
        }
        return false;
    }

    void LookAtRooms()
    {
        foreach (var tile in _spawner.enemySpawnPoints)
        {
            if (!_roomsBegun.TryGetValue(tile, out double? begun))
                continue;
            if (tile.enemies.Count == 0)
            {
                RoomSeconds.Add(Clock.Time - (begun ?? Clock.Time));
                _roomsBegun.Remove(tile);
            }
            else if (begun is null && _spawner.currentActiveEnemySpawnPointsIndex == tile.id
                && tile.enemies.Exists(static enemy => enemy.Get<Enemy_Base>()!.GetHealthPercentage() < 100))
            {
                _roomsBegun[tile] = Clock.Time;
            }
        }
    }
}
