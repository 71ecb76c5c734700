namespace Game;

/// <summary>The state of a dungeon at one world tier.</summary>
enum TierState { Locked, Unlocked, Completed, Invaded }

static class TierStates
{
    public static TierState StateAt(this DungeonInvasionModeData invasion, int tier) =>
        !EventManager.IsTierUnlocked(tier) ? TierState.Locked
        : tier <= invasion.lastCompletedTier ? TierState.Completed
        : invasion.isInvaded && tier <= invasion.highestCompletedTier ? TierState.Invaded
        : TierState.Unlocked;

    /// <summary>
    /// Whether the dungeon is shown as invaded: it is invaded at the current world tier, and hasn't been won at this tier or a higher one
    /// since.
    /// </summary>
    public static bool IsShownAsInvaded(this DungeonInvasionModeData invasion) =>
        invasion.IsInvadedInCurrentTier && invasion.lastCompletedTier < EventManager.GetInvasionTier();
}
