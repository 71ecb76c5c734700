namespace Game;

/// <summary>
/// Lets heroes mine Darizavare on completed islands: every minute while the game runs, and for up to a day while it is closed. Who works
/// where and what waits to be claimed is kept with the invasions.
/// </summary>
public sealed class IslandsMineManager : AwayEarner
{
    internal const string CloseTimeKey = "islandStoneManagerLastCloseTime", SlotsKey = "islandMineAssignedCharacterIds";

    /// <summary>The reward of a community event that makes mines yield more.</summary>
    const int EventReward = 7;

    static readonly TimeSpan LongestAway = TimeSpan.FromHours(24);

    /// <summary>Only carried through saves.</summary>
    int[] assignedCharacterIds = WorkSlots.Empty();

    /// <summary>What a community event makes of every yield.</summary>
    public static double EventFactor => 1 + EventManager.GetCommunityEventRewardBonusAmount(EventReward);

    static DateTime Now => ServerTimeManager.Instance.serverTime;

    static IEnumerable<int> OpenIslands =>
        GameConstants.Instance.islandNames.Select(static row => row.islandIndex).Where(EventManager.IsIslandInInvasionMode);

    protected override void Enabled()
    {
        EventManager.OnGetAmountOfDarizavareToGainPerMinute += GetAmountToGainPerMinute;
        EventManager.OnGetAmountToEarnFromMineForCharacter += CalculateAmountToEarnFromCharacter;
        base.Enabled();
    }

    protected override void Disabled()
    {
        EventManager.OnGetAmountOfDarizavareToGainPerMinute -= GetAmountToGainPerMinute;
        EventManager.OnGetAmountToEarnFromMineForCharacter -= CalculateAmountToEarnFromCharacter;
        base.Disabled();
    }

    /// <summary>Without the server's clock it only loads; the fetch brings it here again.</summary>
    public override void Init()
    {
        StopAllRoutines();
        Load();
        inited = ServerTimeManager.Instance.IsKnown;
        if (!inited)
            return;
        CalculateOfflineEarnings();
        StartRoutine(Timer());
        Save();
    }

    public void Load()
    {
        SavedText.TryRead(Json.Records, SlotsKey, Preferences.GetText(SlotsKey), out List<int>? saved);
        assignedCharacterIds = WorkSlots.From(saved);
        lastCloseTime = PackedDate.ReadUtc(Preferences.GetText(CloseTimeKey));
    }

    public override void Save()
    {
        if (!inited)
            return;
        lastCloseTime = Now;
        Preferences.Set(CloseTimeKey, PackedDate.OfUtc(lastCloseTime));
        Preferences.Set(SlotsKey, Json.Records.Write(assignedCharacterIds));
    }

    public void CalculateOfflineEarnings()
    {
        lastCloseTime = lastCloseTime.OrNow(Now);
        var from = Now - lastCloseTime > LongestAway ? Now - LongestAway : lastCloseTime;
        foreach (int island in OpenIslands)
        {
            CustomDebug.Log(
                $"Calculating offline earnings for island {island} with last close time {lastCloseTime} and minutes {Minutes(from, Now)}");
            double amount = GetAmountEarnedForIsland(island, from);
            EventManager.IncreaseDarizavareAmount(island, amount);
            CustomDebug.Log($"Island {island} earned {amount} grimmstone offline.");
        }
        EventManager.SaveGame(SaveType.SaveInvasion);
    }

    /// <summary>Slots that an invasion blocks have worked until it began.</summary>
    public double GetAmountEarnedForIsland(int islandIndex, DateTime lastCloseTime)
    {
        int tier = EventManager.GetCurrentHighestClearedTierOfIsland(islandIndex);
        var invaded = new DateTime(Math.Min(Math.Max(EventManager.GetFirstInvadedTime(islandIndex).Ticks, lastCloseTime.Ticks), Now.Ticks));
        return GetAmountToGainPerMinuteAllSlots(islandIndex, tier) * Minutes(lastCloseTime, invaded)
            + GetAmountToGainPerMinute(islandIndex, tier) * Minutes(invaded, Now);
    }

    /// <param name="tier">Each tier has one slot.</param>
    public double GetAmountToGainPerMinute(int islandIndex, int tier) =>
        PerMinute(islandIndex, Slots(tier).Where(slot => !IsTierInvaded(islandIndex, slot + 1)));

    public double GetAmountToGainPerMinuteAllSlots(int islandIndex, int tier) => PerMinute(islandIndex, Slots(tier));

    /// <summary>In an hour, before any event. A hero who is gone leaves the slot here.</summary>
    public double CalculateAmountToEarnFromCharacter(int islandIndex, int slotIndex)
    {
        int id = WorkSlots.Exists(slotIndex) ? EventManager.GetIslandMineAssignedCharacterIds(islandIndex)[slotIndex] : WorkSlots.Nobody;
        if (WorkSlots.Hero(id) is not { } hero)
        {
            if (id != WorkSlots.Nobody)
                EventManager.AssignCharacterToIslandMine(WorkSlots.Nobody, islandIndex, slotIndex);
            return 0;
        }
        double amount = Math.Sqrt(Math.Sqrt(hero.GetHeroPower()));
        return amount + amount / 100 * RetireBonus.Get(RetireBonus.MineYield);
    }

    /// <summary>An invasion has taken back a dungeon that was won at this tier, counted from 1. That blocks the tier's slot.</summary>
    public static bool IsTierInvaded(int islandIndex, int tierIndex) => GlobalVariables.Instance.allDungeons.Exists(dungeon =>
        dungeon.islandIndex == islandIndex
        && dungeon.InvasionModeData is { isInvaded: true } data && data.highestCompletedTier >= tierIndex && data.lastCompletedTier < tierIndex);

    IEnumerator<Wait> Timer()
    {
        while (true)
        {
            yield return Wait.Real(60);
            foreach (int island in OpenIslands)
                MineForAMinute(island);
            Save();
        }
    }

    void MineForAMinute(int island)
    {
        double amount = GetAmountToGainPerMinute(island, EventManager.GetCurrentHighestClearedTierOfIsland(island));
        if (amount <= 0)
            return;
        EventManager.IncreaseDarizavareAmount(island, amount);
        EventManager.SaveGame(SaveType.SaveInvasion);
        CustomDebug.Log(
            $"[IslandsMineManager] Island {island} gained {amount} grimmstone in the last minute (invasion does not block cleared tiers).");
    }

    double PerMinute(int islandIndex, IEnumerable<int> slots) =>
        slots.Sum(slot => CalculateAmountToEarnFromCharacter(islandIndex, slot)) * EventFactor / 60;

    static IEnumerable<int> Slots(int tier) => Enumerable.Range(0, WorkSlots.Count).Take(tier);

    static long Minutes(DateTime from, DateTime to) => Math.Max(0, (long)(to - from).TotalMinutes);
}
