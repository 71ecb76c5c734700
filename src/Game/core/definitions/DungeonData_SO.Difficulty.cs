namespace Game;

partial class DungeonData_SO
{
    /// <summary>
    /// Number of dungeons at the start of the campaign that ignore the remote multiplier for difficulties, except during invasions.
    /// Dungeons outside the campaign ignore it, too.
    /// </summary>
    const int GentleDungeons = 8;

    /// <summary>The current difficulty, with invasions and remote values taken into account.</summary>
    public float DungeonDifficulty
    {
        get
        {
            var invasion = InvasionModeData;
            float difficulty = invasion.isInInvasionMode ? invasion.difficulty : AuthoredOrRemoteDifficulty;
            return IsMultiplied(invasion) ? difficulty * Multiplier : difficulty;
        }
    }

    float AuthoredOrRemoteDifficulty => EventManager.GetDungeonDifficultyFromRemote(id) is var remote and not 0 ? remote : dungeonDifficulty;

    bool IsGentle => GlobalVariables.Instance.GetDungeonIndexFromId(id) < GentleDungeons;

    static float Multiplier => (float)RemoteConfigManager.GetRemoteValue("DifficultyMultiplier", 1.0);

    /// <summary>Returns the base amount of gold for one drop at this difficulty.</summary>
    internal static float GetGoldOfDrop(float difficulty) => (difficulty * .25f + 1) * 6;

    /// <summary>
    /// Returns the gold that a pack or quest gives: the base amount for one drop at this difficulty, times <paramref name="drops"/>
    /// and a remote multiplier.
    /// </summary>
    internal static double GetGoldReward(float difficulty, float drops) =>
        RemoteConfigManager.GetRemoteValue("DungeonGoldDropMultiplier", 1.0) * GetGoldOfDrop(difficulty) * drops;

    public float GetDifficulty() => DungeonDifficulty;

    /// <summary>Returns the difficulty that the dungeon has without an invasion.</summary>
    public float GetRealDifficulty() =>
        RemoteConfigManager.IsRemoteConfigReady && !IsGentle ? AuthoredOrRemoteDifficulty * Multiplier : AuthoredOrRemoteDifficulty;

    /// <summary>Returns the difficulty that players see. For some dungeons, mostly early ones, a fixed number is added.</summary>
    public int GetVisualDifficulty()
    {
        int start = id switch
        {
            0 => 80,
            1 or 2 => 130,
            3 => 140,
            Expedition.FirstId or < 35 => 200,
            _ => 0,
        };
        return start + (int)((Invasion?.difficulty ?? dungeonDifficulty) * 50);
    }

    /// <summary>Returns the experience that each hero gets if all enemies of the run are killed, before bonuses.</summary>
    public float GetEarnedXpAmount()
    {
        bool isFirstTier = EventManager.GetInvasionTier() == 1;
        float difficulty = isFirstTier ? dungeonDifficulty : GlobalVariables.Instance.allDungeons[^1].GetRealDifficulty();
        return MathF.Sqrt(MathF.Sqrt(difficulty)) * (isFirstTier && id <= 7 ? 350 : 250);
    }

    bool IsMultiplied(DungeonInvasionModeData invasion)
    {
        if (!RemoteConfigManager.IsRemoteConfigReady)
            return false;
        return !IsGentle || (EventManager.GetInvasionTier() == 1 ? invasion.IsInvadedInCurrentTier : invasion.isInInvasionMode);
    }
}
