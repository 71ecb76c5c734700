namespace Game.Tests;

public sealed class NumberTextTests
{
    /// <summary>Selects English, because an earlier test may have left another language.</summary>
    public NumberTextTests() => Locales.Selected = Texts.Of("en");

    [Theory]
    [InlineData(0, "", "0")]
    [InlineData(.4, "", "0")]
    [InlineData(.4, "0.#", "0.4")]
    [InlineData(999.9, "", "999")]
    [InlineData(999.9, "0.#", "999.9")]
    [InlineData(-2500, "#", "-2500")]
    [InlineData(1000, "", "1K")]
    [InlineData(1250, "", "1.3K")]
    [InlineData(999950, "", "1000K")]
    [InlineData(2.5e9, "", "2.5B")]
    [InlineData(2e18, "", "2B")]
    [InlineData(1e45, "", "1L")]
    [InlineData(1e63, "", "1T")]
    [InlineData(1e105, "", "1HH")]
    [InlineData(1e156, "", "1ZZ")]
    [InlineData(1e159, "", "∞")]
    [InlineData(double.PositiveInfinity, "0.#", "∞")]
    [InlineData(double.NaN, "", "0")]
    public void AmountsStayShort(double amount, string format, string expected)
    {
        string text = CurrencyStringConverter.ConvertCurrencyToString(amount, format);
        Assert.Equal(expected, RichText.Strip(text));
        if (char.IsLetter(expected[^1]))
            Assert.EndsWith($"<size=85%>{expected.TrimStart("0123456789.".ToCharArray())}</size>", text);
    }

    [Theory]
    [InlineData("14", "XIV")]
    [InlineData("1994", "MCMXCIV")]
    [InlineData("4000", "MMMM")]
    [InlineData("abc", "")]
    [InlineData("-3", "")]
    public void RomanNumerals(string number, string numeral) => Assert.Equal(numeral, number.ConvertToRomanNumeral());

    [Fact]
    public void OrdinalsAndLargeCounts()
    {
        Assert.Equal(["1st", "2nd", "3rd", "4th", "11th", "12th", "13th", "21st", "22nd", "111th"],
            new[] { 1, 2, 3, 4, 11, 12, 13, 21, 22, 111 }.Select(static number => number.GetNumberSuffixAndConvertToString()));
        Assert.Equal(["", "1st", "3rd", ""], new[] { 0, 1, 3, 4 }.Select(static number => number.GetNumberSuffixLocalizedKey()));
        Assert.Equal("3,000,000,000", 3e9.ToStringWithThousandSeperators());
    }

    [Theory]
    [InlineData("en", "6.22 69.6 8.56 1,234.5 3,577 10.6K")]
    [InlineData("tr", "6,22 69,6 8,56 1.234,5 3.577 10,6K")]
    public void NumbersFollowTheGamesLanguageAndHideHowTheyWereWorkedOut(string language, string expected)
    {
        using var system = Proofreader.StrangeSystem("fr-FR");
        try
        {
            Locales.Selected = Texts.Of(language);
            float[] numbers = [6.2200003f, 69.60001f, 8.559999f, 1234.5f];
            IEnumerable<string> written = [.. numbers.Select(static number => Writing.Number(number)), 3577.ToStringWithThousandSeperators()];
            Assert.Equal(expected, string.Join(' ', [.. written, RichText.Strip(Writing.Short(10_600))]));
        }
        finally
        {
            Locales.Selected = Texts.Of("en");
        }
    }
}
