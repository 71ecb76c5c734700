namespace Game;

/// <summary>
/// Offers the cloud's copy when it is ahead of this game, once in a launch, and fetches it unasked when the items here can't be read.
/// A copy that the player has yet to hear of is never uploaded over.
/// </summary>
public sealed partial class CloudSavePanel : Component
{
    /// <summary>By how much the copy must have been played longer.</summary>
    static readonly TimeSpan Lead = TimeSpan.FromSeconds(30);

    /// <summary>The decision screen, and what is written on it.</summary>
    public SceneObject cloudSavePanel, infoPanel;
    public SaveDetailsPanel saveDetailsPanel_Local, saveDetailsPanel_Cloud;
    public CloudSavePromptPanel cloudSavePromptPanel;
    public GameManager gameManager;
    public SceneObject waitingPanel, failPanel;

    CustomLocalizedText _reasonText;

    /// <summary>The local save is broken.</summary>
    bool forceOpenCloudSavePanel;
    bool loggedInToCloudAccount, loadedThisSession, panelShownThisSession;

    /// <summary>Tells a player who has asked for nothing why the cloud was asked.</summary>
    SceneObject _brokenSaveNote;

    /// <summary>Offers that wait for a scene to be loaded.</summary>
    int _waitingOffers;

    /// <summary>The player has yet to say what becomes of the copy, or it is on its way here.</summary>
    public bool IsOffering => IsOpen || _waitingOffers > 0;

    /// <summary>The copy may take this game's place. A start has yet to hear of it, but doesn't wait for ever for a silent cloud.</summary>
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

    /// <summary>The copy may still be the better one, so it is left alone until the next launch.</summary>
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

    /// <summary>Asked when the copy is open and another is about to take its place. One that is ahead goes on offer instead.</summary>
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

    /// <summary>In the camp or in a dungeon, but never while a scene is loading.</summary>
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

    /// <summary>One at a time: a second download would replace the game that the first has just brought.</summary>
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
