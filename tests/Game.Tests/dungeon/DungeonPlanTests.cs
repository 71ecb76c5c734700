using System.Diagnostics;

namespace Game.Tests;

public sealed class DungeonPlanTests : IDisposable
{
    readonly IDisposable _world = World.Start(new() { Seed = 7 });

    public DungeonPlanTests() => Assets.LoadContent(Path.Combine(AppContext.BaseDirectory, "content", "dungeons"), typeof(Place).Assembly);

    public void Dispose() => _world.Dispose();

    public static TheoryData<Biome, string> Flows => new()
    {
        { Biome.Deep_Dungeons, "Deep_Dungeons" }, { Biome.Deep_Dungeons, "Deep_Dungeons_Long" },
        { Biome.Grasslands, "Grasslands" }, { Biome.Grasslands, "Grasslands_Long" },
        { Biome.Cemetery, "Cemetery" }, { Biome.Cemetery, "Cemetery_Long" },
    };

    static DungeonPlan? Draw(Biome biome, string flow, int seed) =>
        new Planner(Place.Of(biome).Tiles, new Random(seed)).Draw(Assets.Get<DungeonFlow>(flow), attempts: 20);

    [Theory, MemberData(nameof(Flows))]
    public void AThousandPlansLeadFromTheStartToTheBoss(Biome biome, string flow)
    {
        Draw(biome, flow, 0);
        var shapes = new HashSet<string>();
        long start = Stopwatch.GetTimestamp();
        DungeonPlan?[] plans = [.. Enumerable.Range(0, 1000).Select(seed => Draw(biome, flow, seed))];
        double each = Stopwatch.GetElapsedTime(start).TotalMilliseconds / plans.Length;
        Assert.True(each < 100, $"A plan takes {each:0} ms.");

        foreach (var plan in plans)
        {
            Assert.NotNull(plan);
            var tiles = plan.Tiles;
            Assert.Equal(TileKind.Start, tiles[0].Tile.Kind);
            Assert.Equal(TileKind.Boss, tiles[^1].Tile.Kind);
            for (int i = 0; i < tiles.Count; i++)
            {
                for (int j = 0; j < i; j++)
                    Assert.False(tiles[i].Overlaps(tiles[j]), $"{tiles[i].Tile.Name} lies on {tiles[j].Tile.Name}.");
            }
            Assert.Equal(Assets.Get<DungeonFlow>(flow).arms, tiles.Count(static tile => !tile.IsOnMainPath && tile.Open.Count == 1));
            Assert.Equal(Cells(plan, Marks.Boss).Single(), Reached(plan, Cells(plan, Marks.Hero).First())
                .Single(cell => Mark(plan, cell) == Marks.Boss));
            Assert.Equal(3, Cells(plan, Marks.Hero).Count());
            Assert.True(Cells(plan, Marks.Chest).Count() >= 3);
            shapes.Add(string.Join(' ', tiles.Select(static tile => $"{tile.Tile.Name}{tile.X},{tile.Z}")));
        }
        Assert.True(shapes.Count > 990, $"Only {shapes.Count} of 1000 dungeons differ.");
    }

    [Fact]
    public void TheSameSeedDrawsTheSamePlan()
    {
        static string Describe(DungeonPlan? plan) =>
            string.Join('\n', plan!.Tiles.Select(static tile => $"{tile.Tile.Name} {tile.X} {tile.Z} {tile.PathDepth} {tile.Open.Count}"));
        Assert.Equal(Describe(Draw(Biome.Cemetery, "Cemetery_Long", 12)), Describe(Draw(Biome.Cemetery, "Cemetery_Long", 12)));
    }

    [Fact]
    public void EveryRoomHasPlacesForMonstersAndAGroupOfElites()
    {
        foreach (var tile in new[] { Biome.Deep_Dungeons, Biome.Grasslands, Biome.Cemetery }.SelectMany(static biome => Place.Of(biome).Tiles))
        {
            char[] enemies = [.. Enumerable.Range(0, tile.Width * tile.Depth).Select(i => tile[i % tile.Width, i / tile.Width]).Where(Marks.IsEnemy)];
            if (tile.Kind == TileKind.Room)
                Assert.InRange(enemies.Length, 6, 14);
            if (tile.Kind is TileKind.Room or TileKind.Boss)
                Assert.All(enemies.Where(static mark => mark != Marks.Monster).GroupBy(static mark => mark),
                    group => Assert.True(group.Count() >= 3, tile.Name));
        }
    }

    static char Mark(DungeonPlan plan, (int x, int z) cell) => plan.TileAt(cell.x, cell.z)![cell.x, cell.z];

    static IEnumerable<(int x, int z)> Cells(DungeonPlan plan, char mark) =>
        from tile in plan.Tiles
        from cell in tile.Cells
        where tile[cell.x, cell.z] == mark
        select cell;

    /// <summary>Returns all cells that can be reached from this one without crossing a wall.</summary>
    static HashSet<(int x, int z)> Reached(DungeonPlan plan, (int x, int z) from)
    {
        var seen = new HashSet<(int x, int z)> { from };
        var open = new Queue<(int x, int z)>([from]);
        while (open.TryDequeue(out var cell))
        {
            foreach (var next in ((int x, int z)[])[(cell.x + 1, cell.z), (cell.x - 1, cell.z), (cell.x, cell.z + 1), (cell.x, cell.z - 1)])
            {
                if (plan.IsFloor(next.x, next.z) && seen.Add(next))
                    open.Enqueue(next);
            }
        }
        return seen;
    }
}
