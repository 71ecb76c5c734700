namespace Game;

/// <summary>
/// Remembers that this device has lost its items. Until the player has restored the cloud save or decided to keep this game, no upload
/// replaces the cloud save, because it may be the last copy of the items.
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

    /// <summary>Deletes the record. The change is saved with the next flush of the preferences.</summary>
    public static void End() => Preferences.Delete(Key);
}
