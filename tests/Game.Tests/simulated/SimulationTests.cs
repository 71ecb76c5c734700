namespace Game.Tests;

public sealed class SimulationTests
{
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
        Simulation.Tell("shop.buy", "fail");
        Assert.Equal(new(0, "simulated"), Simulation.Current.ConductOf("shop", "buy"));
    }

    [Fact]
    public void OnlyTheLatestCallsAreKept()
    {
        using var world = World.Start();
        var analytics = new SceneObject("Analytics").Add<SimulatedGameAnalytics>();
        for (int call = 0; call < 1000; call++)
            analytics.Design($"{call}");
        Assert.Equal(("800", "999"), (analytics.Calls.First(), analytics.Calls.Last()));
    }
}
