namespace Game;

/// <summary>The screen of quests and contracts. Its rows live only while it is open.</summary>
public sealed partial class QuestMenuPanel : Component
{
    public Template contractItem;
    public Transform activeParent, inactiveParent;
    public Label activeContractCountText, inactiveContractCountText;
    public List<ContractItemUi> panels = [];

    /// <summary>The bonus contract counts for neither.</summary>
    public int activeContractCount, inactiveCountractCount;
    public int maxActiveContractCount = 3;

    /// <summary>The summary on the home screen.</summary>
    public QuestPanel questPanel;
    public ClosePanelButton closePanelButton;
    public SceneObject noActiveContractsPanel, noInactiveContractsPanel, CommunityEventPanel, sideQuestContainer;

    /// <summary>The text in <see cref="noActiveContractsPanel"/>.</summary>
    public CustomLocalizedText noActiveContractsText;
    public QuestMenuConfirmPanel questMenuConfirmPanel;
    public ScrollView scrollRect;
    public RectTransform mainQuestTab, contractsTab;
    public ScrollToggleController scrollToggleController;
    public CustomLocalizedText contractRefreshTimer;
    public bool isInited;

    /// <summary>Not while the guide leads from the first reward to the heroes.</summary>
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
        // A list without anything to scroll leaves the tab of the last visit lit.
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

    /// <summary>For every button on the menu that leads to a dungeon.</summary>
    public static void GoToMap(Component from, int dungeonId)
    {
        EventManager.OpenMap(dungeonId, -1);
        from.GetInParents<QuestMenuPanel>()?.Object.SetActive(false);
        EventManager.DeactivateCameraMouseControllsInMenu(false);
    }

    void ContractsCreated()
    {
        // Its question is about a contract that is gone.
        questMenuConfirmPanel.OnClickCancel();
        BuildRows();
    }

    /// <summary>A quest's reward or a late purchase may fulfil what is shown. The contracts have heard of it before their screens.</summary>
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
            // It goes at the end of the frame, but the new ones may come before.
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
            ? "Only accepted contracts count. Take up to three below." : "You have fulfilled all of today's contracts.");
        noInactiveContractsPanel.SetActive(inactiveCountractCount == 0);
        foreach (var row in panels)
        {
            row.SetButtons(disableButtons: false);
            // Below the three that can be accepted.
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
