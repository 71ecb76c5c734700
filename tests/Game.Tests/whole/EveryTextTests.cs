namespace Game.Tests;

public sealed class EveryTextTests
{
    [Theory]
    [InlineData(Age.Newcomer, "tr")]
    [InlineData(Age.FirstHour, "en")]
    [InlineData(Age.FirstHour, "tr")]
    [InlineData(Age.End, "en")]
    [InlineData(Age.End, "tr")]
    public void NoScreenHasATextThatIsCutOffOrRaw(Age age, string language)
    {
        var reader = new Proofreader();
        GrandTour.Take(age, language, _ => reader.Look());
        reader.Conclude();
    }
}
