using System.Globalization;

namespace Game;

/// <summary>Writes a date and time as text with a single number. It means the same moment in every time zone.</summary>
public static class PackedDate
{
    /// <summary>Flag for a local time. It is the sign bit, so these texts begin with a minus sign.</summary>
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
