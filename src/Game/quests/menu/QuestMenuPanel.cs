namespace Game;

/// <summary>The screen with quests and contracts. The rows of the contracts only exist while it is open.</summary>
public sealed partial class QuestMenuPanel : Component
{
    public Template contractItem;
    public Transform activeParent, inactiveParent;
    public Label activeContractCountText, inactiveContractCountText;
    public List<ContractItemUi> panels = [];

    /// <summary>Number of accepted contracts, without the bonus contract.</summary>
    public int activeContractCount;

    /// <summary>Number of contracts on offer, without the bonus contract.</summary>
    public int inactiveCountractCount;
    public int maxActiveContractCount = 3;

    /// <summary>The short list of quests on the home screen.</summary>
    public QuestPanel questPanel;
    public ClosePanelButton closePanelButton;
    public SceneObject noActiveContractsPanel, noInactiveContractsPanel, CommunityEventPanel, sideQuestContainer;
    public CustomLocalizedText noActiveContractsText;
    public QuestMenuConfirmPanel questMenuConfirmPanel;
    public ScrollView scrollRect;
    public RectTransform mainQuestTab, contractsTab;
    public ScrollToggleController scrollToggleController;
    public CustomLocalizedText contractRefreshTimer;
    public bool isInited;

    /// <summary>
    /// Whether buttons may open the map. False in two steps of the first tutorial, in which the player claims his first reward and then
    /// opens the screen of his heroes.
    /// </summary>
    public static bool MayLeadToTheMap => EventManager.GetCurrentTutorialStep() is not { tutorialId: Lesson.FirstReward or Lesson.ToTheHeroes };

    protected override void Enabled()
    {
        closePanelButton.SetCloseAction(OnClickClose);
        EverySecond(ShowTimeLeft);
        if (!isInited)
            Init();
        EventManager.OnContractsCreated += ContractsCreated;
        EventManager.OnContractRequirementIncreased += ContractsProgressed;
    }

    protected override void Disabled()
    {
        ClearRows();
        isInited = false;
        EventManager.OnContractsCreated -= ContractsCreated;
        EventManager.OnContractRequirementIncreased -= ContractsProgressed;
        EventManager.SaveGame(SaveType.SaveContractData);
    }

    public void Init()
    {
        BuildRows();
        isInited = true;
        CommunityEventPanel.SetActive(EventManager.IsIslandInInvasionMode(0));
        sideQuestContainer.SetActive(EventManager.GetActiveSideQuestSO() is not null);
        Object.SetActive(true);
        EventManager.CloseMainMenu();
        EventManager.DeactivateCameraMouseControllsInMenu(true);
        // Select the first tab here. If the list is too short to scroll, the tab from the last visit would stay selected.
        scrollToggleController.scrollToggles[0].toggle.IsOn = true;
        scrollRect.SnapTo(mainQuestTab, 0, 0);
    }

    public void ContractActivated(ContractItemUi row) => Move(row, activeParent, accepted: 1);

    public void ContractDeactivated(ContractItemUi row) => Move(row, inactiveParent, accepted: -1);

    public void ContractClaimed(Contract_Data_Base contract)
    {
        if (!contract.isBonusContract)
            activeContractCount = Math.Max(0, activeContractCount - 1);
        EventManager.RemoveNotification(InGameNotificationType.ContractComplete, 1, 0);
        Refresh();
        EventManager.SaveGame(SaveType.SaveContractData);
    }

    public void OpenCancelButton(Contract_Data_Base contract, Action action) => questMenuConfirmPanel.InitForCancel(contract, action);

    public void OpenAdButton(Contract_Data_Base contract, Action action) => questMenuConfirmPanel.InitForAd(contract, action);

    public void OnSelectTabMainQuest(bool isOn)
    {
        if (isOn)
            scrollRect.SnapTo(mainQuestTab, 0, 0);
    }

    public void OnSelectTabContracts(bool isOn)
    {
        if (isOn)
            scrollRect.SnapTo(contractsTab, 0, 10);
    }

    public void OnClickClose()
    {
        EventManager.OpenMainMenu();
        questPanel.Init();
        EventManager.DeactivateCameraMouseControllsInMenu(false);
        ClearRows();
    }

    /// <summary>Closes the quest menu and opens the map at this dungeon.</summary>
    public static void GoToMap(Component from, int dungeonId)
    {
        EventManager.OpenMap(dungeonId, -1);
        from.GetInParents<QuestMenuPanel>()?.Object.SetActive(false);
        EventManager.DeactivateCameraMouseControllsInMenu(false);
    }

    void ContractsCreated()
    {
        // The confirmation popup may be about a contract that no longer exists.
        questMenuConfirmPanel.OnClickCancel();
        BuildRows();
    }

    /// <summary>
    /// Shows the new progress of all contracts, because a reward or a purchase can complete one
    /// while the menu is open. <see cref="ContractManager"/> handles the event first.
    /// </summary>
    void ContractsProgressed(int id, double amount, string requirement)
    {
        panels.ForEach(static row => row.SetStuff());
        questMenuConfirmPanel.ContractsProgressed();
    }

    void BuildRows()
    {
        ClearRows();
        foreach (var contract in EventManager.GetAllContracts().FindAll(static contract => !contract.isClaimed))
        {
            var row = Instantiate(contractItem, contract.isActive ? activeParent : inactiveParent).Get<ContractItemUi>()!;
            row.Init(contract, this, disableButtons: false);
            panels.Add(row);
            if (!contract.isBonusContract)
                (contract.isActive ? ref activeContractCount : ref inactiveCountractCount)++;
        }
        Refresh();
    }

    void ClearRows()
    {
        foreach (var row in panels)
        {
            // Hide the old row at once, because it is only destroyed at the end of the frame, and the new rows may appear before.
            row.OrNull()?.Object.SetActive(false);
            Destroy(row.OrNull()?.Object);
        }
        panels.Clear();
        activeContractCount = inactiveCountractCount = 0;
    }

    void Move(ContractItemUi row, Transform to, int accepted)
    {
        row.Transform.SetParent(to, keepWorldPlace: false);
        activeContractCount += accepted;
        inactiveCountractCount -= accepted;
        Refresh();
        EventManager.SaveGame(SaveType.SaveContractData);
    }

    void Refresh()
    {
        activeContractCountText.Text = $"{activeContractCount}/{maxActiveContractCount}";
        inactiveContractCountText.Text = $"{inactiveCountractCount}/{Contract_CompleteContracts_SO.Needed}";
        noActiveContractsPanel.SetActive(activeContractCount == 0);
        noActiveContractsText.Apply(LocalizationTable.UI, inactiveCountractCount > 0
            ? "Only accepted contracts count. Accept up to three below." : "You have completed all of today's contracts.");
        noInactiveContractsPanel.SetActive(inactiveCountractCount == 0);
        foreach (var row in panels)
        {
            row.SetButtons(disableButtons: false);
            // Keep the bonus contract at the end of its list.
            if (row.contract.isBonusContract)
                row.Transform.SiblingIndex = row.Transform.Parent!.ChildCount - 1;
        }
        if (!IsRunning)
            return;
        Layout.ForceUpdate();
        scrollToggleController.UpgdateRectPositions();
    }

    void ShowTimeLeft()
    {
        var left = TimeSpan.FromSeconds(Math.Max(0, EventManager.GetContractRemainingTimeInSeconds()));
        contractRefreshTimer.CountDown(LocalizationTable.UI, "NewContractsIn", "REMAININGTIME", left);
    }
}
