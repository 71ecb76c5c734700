namespace Game;

/// <summary>Draws the contracts of each day on the server's clock, and tells the accepted ones what the player has done.</summary>
public sealed partial class ContractManager : Component
{
    /// <summary>Draws for a kind that isn't there yet. The last one is taken whatever it is.</summary>
    const int Tries = 50;

    public List<Contract_Base_SO> contractSOs = [];
    public Contract_Base_SO? bonusContract;

    /// <summary>Beside the bonus contract.</summary>
    public int dailyContractCount;

    public List<Contract_Data_Base> contracts = [];

    /// <summary>When the set was drawn, by the server's clock. Unset: it is that of the day on which the time is known.</summary>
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

    /// <summary>The list itself.</summary>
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

    /// <summary>Answers the new one, which is of another kind.</summary>
    public Contract_Data_Base RerollContract(Contract_Data_Base contract)
    {
        KeepForToday();
        contracts.Remove(contract);
        var drawn = CreateContract(butNot: contract.id);
        Save(SaveType.SaveContractData);
        return drawn;
    }

    /// <summary>Below 0 while the new day has not been noticed yet.</summary>
    public TimeSpan GetRemainingTimeForContractReset() => contractCreationTime.Date.AddDays(1) - Now;

    public double GetContractRemainingTimeInSeconds() => GetRemainingTimeForContractReset().TotalSeconds;

    /// <summary>What was not claimed goes with the old day.</summary>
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

    /// <summary>Told from here, so that a contract that is gone has nothing to stop listening to.</summary>
    void StartClocks()
    {
        foreach (var timed in contracts.OfType<Contract_FinishDungeon_Timed_Data>())
            timed.timerStartTime = Clock.UtcNow;
    }

    /// <summary>What the player does while nobody knows the time must not go with a day that may be over.</summary>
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
