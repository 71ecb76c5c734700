namespace Game;

// The world tier, which says how hard all completed islands are and what they yield.
partial class InvasionManager
{
    const int RebuiltInAFrame = 4;

    /// <summary>Tunes all dungeons for the tier that holds when their turn comes. A dungeon that fails keeps its values.</summary>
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

    /// <summary>The higher tiers open together, with the end of the main quests.</summary>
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
