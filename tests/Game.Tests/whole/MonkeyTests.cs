namespace Game.Tests;

public sealed class MonkeyTests
{
    /// <summary>For a long night: MONKEY_DEEDS=20000 MONKEY_SEEDS=1-8 ./test --filter Monkey</summary>
    [Theory]
    [InlineData(Age.FirstHour)]
    [InlineData(Age.Middle)]
    [InlineData(Age.End)]
    public void NobodyBreaksTheGameByPlaying(Age age)
    {
        int deeds = int.Parse(Environment.GetEnvironmentVariable("MONKEY_DEEDS") ?? "600");
        int[] seeds = [.. (Environment.GetEnvironmentVariable("MONKEY_SEEDS") ?? "1").Split('-').Select(int.Parse)];
        Assert.All(Enumerable.Range(seeds[0], seeds[^1] - seeds[0] + 1), seed =>
        {
            using var monkey = new Monkey(age, seed);
            monkey.Play(deeds);
        });
    }
}
