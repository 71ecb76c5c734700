namespace Game.Tests;

public sealed class EveryTextTests
{
    /// <summary>Every stop is measured in all three windows. Each is also walked in, since a wide one shows more of the map.</summary>
    [Theory]
    [InlineData(Age.Newcomer, "en", 1920, 1080)]
    [InlineData(Age.Newcomer, "tr", 405, 720)]
    [InlineData(Age.FirstHour, "en", 405, 720)]
    [InlineData(Age.FirstHour, "tr", 720, 1280)]
    [InlineData(Age.End, "en", 720, 1280)]
    [InlineData(Age.End, "tr", 1920, 1080)]
    public void NoScreenHasATextThatIsCutOffOrRaw(Age age, string language, int width, int height)
    {
        var reader = new Proofreader();
        GrandTour.Take(age, language, Look, new(width, height));
        reader.Conclude();

        void Look(string stop)
        {
            if (stop.StartsWith(GrandTour.ForDevelopers))
                reader.MeasureInEveryWindow();
            else
                reader.Look();
        }
    }
}
