namespace Game;

/// <summary>
/// The state of a dungeon's invasions. Once the dungeon's island is completed, its enemies and difficulty come from here. Each invasion
/// creates them anew from another seed.
/// </summary>
public partial class DungeonInvasionModeData(DungeonData_SO dungeon)
{
    public DungeonData_SO dungeon = dungeon;

    /// <summary>Whether the dungeon's island is completed. Only then can the values below replace the dungeon's own.</summary>
    public bool isInInvasionMode;

    /// <summary>Whether the dungeon is invaded at any world tier. For the current tier, use <see cref="IsInvadedInCurrentTier"/>.</summary>
    public bool isInvaded;

    /// <summary>Not used. The text is only loaded and saved again, because it is part of the saved format.</summary>
    public string? invasionTime;
    public int seed;

    // The fields from here to "bosses" are created from the seed, so they aren't saved.
    public float difficulty;
    public int itemLevelToDrop;
    public double goldDropAmount;
    public DropPercentage_SO? dropSo;
    public List<ItemCategoriesToDropInDungeon> itemCategoriesToDropInDungeons = [];
    public List<Enemy_SO> enemies = [];
    public List<Enemy_SO> bosses = [];

    /// <summary>
    /// The dungeon's resistance, which influences what enemies are chosen. It stays until another one is drawn.
    /// </summary>
    public DungeonResistanceData dungeonResistanceData = new();

    /// <summary>Highest tier at which the dungeon counts as won. A new invasion resets it to 0.</summary>
    public int lastCompletedTier;

    /// <summary>Highest tier at which the dungeon has ever been won.</summary>
    public int highestCompletedTier;

    // Ids of the hardest dungeons that the player had won when the last invasion began, one for each tier; -1 for none.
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

    /// <summary>
    /// Whether the dungeon is invaded at the current world tier. An invasion doesn't affect tiers above the highest one at which the
    /// dungeon was ever won.
    /// </summary>
    public bool IsInvadedInCurrentTier => isInvaded && highestCompletedTier >= Tier;

    public List<Enemy_SO> Enemies => Filled(enemies);
    public List<Enemy_SO> Bosses => Filled(bosses);

    static int Tier => EventManager.GetInvasionTier();

    static List<DungeonData_SO> Campaign => GlobalVariables.Instance.allDungeons;

    public int GetSeed() => seed;

    /// <summary>Sets the state of a dungeon without saved invasions. If the dungeon was won, it counts as won at tier 1.</summary>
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

        // Waits until all dungeons are loaded, because the values of one depend on the others.
        if (isInInvasionMode)
            MyTools.Instance.WaitOneFrameToCallAction(TryToSetValues);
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
        TryToSetValues();
    }

    /// <summary>
    /// Starts an invasion. Its difficulty depends on the islands that the
    /// player has reached so far, and not on those that he reaches later.
    /// </summary>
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

    /// <summary>
    /// Updates the dungeon's values after a change of the world tier or of the remote difficulties. Throws an exception if that fails.
    /// </summary>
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

    /// <summary>
    /// Records a victory. The invasion ends if the dungeon was won at the highest tier at which it had ever been won, or above.
    /// </summary>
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

    List<Enemy_SO> Filled(List<Enemy_SO> roster)
    {
        if (isInInvasionMode && roster.Count == 0)
            TryToSetValues();
        return roster;
    }

    void TryToSetValues()
    {
        try
        {
            SetDungeonValues();
        }
        catch (Exception)
        {
            // The error is already logged. The game continues, and the values that couldn't be set stay as they were.
        }
    }
}
