namespace Game;

/// <summary>
/// This device has lost its items, and the cloud may hold the last copy of them. Every later save looks sound again, so it is written down:
/// until the copy is restored or the player decides for his game, nothing is uploaded over it and each launch offers it.
/// </summary>
static class CloudRescue
{
    internal const string Key = "CloudRescueIsDue";

    public static bool IsDue => Preferences.Has(Key);

    public static void Begin()
    {
        Preferences.Set(Key, 1);
        Preferences.FlushLater();
    }

    /// <summary>With the next flush.</summary>
    public static void End() => Preferences.Delete(Key);
}
