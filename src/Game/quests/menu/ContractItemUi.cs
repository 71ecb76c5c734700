/*
 * Shows one contract and carries out what the player does with it. Init stores the contract, and
 * SetStuff then derives the texts, buttons and background from the contract's flags, so it must
 * run again whenever these change. Accepting takes effect at once, while giving back and
 * exchanging first go through the menu, which receives CancelContract or RerollContract as a
 * callback. Claiming pays the reward and hides the row instead of redrawing it.
 */
using static Game.LocalizationTable;

namespace Game;

/// <summary>A row with one contract and the buttons for it.</summary>
public sealed partial class ContractItemUi : Component
{
    public Label headerText, explanationText, rewardAmountText, rewardText;
    public CustomLocalizedText headerTextLocalized;

    /// <summary>Text that explains the contract.</summary>
    public CustomLocalizedText localizeStringEvent;
    public SceneObject acceptButton, claimButton, cancelButton, rerollButton, goToDungeonButton, bonusContractIndicator;
    public Image bg;
    public Sprite activeBG, inactiveBG, completeBG, bonusBG;
    public Transform rewardParticleEmitPosition;
    public SoundClip? rerollSfx;
    /// <summary>
    /// Destination for the Go button, set by SetButtons. The value -1 means that there is none, and
    /// hides the button.
    /// </summary>
    public int goToDungeonButtonId = -1;

    /// <summary>The quest menu that contains this row. Null in the confirmation popup.</summary>
    public QuestMenuPanel? questMenuPanel;

    public Contract_Data_Base contract { get; private set; }

    /// <summary>
    /// Computed at each reading, so the amount on display and the amount paid follow the same
    /// formula: 10 for the contract and a bonus of 2 give 12.
    /// </summary>
    double Reward => contract.gemRewardAmount + RetireBonus.Get(RetireBonus.ContractReward);

    /// <summary>
    /// Without a menu, the buttons must be disabled, because the handlers for accepting, giving
    /// back, exchanging and claiming all need the menu.
    /// </summary>
    public void Init(Contract_Data_Base contract, QuestMenuPanel? questMenuPanel, bool disableButtons)
    {
        (this.contract, this.questMenuPanel) = (contract, questMenuPanel);
        SetStuff(disableButtons);
    }

    public void OnClickAccept()
    {
        // The flag is set before the menu is told, and SetStuff comes last because it reads both
        // the flag and the menu's count of active contracts.
        contract.isActive = true;
        questMenuPanel!.ContractActivated(this);
        AnalyticsManager.Instance.ContractActivated();
        SetStuff();
    }

    /// <summary>
    /// Only asks the question. The contract stays active unless CancelContract is called back.
    /// </summary>
    public void OnClickCancel() => questMenuPanel!.OpenCancelButton(contract, CancelContract);

    /// <summary>Gives the contract back. Its progress is kept in case the player accepts it again.</summary>
    public void CancelContract()
    {
        contract.isActive = false;
        questMenuPanel!.ContractDeactivated(this);
        SetStuff();
    }

    public void OnClickReroll() => questMenuPanel!.OpenAdButton(contract, RerollContract);

    public void RerollContract()
    {
        // The row continues with the contract that is returned, so everything on it has to be
        // redrawn.
        contract = EventManager.ContractReroll(contract);
        MainSceneAudioManager.Instance?.PlayCustomSfx(rerollSfx, 1);
        SetStuff();
    }

    public void OnClickGoToDungeon() => QuestMenuPanel.GoToMap(this, goToDungeonButtonId);

    public void OnClickClaim()
    {
        // Read once, so that the payment and the analytics report get the same number.
        double amount = Reward;
        (contract.isClaimed, contract.isActive) = (true, false);
        EventManager.IncreaseCurrency(CurrencyType.Diamonds, amount);
        // QuestRewardParticle takes over the position during this call, so the row can be hidden
        // right afterwards.
        EventManager.PlayClaimCurrencyParticle(rewardParticleEmitPosition, CurrencyType.Diamonds);
        questMenuPanel!.ContractClaimed(contract);
        Object.SetActive(false);
        // Saves the payment without waiting for the flying icons, whose end also saves the
        // currencies.
        EventManager.SaveGame(SaveType.SaveCurrencies);
        AnalyticsManager.Instance.ResourceFlow(CurrencyType.Diamonds, amount, "Quest", "Contract");
        AnalyticsManager.Instance.ContractClaimed();
    }

    public void SetButtons(bool disableButtons)
    {
        bool isOffered = contract is { isActive: false, isCompleted: false } && !disableButtons;
        bool isUnderWay = contract is { isActive: true, isCompleted: false, isClaimed: false } && !disableButtons;
        acceptButton.SetActive(isOffered);
        // With 2 of 3 contracts active, the button works; with 3 of 3, it doesn't. Without a menu,
        // both sides are null and the comparison is false.
        acceptButton.Get<Button>()!.Interactable = questMenuPanel?.activeContractCount < questMenuPanel?.maxActiveContractCount;
        rerollButton.SetActive(isOffered);
        claimButton.SetActive(contract is { isCompleted: true, isClaimed: false } && !disableButtons);
        // A bonus contract can't be given back. It shows the bonus sign instead.
        cancelButton.SetActive(isUnderWay && !contract.isBonusContract);
        bonusContractIndicator.SetActive(contract is { isBonusContract: true, isCompleted: false, isClaimed: false });
        goToDungeonButtonId = isUnderWay ? contract.ShouldShowGoToMapButton() : -1;
        goToDungeonButton.SetActive(goToDungeonButtonId != -1 && QuestMenuPanel.MayLeadToTheMap);
        // Hides the whole column, including the bonus sign, which doesn't check disableButtons
        // itself.
        claimButton.Transform.Parent!.Object.SetActive(!disableButtons);
    }

    internal void SetStuff(bool disableButtons = false)
    {
        SetTexts();
        SetButtons(disableButtons);
        SetBG();
    }

    void SetTexts()
    {
        // The count is written as a Roman numeral, so 4 becomes IV.
        headerTextLocalized.Apply(ContractsAndQuests, contract.GetTitleText(), ("XX", $"{contract.GetCompletedCount()}".ConvertToRomanNumeral()));
        Localizer.SetText(localizeStringEvent, ContractsAndQuests, contract.explanationTextID,
            contract.GetProgressTextLocalizerStringValue(contract.isActive));
        rewardAmountText.Say(() => Writing.Number(Reward));
        headerText.Colour = explanationText.Colour = rewardAmountText.Colour = rewardText.Colour = contract.isActive ? Theme.OnDark : Theme.OnLight;
    }

    /// <summary>
    /// The order matters when several flags are set: a completed bonus contract gets completeBG,
    /// and an active bonus contract gets bonusBG.
    /// </summary>
    void SetBG() => bg.Sprite = contract.isCompleted ? completeBG : contract.isBonusContract ? bonusBG : contract.isActive ? activeBG : inactiveBG;
}
