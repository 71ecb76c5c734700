namespace Game.Tests;

/// <summary>Tests in which rooms runs begin and end.</summary>
public sealed class StagesTests
{
    const int Seeds = 40;

    [Fact]
    public void EveryDungeonBeginsAndEndsInSeveralRooms()
    {
        using var game = new RealGame();
        foreach (var landscape in game.State.allDungeons.GroupBy(static dungeon => dungeon.biome))
        {
            List<Tile> starts = [], ends = [];
            foreach (var dungeon in landscape)
            {
                var (flow, tiles) = (GameConstants.Instance.Landscape(dungeon.biome)!.GetFlow(), Place.Of(dungeon.biome, dungeon.islandIndex).Tiles);
                for (int seed = 0; seed < Seeds; seed++)
                {
                    var plan = new Planner(tiles, new Random(dungeon.id * Seeds + seed)).Draw(flow, attempts: 20)!;
                    starts.Add(plan.Tiles[0].Tile);
                    ends.Add(plan.Tiles[^1].Tile);
                }
                AssertVaried(starts[^Seeds..], least: 3, mostOfAll: .7, dungeon.Name);
                AssertVaried(ends[^Seeds..], least: 2, mostOfAll: .8, dungeon.Name);
            }
            AssertVaried(starts, least: 3, mostOfAll: .4, landscape.Key.ToString());
            AssertVaried(ends, least: 2, mostOfAll: .6, landscape.Key.ToString());
            Assert.InRange(starts.Count(static start => start.IsMirrored), starts.Count * .4, starts.Count * .6);
        }
    }

    static void AssertVaried(List<Tile> rooms, int least, double mostOfAll, string where)
    {
        var counts = rooms.CountBy(static room => room.Name).ToList();
        string report = $"{where}: {string.Join(", ", counts)}";
        Assert.True(counts.Count >= least && counts.TrueForAll(room => room.Value < rooms.Count * mostOfAll), report);
    }

    [Fact]
    public void NoRunBeginsOrEndsInTheRoomOfTheOneBefore()
    {
        using var game = new RealGame();
        List<string> before = [];
        for (int run = 0; run < 6; run++)
        {
            game.Enter(game.State.allDungeons[5]);
            var tiles = DungeonPlan.Current!.Tiles;
            string[] now = [tiles[0].Tile.Name, tiles[^1].Tile.Name];
            Assert.DoesNotContain(now, before.Contains);
            before = [.. now];
            game.Run.EndDungeon();
            game.Until(() => game.State.gameState == GameState.InMainScene);
        }
    }
}
