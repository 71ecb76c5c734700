namespace Game;

// What the hub may ask about islands and mines.
partial class InvasionManager
{
    protected override void Enabled()
    {
        EventManager.OnDungeonCompleted += DungeonCompleted;
        EventManager.OnTimeFetchFromServerComplete += TimeFetched;
        EventManager.OnSaveGame += Save;
        EventManager.OnInvadeRandomDungeon += InvadeRandomDungeon;
        EventManager.OnGetInvasionTier += GiveInvasionTier;
        EventManager.OnSetInvasionTier += SetInvasionTier;
        EventManager.OnIsTierUnlocked += IsTierUnlocked;
        EventManager.OnGetInvasionRemaningTime += GetInvasionRemaningTime;
        EventManager.OnIsIslandInInvasionMode += IsIslandInInvasionMode;
        EventManager.OnIsIslandInvaded += IsIslandInvaded;
        EventManager.OnIsIslandInvadedInTier += IsIslandInvadedInTier;
        EventManager.OnGetNumberOfInvadedDungeonsInTierOnIsland += GetNumberOfInvadedDungeonsInTierOnIsland;
        EventManager.OnGetNumberOfInvadedDungeonsTotal += GetNumberOfInvadedDungeonsTotal;
        EventManager.OnGetNumberOfDungeonsInIsland += GetNumberOfDungeonsInIsland;
        EventManager.OnGetNumberOfDungeonsCompletedInThisTierInIsland += GetNumberOfDungeonsCompletedInThisTierInIsland;
        EventManager.OnGetNumberOfDungeonsCompletedTotal += GetNumberOfDungeonsCompletedTotal;
        EventManager.OnGetHighestClearedTierOfIsland += GetHighestClearedTierOfIsland;
        EventManager.OnGetCurrentHighestClearedTierOfIsland += GetCurrentHighestClearedTierOfIsland;
        EventManager.OnGetFirstInvadedTime += GetFirstInvadedTime;
        EventManager.OnGetDarizavareAmount += GetDarizavareAmount;
        EventManager.OnIncreaseDarizavareAmount += IncreaseDarizavareAmount;
        EventManager.OnClaimDarizavare += ClaimDarizavare;
        EventManager.OnGetIslandMineAssignedCharacterIds += GetIslandMineAssignedCharacterIds;
        EventManager.OnIsCharacterAssignedToIslandMine += IsCharacterAssignedToIslandMine;
        EventManager.OnAssignCharacterToIslandMine += AssignCharacterToIslandMine;
        EventManager.OnGetAssignedIslandMineIndexOfCharacter += GetAssignedIslandMineIndexOfCharacter;
    }

    protected override void Disabled()
    {
        EventManager.OnDungeonCompleted -= DungeonCompleted;
        EventManager.OnTimeFetchFromServerComplete -= TimeFetched;
        EventManager.OnSaveGame -= Save;
        EventManager.OnInvadeRandomDungeon -= InvadeRandomDungeon;
        EventManager.OnGetInvasionTier -= GiveInvasionTier;
        EventManager.OnSetInvasionTier -= SetInvasionTier;
        EventManager.OnIsTierUnlocked -= IsTierUnlocked;
        EventManager.OnGetInvasionRemaningTime -= GetInvasionRemaningTime;
        EventManager.OnIsIslandInInvasionMode -= IsIslandInInvasionMode;
        EventManager.OnIsIslandInvaded -= IsIslandInvaded;
        EventManager.OnIsIslandInvadedInTier -= IsIslandInvadedInTier;
        EventManager.OnGetNumberOfInvadedDungeonsInTierOnIsland -= GetNumberOfInvadedDungeonsInTierOnIsland;
        EventManager.OnGetNumberOfInvadedDungeonsTotal -= GetNumberOfInvadedDungeonsTotal;
        EventManager.OnGetNumberOfDungeonsInIsland -= GetNumberOfDungeonsInIsland;
        EventManager.OnGetNumberOfDungeonsCompletedInThisTierInIsland -= GetNumberOfDungeonsCompletedInThisTierInIsland;
        EventManager.OnGetNumberOfDungeonsCompletedTotal -= GetNumberOfDungeonsCompletedTotal;
        EventManager.OnGetHighestClearedTierOfIsland -= GetHighestClearedTierOfIsland;
        EventManager.OnGetCurrentHighestClearedTierOfIsland -= GetCurrentHighestClearedTierOfIsland;
        EventManager.OnGetFirstInvadedTime -= GetFirstInvadedTime;
        EventManager.OnGetDarizavareAmount -= GetDarizavareAmount;
        EventManager.OnIncreaseDarizavareAmount -= IncreaseDarizavareAmount;
        EventManager.OnClaimDarizavare -= ClaimDarizavare;
        EventManager.OnGetIslandMineAssignedCharacterIds -= GetIslandMineAssignedCharacterIds;
        EventManager.OnIsCharacterAssignedToIslandMine -= IsCharacterAssignedToIslandMine;
        EventManager.OnAssignCharacterToIslandMine -= AssignCharacterToIslandMine;
        EventManager.OnGetAssignedIslandMineIndexOfCharacter -= GetAssignedIslandMineIndexOfCharacter;
    }

    TimeSpan GetInvasionRemaningTime() => Interval - SinceLastAttempt;

    bool IsIslandInInvasionMode(int islandIndex) => invasionGeneralData.IsIslandUnlocked(islandIndex);

    bool IsIslandInvaded(int islandIndex) => invasionGeneralData.IsInvaded(islandIndex);

    bool IsIslandInvadedInTier(int islandIndex) => DungeonsOf(islandIndex).Any(WaitsToBeFreed);

    int GetNumberOfInvadedDungeonsInTierOnIsland(int islandIndex) => DungeonsOf(islandIndex).Count(WaitsToBeFreed);

    int GetNumberOfInvadedDungeonsTotal() => Campaign.Count(WaitsToBeFreed);

    int GetNumberOfDungeonsInIsland(int islandIndex) => DungeonsOf(islandIndex).Count();

    int GetNumberOfDungeonsCompletedInThisTierInIsland(int islandIndex) => DungeonsOf(islandIndex).Count(IsWonInThisTier);

    int GetNumberOfDungeonsCompletedTotal() => Campaign.Count(IsWonInThisTier);

    int GetHighestClearedTierOfIsland(int islandIndex)
    {
        int tier = invasionGeneralData.GetHighestClearedTier(islandIndex);
        CustomDebug.Log($"Highest Cleared Tier for Island {islandIndex}: {tier}");
        return tier;
    }

    int GetCurrentHighestClearedTierOfIsland(int islandIndex) => invasionGeneralData.GetCurrentHighestClearedTier(islandIndex);

    DateTime GetFirstInvadedTime(int islandIndex) => invasionGeneralData.FirstInvadedTime(islandIndex);

    double GetDarizavareAmount(int islandIndex) => invasionGeneralData.GetDarizavareAmount(islandIndex);

    void IncreaseDarizavareAmount(int islandIndex, double amount) => invasionGeneralData.IncreaseDarizavareAmount(islandIndex, amount);

    void ClaimDarizavare(int islandIndex) => invasionGeneralData.ClaimDarizavare(islandIndex);

    int[] GetIslandMineAssignedCharacterIds(int islandIndex) => invasionGeneralData.GetMineAssignedCharacters(islandIndex);

    bool IsCharacterAssignedToIslandMine(int characterId) => invasionGeneralData.IsCharacterAssignedToIslandMine(characterId);

    void AssignCharacterToIslandMine(int characterId, int islandIndex, int slotIndex) =>
        invasionGeneralData.AssignCharacterToMine(characterId, islandIndex, slotIndex);

    int GetAssignedIslandMineIndexOfCharacter(int characterID) => invasionGeneralData.GetMineIndexOfCharacter(characterID);

    bool IsWonInThisTier(DungeonData_SO dungeon) => dungeon.InvasionModeData.lastCompletedTier >= invasionGeneralData.tier;

    bool WaitsToBeFreed(DungeonData_SO dungeon) => dungeon.InvasionModeData.IsInvadedInCurrentTier && !IsWonInThisTier(dungeon);
}
