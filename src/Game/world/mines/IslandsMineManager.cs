namespace Game;

/// <summary>
/// Lets heroes mine Darizavare on completed islands: every minute while the game runs, and for up to a day while it is closed. The heroes
/// in the mines and the amounts to claim are stored in <see cref="InvasionGeneralData"/>.
/// </summary>
public sealed class IslandsMineManager : AwayEarner
{
    internal const string CloseTimeKey = "islandStoneManagerLastCloseTime", SlotsKey = "islandMineAssignedCharacterIds";

    /// <summary>Id of the community event's reward that raises the yield of all mines.</summary>
    const int EventReward = 7;

    static readonly TimeSpan LongestAway = TimeSpan.FromHours(24);

    /// <summary>Not used. These ids are only loaded and saved again, because they are part of the saved format.</summary>
    int[] assignedCharacterIds = WorkSlots.Empty();

    /// <summary>Factor by which the reward of a community event raises every yield. It is 1 without such a reward.</summary>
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

    /// <summary>
    /// Loads the saved state, pays for the time away and continues to mine. While the server's time is unknown, nothing is paid: this
    /// method is called again when that time arrives.
    /// </summary>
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

    /// <summary>
    /// Returns what the island's mine has yielded since the given time. Slots that are blocked by an invasion count until the invasion
    /// began.
    /// </summary>
    public double GetAmountEarnedForIsland(int islandIndex, DateTime lastCloseTime)
    {
        int tier = EventManager.GetCurrentHighestClearedTierOfIsland(islandIndex);
        var invaded = new DateTime(Math.Min(Math.Max(EventManager.GetFirstInvadedTime(islandIndex).Ticks, lastCloseTime.Ticks), Now.Ticks));
        return GetAmountToGainPerMinuteAllSlots(islandIndex, tier) * Minutes(lastCloseTime, invaded)
            + GetAmountToGainPerMinute(islandIndex, tier) * Minutes(invaded, Now);
    }

    /// <param name="tier">The highest tier whose slot counts. Each tier has one slot.</param>
    public double GetAmountToGainPerMinute(int islandIndex, int tier) =>
        PerMinute(islandIndex, Slots(tier).Where(slot => !IsTierInvaded(islandIndex, slot + 1)));

    public double GetAmountToGainPerMinuteAllSlots(int islandIndex, int tier) => PerMinute(islandIndex, Slots(tier));

    /// <summary>
    /// Returns what the hero in this slot mines per hour, without the bonus of community events. If the hero no longer exists, this empties
    /// the slot.
    /// </summary>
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

    /// <summary>
    /// Whether an invasion has taken back a dungeon of the island that was won at this tier. Then the slot of the tier is blocked. Tiers
    /// are counted from 1.
    /// </summary>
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
