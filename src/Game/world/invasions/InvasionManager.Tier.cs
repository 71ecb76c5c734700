namespace Game;

// The world tier, which sets the difficulty and the rewards of all completed islands.
partial class InvasionManager
{
    const int RebuiltInAFrame = 4;

    /// <summary>
    /// Updates difficulty, enemies and loot of the dungeons on completed islands for the current world tier. Only handles a few dungeons
    /// per frame. If one of them fails, the others still follow.
    /// </summary>
    public async Task RebuildAllDungeonsAsync(int batchSize, CancellationToken token)
    {
        var dungeons = Campaign;
        for (int i = 0, count = dungeons.Count; i < count && !token.IsCancellationRequested; i++)
        {
            MyTools.DoEach(dungeons[i].InvasionModeData.TierChanged);
            if ((i + 1) % batchSize == 0)
                await Task.Yield();
        }
        EventManager.SaveGame(SaveType.SaveAll);
    }

    int GiveInvasionTier() => invasionGeneralData.tier;

    /// <summary>Whether the player can choose this tier. Tiers 2 and 3 are unlocked together, when the last main quest is done.</summary>
    bool IsTierUnlocked(int tier) => tier == 1 || EventManager.GetMainQuest() is null;

    void SetInvasionTier(int tier)
    {
        if (!invasionGeneralData.IsIslandUnlocked(0))
            return;
        invasionGeneralData.tier = tier;
        RebuildAllDungeonsAsync(RebuiltInAFrame, CancellationToken.None).Detach();
        EventManager.InvasionTierChanged(tier);
        EventManager.SaveGame(SaveType.SaveAll);
    }
}
