/*
 * Keeps one pending action and runs it if the player agrees. InitForCancel and InitForAd both lead
 * to Ask, which fills the popup and shows the matching button. That button, or the end of the
 * video, leads to Confirm. However the popup is closed, Disabled drops the action and hides both
 * buttons.
 */
namespace Game;

/// <summary>Asks the player to confirm before he gives a contract back, or exchanges it by watching a video.</summary>
public sealed class QuestMenuConfirmPanel : Component
{
    const int RerollsInAPeriod = 3;

    /// <summary>
    /// What to do on confirmation. Null while no question is open.
    /// </summary>
    public Action? action;
    public Button cancelButton;
    public AdButton adButton;
    public CustomLocalizedText headerText, descriptionText;
    public ContractItemUi contractItemUi;

    public static QuestMenuConfirmPanel Build(Ui ui) => ui.Popup<QuestMenuConfirmPanel>("Confirm Contract", popup =>
    {
        popup.headerText = ui.Localized(Text.Heading.Sized(24));
        ui.Headline(Theme.Travel, popup.headerText.tmpUi!);
        // This row gets no menu, so Ask and ContractsProgressed must keep its buttons disabled.
        popup.contractItemUi = Instantiate(ContractItemUi.Row, ui.Here).Get<ContractItemUi>()!;
        popup.descriptionText = ui.Localized(Text.Sentence);
        ui.Row(() =>
        {
            ui.Button("Keep it", popup.OnClickCancel, height: 48);
            popup.cancelButton = ui.Button("Give back", popup.OnClickConfirmCancel, Theme.Confirm, height: 48).Named("Confirm");
            popup.adButton = AdButton.Build(ui, "Exchange", "Reroll_Ad", colour: Theme.Danger);
            AdLimiter.Build(ui, popup.adButton, "Reroll_Ad", RerollsInAPeriod);
        }, gap: 8);
    }, hidden: true);

    public void InitForCancel(Contract_Data_Base contract, Action action) => Ask(contract, action, "ConfirmCancel", cancelButton);

    public void InitForAd(Contract_Data_Base contract, Action action)
    {
        // The button gets its callback and contract before Ask shows it.
        adButton.Init(AdWatchCompleted, contract);
        Ask(contract, action, "ConfirmReroll", adButton);
    }

    public void OnClickConfirmCancel() => Confirm();

    public void AdWatchCompleted() => Confirm();

    public void OnClickCancel() => Object.SetActive(false);

    /// <summary>
    /// Shows the contract's new progress. If the contract has just been
    /// completed, closes the popup, so that the player can claim the reward.
    /// </summary>
    public void ContractsProgressed()
    {
        // Before the first question, the row has no contract, and SetStuff would fail on null.
        if (!Object.ActiveSelf)
            return;
        contractItemUi.SetStuff(disableButtons: true);
        if (contractItemUi.contract.isCompleted)
            OnClickCancel();
    }

    protected override void Disabled()
    {
        action = null;
        cancelButton.Object.SetActive(false);
        adButton.Object.SetActive(false);
    }

    /// <summary>
    /// The question is the start of two text keys: "ConfirmCancel" gives "ConfirmCancelHeader" and
    /// "ConfirmCancelDescription". The popup is shown last, when its contents are ready.
    /// </summary>
    void Ask(Contract_Data_Base contract, Action action, string question, Component yes)
    {
        this.action = action;
        cancelButton.Object.SetActive(yes == cancelButton);
        adButton.Object.SetActive(yes == adButton);
        headerText.Apply(LocalizationTable.UI, question + "Header");
        descriptionText.Apply(LocalizationTable.UI, question + "Description");
        contractItemUi.Init(contract, null, disableButtons: true);
        Object.SetActive(true);
    }

    void Confirm()
    {
        // The action must run before the popup is hidden, because Disabled sets it to null and
        // nothing would happen.
        action?.Invoke();
        Object.SetActive(false);
    }
}
