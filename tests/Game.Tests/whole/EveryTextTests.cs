namespace Game.Tests;

public sealed class EveryTextTests
{
    /// <summary>
    /// Each screen is checked in three sizes of window. The tour is also made
    /// in each of these sizes, because a wide window shows more of the map.
    /// </summary>
    [Theory, Trait("Speed", "Slow")]
    [InlineData(Age.Newcomer, "en", 1920, 1080, "tr-TR")]
    [InlineData(Age.Newcomer, "tr", 405, 720, "en-US")]
    [InlineData(Age.FirstHour, "en", 405, 720, "fr-FR")]
    [InlineData(Age.FirstHour, "tr", 720, 1280, "de-DE")]
    [InlineData(Age.End, "en", 720, 1280, "tr-TR")]
    [InlineData(Age.End, "tr", 1920, 1080, "en-US")]
    public void NoScreenHasATextThatIsCutOffRawOrInAnotherLanguage(Age age, string language, int width, int height, string system)
    {
        using var machine = Proofreader.StrangeSystem(system);
        var reader = new Proofreader();
        GrandTour.Take(age, language, Look, new(width, height));
        reader.Conclude();

        void Look(string stop)
        {
            if (stop.StartsWith(GrandTour.ForDevelopers))
            {
                reader.MeasureInEveryWindow();
                return;
            }
            reader.Look();
            reader.ChangeLanguage();
        }
    }
}
