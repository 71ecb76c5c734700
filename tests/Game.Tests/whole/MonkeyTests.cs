using Xunit.Abstractions;

namespace Game.Tests;

/// <summary>
/// Plays the game by tapping at random. For a whole night: MONKEY_DEEDS=20000 MONKEY_SEEDS=1-8 ./test --filter Monkey. With
/// MONKEY_SAVE=FOLDER, the monkey plays copies of that saved game.
/// </summary>
public sealed class MonkeyTests(ITestOutputHelper output)
{
    public static TheoryData<string> Beginnings =>
        [.. Environment.GetEnvironmentVariable("MONKEY_SAVE") is { } save ? [save] : Enum.GetNames<Age>()];

    [Theory, Trait("Speed", "Slow")]
    [MemberData(nameof(Beginnings))]
    public void NobodyBreaksTheGameByPlaying(string beginning)
    {
        int deeds = int.Parse(Environment.GetEnvironmentVariable("MONKEY_DEEDS") ?? "500");
        int[] seeds = [.. (Environment.GetEnvironmentVariable("MONKEY_SEEDS") ?? "1").Split('-').Select(int.Parse)];
        Assert.All(Enumerable.Range(seeds[0], seeds[^1] - seeds[0] + 1), seed =>
        {
            bool isAge = Enum.TryParse(beginning, out Age age);
            using var folder = isAge ? new SaveFolder() : SaveFolder.CopyOf(beginning);
            using var monkey = isAge ? Monkey.At(age, folder, seed) : new(folder, seed, isReturning: false, new WorldSettings().Utc.AddDays(60));
            monkey.Play(deeds);
            output.WriteLine($"Seed {seed}: {deeds} deeds on {monkey.Pressed.Count()} different controls");
        });
    }
}
