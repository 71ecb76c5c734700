using System.Globalization;

namespace Game;

/// <summary>
/// Converts a date and time to text and back. The text is a single number, which means the same moment in every time zone.
/// </summary>
public static class PackedDate
{
    /// <summary>Flag that marks a local time. It is the sign bit, so texts with this flag begin with a minus sign.</summary>
    const long Local = long.MinValue;
    const long Universal = 0x4000_0000_0000_0000;
    const long Ticks = 0x3FFF_FFFF_FFFF_FFFF;

    public static string Now => (Local | Clock.UtcNow.Ticks).ToString(CultureInfo.InvariantCulture);

    /// <summary>Returns the text for a time in UTC, such as the server's.</summary>
    public static string OfUtc(DateTime utc) => (Universal | utc.Ticks).ToString(CultureInfo.InvariantCulture);

    /// <summary>Returns the saved time in UTC. A text without a valid date gives the year 1.</summary>
    public static DateTime ReadUtc(string text)
    {
        long packed = long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long number) ? number : 0;
        long ticks = packed & Ticks;
        return ticks > DateTime.MaxValue.Ticks ? default : new(ticks, DateTimeKind.Utc);
    }
}
