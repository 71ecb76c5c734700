/*
 * Checks how lines of simulated.txt decide the answer to a simulated call, and that simulated
 * analytics keep a bounded history. Each test starts its own world. The first two write the file
 * into its data folder and then ask Simulation.Current.
 */
namespace Game.Tests;

public sealed class SimulationTests
{
    /// <summary>
    /// A line for shop covers its buy call too, but a line for shop.buy wins. Comments and nonsense
    /// are skipped, and a delay of -1 counts as 0.
    /// </summary>
    [Theory]
    [InlineData("", 0, null, false)]
    [InlineData("shop = never", 0, null, true)]
    [InlineData("shop = never\nshop.buy = late 2.5", 2.5, null, false)]
    [InlineData("shop.buy=late 2 fail sold out\r\nshop.sell = never", 2, "sold out", false)]
    [InlineData("# shop = never\nnonsense\nshop.buy = late -1", 0, null, false)]
    public void TheFileSaysHowACallIsAnswered(string file, float seconds, string? failure, bool isSilent)
    {
        using var world = World.Start();
        File.WriteAllText(Path.Combine(World.DataFolder, Simulation.FileName), file);
        Assert.Equal(new(seconds, failure, isSilent), Simulation.Current.ConductOf("shop", "buy"));
        // Tell replaces the file's rule for this call, delay included. Without a text of its own,
        // the failure reads "simulated".
        Simulation.Tell("shop.buy", "fail");
        Assert.Equal(new(0, "simulated"), Simulation.Current.ConductOf("shop", "buy"));
    }

    [Fact]
    public void AFileThatCannotBeReadIsToldOnceAndCountsAsSoonAsItCan()
    {
        using var world = World.Start();
        string file = Path.Combine(World.DataFolder, Simulation.FileName);
        File.WriteAllText(file, "shop = never");
        List<string> lines = [];
        void Hear(LogLevel level, string text) => lines.Add(text);
        // FileShare.None makes other attempts to open the file fail until this block ends.
        using (File.Open(file, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            Log.Written += Hear;
            var conduct = Simulation.Current.ConductOf("shop", "buy");
            World.Advance(3);
            Log.Written -= Hear;
            Assert.Equal(default, conduct);
            Assert.StartsWith("simulated.txt can't be read", Assert.Single(lines));
        }
        World.Advance(1.1);
        Assert.True(Simulation.Current.ConductOf("shop", "buy").IsSilent);
    }

    [Fact]
    public void OnlyTheLatestCallsAreKept()
    {
        using var world = World.Start();
        var analytics = new SceneObject("Analytics").Add<SimulatedGameAnalytics>();
        for (int call = 0; call < 1000; call++)
            analytics.Design($"{call}");
        // Of the calls 0 to 999, the first one left is 800.
        Assert.Equal(("800", "999"), (analytics.Calls.First(), analytics.Calls.Last()));
    }
}
