namespace Game.Tests;

public sealed class VolleyTests
{
    [Fact]
    public void AVolleyNeverRepeatsATakeTwiceInARow()
    {
        using var game = RealGame.BeforeDungeon();
        var referee = new Arena
        {
            Party = [CharacterClass.Rogue],
            Skills = ["Dance of Knives"],
            Enemies = ["Grandfather Tusk"],
            Rooms = 1,
        }.Enter();
        List<string> strikes = [];
        int last = 0;
        referee.Watch(seconds: 120, until: () =>
        {
            foreach (var voice in Sound.Playing.Where(voice => voice.Serial > last && voice.Clip.Name.StartsWith("KnifeDance", StringComparison.Ordinal)))
            {
                strikes.Add(voice.Clip.Name);
                last = voice.Serial;
            }
            return strikes.Count >= 30;
        });
        Assert.Equal(3, strikes.Distinct().Count());
        Assert.DoesNotContain(strikes.Zip(strikes.Skip(1)), static pair => pair.First == pair.Second);
    }
}
