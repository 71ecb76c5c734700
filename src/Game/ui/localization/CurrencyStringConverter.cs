using System.Globalization;

namespace Game;

/// <summary>
/// Writes large amounts in a short form, with one decimal at most and a letter for thousands, millions and so on. After T, the letters
/// start again with A, but without K, M and O. After Z come double letters.
/// </summary>
public static class CurrencyStringConverter
{
    const string strFormat2 = "#", sizeTagStart = "<size=85%>", sizeTagEnd = "</size>";

    static readonly string[] numberRepresentationsList =
    [
        "K", "M", "B", "T", "A", "B", "C", "D", "E", "F", "G", "H", "I", "J", "L", "N", "P", "Q", "R", "S", "T", "U", "V", "W", "X", "Y", "Z",
        "AA", "BB", "CC", "DD", "EE", "FF", "GG", "HH", "II", "JJ", "KK", "LL", "MM", "NN", "PP", "QQ", "RR", "SS", "TT", "UU", "VV", "WW", "XX",
        "YY", "ZZ",
    ];

    static readonly string[] Letters = [.. numberRepresentationsList.Select(static letter => sizeTagStart + letter + sizeTagEnd)];

    /// <summary>
    /// The amounts from which each letter is used: 1e3, 1e6 and so on. From the last amount on, ∞ is shown. Parsed from text to be exact.
    /// </summary>
    static readonly double[] Thresholds = [.. Enumerable.Range(1, numberRepresentationsList.Length + 1)
        .Select(static step => double.Parse($"1e{3 * step}", CultureInfo.InvariantCulture))];

    static string _last = "";

    /// <summary>Turns 1250 into "1.3K", with a slightly smaller letter.</summary>
    /// <param name="currency">The amount. Negative amounts are written in full.</param>
    /// <param name="wantedFormat">Format for amounts below 1000. If it is empty or "#", they are rounded down to a whole number.</param>
    public static string ConvertCurrencyToString(double currency, string wantedFormat)
    {
        if (double.IsNaN(currency) || currency == 0)
            return "0";
        if (currency >= Thresholds[0])
            return GetCurrencyString(currency);
        string text = wantedFormat is "" or strFormat2 ? Writing.Number(Math.Floor(currency), "0") : Writing.Number(currency, wantedFormat);
        return text == "" ? "0" : text;
    }

    /// <summary>Writes an amount of 1000 or more.</summary>
    public static string GetCurrencyString(double number)
    {
        if (number >= Thresholds[^1])
            return "∞";
        int step = 0;
        while (number >= Thresholds[step + 1])
            step++;
        // While a wallet counts up, this is called in every frame, often for the same text. So the last text is reused.
        Span<char> room = stackalloc char[32];
        room.TryWrite(Locales.Selected.Culture, $"{number / Thresholds[step]:#.#}{GetNumberRep(step)}", out int length);
        string last = _last;
        return room[..length].SequenceEqual(last) ? last : _last = new(room[..length]);
    }

    /// <summary>Returns the letter for thousands (0), millions (1) and so on, with tags that make it smaller.</summary>
    public static string GetNumberRep(int i) => Letters[i];
}
