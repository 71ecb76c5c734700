namespace Game;

/// <summary>How a dungeon stands at one world tier.</summary>
enum TierState { Locked, Unlocked, Completed, Invaded }

static class TierStates
{
    public static TierState StateAt(this DungeonInvasionModeData invasion, int tier) =>
        !EventManager.IsTierUnlocked(tier) ? TierState.Locked
        : tier <= invasion.lastCompletedTier ? TierState.Completed
        : invasion.isInvaded && tier <= invasion.highestCompletedTier ? TierState.Invaded
        : TierState.Unlocked;

    /// <summary>Invaded at this world tier, and not yet won again at it.</summary>
    public static bool IsShownAsInvaded(this DungeonInvasionModeData invasion) =>
        invasion.IsInvadedInCurrentTier && invasion.lastCompletedTier < EventManager.GetInvasionTier();
}
