/*
 * Checks how marked-up text becomes placed letters. Set lays a string out in the bold font at size
 * 20, and the tests then read the letters' code, sprite, size, colour and place, or the number of
 * lines. Shown turns the letters back into a string, which reveals the tags that were taken as
 * plain text. Y grows downwards from line to line, so a raised letter has the smaller Y.
 */
namespace Engine.Tests;

public class RichTextTests
{
    /// <summary>
    /// A width of 0 means that lines are not wrapped; only breaks in the text start new ones.
    /// </summary>
    static RichText Set(string text, float width = 0)
    {
        var set = new RichText();
        set.Set(text, new(Fonts.Bold, 20) { Width = width });
        return set;
    }

    /// <summary>
    /// A sprite is a letter too and is shown as its number in brackets. Line breaks leave no
    /// letter, so they don't appear here.
    /// </summary>
    static string Shown(RichText text) =>
        string.Concat(text.Letters.Select(static letter => letter.Sprite >= 0 ? $"[{letter.Sprite}]" : char.ConvertFromUtf32(letter.Code)));

    /// <summary>
    /// Tags work in either case, and font names with or without quotes. An unknown tag or an
    /// unreadable size must stay visible instead of vanishing.
    /// </summary>
    [Theory]
    [InlineData("a<b>b</b><br>c\r\nd", "abcd", 3)]
    [InlineData("<SIZE=80%>i</SIZE> <sprite index=3><SPRITE=4 COLOR=#ff0000>", "i [3][4]", 1)]
    [InlineData("1 < 2 <unknown>x</unknown> <size=abc>", "1 < 2 <unknown>x</unknown> <size=abc>", 1)]
    [InlineData("<font=\"Eczar-Medium SDF\">a<font=SourceSansPro-Regular SDF>b", "ab", 1)]
    public void TagsActAndEverythingElseStaysText(string text, string shown, int lines)
    {
        var set = Set(text);
        Assert.Equal(shown, Shown(set));
        Assert.Equal(lines, set.LineCount);
    }

    [Fact]
    public void TagsOfDifferentKindsMayCloseInCrossedOrder()
    {
        // Each closing tag ends only its own kind. The size therefore still holds for b after the
        // offset has ended, and the colour still holds for c after the size has ended.
        var letters = Set("<voffset=0.5em><size=50%>a</voffset><color=#ff0000>b</size>c</color>d").Letters;
        Assert.Equal([10, 10, 20, 20], letters.Select(static letter => letter.Size));
        Assert.True(letters[0].Y < letters[1].Y, "Only the first letter is raised.");
        Assert.Equal([null, Colour.Hex(0xff0000), Colour.Hex(0xff0000), null], letters.Select(static letter => letter.Colour));
    }

    [Fact]
    public void IndentMovesThePenAndTheMarginOfWrappedLines()
    {
        // An indent is an absolute place on the line: the second one puts the pen at 15, wherever
        // the star ended.
        var set = Set("<indent=2>*</indent><indent=15>many words that need a second line</indent>", width: 120);
        Assert.Equal(2, set.Letters[0].X);
        Assert.Equal(15, set.Letters[1].X);
        Assert.True(set.LineCount > 1);
        foreach (var line in set.Letters.GroupBy(static letter => letter.Y).Skip(1))
            Assert.Equal(15, line.First().X, 3);
        Assert.True(set.Width <= 120);
    }

    [Fact]
    public void NoBreakKeepsWordsTogetherEvenWhenItIsNeverClosed()
    {
        Assert.Equal(1, Set("<nobr>many words that stay on their line", width: 60).LineCount);
        // The line may still break at the space before the tag.
        Assert.Equal(2, Set("many <nobr>words stay", width: 110).LineCount);
    }

    [Fact]
    public void LineHeightChangesTheDistanceOfLines()
    {
        float Distance(string text)
        {
            var letters = Set(text).Letters;
            return letters[^1].Y - letters[0].Y;
        }
        Assert.Equal(20, Distance("a\nb"), 3);
        Assert.Equal(16, Distance("<line-height=80%>a\nb"), 3);
        Assert.Equal(12, Distance("<line-height=12>a\nb</line-height>"), 3);
        // The height in force at the break counts: 80% of 20 is 16. The 60% comes after the break
        // and would only affect the next one.
        Assert.Equal(16, Distance("<line-height=80%>a\n<line-height=60%>b"), 3);
    }

    [Fact]
    public void NamesOfOthersAreShownAsTheyWereTyped()
    {
        const string Name = "<size=900%><b>Bob</b>";
        Assert.Equal(Name, Shown(Set(RichText.Escape(Name))));
    }

    [Fact]
    public void BothFontsHaveTheLettersOfEurope()
    {
        const string Letters = "ßÀÆÇÐØÞàæçðøþĀăąĆčĎđĒęěĞğĠĢħĪįİıĶķĹľłŃňŊŋŐőŒœŔřŚşšŢťţŨůűųŴŵŶŷŸŹżžȘșȚțẞΑΩαωάΐАЯаяЁёЄєІіЇїЎўЂђЋћЏџҐґ„“”«»‹›€–—…•·";
        Assert.DoesNotContain(Letters, static letter => !Fonts.Bold.Has(letter) || !Fonts.Plain.Has(letter));
    }

    [Fact]
    public void ALabelShrinksUntilItsTextFits()
    {
        using var screen = new Screen();
        var label = screen.Field("Name", 0, 0, 80, 30).Object.Add<Label>(made => (made.Size, made.ShrinksTo, made.Text) = (26, 8, "Duskwarden Helm"));
        // The lower limit makes sure that the text shrinks no further than it must.
        Assert.InRange(label.Lines.Width, 70, 80);
        // Shrinking starts from the full size for each text, so a short one gets 26 back.
        label.Text = "Helm";
        Assert.Equal(26, label.Lines.Letters[0].Size);
    }
}
