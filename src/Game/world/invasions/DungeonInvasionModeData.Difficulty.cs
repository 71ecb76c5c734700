namespace Game;

// Calculates the dungeon's difficulty. During an invasion, it depends on the difficulty of the dungeons that the player has won.
partial class DungeonInvasionModeData
{
    /// <summary>
    /// An island with at least this many won dungeons can determine the difficulty of invasions: its third hardest won dungeon is used.
    /// </summary>
    const int WinsThatCount = 7;

    /// <summary>Returns how hard the dungeon is at a tier, without an invasion.</summary>
    public float CalculateDifficultyForTier(DungeonData_SO dung, int tier) => tier switch
    {
        1 => dung.GetRealDifficulty(),
        2 => MathF.Pow(dung.GetRealDifficulty() + 8, .32f) * 1260,
        3 => MathF.Pow(dung.GetRealDifficulty() + 8, .18f) * 11500,
        _ => 0,
    };

    public float CalculateDifficulty(DungeonData_SO dung) => CalculateDifficultyForTier(dung, Tier);

    public float GetNotInvadedDifficulty() => CalculateDifficulty(dungeon);

    public void SetDifficulty()
    {
        if (!IsInvadedInCurrentTier)
        {
            difficulty = GetNotInvadedDifficulty();
            return;
        }
        int tier = Tier;
        var best = FindBestDungeonForDifficultyForTier(FindReference(tier));
        float measure = best is null && tier == 1 ? 1 : CalculateDifficulty(best ?? Campaign[0]);
        var (least, most) = tier switch
        {
            // The invasion of the tutorial is easier.
            1 when EventManager.GetCurrentTutorialId() == Tutorial.Invasion => (.6f, .65f),
            1 => (.7f, .9f),
            2 => (.86f, 1.1f),
            _ => (.87f, 1.1f),
        };
        difficulty = MyTools.Instance.Random(least * measure, most * measure, seed, true);
    }

    public DungeonData_SO? FindBestDungeonForDifficultyForTier(DungeonData_SO? lastCompletedDungeon)
    {
        if (lastCompletedDungeon is null)
            return null;
        int tier = Tier;
        var won = Campaign.Where(other => other.InvasionModeData.highestCompletedTier >= tier)
            .OrderByDescending(static other => other.GetRealDifficulty()).ToList();
        for (int island = lastCompletedDungeon.islandIndex; island >= 0; island--)
        {
            if (won.FindAll(other => other.islandIndex == island) is { Count: >= WinsThatCount } enough)
                return enough[2];
        }
        float hardest = lastCompletedDungeon.GetRealDifficulty();
        return won.Where(other => other.GetRealDifficulty() <= hardest).Take(3).LastOrDefault() ?? lastCompletedDungeon;
    }

    /// <summary>
    /// Returns the stored dungeon that the difficulty at a tier is based on. If there is none, stores and returns the hardest dungeon that
    /// the player has won at this tier.
    /// </summary>
    DungeonData_SO? FindReference(int tier)
    {
        int id = ReferenceId(tier);
        var reference = Campaign.Find(other => other.id == id) ?? FindHardestWon(tier);
        ReferenceId(tier) = reference?.id ?? id;
        return reference;
    }

    static DungeonData_SO? FindHardestWon(int tier) => tier == 1
        ? Campaign.Where(static other => other.isCompleted).MaxBy(static other => other.GetRealDifficulty())
        : Campaign.Where(other => other.InvasionModeData.highestCompletedTier >= tier)
            .MaxBy(static other => other.InvasionModeData.GetNotInvadedDifficulty());

    ref int ReferenceId(int tier)
    {
        if (tier == 1)
            return ref highestCompletedDungeonIdAtTheTimeOfInvasionTier1;
        if (tier == 2)
            return ref highestCompletedDungeonIdAtTheTimeOfInvasionTier2;
        return ref highestCompletedDungeonIdAtTheTimeOfInvasionTier3;
    }
}
