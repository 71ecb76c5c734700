namespace Game;

/// <summary>Chooses new contracts each day, by the server's time, and counts the player's progress in the accepted ones.</summary>
public sealed partial class ContractManager : Component
{
    /// <summary>
    /// Highest number of attempts to choose a kind of contract that the player doesn't have yet. The kind from the last attempt is taken in
    /// any case.
    /// </summary>
    const int Tries = 50;

    public List<Contract_Base_SO> contractSOs = [];
    public Contract_Base_SO? bonusContract;

    /// <summary>Number of contracts for each day, without the bonus contract.</summary>
    public int dailyContractCount;

    public List<Contract_Data_Base> contracts = [];

    /// <summary>
    /// Server time at which the current contracts were chosen. If unset, it is set to the current time as soon as the server's time is
    /// known.
    /// </summary>
    public DateTime contractCreationTime;
    public List<ContractTypeCompletionCount> contractTypeCompletionCounts = [];
    public bool isInited;

    static DateTime Now => ServerTimeManager.Instance.GetServerTime();

    protected override void Enabled()
    {
        Listen(true);
        if (isInited)
            CheckIfShouldResetContracts();
    }

    protected override void Disabled() => Listen(false);

    protected override void Paused(bool paused)
    {
        if (paused)
            StopAllRoutines();
    }

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnContractRequirementIncreased, ContractRequirementIncrease, listens);
        EventManager.Listen(ref EventManager.OnGetActiveContracts, ReturnActiveContracts, listens);
        EventManager.Listen(ref EventManager.OnGetAllContracts, ReturnAllContracts, listens);
        EventManager.Listen(ref EventManager.OnContractReroll, RerollContract, listens);
        EventManager.Listen(ref EventManager.OnContractCompleted, ContractCompleted, listens);
        EventManager.Listen(ref EventManager.OnGetContractRemainingTimeInSeconds, GetContractRemainingTimeInSeconds, listens);
        EventManager.Listen(ref EventManager.OnTimeFetchFromServerComplete, FetchServerTimeComplete, listens);
        EventManager.Listen(ref EventManager.OnSaveGame, Save, listens);
        EventManager.Listen(ref EventManager.OnStartDungeonGameplay, StartClocks, listens);
    }

    public void Init() => Load();

    public List<Contract_Data_Base> ReturnActiveContracts() => contracts.FindAll(static contract => contract.isActive);

    /// <summary>Returns the list itself, not a copy.</summary>
    public List<Contract_Data_Base> ReturnAllContracts() => contracts;

    public void ContractRequirementIncrease(int id, double amount, string requirement)
    {
        for (int i = 0; i < contracts.Count; i++)
        {
            if (contracts[i] is not { isActive: true, isCompleted: false } contract || contract.id != id)
                continue;
            KeepForToday();
            contract.RequirementIncrease(amount, requirement);
            Save(SaveType.SaveContractData);
        }
    }

    public void ContractCompleted(Contract_Data_Base contract)
    {
        EventManager.AddNotification(InGameNotificationType.ContractComplete, 1, 0);
        EventManager.ContractRequirementIncreased(ContractKind.Bonus, 1, "");
        CountOf(contract.id)?.completedCount += 1;
        AnalyticsManager.Instance.ContractCompleted();
        Save(SaveType.SaveContractData);
    }

    /// <summary>Replaces a contract by one of another kind, and returns the new one.</summary>
    public Contract_Data_Base RerollContract(Contract_Data_Base contract)
    {
        KeepForToday();
        contracts.Remove(contract);
        var drawn = CreateContract(butNot: contract.id);
        Save(SaveType.SaveContractData);
        return drawn;
    }

    /// <summary>Returns the time until new contracts are chosen. It can be below 0, for example when a new day has just begun.</summary>
    public TimeSpan GetRemainingTimeForContractReset() => contractCreationTime.Date.AddDays(1) - Now;

    public double GetContractRemainingTimeInSeconds() => GetRemainingTimeForContractReset().TotalSeconds;

    /// <summary>
    /// Chooses new contracts if a new day has begun. Rewards that weren't claimed are lost. Does nothing while the server's time is
    /// unknown.
    /// </summary>
    public void CheckIfShouldResetContracts()
    {
        if (!ServerTimeManager.Instance.IsKnown)
            return;
        var saved = contractCreationTime;
        if ((contractCreationTime = saved.OrNow(Now)) != saved)
            Save(SaveType.SaveContractData);
        if (Now.Date == contractCreationTime.Date)
            return;
        EventManager.RemoveNotification(InGameNotificationType.ContractComplete, 99, 0);
        contracts.Clear();
        CreateContracts();
        EventManager.ContractsCreated();
    }

    public void FetchServerTimeComplete()
    {
        CheckIfShouldResetContracts();
        StopAllRoutines();
        StartRoutine(WatchTheDate());
        isInited = true;
    }

    IEnumerator<Wait> WatchTheDate()
    {
        while (true)
        {
            yield return Wait.Real(1);
            CheckIfShouldResetContracts();
        }
    }

    /// <summary>
    /// Starts the clocks of contracts with a time limit when a fight begins. The contracts don't subscribe to that event themselves,
    /// because removed contracts would stay subscribed.
    /// </summary>
    void StartClocks()
    {
        foreach (var timed in contracts.OfType<Contract_FinishDungeon_Timed_Data>())
            timed.timerStartTime = Clock.UtcNow;
    }

    /// <summary>
    /// If the server's time is unknown, clears the date of the current contracts. They get a new date as soon as the time is known, so they
    /// aren't replaced at that moment. With their old date they could be, and the player's progress would be lost.
    /// </summary>
    void KeepForToday()
    {
        if (!ServerTimeManager.Instance.IsKnown)
            contractCreationTime = default;
    }

    void CreateContracts()
    {
        contractCreationTime = ServerTimeManager.Stamp;
        for (int i = 0; i < dailyContractCount; i++)
            CreateContract();
        if (bonusContract is not null)
            CreateNewContract(bonusContract);
        Save(SaveType.SaveContractData);
    }

    Contract_Data_Base CreateContract(int? butNot = null)
    {
        Contract_Base_SO kind;
        int tries = 0;
        do
            kind = contractSOs[Dice.Range(0, contractSOs.Count)];
        while (++tries < Tries && (kind.contractId == butNot || contracts.Exists(contract => contract.id == kind.contractId)));
        return CreateNewContract(kind);
    }

    internal Contract_Data_Base CreateNewContract(Contract_Base_SO kind)
    {
        var contract = kind.CreateNewContract();
        contract.completedCount = CountOf(contract.id)?.completedCount ?? 0;
        contract.isActive = contract.isBonusContract;
        contracts.Add(contract);
        return contract;
    }

    ContractTypeCompletionCount? CountOf(int kind) => contractTypeCompletionCounts.Find(count => count.contractId == kind);
}
