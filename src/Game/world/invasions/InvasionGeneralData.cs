namespace Game;

/// <summary>
/// The saved state of an island's invasions and its mine. These fields are the saved format: never rename or reorder them.
/// </summary>
public sealed class InvasionIslandData
{
    public int islandIndex;

    /// <summary>Whether the island can be invaded, because it has been completed.</summary>
    public bool isInInvasionMode;
    public bool isInvasionActive;

    /// <summary>Not used. The field stays because it is part of the saved format.</summary>
    public string? lastInvasionTime;

    /// <summary>Since when the island has been invaded, in the server's time. Unset if the island isn't invaded.</summary>
    public DateTime firstInvadedTime;

    /// <summary>
    /// Highest tier at which all dungeons of the island count as won. Only updated when the game loads and after each victory on the
    /// island, so a new invasion doesn't lower it immediately.
    /// </summary>
    public int currentHighestClearedTier;

    /// <summary>Not used. The field stays because it is part of the saved format.</summary>
    public int highestClearedTierBeforeCurrentInvasion;

    /// <summary>Highest tier at which all dungeons of the island have ever been won. Invasions don't lower it.</summary>
    public int highestClearedTier;

    /// <summary>Darizavare that was mined, but isn't claimed yet.</summary>
    public double darizavareAmount;
    public int[] mineAssignedCharacterIds = WorkSlots.Empty();

    internal InvasionIslandData Copy()
    {
        var copy = (InvasionIslandData)MemberwiseClone();
        copy.mineAssignedCharacterIds = [.. mineAssignedCharacterIds];
        return copy;
    }
}

/// <summary>The saved state of all invasions. These fields are the saved format: never rename or reorder them.</summary>
public sealed class InvasionGeneralSaveData
{
    public List<InvasionIslandData> islandDatas = [];
    public DateTime lastInvasionTime;
    public int tier = 1;
}

/// <summary>The state of all invasions: a record for each island, the time of the last attempted invasion, and the world tier.</summary>
public sealed class InvasionGeneralData
{
    public const int HighestTier = 3;

    /// <summary>Index that stands for all islands together, in methods that count or claim Darizavare.</summary>
    public const int AllIslands = -1;

    /// <summary>One record for each island, sorted by the island's index.</summary>
    public List<InvasionIslandData> islandDatas = [];

    /// <summary>When the countdown to the next invasion began, in the server's time.</summary>
    public DateTime lastInvasionTime;
    public int tier = 1;

    public void CreateAllIslandDatas()
    {
        for (int index = 0; index < GameConstants.Instance.islandNames.Count; index++)
            islandDatas.Add(new() { islandIndex = index });
    }

    /// <summary>
    /// Loads the saved state. Islands without a saved record start with an empty one, and records of islands that no longer exist are
    /// dropped.
    /// </summary>
    public void Load(InvasionGeneralSaveData? data)
    {
        CreateAllIslandDatas();
        if (data is null)
            return;
        for (int index = 0; index < islandDatas.Count; index++)
        {
            if (data.islandDatas?.Find(island => island?.islandIndex == index) is not { } saved)
                continue;
            saved.mineAssignedCharacterIds = WorkSlots.From(saved.mineAssignedCharacterIds);
            islandDatas[index] = saved;
        }
        lastInvasionTime = data.lastInvasionTime;
        tier = Math.Clamp(data.tier, 1, HighestTier);
    }

    /// <summary>Returns a copy of the state for saving, because the state may change before the copy is converted to text.</summary>
    public InvasionGeneralSaveData CreateSaveData() => new()
    {
        islandDatas = islandDatas.ConvertAll(static island => island.Copy()),
        lastInvasionTime = lastInvasionTime,
        tier = tier,
    };

    // ------------------------------------------------------------ invasions

    public int UnlockedIslandCount() => islandDatas.Count(static island => island.isInInvasionMode);

    public bool IsIslandUnlocked(int index) => Find(index)?.isInInvasionMode == true;

    public void UnlockIsland(int index) => islandDatas[index].isInInvasionMode = true;

    public void Invade(int index)
    {
        var island = islandDatas[index];
        if (!island.isInvasionActive)
            island.firstInvadedTime = lastInvasionTime;
        island.isInvasionActive = true;
    }

    public void IslandInvasionCleared(int index) => (islandDatas[index].isInvasionActive, islandDatas[index].firstInvadedTime) = (false, default);

    public bool IsInvaded(int index) => Find(index)?.isInvasionActive == true;

    public void SetCurrentHighestClearedTier(int index, int tier) => islandDatas[index].currentHighestClearedTier = tier;

    /// <summary>Returns <see cref="InvasionIslandData.currentHighestClearedTier"/>, but at least 1 for a completed island.</summary>
    public int GetCurrentHighestClearedTier(int index) =>
        islandDatas[index] is { currentHighestClearedTier: 0, isInInvasionMode: true } ? 1 : islandDatas[index].currentHighestClearedTier;

    public int GetHighestClearedTier(int islandIndex) => islandDatas[islandIndex].highestClearedTier;

    public void SetHighestClearedTier(int islandIndex, int tier) => islandDatas[islandIndex].highestClearedTier = tier;

    public DateTime LastInvasionTime() => lastInvasionTime;

    /// <summary>Sets the time of the last attempted invasion. An unset time is replaced by the server's time, if that is known.</summary>
    public void SetLastInvasionTime(DateTime time) => lastInvasionTime = time == default ? ServerTimeManager.Stamp : time;

    /// <summary>Replaces the times of invasions by the current time if they are unset or in the future.</summary>
    public void CorrectTimes(DateTime now)
    {
        lastInvasionTime = lastInvasionTime.OrNow(now);
        foreach (var island in islandDatas)
        {
            if (island.isInvasionActive)
                island.firstInvadedTime = island.firstInvadedTime.OrNow(now);
        }
    }

    public DateTime FirstInvadedTime(int islandIndex) => islandDatas[islandIndex].firstInvadedTime;

    // ------------------------------------------------------------ mines

    public double GetDarizavareAmount(int islandIndex) =>
        islandIndex == AllIslands ? islandDatas.Sum(static island => island.darizavareAmount) : Find(islandIndex)?.darizavareAmount ?? 0;

    public void IncreaseDarizavareAmount(int islandIndex, double amount) => islandDatas[islandIndex].darizavareAmount += amount;

    public void ClaimDarizavare(int islandIndex)
    {
        double amount = GetDarizavareAmount(islandIndex);
        foreach (var island in islandDatas)
        {
            if (islandIndex == AllIslands || island.islandIndex == islandIndex)
                island.darizavareAmount = 0;
        }
        EventManager.IncreaseCurrency(CurrencyType.Darizavare, amount);
        EventManager.SaveGame(SaveType.SaveCurrencies);
        EventManager.SaveGame(SaveType.SaveInvasion);
    }

    /// <summary>Returns the ids of the heroes in the island's mine. This is the original array, not a copy.</summary>
    public int[] GetMineAssignedCharacters(int islandIndex) => islandDatas[islandIndex].mineAssignedCharacterIds;

    /// <summary>
    /// Puts a hero into a slot of the island's mine. Does nothing if the island or the
    /// slot doesn't exist, for example if an index is -1 after a search without a result.
    /// </summary>
    public void AssignCharacterToMine(int characterId, int islandIndex, int slotIndex)
    {
        if (Find(islandIndex) is not { } island || !WorkSlots.Exists(slotIndex))
            return;
        island.mineAssignedCharacterIds[slotIndex] = characterId;
        EventManager.HeroInIslandMineChanged();
    }

    public bool IsCharacterAssignedToIslandMine(int characterId) => GetMineIndexOfCharacter(characterId) >= 0;

    /// <summary>Returns the index of the island in whose mine the hero works, or -1 if he works in none.</summary>
    public int GetMineIndexOfCharacter(int characterId) => islandDatas.FindIndex(island => island.mineAssignedCharacterIds.Contains(characterId));

    InvasionIslandData? Find(int index) => index >= 0 && index < islandDatas.Count ? islandDatas[index] : null;
}
