namespace Game;

/// <summary>An island's invasions and its mine. The names and the order of the fields are the saved form.</summary>
public sealed class InvasionIslandData
{
    public int islandIndex;

    /// <summary>The island is completed, and can be invaded from now on.</summary>
    public bool isInInvasionMode;
    public bool isInvasionActive;

    /// <summary>Only carried through saves.</summary>
    public string? lastInvasionTime;

    /// <summary>When the running invasion began; unset without one.</summary>
    public DateTime firstInvadedTime;

    /// <summary>The tier up to which all its dungeons are won right now. Invasions take it back.</summary>
    public int currentHighestClearedTier;

    /// <summary>Only carried through saves.</summary>
    public int highestClearedTierBeforeCurrentInvasion;

    /// <summary>The tier up to which all its dungeons were ever won.</summary>
    public int highestClearedTier;

    /// <summary>Mined, and not yet claimed.</summary>
    public double darizavareAmount;
    public int[] mineAssignedCharacterIds = WorkSlots.Empty();

    internal InvasionIslandData Copy()
    {
        var copy = (InvasionIslandData)MemberwiseClone();
        copy.mineAssignedCharacterIds = [.. mineAssignedCharacterIds];
        return copy;
    }
}

/// <summary>The names and the order of the fields are the saved form.</summary>
public sealed class InvasionGeneralSaveData
{
    public List<InvasionIslandData> islandDatas = [];
    public DateTime lastInvasionTime;
    public int tier = 1;
}

/// <summary>The invasions of the whole world: a record for each island, the time of the last attempt and the world tier.</summary>
public sealed class InvasionGeneralData
{
    public const int HighestTier = 3;

    /// <summary>Stands for an island's index where Darizavare is counted or claimed.</summary>
    public const int AllIslands = -1;

    /// <summary>In the order of their index.</summary>
    public List<InvasionIslandData> islandDatas = [];

    /// <summary>Of the last attempt, by the server's clock.</summary>
    public DateTime lastInvasionTime;
    public int tier = 1;

    public void CreateAllIslandDatas()
    {
        for (int index = 0; index < GameConstants.Instance.islandNames.Count; index++)
            islandDatas.Add(new() { islandIndex = index });
    }

    /// <summary>Islands that were added to the game since the save begin fresh; those that are gone are dropped.</summary>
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

    /// <summary>A copy: its text can be made beside the game.</summary>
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

    /// <summary>At least 1 on a completed island, however much of it is invaded.</summary>
    public int GetCurrentHighestClearedTier(int index) =>
        islandDatas[index] is { currentHighestClearedTier: 0, isInInvasionMode: true } ? 1 : islandDatas[index].currentHighestClearedTier;

    public int GetHighestClearedTier(int islandIndex) => islandDatas[islandIndex].highestClearedTier;

    public void SetHighestClearedTier(int islandIndex, int tier) => islandDatas[islandIndex].highestClearedTier = tier;

    public DateTime LastInvasionTime() => lastInvasionTime;

    /// <summary>An unset time stands for now.</summary>
    public void SetLastInvasionTime(DateTime time) => lastInvasionTime = time == default ? ServerTimeManager.Stamp : time;

    /// <summary>Nothing lies ahead, and what happened before the clock was known happened now.</summary>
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

    /// <summary>The slots themselves, not a copy.</summary>
    public int[] GetMineAssignedCharacters(int islandIndex) => islandDatas[islandIndex].mineAssignedCharacterIds;

    /// <summary>Whoever has looked for a hero in vain names a slot that doesn't exist, and nothing happens.</summary>
    public void AssignCharacterToMine(int characterId, int islandIndex, int slotIndex)
    {
        if (Find(islandIndex) is not { } island || !WorkSlots.Exists(slotIndex))
            return;
        island.mineAssignedCharacterIds[slotIndex] = characterId;
        EventManager.HeroInIslandMineChanged();
    }

    public bool IsCharacterAssignedToIslandMine(int characterId) => GetMineIndexOfCharacter(characterId) >= 0;

    /// <summary>-1 for a hero who works in no mine.</summary>
    public int GetMineIndexOfCharacter(int characterId) => islandDatas.FindIndex(island => island.mineAssignedCharacterIds.Contains(characterId));

    InvasionIslandData? Find(int index) => index >= 0 && index < islandDatas.Count ? islandDatas[index] : null;
}
