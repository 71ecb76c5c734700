using System.Globalization;

namespace Game;

/// <summary>
/// Amounts in this game grow without end, so they are shown with one decimal at most and a letter for every three digits that are left out.
/// The letters K, M and O are skipped after T, because they would look like others.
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

    /// <summary>1e3, 1e6 and so on, exactly; the last one lies beyond all letters.</summary>
    static readonly double[] Thresholds = [.. Enumerable.Range(1, numberRepresentationsList.Length + 1)
        .Select(static step => double.Parse($"1e{3 * step}", CultureInfo.InvariantCulture))];

    static string _last = "";

    /// <summary>1250 becomes "1.3K", with the letter a little smaller.</summary>
    /// <param name="currency">Negative amounts never get a letter.</param>
    /// <param name="wantedFormat">For amounts below 1000. Empty: without decimals, rounded down.</param>
    public static string ConvertCurrencyToString(double currency, string wantedFormat)
    {
        if (double.IsNaN(currency) || currency == 0)
            return "0";
        if (currency >= Thresholds[0])
            return GetCurrencyString(currency);
        string text = wantedFormat is "" or strFormat2 ? Writing.Number(Math.Floor(currency), "0") : Writing.Number(currency, wantedFormat);
        return text == "" ? "0" : text;
    }

    /// <summary>An amount of 1000 or more.</summary>
    public static string GetCurrencyString(double number)
    {
        if (number >= Thresholds[^1])
            return "∞";
        int step = 0;
        while (number >= Thresholds[step + 1])
            step++;
        // A wallet that counts up asks in every frame, and mostly for the same text.
        Span<char> room = stackalloc char[32];
        room.TryWrite(Locales.Selected.Culture, $"{number / Thresholds[step]:#.#}{GetNumberRep(step)}", out int length);
        string last = _last;
        return room[..length].SequenceEqual(last) ? last : _last = new(room[..length]);
    }

    /// <summary>The letter of this step of three digits, from 0.</summary>
    public static string GetNumberRep(int i) => Letters[i];
}
