namespace Game;

/// <summary>
/// Plans the layout of a dungeon. The path to the boss leads north, east or west, but never south, towards the camera. If no tile fits at
/// some point, the planner goes back by one tile and tries another way.
/// </summary>
public sealed class Planner(IReadOnlyList<Tile> tiles, Random random)
{
    /// <summary>Number of tiles to try before an attempt is given up.</summary>
    const int MostTries = 4000;

    readonly List<PlannedTile> _way = [];
    readonly Dictionary<PlannedTile, List<PlannedTile>> _arms = [];
    int _tries;

    /// <summary>Describes the latest failed attempt. Empty if none has failed.</summary>
    public string Report { get; private set; } = "";

    /// <summary>Returns a plan, or null if all attempts failed.</summary>
    public DungeonPlan? Draw(DungeonFlow flow, int attempts)
    {
        for (int attempt = 0; attempt < attempts; attempt++)
        {
            if (Draw(flow) is { } plan)
                return plan;
        }
        return null;
    }

    DungeonPlan? Draw(DungeonFlow flow)
    {
        _tries = 0;
        _way.Clear();
        _arms.Clear();
        var steps = flow.steps.FindAll(step => step.chance >= 1 || random.NextSingle() < step.chance);
        if (!Continue(steps))
        {
            Report = $"{flow.Name}: no way through {steps.Count} tiles after {_tries} tries.";
            return null;
        }
        if (!AddArms(flow, steps))
        {
            Report = $"{flow.Name}: no room for {flow.arms} side arms beside {steps.Count} tiles.";
            return null;
        }
        return new([.. _way.SelectMany(tile => _arms.GetValueOrDefault(tile, []).Prepend(tile))]);
    }

    bool Continue(List<FlowStep> steps)
    {
        if (_way.Count == steps.Count)
            return true;
        var kind = steps[_way.Count].tiles;
        if (_way.Count == 0)
        {
            // Keeps the first tile away from the world's origin: CharacterModelInstantiator removes a model that stands exactly there.
            _way.Add(new(random.Pick([.. tiles.Where(tile => tile.Kind == kind)]), 3, 2, isOnMainPath: true, pathDepth: 0));
            return Continue(steps);
        }
        foreach (var next in Neighbours(_way[^1], kind, isOnMainPath: true))
        {
            if (++_tries > MostTries)
                return false;
            _way.Add(next);
            if (Continue(steps))
                return true;
            _way.RemoveAt(_way.Count - 1);
        }
        return false;
    }

    /// <summary>
    /// Returns every way to add a tile next to another one, beginning with the tiles that the plan contains least often. The doorways
    /// between the two tiles are marked as open until the caller asks for the next result.
    /// </summary>
    IEnumerable<PlannedTile> Neighbours(PlannedTile from, TileKind kind, bool isOnMainPath)
    {
        var exits = from.Tile.Doorways.Where(door => door.Side != Compass.South && !from.Open.Contains(door)).ToArray();
        random.Shuffle(exits);
        var choice = tiles.Where(tile => tile.Kind == kind).ToArray();
        random.Shuffle(choice);
        foreach (var tile in choice.OrderBy(tile => Everything.Count(other => other.Tile.Name == tile.Name)))
        {
            foreach (var exit in exits)
            {
                foreach (var entry in tile.Doorways)
                {
                    if (entry.Side != Opposite(exit.Side) || entry.Width != exit.Width)
                        continue;
                    var next = Beside(from, exit, tile, entry, isOnMainPath);
                    if (Everything.Any(next.Overlaps))
                        continue;
                    from.Open.Add(exit);
                    next.Open.Add(entry);
                    yield return next;
                    from.Open.Remove(exit);
                }
            }
        }
    }

    IEnumerable<PlannedTile> Everything => _way.Concat(_arms.Values.SelectMany(static arm => arm));

    bool AddArms(DungeonFlow flow, List<FlowStep> steps)
    {
        int[] places = [.. Enumerable.Range(0, steps.Count).Where(i => steps[i].arm.Count > 0)];
        random.Shuffle(places);
        int left = flow.arms;
        foreach (int place in places)
        {
            if (left == 0)
                break;
            List<PlannedTile> arm = [];
            _arms[_way[place]] = arm;
            if (Branch(_way[place], steps[place].arm, arm))
                left--;
            else
                _arms.Remove(_way[place]);
        }
        return left == 0;
    }

    bool Branch(PlannedTile from, List<TileKind> kinds, List<PlannedTile> arm)
    {
        if (arm.Count == kinds.Count)
            return true;
        foreach (var next in Neighbours(from, kinds[arm.Count], isOnMainPath: false))
        {
            arm.Add(next);
            if (Branch(next, kinds, arm))
                return true;
            arm.RemoveAt(arm.Count - 1);
        }
        return false;
    }

    static PlannedTile Beside(PlannedTile from, Doorway exit, Tile tile, Doorway entry, bool isOnMainPath)
    {
        int shift = exit.From - entry.From;
        var (x, z) = exit.Side switch
        {
            Compass.North => (from.X + shift, from.Z - tile.Depth),
            Compass.East => (from.X + from.Tile.Width, from.Z + shift),
            Compass.West => (from.X - tile.Width, from.Z + shift),
            _ => (from.X + shift, from.Z + from.Tile.Depth),
        };
        return new(tile, x, z, isOnMainPath, from.PathDepth + 1);
    }

    static Compass Opposite(Compass side) => (Compass)(((int)side + 2) % 4);
}
