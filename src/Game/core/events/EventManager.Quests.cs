/*
 * Lets parts of the game talk about quests, contracts and tutorials without holding references to
 * each other. Each static method only forwards its arguments to the delegate field declared after
 * it, and hands back the handler's result if there is one. The fields start as null, so a handler
 * has to be assigned before a call can have an effect. Calls with ?. skip a null field, while the
 * others pass it through Required, NotifyAll or both. The fields are delegates and not events, so
 * += adds a handler but a plain = replaces those already there. As they are static, they keep
 * subscribers alive until -= removes them.
 */
namespace Game;

// Events for quests, contracts and the tutorials.
public static partial class EventManager
{
    /// <summary>Shows a step of the tutorial: its text and the hand that points at the target.</summary>
    public static void ActivateTutorialStep(Tutorial_SO tutorial_SO) => Required(OnActivateTutorialStep)(tutorial_SO);
    public static ActivateTutorialStepAction? OnActivateTutorialStep;
    public delegate void ActivateTutorialStepAction(Tutorial_SO tutorial_SO);

    /// <summary>
    /// Progress sent while no handler is assigned is lost, because nothing here stores it for
    /// later. The method returns nothing, so the caller can't tell.
    /// </summary>
    public static void AddProgressToSideQuest(string questID, int contributionAmount) =>
        OnAddProgressToSideQuest?.Invoke(questID, contributionAmount);
    public static AddProgressToSideQuestAction? OnAddProgressToSideQuest;
    public delegate void AddProgressToSideQuestAction(string questID, int contributionAmount);

    /// <summary>
    /// Names no quest, so the handler has to know by itself which one is claimed.
    /// </summary>
    public static void ClaimMainQuest() => Required(OnClaimMainQuest)();
    public static ClaimMainQuestAction? OnClaimMainQuest;
    public delegate void ClaimMainQuestAction();

    /// <summary>Raised when a contract is fulfilled. From then on, its reward can be claimed.</summary>
    public static void ContractCompleted(Contract_Data_Base contract) =>
        NotifyAll(Required(OnContractCompleted), contract, static (handler, contract) => handler(contract));
    /// <summary>
    /// NotifyAll receives the contract next to the handlers, because a static lambda can't capture
    /// the method's parameter.
    /// </summary>
    public static ContractCompletedAction? OnContractCompleted;
    public delegate void ContractCompletedAction(Contract_Data_Base contract);

    /// <summary>
    /// Adds progress to the active contracts of this kind. For some kinds, the amount is the rarity of an item or hero.
    /// </summary>
    public static void ContractRequirementIncreased(int id, double amount, string requirement) =>
        Required(OnContractRequirementIncreased)(id, amount, requirement);
    /// <summary>
    /// The amount can be a count or a rarity, and the event doesn't say which. A 3 looks the same
    /// in both cases, so a handler has to tell them apart by the id or requirement.
    /// </summary>
    public static ContractRequirementIncreasedAction? OnContractRequirementIncreased;
    public delegate void ContractRequirementIncreasedAction(int id, double amount, string requirement);

    /// <summary>Replaces a contract and returns the new one.</summary>
    public static Contract_Data_Base ContractReroll(Contract_Data_Base contract) => Required(OnContractReroll)(contract);
    /// <summary>
    /// Meant for one handler. If two were added, both would run and might each replace a contract,
    /// but the caller would get only the result of the last.
    /// </summary>
    public static ContractRerollAction? OnContractReroll;
    public delegate Contract_Data_Base ContractRerollAction(Contract_Data_Base contract);

    /// <summary>
    /// Hands the field to NotifyAll without Required, so null is an accepted value here, unlike in
    /// ContractCompleted.
    /// </summary>
    public static void ContractsCreated() => NotifyAll(OnContractsCreated, static handler => handler());
    public static ContractsCreatedAction? OnContractsCreated;
    public delegate void ContractsCreatedAction();

    /// <summary>Returns the contracts that the player has accepted, and the bonus contract.</summary>
    public static List<Contract_Data_Base> GetActiveContracts() => Required(OnGetActiveContracts)();
    /// <summary>
    /// The caller gets the very list that the handler returns. No copy is made here, so adding or
    /// removing entries may change the handler's own data.
    /// </summary>
    public static GetActiveContractsAction? OnGetActiveContracts;
    public delegate List<Contract_Data_Base> GetActiveContractsAction();

    /// <summary>
    /// Null has two meanings: no handler is assigned, or the handler found no data. Callers have to
    /// check for it either way.
    /// </summary>
    public static SideQuestData? GetActiveSideQuestData() => OnGetActiveSideQuestData?.Invoke();
    public static GetActiveSideQuestDataAction? OnGetActiveSideQuestData;
    public delegate SideQuestData? GetActiveSideQuestDataAction();

    /// <summary>
    /// Uses a different field from GetActiveSideQuestData, so one of the two can return null while
    /// the other returns a value.
    /// </summary>
    public static SideQuestSO? GetActiveSideQuestSO() => OnGetActiveSideQuestSO?.Invoke();
    public static GetActiveSideQuestSOAction? OnGetActiveSideQuestSO;
    public delegate SideQuestSO? GetActiveSideQuestSOAction();

    public static List<Contract_Data_Base> GetAllContracts() => Required(OnGetAllContracts)();
    public static GetAllContractsAction? OnGetAllContracts;
    public delegate List<Contract_Data_Base> GetAllContractsAction();

    /// <summary>
    /// Takes no contract, so the result is a single time in seconds and can't be asked for one
    /// contract in particular.
    /// </summary>
    public static double GetContractRemainingTimeInSeconds() => Required(OnGetContractRemainingTimeInSeconds)();
    public static GetContractRemainingTimeInSecondsAction? OnGetContractRemainingTimeInSeconds;
    public delegate double GetContractRemainingTimeInSecondsAction();

    /// <summary>Returns the id of the running tutorial, or -1 if there is none.</summary>
    public static int GetCurrentTutorialId() => Required(OnGetCurrentTutorialId)();
    public static GetCurrentTutorialIdAction? OnGetCurrentTutorialId;
    public delegate int GetCurrentTutorialIdAction();

    /// <summary>
    /// Required concerns the handler and not its answer. The step itself can still be null.
    /// </summary>
    public static Tutorial_SO? GetCurrentTutorialStep() => Required(OnGetCurrentTutorialStep)();
    public static GetCurrentTutorialStepAction? OnGetCurrentTutorialStep;
    public delegate Tutorial_SO? GetCurrentTutorialStepAction();

    /// <summary>Returns the current main quest, or null if all are done.</summary>
    public static MainQuest? GetMainQuest() => Required(OnGetMainQuest)();
    public static GetMainQuestAction? OnGetMainQuest;
    public delegate MainQuest? GetMainQuestAction();

    public static MainQuest? GetNextMainQuest() => Required(OnGetNextMainQuest)();
    public static GetNextMainQuestAction? OnGetNextMainQuest;
    public delegate MainQuest? GetNextMainQuestAction();

    /// <summary>
    /// Returns null for a missing handler as well, so null doesn't prove that the id is unknown.
    /// </summary>
    public static SideQuestSO? GetSideQuestSO(string questID) => OnGetSideQuestSO?.Invoke(questID);
    public static GetSideQuestSOAction? OnGetSideQuestSO;
    public delegate SideQuestSO? GetSideQuestSOAction(string questID);

    public static bool IsMainQuestCompleted_GetWithDungeonId(int dungeonId) => Required(OnIsMainQuestCompleted_GetWithDungeonId)(dungeonId);
    public static IsMainQuestCompleted_GetWithDungeonIdAction? OnIsMainQuestCompleted_GetWithDungeonId;
    public delegate bool IsMainQuestCompleted_GetWithDungeonIdAction(int dungeonId);

    /// <summary>
    /// Without a handler, Invoke is skipped and yields null, which ?? turns into false. A quest
    /// completed long ago then counts as not completed, so ask only after the handler is assigned.
    /// </summary>
    public static bool IsSideQuestCompletedBefore(string questID) => OnIsSideQuestCompletedBefore?.Invoke(questID) ?? false;
    public static IsSideQuestCompletedBeforeAction? OnIsSideQuestCompletedBefore;
    public delegate bool IsSideQuestCompletedBeforeAction(string questID);

    /// <summary>
    /// False can also mean that no handler is assigned yet, so it isn't proof that the tutorial is
    /// still to be done.
    /// </summary>
    public static bool IsTutorialCompleted(int id) => OnIsTutorialCompleted?.Invoke(id) ?? false;
    public static IsTutorialCompletedAction? OnIsTutorialCompleted;
    public delegate bool IsTutorialCompletedAction(int id);

    /// <summary>Lets icons of a currency fly from this position to the currency's counter.</summary>
    public static void PlayClaimCurrencyParticle(Transform position, CurrencyType currencyType) =>
        OnPlayClaimCurrencyParticle?.Invoke(position, currencyType);
    /// <summary>
    /// Carries no amount, so a handler can't learn from it how much was claimed. Without a handler,
    /// the icons are simply left out.
    /// </summary>
    public static PlayClaimCurrencyParticleAction? OnPlayClaimCurrencyParticle;
    public delegate void PlayClaimCurrencyParticleAction(Transform position, CurrencyType currencyType);

    /// <summary>
    /// Calls the delegate directly. Handlers run in the order they were added, and an exception in
    /// one keeps the later ones from running and reaches the caller.
    /// </summary>
    public static void SideQuestCompleted(SideQuestSO quest) => OnSideQuestCompleted?.Invoke(quest);
    public static SideQuestCompletedAction? OnSideQuestCompleted;
    public delegate void SideQuestCompletedAction(SideQuestSO quest);

    /// <summary>
    /// Both numbers are int, so swapping them still compiles. Progress of 3 out of 10 is passed as
    /// current 3, target 10.
    /// </summary>
    public static void SideQuestProgressed(SideQuestSO quest, int current, int target) =>
        OnSideQuestProgressed?.Invoke(quest, current, target);
    public static SideQuestProgressedAction? OnSideQuestProgressed;
    public delegate void SideQuestProgressedAction(SideQuestSO quest, int current, int target);

    public static void SideQuestRewardClaimed(SideQuestSO quest) => OnSideQuestRewardClaimed?.Invoke(quest);
    public static SideQuestRewardClaimedAction? OnSideQuestRewardClaimed;
    public delegate void SideQuestRewardClaimedAction(SideQuestSO quest);

    /// <summary>
    /// Goes through NotifyAll, unlike the other side quest notifications, which invoke their field
    /// directly.
    /// </summary>
    public static void SideQuestStarted(SideQuestSO quest) =>
        NotifyAll(OnSideQuestStarted, quest, static (handler, quest) => handler(quest));
    public static SideQuestStartedAction? OnSideQuestStarted;
    public delegate void SideQuestStartedAction(SideQuestSO quest);

    /// <summary>Raised when the player has completed the current step of the tutorial.</summary>
    public static void TutorialStepFinished() => NotifyAll(Required(OnTutorialStepFinished), static handler => handler());
    /// <summary>
    /// Doesn't say which step was completed. A handler that needs to know has to get it elsewhere,
    /// for example from GetCurrentTutorialStep.
    /// </summary>
    public static TutorialStepFinishedAction? OnTutorialStepFinished;
    public delegate void TutorialStepFinishedAction();
}
