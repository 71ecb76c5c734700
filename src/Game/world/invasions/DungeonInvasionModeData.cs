namespace Game;

/// <summary>
/// A dungeon's invasions. Once its island is completed, the dungeon takes enemies, loot and difficulty from here; each invasion
/// tunes them anew from a seed.
/// </summary>
public partial class DungeonInvasionModeData(DungeonData_SO dungeon)
{
    public DungeonData_SO dungeon = dungeon;

    /// <summary>The island is completed: the values below count.</summary>
    public bool isInInvasionMode;

    /// <summary>At any world tier; ask <see cref="IsInvadedInCurrentTier"/>.</summary>
    public bool isInvaded;

    /// <summary>Only carried through saves.</summary>
    public string? invasionTime;
    public int seed;

    // Tuned from the seed, and therefore not saved.
    public float difficulty;
    public int itemLevelToDrop;
    public double goldDropAmount;
    public DropPercentage_SO? dropSo;
    public List<ItemCategoriesToDropInDungeon> itemCategoriesToDropInDungeons = [];
    public List<Enemy_SO> enemies = [];
    public List<Enemy_SO> bosses = [];

    /// <summary>Outlasts the seed that brought it until another takes its place, and has a say in who comes.</summary>
    public DungeonResistanceData dungeonResistanceData = new();

    /// <summary>The highest tier it was won at since the last invasion began, and ever.</summary>
    public int lastCompletedTier;
    public int highestCompletedTier;

    // Ids of the dungeons that the last invasion was measured by; -1 for none.
    public int highestCompletedDungeonIdAtTheTimeOfInvasionTier1 = -1;
    public int highestCompletedDungeonIdAtTheTimeOfInvasionTier2 = -1;
    public int highestCompletedDungeonIdAtTheTimeOfInvasionTier3 = -1;

    public bool IsInInvasionMode => isInInvasionMode;
    public bool IsInvaded => isInvaded;
    public string? InvasionTime => invasionTime;
    public float Difficulty => difficulty;
    public DropPercentage_SO? DropSo => dropSo;
    public List<ItemCategoriesToDropInDungeon> ItemCategoriesToDropInDungeons => itemCategoriesToDropInDungeons;
    public int LastCompletedTier { get => lastCompletedTier; set => lastCompletedTier = value; }
    public int HighestCompletedTier => highestCompletedTier;
    public DungeonResistanceData DungeonResistanceData => dungeonResistanceData;
    public int ItemLevelToDrop => itemLevelToDrop;
    public double GoldDropAmount => goldDropAmount;

    /// <summary>Whether the dungeon is invaded now. A tier at which it was never won doesn't know the invasion.</summary>
    public bool IsInvadedInCurrentTier => isInvaded && highestCompletedTier >= Tier;

    public List<Enemy_SO> Enemies => Tuned(enemies);
    public List<Enemy_SO> Bosses => Tuned(bosses);

    static int Tier => EventManager.GetInvasionTier();

    static List<DungeonData_SO> Campaign => GlobalVariables.Instance.allDungeons;

    public int GetSeed() => seed;

    /// <summary>A dungeon that was won before there were invasions counts as won at the first tier.</summary>
    public void SetDefaults()
    {
        highestCompletedDungeonIdAtTheTimeOfInvasionTier1 = -1;
        highestCompletedDungeonIdAtTheTimeOfInvasionTier2 = -1;
        highestCompletedDungeonIdAtTheTimeOfInvasionTier3 = -1;
        isInInvasionMode = isInvaded = false;
        if (dungeon.isCompleted)
            lastCompletedTier = highestCompletedTier = 1;
    }

    public void Load(DungeonInvasionSaveData saveData)
    {
        isInInvasionMode = saveData.isInInvasionMode;
        isInvaded = saveData.isInvaded && isInInvasionMode;
        invasionTime = saveData.invasionTime;
        seed = saveData.seed;
        highestCompletedTier = saveData.highestCompletedTier;
        lastCompletedTier = isInvaded ? saveData.lastCompletedTier : highestCompletedTier;
        highestCompletedDungeonIdAtTheTimeOfInvasionTier1 = saveData.highestCompletedDungeonIdAtTheTimeOfInvasionTier1;
        highestCompletedDungeonIdAtTheTimeOfInvasionTier2 = saveData.highestCompletedDungeonIdAtTheTimeOfInvasionTier2;
        highestCompletedDungeonIdAtTheTimeOfInvasionTier3 = saveData.highestCompletedDungeonIdAtTheTimeOfInvasionTier3;
        if (saveData.resistanceElement != ElementType.NA && Enum.IsDefined(saveData.resistanceElement))
            dungeonResistanceData.SetResistance(saveData.resistanceElement, Math.Clamp(saveData.resistanceAmount, 0, 100));

        // All dungeons must be loaded before any is tuned, because they are measured by each other.
        if (isInInvasionMode)
            MyTools.Instance.WaitOneFrameToCallAction(TryToTune);
    }

    public DungeonInvasionSaveData CreateSaveData() => new()
    {
        isInInvasionMode = isInInvasionMode,
        isInvaded = isInvaded,
        invasionTime = invasionTime,
        seed = seed,
        lastCompletedTier = lastCompletedTier,
        highestCompletedTier = highestCompletedTier,
        highestCompletedDungeonIdAtTheTimeOfInvasionTier1 = highestCompletedDungeonIdAtTheTimeOfInvasionTier1,
        highestCompletedDungeonIdAtTheTimeOfInvasionTier2 = highestCompletedDungeonIdAtTheTimeOfInvasionTier2,
        highestCompletedDungeonIdAtTheTimeOfInvasionTier3 = highestCompletedDungeonIdAtTheTimeOfInvasionTier3,
        resistanceElement = dungeonResistanceData.dungeonResistanceElementType,
        resistanceAmount = dungeonResistanceData.customResistanceAmountForDungeon,
    };

    public void ActivateInvasionMode()
    {
        isInInvasionMode = true;
        SetSeed();
    }

    public void SetSeed()
    {
        seed = MyTools.Instance.Random(int.MinValue + 100, int.MaxValue - 100, 0, true);
        TryToTune();
    }

    /// <summary>The invasion is measured by how far the player is at this moment, and doesn't grow with later victories.</summary>
    public void Invade()
    {
        for (int tier = 1; tier <= InvasionGeneralData.HighestTier; tier++)
        {
            if (FindHardestWon(tier) is { } hardest)
                ReferenceId(tier) = hardest.id;
        }
        isInvaded = true;
        lastCompletedTier = 0;
        SetSeed();
    }

    public void Uninvade() => isInvaded = false;

    /// <summary>Also for new remote difficulties. Passes a failure on.</summary>
    public void TierChanged()
    {
        if (isInInvasionMode)
            SetDungeonValues();
    }

    public void SetLastFinishedDungeonIdFromOutsideForTier1ForFirstTimeInvasion(int dungeonId)
    {
        highestCompletedDungeonIdAtTheTimeOfInvasionTier1 = dungeonId;
        SetDifficulty();
    }

    /// <summary>A run was won. At a tier as high as the best one so far, that ends the invasion.</summary>
    public void DungeonCompleted()
    {
        int tier = Tier;
        CustomDebug.Log($"DungeonCompleted: Current Tier={tier}, Last Completed={lastCompletedTier}, "
            + $"Highest={highestCompletedTier}, IsInvaded={isInvaded}");
        if (lastCompletedTier < tier)
        {
            CustomDebug.Log($"Updating lastCompletedTier from {lastCompletedTier} to {tier}");
            lastCompletedTier = tier;
        }
        if (lastCompletedTier >= highestCompletedTier && isInvaded)
        {
            CustomDebug.Log("Condition met: lastCompletedTier >= highestCompletedTier while isInvaded. Resetting invasion state.");
            isInvaded = false;
            SetDifficulty();
        }
        if (highestCompletedTier < lastCompletedTier)
        {
            CustomDebug.Log($"Updating highestCompletedTier from {highestCompletedTier} to {lastCompletedTier}");
            highestCompletedTier = lastCompletedTier;
        }
    }

    List<Enemy_SO> Tuned(List<Enemy_SO> roster)
    {
        if (isInInvasionMode && roster.Count == 0)
            TryToTune();
        return roster;
    }

    void TryToTune()
    {
        try
        {
            SetDungeonValues();
        }
        catch (Exception)
        {
            // It is logged and kept for the crash report already. One dungeon's old values are no reason to stop the game.
        }
    }
}
