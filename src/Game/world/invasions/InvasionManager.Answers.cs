namespace Game;

// Subscribes to the manager's events, and handles those about islands, invasions and mines.
partial class InvasionManager
{
    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnDungeonCompleted, DungeonCompleted, listens);
        EventManager.Listen(ref EventManager.OnTimeFetchFromServerComplete, TimeFetched, listens);
        EventManager.Listen(ref EventManager.OnSaveGame, Save, listens);
        EventManager.Listen(ref EventManager.OnInvadeRandomDungeon, InvadeRandomDungeon, listens);
        EventManager.Listen(ref EventManager.OnGetInvasionTier, GiveInvasionTier, listens);
        EventManager.Listen(ref EventManager.OnSetInvasionTier, SetInvasionTier, listens);
        EventManager.Listen(ref EventManager.OnIsTierUnlocked, IsTierUnlocked, listens);
        EventManager.Listen(ref EventManager.OnGetInvasionRemaningTime, GetInvasionRemaningTime, listens);
        EventManager.Listen(ref EventManager.OnIsIslandInInvasionMode, IsIslandInInvasionMode, listens);
        EventManager.Listen(ref EventManager.OnIsIslandInvaded, IsIslandInvaded, listens);
        EventManager.Listen(ref EventManager.OnIsIslandInvadedInTier, IsIslandInvadedInTier, listens);
        EventManager.Listen(ref EventManager.OnGetNumberOfInvadedDungeonsInTierOnIsland, GetNumberOfInvadedDungeonsInTierOnIsland, listens);
        EventManager.Listen(ref EventManager.OnGetNumberOfInvadedDungeonsTotal, GetNumberOfInvadedDungeonsTotal, listens);
        EventManager.Listen(ref EventManager.OnGetNumberOfDungeonsInIsland, GetNumberOfDungeonsInIsland, listens);
        EventManager.Listen(ref EventManager.OnGetNumberOfDungeonsCompletedInThisTierInIsland,
            GetNumberOfDungeonsCompletedInThisTierInIsland, listens);
        EventManager.Listen(ref EventManager.OnGetNumberOfDungeonsCompletedTotal, GetNumberOfDungeonsCompletedTotal, listens);
        EventManager.Listen(ref EventManager.OnGetHighestClearedTierOfIsland, GetHighestClearedTierOfIsland, listens);
        EventManager.Listen(ref EventManager.OnGetCurrentHighestClearedTierOfIsland, GetCurrentHighestClearedTierOfIsland, listens);
        EventManager.Listen(ref EventManager.OnGetFirstInvadedTime, GetFirstInvadedTime, listens);
        EventManager.Listen(ref EventManager.OnGetDarizavareAmount, GetDarizavareAmount, listens);
        EventManager.Listen(ref EventManager.OnIncreaseDarizavareAmount, IncreaseDarizavareAmount, listens);
        EventManager.Listen(ref EventManager.OnClaimDarizavare, ClaimDarizavare, listens);
        EventManager.Listen(ref EventManager.OnGetIslandMineAssignedCharacterIds, GetIslandMineAssignedCharacterIds, listens);
        EventManager.Listen(ref EventManager.OnIsCharacterAssignedToIslandMine, IsCharacterAssignedToIslandMine, listens);
        EventManager.Listen(ref EventManager.OnAssignCharacterToIslandMine, AssignCharacterToIslandMine, listens);
        EventManager.Listen(ref EventManager.OnGetAssignedIslandMineIndexOfCharacter, GetAssignedIslandMineIndexOfCharacter, listens);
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
