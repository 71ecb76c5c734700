namespace Game;

/// <summary>The saved state of one offer. These fields are the saved format: never rename or reorder them.</summary>
public sealed class OfferSaveData
{
    public int id;
    public bool isBought;

    /// <summary>Whether this is the current offer.</summary>
    public bool isActive;

    /// <summary>Whether the offer has ended.</summary>
    public bool isShown;
}

/// <summary>
/// Shows the timed offers one after another. An offer ends when it is bought or its time is up, and the next one follows after a short
/// wait.
/// </summary>
public sealed class OffersContrainer : Component
{
    public const string Key = "OfferSaveDatas", WaitTimer = "OfferWaitTimer";

    const float WaitSeconds = 300;

    /// <summary>The offers, in the order in which they follow each other.</summary>
    public List<OfferData> offerDatas = [];

    /// <summary>Saved records of all offers, including offers that were removed from the content.</summary>
    public List<OfferSaveData> offerSaveDatas = [];
    public StoreInApp_Bundle storeInApp_Bundle;
    public SceneObject noOfferObj;
    public OfferData? activeOfferData;
    public bool inited, isListeningTimer;

    static TimerManager Timers => TimerManager.Instance;

    public static OffersContrainer Build(Ui ui, List<OfferData> offers) => ui.Shelf<OffersContrainer>("Offer", shelf =>
    {
        (shelf.offerDatas, shelf.storeInApp_Bundle) = (offers, StoreInApp_Bundle.Build(ui));
        shelf.noOfferObj = ui.Panel(() => ui.Localized(Text.Sentence).Apply(LocalizationTable.Store, "NoOffer"), name: "No Offer").Hidden();
    });

    public void Init()
    {
        inited = true;
        Forget();
        Load();
        if (IsWaitForOfferTimerActive())
            Close();
        else
            DecideOffer();
    }

    public void Load()
    {
        if (SavedText.TryRead(Json.General, Key, Preferences.GetText(Key), out List<OfferSaveData?>? saved))
            offerSaveDatas = [.. saved.OfType<OfferSaveData>()];
        offerSaveDatas.AddRange(offerDatas.Select(static offer => offer.id).Except(offerSaveDatas.ConvertAll(static record => record.id))
            .Select(static id => new OfferSaveData { id = id }));
    }

    public void Save()
    {
        Preferences.Set(Key, Json.General.Write(offerSaveDatas));
        Preferences.FlushLater();
    }

    public void DecideOffer()
    {
        var open = offerSaveDatas.FindAll(record => !record.isShown && offerDatas.Exists(offer => offer.id == record.id));
        if ((open.Find(static record => record.isActive) ?? open.Find(static record => !record.isBought)) is { } next)
        {
            SetOffer(offerDatas.Find(offer => offer.id == next.id)!);
            return;
        }
        CustomDebug.Log("No Offer");
        Close();
    }

    public void SetOffer(OfferData offer)
    {
        CustomDebug.Log("Set Offer");
        activeOfferData = offer;
        var timer = Timers.GetTimerWithName(offer.bundle.inAppId);
        if (timer is { isCounting: false, isCompleted: true })
        {
            EndOffer();
            return;
        }
        if (timer is not { isCounting: true })
            Timers.StartTimer(offer.bundle.inAppId, offer.bundle.packTimeInSeconds, true);
        RecordOf(offer).isActive = true;
        storeInApp_Bundle.Init(offer, this);
        ShowCard(true);
        ListenTimer(offer.bundle.inAppId);
    }

    public void EndOffer()
    {
        CustomDebug.Log("End Offer");
        var record = RecordOf(activeOfferData!);
        (record.isActive, record.isShown) = (false, true);
        Forget();
        ShowCard(false);
        StartWaitForOfferTimer();
        // Save at once, because a store that is already hidden won't save again. SaveGame also saves the timer of the wait.
        Save();
        EventManager.SaveGame(SaveType.SaveAll);
    }

    public void OfferBought()
    {
        if (activeOfferData is null)
            return;
        RecordOf(activeOfferData).isBought = true;
        EndOffer();
    }

    /// <summary>Ends the offer of a bundle that was bought, even if the store no longer shows it.</summary>
    public void BundleArrived(InAppStoreBundle_SO bundle)
    {
        if (activeOfferData?.bundle == bundle)
        {
            OfferBought();
            return;
        }
        if (offerDatas.Find(offer => offer.bundle == bundle) is not { } bought)
            return;
        if (!inited)
            Load();
        var record = RecordOf(bought);
        (record.isBought, record.isActive, record.isShown) = (true, false, true);
        Save();
    }

    public void OfferTimerEnd(TimerEndState state, string timerName)
    {
        if (activeOfferData?.bundle.inAppId == timerName)
            EndOffer();
    }

    public void StartWaitForOfferTimer() => Timers.StartTimer(WaitTimer, WaitSeconds, true);

    public bool IsWaitForOfferTimerActive() => IsCounting(WaitTimer);

    public void ListenTimer(string name)
    {
        if (!isListeningTimer)
            Timers.ListenTimer(name, new() { timerEnd = OfferTimerEnd });
        isListeningTimer = true;
    }

    public void StopListenTimer(string name)
    {
        if (isListeningTimer)
            Timers.StopListenTimer(name, new() { timerEnd = OfferTimerEnd });
        isListeningTimer = false;
    }

    /// <summary>For developers: shows the next offer with its full time, even if it has ended or was bought.</summary>
    public void ShowNextOfferForTest()
    {
        if (!inited)
            Init();
        if (offerDatas.Count == 0)
            return;
        var next = offerDatas[(offerDatas.IndexOf(activeOfferData!) + 1) % offerDatas.Count];
        if (activeOfferData is { } active)
        {
            Timers.StopTimer(active.bundle.inAppId);
            RecordOf(active).isActive = false;
            Forget();
        }
        Timers.StopTimer(WaitTimer);
        RecordOf(next).isShown = false;
        // If the offer was bought earlier, its countdown may still be running.
        Timers.StopTimer(next.bundle.inAppId);
        Timers.StartTimer(next.bundle.inAppId, next.bundle.packTimeInSeconds, true);
        SetOffer(next);
        Object.SetActive(true);
        Save();
        CustomDebug.Log($"[Offers] Showing offer {next.id} ({next.bundle.inAppId})");
    }

    protected override void Enabled()
    {
        if (!inited)
            return;
        if (activeOfferData is null && IsWaitForOfferTimerActive())
            ShowCard(false);
        else if (activeOfferData is null)
            DecideOffer();
        else if (IsCounting(activeOfferData.bundle.inAppId))
            ListenTimer(activeOfferData.bundle.inAppId);
        else
            EndOffer();
    }

    protected override void Disabled()
    {
        if (activeOfferData is not null)
            StopListenTimer(activeOfferData.bundle.inAppId);
        if (inited)
            Save();
    }

    protected override void Destroyed() => Forget();

    void Forget()
    {
        if (activeOfferData is not null)
            StopListenTimer(activeOfferData.bundle.inAppId);
        activeOfferData = null;
    }

    void Close()
    {
        ShowCard(false);
        Object.SetActive(false);
    }

    void ShowCard(bool isShown)
    {
        storeInApp_Bundle.Object.SetActive(isShown);
        noOfferObj.SetActive(!isShown);
    }

    OfferSaveData RecordOf(OfferData offer) => offerSaveDatas.Find(record => record.id == offer.id)!;

    static bool IsCounting(string timerName) => Timers.GetTimerWithName(timerName) is { isCounting: true };
}
