namespace Game;

/// <summary>
/// Lets the player choose between the local save and a better cloud save, at most once per launch. If the items on this device can't be
/// read, the cloud save is loaded without asking.
/// </summary>
public sealed partial class CloudSavePanel : Component
{
    /// <summary>Playing time by which the cloud save must be ahead to count as better, unless this device has lost its items.</summary>
    static readonly TimeSpan Lead = TimeSpan.FromSeconds(30);

    /// <summary>Screen on which the player chooses between the local save and the cloud save.</summary>
    public SceneObject cloudSavePanel;

    /// <summary>Content of <see cref="cloudSavePanel"/>. Hidden as soon as the player has chosen.</summary>
    public SceneObject infoPanel;
    public SaveDetailsPanel saveDetailsPanel_Local, saveDetailsPanel_Cloud;
    public CloudSavePromptPanel cloudSavePromptPanel;
    public GameManager gameManager;
    public SceneObject waitingPanel, failPanel;

    CustomLocalizedText _reasonText;

    /// <summary>Whether to load the cloud save without asking, because the items on this device couldn't be read.</summary>
    bool forceOpenCloudSavePanel;
    bool loggedInToCloudAccount, loadedThisSession, panelShownThisSession;

    /// <summary>Text on the failure screen that says that the local save is broken.</summary>
    SceneObject _brokenSaveNote;

    /// <summary>Number of offers that wait until a scene has been loaded.</summary>
    int _waitingOffers;

    /// <summary>Whether a screen of this panel is open, or an offer waits until a scene has been loaded.</summary>
    public bool IsOffering => IsOpen || _waitingOffers > 0;

    /// <summary>
    /// Whether the cloud save may still replace this game. Also true while the game starts, and until the cloud has answered or its timeout
    /// has passed.
    /// </summary>
    internal bool MayReplaceThisGame => IsOffering || GlobalVariables.Instance.gameState == GameState.NA
        || (!metadataAnswer.IsGiven && Clock.RealTime < CloudSaveManager.PatienceForDownload);

    bool IsOpen => cloudSavePanel.ActiveSelf || waitingPanel.ActiveSelf || failPanel.ActiveSelf;

    public void OnClickKeepLocal() => cloudSavePromptPanel.InitForLocal(() =>
    {
        CloudSaveLog.Log("Prompt: player chose KEEP LOCAL");
        infoPanel.SetActive(false);
        CloudRescue.End();
        Preferences.FlushLater();
        KeepLocal(shouldUpload: true);
    });

    public void OnClickRestoreCloud() => cloudSavePromptPanel.InitForCloud(() =>
    {
        CloudSaveLog.Log("Prompt: player chose RESTORE CLOUD");
        infoPanel.SetActive(false);
        LoadCloud();
    });

    public void OnClickRetryFromFailPanel()
    {
        LoadCloud();
        failPanel.SetActive(false);
    }

    /// <summary>Keeps this game, but pauses the uploads, because the cloud save may still be the better one.</summary>
    public void OnClickCancelFromRetryPanel() => KeepLocal(shouldUpload: false);

    public void OpenWaitingPanel(bool enable) => waitingPanel.SetActive(enable);

    public void CloudSaveAccountReady(Status status)
    {
        CloudSaveLog.Log($"Panel: account ready = {status} | startup check: {startupState}"
            + (forceOpenCloudSavePanel ? " | local save was broken, will load cloud" : ""));
        accountAnswer.Set(status == Status.Success);
        if (status != Status.Success)
        {
            metadataAnswer.Set(null);
            return;
        }
        loggedInToCloudAccount = true;
        if (!forceOpenCloudSavePanel)
            EventManager.GetCloudSaveMetadata(OnCloudMetadata);
        else if (startupState == StartupCheckState.Done)
            LoadCloud();
    }

    /// <summary>
    /// Returns whether an upload may replace this cloud save. If not, the cloud save is offered to the player, unless that has already
    /// happened since the launch.
    /// </summary>
    public bool MayReplace(CloudSaveMetadata copy)
    {
        if (copy.Description == "")
            CloudRescue.End();
        bool hasDecided = (panelShownThisSession || loadedThisSession) && !CloudRescue.IsDue;
        if (hasDecided || !IsCloudBetter(copy))
            return true;
        StartRoutine(OpenCloudSavePanel(copy));
        return false;
    }

    public void NormalLoadFailed()
    {
        CloudSaveLog.Error("Normal load failed, trying to load cloud save");
        CloudRescue.Begin();
        forceOpenCloudSavePanel = true;
        if (loggedInToCloudAccount)
            LoadCloud();
    }

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnCloudSaveAccountReady, CloudSaveAccountReady, listens);
        EventManager.Listen(ref EventManager.OnLoadFailed, NormalLoadFailed, listens);
    }

    void OnCloudMetadata(CloudSaveMetadata? metadata)
    {
        if (startupState != StartupCheckState.Done && !metadataAnswer.IsGiven)
        {
            metadataAnswer.Set(metadata);
            CloudSaveLog.Log("Panel: cloud answer kept for the startup check");
            return;
        }
        metadataAnswer.Set(metadata);
        CloudSaveLog.Log("Panel: cloud answer arrived after startup, using the in-game prompt");
        StartRoutine(OpenCloudSavePanel(metadata));
    }

    /// <summary>
    /// Offers the cloud save if it is better than this game and wasn't offered since the launch. While a scene is loading, the offer waits.
    /// </summary>
    IEnumerator<Wait> OpenCloudSavePanel(CloudSaveMetadata? metadata)
    {
        if (!Exists(metadata))
            yield break;
        if (panelShownThisSession)
        {
            CloudSaveLog.Log("Prompt: already shown this session");
            yield break;
        }
        _waitingOffers++;
        while (GlobalVariables.Instance.gameState is GameState.NA or GameState.LoadingMainScene or GameState.LoadingGameScene)
            yield return Wait.Real(.2f);
        _waitingOffers--;
        if (!panelShownThisSession && IsCloudBetter(metadata))
            ShowPanel(metadata!);
    }

    static bool Exists(CloudSaveMetadata? metadata)
    {
        if (metadata is { Description.Length: > 0 })
            return true;
        CloudSaveLog.Log(metadata is null ? "Prompt: NO, there is no cloud save" : "Prompt: NO, cloud save has no description");
        return false;
    }

    static bool IsCloudBetter(CloudSaveMetadata? metadata)
    {
        if (!Exists(metadata))
            return false;
        if (CloudRescue.IsDue)
        {
            CloudSaveLog.Log("Prompt: YES, this device has lost its items");
            return true;
        }
        var (cloud, local) = (metadata!.TotalTimePlayed, GlobalVariables.Instance.GetTotalPlayTimeAsTimespan());
        bool isBetter = cloud > local + Lead;
        CloudSaveLog.Log($"Prompt: {(isBetter ? "YES" : "NO")}, cloud playtime {cloud} vs local {local} (cloud must be 30s+ ahead)");
        return isBetter;
    }

    void ShowPanel(CloudSaveMetadata metadata)
    {
        (panelShownThisSession, forceOpenCloudSavePanel) = (true, false);
        _reasonText.Apply(LocalizationTable.UI, CloudRescue.IsDue ? "CloudSaveRescue" : "CloudSaveFound");
        saveDetailsPanel_Local.InitForLocal();
        saveDetailsPanel_Cloud.InitForCloud(metadata);
        infoPanel.SetActive(true);
        cloudSavePanel.SetActive(true);
    }

    void KeepLocal(bool shouldUpload)
    {
        EventManager.SetIfShouldSaveToCloud(shouldUpload);
        failPanel.SetActive(false);
        cloudSavePanel.SetActive(false);
        startupChoice?.Set(false);
    }

    /// <summary>
    /// Downloads the cloud save and restores it. Does nothing if a download is running or has succeeded: a second download would replace
    /// the game that was just restored.
    /// </summary>
    void LoadCloud()
    {
        if (loadedThisSession || waitingPanel.ActiveSelf)
            return;
        OpenWaitingPanel(true);
        EventManager.LoadCloudSave(LoadCloudSaveComplete);
    }

    void LoadCloudSaveComplete(Status status)
    {
        bool isRestored = status == Status.Success;
        CloudSaveLog.Log($"Panel: cloud load finished = {status}, {(isRestored ? "reloading the game" : "showing retry panel")}");
        OpenWaitingPanel(false);
        _brokenSaveNote.SetActive(forceOpenCloudSavePanel);
        failPanel.SetActive(!isRestored);
        if (!isRestored)
            return;
        loadedThisSession = true;
        EventManager.SetIfShouldSaveToCloud(true);
        cloudSavePanel.SetActive(false);
        startupChoice?.Set(true);
        gameManager.ReloadGame();
    }
}
