namespace Game;

public enum GenerationStatus
{
    Idle,
    Planning,

    /// <summary>The tiles are being built over several frames, so that the loading screen keeps moving.</summary>
    Building,

    /// <summary>The walkable ground is being built.</summary>
    Walking,
    Complete,

    /// <summary>No dungeon could be planned, or an error has stopped the generation.</summary>
    Failed,
}

/// <summary>
/// Generates a dungeon: plans its layout, builds the tiles as children of "[Dungeon]" and builds the walkable ground. All of that exists
/// when <see cref="Completed"/> is raised.
/// </summary>
public sealed class RuntimeDungeon : Component
{
    /// <summary>Name of the parent object of all tiles. The object is created if it doesn't exist.</summary>
    public const string RootName = "[Dungeon]";

    /// <summary>Raised with a report whenever a generation has failed, just before the status changes.</summary>
    public static event Action<RuntimeDungeon, string>? FailureReported;

    public event Action<RuntimeDungeon, GenerationStatus>? StatusChanged;

    public event Action<RuntimeDungeon>? Completed;

    public DungeonFlow? flow;

    /// <summary>Index of the island whose look the dungeon has.</summary>
    public int island;

    /// <summary>Names of tiles that aren't used, because the player has just seen them.</summary>
    public IReadOnlyList<string> stale = [];

    /// <summary>Number of attempts to plan a dungeon before the generation fails.</summary>
    public int maxAttempts = 20;

    /// <summary>
    /// Seed of the dungeon, or null for a random one each time. The same seed gives the same dungeon if the flow, the island and the stale
    /// tiles are the same, too.
    /// </summary>
    public int? seed;

    Routine? _building;
    SceneObject? _root;

    public GenerationStatus Status { get; private set; }

    /// <summary>Seed of the last dungeon, which can be used to build it again.</summary>
    public int LastSeed { get; private set; }

    public DungeonPlan? Plan { get; private set => DungeonPlan.Current = field = value; }

    public void Generate()
    {
        Clear();
        if (flow is null)
            throw new InvalidOperationException($"{Object.Path} has no flow to build a dungeon after.");
        LastSeed = seed ?? Dice.Range(1, int.MaxValue);
        _building = StartRoutine(ReportingFailure(Build(flow)));
    }

    /// <summary>Removes the dungeon. If it is still being generated, stops that first.</summary>
    public void Clear()
    {
        _building?.Stop();
        _building = null;
        Plan = null;
        foreach (var child in _root.OrNull()?.Transform.Children.ToArray() ?? [])
        {
            // Deactivates the object as well, because a destroyed object exists until the end of the frame and could still be found.
            child.Object.SetActive(false);
            Destroy(child.Object);
        }
        if (Status != GenerationStatus.Idle)
            Ground.Clear();
        Change(GenerationStatus.Idle);
    }

    protected override void Disabled()
    {
        if (Status is GenerationStatus.Planning or GenerationStatus.Building)
            Clear();
    }

    protected override void Destroyed()
    {
        if (DungeonPlan.Current == Plan)
            Plan = null;
    }

    IEnumerator<Wait> Build(DungeonFlow flow)
    {
        Change(GenerationStatus.Planning);
        var place = Place.Of(flow.biome, island);
        var random = new Random(LastSeed);
        var planner = new Planner([.. place.Tiles.Where(tile => !stale.Contains(tile.Name))], random);
        Plan = planner.Draw(flow, maxAttempts);
        if (Plan is not { } plan)
        {
            Fail($"{planner.Report} Seed {LastSeed}, {maxAttempts} attempts.");
            yield break;
        }

        Change(GenerationStatus.Building);
        _root = SceneObject.Find(RootName) ?? new SceneObject(RootName);
        foreach (var _ in place.Build(plan, _root.Transform, random))
            yield return Wait.NextFrame;

        Change(GenerationStatus.Walking);
        Ground.Build(new GroundPlan().Include(_root));
        _building = null;
        Change(GenerationStatus.Complete);
        Completed?.Invoke(this);
    }

    /// <summary>
    /// Runs the steps, and reports an exception as a failed generation. Otherwise the routine
    /// would just end, and everything that waits for the dungeon would wait for ever.
    /// </summary>
    IEnumerator<Wait> ReportingFailure(IEnumerator<Wait> steps)
    {
        while (true)
        {
            try
            {
                if (!steps.MoveNext())
                    yield break;
            }
            catch (Exception error) when (Status != GenerationStatus.Complete)
            {
                Fail($"Seed {LastSeed}: {error}");
                yield break;
            }
            yield return steps.Current;
        }
    }

    void Fail(string report)
    {
        FailureReported?.Invoke(this, report);
        Change(GenerationStatus.Failed);
    }

    void Change(GenerationStatus status)
    {
        if (Status == status)
            return;
        Status = status;
        StatusChanged?.Invoke(this, status);
    }
}
