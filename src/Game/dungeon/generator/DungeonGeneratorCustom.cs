/*
 * Starts the generation of a run's dungeon when the EventManager asks for one, and judges the
 * result. Generate hands the flow, the island and the recently seen stages to the RuntimeDungeon,
 * which works over several frames and answers through events. A completed dungeon must pass the
 * path checks before it is announced as finished; otherwise a new one is requested. A failed
 * generation first delivers its report and then changes the status, so the report is stored by one
 * handler and used by the next.
 */
namespace Game;

/// <summary>
/// Builds the dungeon of a run on request, and only reports it as finished if the heroes can walk to all places for enemies. Must be on the
/// same object as the <see cref="RuntimeDungeon"/>.
/// </summary>
public class DungeonGeneratorCustom : Component
{
    public RuntimeDungeon dungeonGenerator;

    /// <summary>Why the last generation failed. Kept until the failure is reported.</summary>
    public string? lastGenerationFailureReport;

    /// <summary>
    /// Shared by all path checks and overwritten by each search, so its status must be read before
    /// the next call of Ground.FindPath.
    /// </summary>
    readonly WalkPath _path = new();

    static DungeonData_SO? Dungeon => GlobalVariables.Instance.currentDungeon_SO;

    protected override void Created()
    {
        dungeonGenerator = Get<RuntimeDungeon>()
            ?? throw new InvalidOperationException($"{Object.Path} needs a {nameof(RuntimeDungeon)} beside its {nameof(DungeonGeneratorCustom)}.");
        dungeonGenerator.Completed += GenerationComplete;
        dungeonGenerator.StatusChanged += GenerationStatusChanged;
        // This event is static and so is raised for every generator, which is why its handler
        // compares the sender.
        RuntimeDungeon.FailureReported += GenerationFailureReported;
    }

    protected override void Enabled()
    {
        EventManager.OnGenerateDungeon += Generate;
        EventManager.OnClearAndRegenerateDungeon += ClearAndGenerateNewDungeon;
    }

    protected override void Disabled()
    {
        EventManager.OnGenerateDungeon -= Generate;
        EventManager.OnClearAndRegenerateDungeon -= ClearAndGenerateNewDungeon;
        dungeonGenerator.Completed -= GenerationComplete;
        dungeonGenerator.StatusChanged -= GenerationStatusChanged;
        RuntimeDungeon.FailureReported -= GenerationFailureReported;
    }

    public void Generate()
    {
        // The flow, the island and the stale names must be set before the call of Generate below,
        // because the RuntimeDungeon plans with them. Without a current dungeon the flow is null,
        // and that call throws an InvalidOperationException.
        dungeonGenerator.flow = ChooseFlow();
        dungeonGenerator.island = Dungeon?.islandIndex ?? 0;
        dungeonGenerator.stale = [.. GlobalVariables.Instance.lastStages];
        dungeonGenerator.Generate();
    }

    public void ClearAndGenerateNewDungeon()
    {
        CustomDebug.LogWarning("Navmesh generation failed, regenerating");
        // Removes the rejected tiles and their walkable ground at once. The status changes to
        // Idle, which GenerationStatusChanged ignores.
        dungeonGenerator.Clear();
        StartRoutine(GenerateSoon());
    }

    IEnumerator<Wait> GenerateSoon()
    {
        // Destroyed tiles exist until the end of their frame, so the wait ensures that they are
        // gone before new ones are built.
        yield return Wait.Seconds(1);
        Generate();
    }

    static DungeonFlow? ChooseFlow()
    {
        if (Dungeon is not { } dungeon)
            return null;
        // A dungeon's own flow counts only outside invasion mode. A custom dungeon that is being
        // played in invasion mode gets a flow of its biome's landscape instead, as does one
        // without a flow.
        if (dungeon is { customDungeon: true, dungeonFlow: { } own, InvasionModeData.isInInvasionMode: false })
            return own;
        return GameConstants.Instance.Landscape(dungeon.biome)?.GetFlow();
    }

    void GenerationFailureReported(RuntimeDungeon generator, string report)
    {
        if (ReferenceEquals(generator, dungeonGenerator))
            lastGenerationFailureReport = report;
    }

    void GenerationStatusChanged(RuntimeDungeon generator, GenerationStatus status)
    {
        if (status != GenerationStatus.Failed)
            return;
        var dungeon = Dungeon;
        var invasion = dungeon?.InvasionModeData;
        string report = $"Dungeon generation failed after {generator.maxAttempts} attempts. "
            + $"DungeonId={dungeon?.id}, DungeonNameKey={dungeon?.dungeonNameKey}, Biome={dungeon?.biome}, "
            + $"CustomDungeon={dungeon?.customDungeon}, IsInvaded={invasion?.isInvaded}, IsInInvasionMode={invasion?.isInInvasionMode}\n"
            + lastGenerationFailureReport;
        // Cleared so that a later failure can't be reported with this text.
        lastGenerationFailureReport = null;
        CrashReports.Report(new InvalidOperationException(report));
        DungeonManager.GiveUp(report);
    }

    void GenerationComplete(RuntimeDungeon generator)
    {
        // In this test mode the tester takes over: the dungeon is neither announced as finished
        // nor replaced, and the last stages stay as they are. If the run's object isn't found, the
        // normal checks follow.
        if (DebugOptions.Current.AutoNavMeshPathTesting && SceneObject.Find(DungeonManager.ObjectName) is { } run)
        {
            (run.Get<NavmeshPathTester>() ?? run.Add<NavmeshPathTester>()).StartTest();
            return;
        }
        CustomDebug.Log("Dungeon Generation Finished");
        // The order matters: CanWalkToBoss returns false if the party's start is missing, and
        // CanWalkToEveryEnemy relies on that start.
        if (CanWalkToBoss() && CanWalkToEveryEnemy())
        {
            var tiles = generator.Plan!.Tiles;
            // Set only for an accepted dungeon, so a rejected one doesn't change which tiles the
            // next attempt leaves out. The next call of Generate passes these two names on as
            // stale.
            GlobalVariables.Instance.lastStages = [tiles[0].Tile.Name, tiles[^1].Tile.Name];
            EventManager.DungeonGenerationFinished();
        }
        else
        {
            EventManager.ClearAndRegenerateDungeon();
        }
    }

    /// <summary>
    /// Whether paths lead from the party's start to all places for enemies. A single enemy out of reach, even in a side arm, would keep the
    /// boss's gate shut for ever.
    /// </summary>
    bool CanWalkToEveryEnemy()
    {
        var start = SceneObject.FindWithTag(Marks.PartyTag)!.Transform.Position;
        // Stops at the first point out of reach, and is true if there are no points. A path that
        // was found only counts if it is complete.
        return SceneObject.FindAllWithTag(Marks.MonsterTag)
            .TrueForAll(point => Ground.FindPath(start, point.Transform.Position, _path) && _path.Status == PathStatus.Complete);
    }

    /// <summary>
    /// Returns false if the party's start or the boss's place is missing, which makes
    /// GenerationComplete ask for a new dungeon.
    /// </summary>
    internal bool CanWalkToBoss()
    {
        var start = SceneObject.FindWithTag(Marks.PartyTag);
        var end = SceneObject.FindWithTag(Marks.BossTag);
        if (start is null || end is null)
        {
            CustomDebug.LogWarning($"[NavmeshCheck] Missing spawn point(s) - startPos={start?.Name ?? "NULL"}, endPos={end?.Name ?? "NULL"}");
            return false;
        }
        var (from, to) = (start.Transform.Position, end.Transform.Position);
        bool found = Ground.FindPath(from, to, _path);
        // The status alone decides; the result of the search is only logged.
        bool passes = _path.Status == PathStatus.Complete;
        CustomDebug.Log($"[NavmeshCheck] start={start.Name} {from}, end={end.Name} {to}, "
            + $"found={found}, status={_path.Status}, corners={_path.Corners.Count}, result={passes}");
        return passes;
    }
}
