namespace Game.Tests;

public sealed class IslandLookTests
{
    [Fact]
    public void ARunHasTheLightAndTheWeatherOfItsIsland()
    {
        const int GiantsTable = 4;
        using var game = RealGame.InDungeon(dungeon: static () =>
            GlobalVariables.Instance.allDungeons.First(static dungeon => dungeon is { islandIndex: GiantsTable, biome: Biome.Grasslands }));

        var climate = Climate.All[GiantsTable];
        Assert.Equal(climate.Meadows, SceneObject.Find("Sun")!.Get<Sunlight>()!.Mood);
        Assert.Equal(Colour.Hex(climate.Weather.Tone), SceneObject.Find("Weather")!.Get<ParticleSystem>()!.StartColour);
        Assert.Equal(GameConstants.Instance.islandNames.Count, Climate.All.Count);
    }
}
