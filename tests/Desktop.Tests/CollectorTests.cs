using System.Runtime;
using Game;
using Game.Tests;

namespace Desktop.Tests;

public class CollectorTests
{
    [Fact]
    public void LargeGarbageBringsNoFullCollectionIntoAFightUnlessItNeverEnds()
    {
        using var game = RealGame.InDungeon();
        GC.Collect();
        using var collector = new Collector();
        var usual = GCSettings.LatencyMode;
        int FullCollectionsAfter(int tracks)
        {
            int before = GC.CollectionCount(2);
            for (int i = 0; i < tracks; i++)
            {
                collector.Follow();
                GC.KeepAlive(new byte[10 << 20]);
            }
            return GC.CollectionCount(2) - before;
        }
        Assert.Equal(0, FullCollectionsAfter(tracks: 10));
        Assert.NotEqual(0, FullCollectionsAfter(tracks: 60));

        GC.Collect();
        collector.Follow();
        Assert.NotEqual(usual, GCSettings.LatencyMode);
        DebugOptions.Current.FailDungeon();
        game.Until(() => game.Run.dungeonCompleted);
        collector.Follow();
        Assert.Equal(usual, GCSettings.LatencyMode);
    }
}
