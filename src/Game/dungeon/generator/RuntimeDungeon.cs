namespace Game;

public enum GenerationStatus
{
    Idle,
    Planning,

    /// <summary>A piece with every frame, so the loading screen stays alive.</summary>
    Building,

    /// <summary>The ground to walk on is being laid.</summary>
    Walking,
    Complete,

    /// <summary>Every attempt came to nothing.</summary>
    Failed,
}

/// <summary>
/// Builds a dungeon after a flow: draws a plan, puts its tiles below "[Dungeon]" and lays the ground to walk on. All of that is there when
/// <see cref="Completed"/> is raised.
/// </summary>
public sealed class RuntimeDungeon : Component
{
    /// <summary>Name of the object that the tiles lie under. It is made if there is none.</summary>
    public const string RootName = "[Dungeon]";

    /// <summary>Hears the report of every generation that failed, just before its status says so.</summary>
    public static event Action<RuntimeDungeon, string>? FailureReported;

    public event Action<RuntimeDungeon, GenerationStatus>? StatusChanged;

    public event Action<RuntimeDungeon>? Completed;

    public DungeonFlow? flow;

    /// <summary>Whose looks the dungeon has.</summary>
    public int island;

    /// <summary>Names of tiles that are left out. Somebody saw them only just now.</summary>
    public IReadOnlyList<string> stale = [];

    /// <summary>Plans drawn before the generation fails.</summary>
    public int maxAttempts = 20;

    /// <summary>The same seed builds the same dungeon, as long as the same tiles are stale. None: another one every time.</summary>
    public int? seed;

    Routine? _building;
    SceneObject? _root;

    public GenerationStatus Status { get; private set; }

    /// <summary>Of the last dungeon, for building it again.</summary>
    public int LastSeed { get; private set; }

    public DungeonPlan? Plan { get; private set => DungeonPlan.Current = field = value; }

    public void Generate()
    {
        Clear();
        if (flow is null)
            throw new InvalidOperationException($"{Object.Path} has no flow to build a dungeon after.");
        LastSeed = seed ?? Dice.Range(1, int.MaxValue);
        _building = StartRoutine(FailingAloud(Build(flow)));
    }

    /// <summary>Takes the dungeon away, finished or not.</summary>
    public void Clear()
    {
        _building?.Stop();
        _building = null;
        Plan = null;
        foreach (var child in _root.OrNull()?.Transform.Children.ToArray() ?? [])
        {
            // What is destroyed still stands until the frame ends; nobody should find it.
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

    /// <summary>A routine that throws just ends, and whoever waits for the dungeon would wait for ever.</summary>
    IEnumerator<Wait> FailingAloud(IEnumerator<Wait> steps)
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
