using System.Globalization;
using System.IO.Compression;
using System.Text;

namespace Game;

partial class MyTools
{
    static readonly CultureInfo TurkishCulture = new("tr-TR");
    static readonly StringBuilder sb = new(512);

    /// <summary>Compresses a text and returns the result as Base64.</summary>
    public string CompressString(string str)
    {
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionMode.Compress))
            gzip.Write(Encoding.UTF8.GetBytes(str));
        return Convert.ToBase64String(packed.ToArray());
    }

    /// <summary>Restores a compressed text. Throws an exception if the text can't be decompressed.</summary>
    public string DecompressString(string str)
    {
        using var gzip = new GZipStream(new MemoryStream(Convert.FromBase64String(str)), CompressionMode.Decompress);
        using var plain = new MemoryStream();
        gzip.CopyTo(plain);
        return Encoding.UTF8.GetString(plain.GetBuffer(), 0, (int)plain.Length);
    }

    // These methods work on another thread. After the await, the caller is on the main thread again.

    public async Task<string> CompressStringAsync(string str) => await Task.Run(() => CompressString(str));

    public async Task<string> DecompressStringAsync(string str) => await Task.Run(() => DecompressString(str));

    /// <summary>
    /// Returns a duration in its two largest units, such as 1h 5m. Hours after days and minutes after hours are left out if they are below
    /// 2.
    /// </summary>
    /// <param name="withoutSize">Whether the units have the same text size as the numbers. Otherwise they are smaller.</param>
    /// <param name="getFullNames">Whether the units are whole words instead of letters.</param>
    public string GetTimeStringFromTimespan(TimeSpan remaining, bool withoutSize, bool getFullNames)
    {
        if (remaining.TotalHours >= 24)
            return Part(remaining.Days, "Days") + (remaining.Hours >= 2 ? " " + Part(remaining.Hours, "Hours") : "");
        if (remaining.TotalHours >= 1)
            return Part(remaining.Hours, "Hours") + (remaining.Minutes >= 2 ? " " + Part(remaining.Minutes, "Minutes") : "");
        if (remaining.TotalMinutes > 1)
            return Part(remaining.Minutes, "Minutes") + " " + Part(remaining.Seconds, "Seconds");
        return Part((long)remaining.TotalSeconds, "Seconds");

        string Part(long number, string unit)
        {
            string word = getFullNames ? " " + Word(number == 1 ? unit[..^1] : unit) : Word(unit + "_Short");
            return number.ToString(CultureInfo.InvariantCulture) + (withoutSize ? word : $"<size=85%>{word}</size>");
        }
    }

    /// <summary>
    /// Returns the text in upper case, by the rules of a language. In Turkish and Azeri, tags stay as they are: the special upper-case I of
    /// these languages would break them.
    /// </summary>
    public static string ToUpperOptimized(string rawText, CultureInfo cultureInfo)
    {
        if (!cultureInfo.Name.StartsWith("tr", StringComparison.Ordinal) && !cultureInfo.Name.StartsWith("az", StringComparison.Ordinal))
            return rawText.ToUpper(cultureInfo);
        sb.Clear();
        bool inTag = false;
        foreach (char letter in rawText)
        {
            inTag |= letter == '<';
            sb.Append(inTag ? letter : char.ToUpper(letter, TurkishCulture));
            inTag &= letter != '>';
        }
        return sb.ToString();
    }

    /// <summary>Returns the colour for #rgb, #rgba, #rrggbb, #rrggbbaa or a common name. Any other text gives transparent black.</summary>
    public Colour GetColorFromHex(string hexCode) => Colour.FromHtml(hexCode);

    static string Word(string key) => Localizer.GetLocalizedString(LocalizationTable.General, key);
}
