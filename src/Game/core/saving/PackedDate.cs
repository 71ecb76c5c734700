using System.Globalization;

namespace Game;

/// <summary>A moment of the device's clock as one number in decimal text. It stays the same moment when the time zone changes.</summary>
public static class PackedDate
{
    /// <summary>Marks a local time, so the text begins with a minus sign.</summary>
    const long Local = long.MinValue;
    const long Ticks = 0x3FFF_FFFF_FFFF_FFFF;

    public static string Now => (Local | Clock.UtcNow.Ticks).ToString(CultureInfo.InvariantCulture);

    /// <summary>In the device's time zone of today. A text that holds no date gives the year 1.</summary>
    public static DateTime Read(string text)
    {
        long packed = long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long number) ? number : 0;
        long ticks = packed & Ticks;
        return ticks == 0 || ticks > DateTime.MaxValue.Ticks
            ? default
            : TimeZoneInfo.ConvertTimeFromUtc(new(ticks, DateTimeKind.Utc), Clock.Zone);
    }
}
