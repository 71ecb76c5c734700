namespace Game;

partial class DungeonData_SO
{
    /// <summary>So many dungeons at the start of the campaign are spared from the remote multiplier.</summary>
    const int GentleDungeons = 8;

    /// <summary>How hard the dungeon is now.</summary>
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

    /// <summary>Gold of one drop at this difficulty.</summary>
    internal static float GetGoldOfDrop(float difficulty) => (difficulty * .25f + 1) * 6;

    /// <summary>What packs and quests pay: the gold of so many drops.</summary>
    internal static double GetGoldReward(float difficulty, float drops) =>
        RemoteConfigManager.GetRemoteValue("DungeonGoldDropMultiplier", 1.0) * GetGoldOfDrop(difficulty) * drops;

    public float GetDifficulty() => DungeonDifficulty;

    /// <summary>How hard it would be without any invasion.</summary>
    public float GetRealDifficulty() =>
        RemoteConfigManager.IsRemoteConfigReady && !IsGentle ? AuthoredOrRemoteDifficulty * Multiplier : AuthoredOrRemoteDifficulty;

    /// <summary>
    /// The number that players see. The first dungeons begin higher, so that the very first number looks like one. What the server changes
    /// doesn't show in it.
    /// </summary>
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

    /// <summary>Experience of a run for the whole party, before bonuses.</summary>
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
