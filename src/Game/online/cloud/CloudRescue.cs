namespace Game;

/// <summary>
/// Remembers that this device has lost its items, and that the cloud save may be the last copy of them. Until the player has restored the
/// cloud save or decided to keep this game, no upload replaces the cloud save, and each launch offers it again. Without this record, an
/// upload could replace it, because the new local save looks intact.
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
