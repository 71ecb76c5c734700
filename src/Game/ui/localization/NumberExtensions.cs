using System.Globalization;

namespace Game;

// Extension methods that write numbers. The first three classes round to whole numbers, and put a separator between thousands.

public static class DoubleExtensions
{
    public static string ToStringWithThousandSeperators(this double value) => Writing.Number(value, "N0");
}

public static class FloatExtensions
{
    public static string ToStringWithThousandSeperators(this float value) => Writing.Number(value, "N0");
}

public static class IntExtensions
{
    public static string ToStringWithThousandSeperators(this int value) => Writing.Number(value, "N0");
}

public static class StringExtensions
{
    static readonly (string symbol, int value)[] Numerals =
    [
        ("M", 1000), ("CM", 900), ("D", 500), ("CD", 400), ("C", 100), ("XC", 90), ("L", 50), ("XL", 40), ("X", 10), ("IX", 9), ("V", 5), ("IV", 4),
        ("I", 1),
    ];

    /// <summary>Turns "14" into "XIV". Returns an empty text for everything that isn't a whole number above 0.</summary>
    public static string ConvertToRomanNumeral(this string value)
    {
        _ = int.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out int rest);
        var numeral = new System.Text.StringBuilder();
        foreach (var (symbol, worth) in Numerals)
        {
            for (; rest >= worth; rest -= worth)
                numeral.Append(symbol);
        }
        return numeral.ToString();
    }

    /// <summary>Returns "1st", "2nd", "3rd", "4th" and so on. Only for English.</summary>
    public static string GetNumberSuffixAndConvertToString(this int number) => number + (number % 10, number % 100) switch
    {
        (_, 11 or 12 or 13) => "th",
        (1, _) => "st",
        (2, _) => "nd",
        (3, _) => "rd",
        _ => "th",
    };

    /// <summary>Returns the key of the entry for 1st, 2nd or 3rd. Returns an empty text for other numbers.</summary>
    public static string GetNumberSuffixLocalizedKey(this int number) => number is 1 or 2 or 3 ? number.GetNumberSuffixAndConvertToString() : "";
}
