using System.Globalization;

namespace Game;

/// <summary>A moment as one number in decimal text. It stays the same moment when the time zone changes.</summary>
public static class PackedDate
{
    /// <summary>Marks a local time, so the text begins with a minus sign.</summary>
    const long Local = long.MinValue;
    const long Universal = 0x4000_0000_0000_0000;
    const long Ticks = 0x3FFF_FFFF_FFFF_FFFF;

    public static string Now => (Local | Clock.UtcNow.Ticks).ToString(CultureInfo.InvariantCulture);

    /// <summary>A moment of the server's clock.</summary>
    public static string OfUtc(DateTime utc) => (Universal | utc.Ticks).ToString(CultureInfo.InvariantCulture);

    /// <summary>To compare with either clock, whatever summer time does. A text that holds no date gives the year 1.</summary>
    public static DateTime ReadUtc(string text)
    {
        long packed = long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long number) ? number : 0;
        long ticks = packed & Ticks;
        return ticks > DateTime.MaxValue.Ticks ? default : new(ticks, DateTimeKind.Utc);
    }
}
