namespace Game;

/// <summary>
/// Remembers that this device has lost its items, and that the cloud may hold the last copy of them. Later saves look intact, so without
/// this record one of them would soon replace that copy. Until the player has restored the cloud save or decided to keep this game, it
/// isn't overwritten, and every launch offers it.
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

    /// <summary>Forgets the loss. This is saved with the next flush.</summary>
    public static void End() => Preferences.Delete(Key);
}
