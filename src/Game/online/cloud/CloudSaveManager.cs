using System.Text;

namespace Game;

/// <summary>
/// Uploads the save to the cloud, and restores the cloud save on request. Failed uploads and downloads aren't retried here.
/// </summary>
public sealed class CloudSaveManager : Component
{
    const string EditorTestKey = "CloudSaveTestForEditor", EditorTag = "EDITOR";

    /// <summary>
    /// Timeout for a download, in real seconds. It is needed because the player can't do anything else during a download.
    /// </summary>
    internal const float PatienceForDownload = 15;

    /// <summary>Whether saves are uploaded. False pauses the uploads, usually until the next launch.</summary>
    public bool shouldSaveToCloud = true;

    /// <summary>The screen that offers the cloud save to the player. While it does, nothing is uploaded over that save.</summary>
    public CloudSavePanel? panel;

    ICloudSaveBackend? backend;

    /// <summary>
    /// Numbers of the latest upload and of the one that the cloud save comes from. An older upload that is still running must not replace a
    /// newer one.
    /// </summary>
    int _uploads, _newest;

    /// <param name="callback">Gets the result. It isn't called if the upload is skipped.</param>
    public void Save(Action<Status>? callback)
    {
        if (IsHeldBack())
            return;
        CloudSaveLog.Log("Save: requested");
        EventManager.CheckInternetConnection(isOnline =>
        {
            if (!isOnline)
                CloudSaveLog.Log("Save: skipped, no internet");
            else if (backend is not null && !IsHeldBack())
                Upload(backend, isDone =>
                {
                    CloudSaveLog.Log("Save: " + (isDone ? "SUCCESS" : "FAILED (see errors above)"));
                    callback?.Invoke(isDone ? Status.Success : Status.Fail);
                });
        });
    }

    /// <param name="callback">
    /// Gets the result. After a success it must reload the game: it is called in the frame in which the restored save was committed.
    /// </param>
    public async void Load(Action<Status>? callback)
    {
        CloudSaveLog.Log("Load: downloading cloud save");
        var (cloud, download) = (backend!, new Answer<byte[]?>());
        cloud.Read(download.Set);
        var (isAnswered, data) = await download.WaitWithTimeout(PatienceForDownload);
        if (!isAnswered)
            CloudSaveLog.Error($"Load: no answer in {PatienceForDownload} s");
        bool isApplied = data is { Length: > 0 } && await CloudSavePayload.Apply(data, cloud.LogTag);
        if (isApplied)
            // Uploads that are still running contain the old game, so from now on they are outdated.
            _newest = ++_uploads;
        CloudSaveLog.Log("Load: " + (isApplied ? "SUCCESS, cloud save applied" : "FAILED (see errors above)"));
        callback?.Invoke(isApplied ? Status.Success : Status.Fail);
    }

    public void GetCloudSaveMetadata(Action<CloudSaveMetadata?> callback) => backend!.FetchMetadata(callback);

    public void SetIfShouldSaveToCloud(bool shouldSave) => shouldSaveToCloud = shouldSave;

    // For developers: these methods do the same as upload and download, but use the preference store instead of the cloud.

    public void SaveForTestOnEditor()
    {
        Preferences.Set(EditorTestKey, Encoding.UTF8.GetString(CloudSavePayload.Build(EditorTag)));
        Preferences.Flush();
    }

    public async void LoadForTestOnEditor()
    {
        if (await CloudSavePayload.Apply(Encoding.UTF8.GetBytes(Preferences.GetText(EditorTestKey)), EditorTag))
            LoadFirstSceneTest();
    }

    public void LoadFirstSceneTest() => Get<GameManager>()!.ReloadGame();

    protected override void Enabled()
    {
        backend = new GooglePlayCloudSaveBackend();
        CloudSaveLog.Log("Backend: " + backend.LogTag);
        Listen(true);
    }

    protected override void Disabled()
    {
        Listen(false);
        backend = null;
    }

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnSaveToCloud, Save, listens);
        EventManager.Listen(ref EventManager.OnLoadCloudSave, Load, listens);
        EventManager.Listen(ref EventManager.OnGetCloudSaveMetadata, GetCloudSaveMetadata, listens);
        EventManager.Listen(ref EventManager.OnSetIfShouldSaveToCloud, SetIfShouldSaveToCloud, listens);
    }

    bool IsHeldBack()
    {
        if (!shouldSaveToCloud)
            CloudSaveLog.Log("Save: skipped, cloud saving is paused (player cancelled a failed cloud load)");
        else if (panel.OrNull() is { IsOffering: true })
            CloudSaveLog.Log("Save: skipped, the cloud save is on offer");
        else
            return false;
        return true;
    }

    void Upload(ICloudSaveBackend cloud, Action<bool> done)
    {
        // Save first. Otherwise the upload might contain the price of the player's last purchase, but not the purchase itself.
        EventManager.SaveGame(SaveType.SaveAll);
        try
        {
            StartRoutine(PackAndWrite(cloud, CloudSavePayload.Collect(), CloudSavePayload.BuildMetadata(cloud.LogTag), done));
        }
        catch (UnreadableFileException error)
        {
            CustomDebug.LogError("[CloudSavePayload] " + error.Message);
            done(false);
        }
    }

    /// <summary>
    /// Packs the save and uploads it. Packing waits for the next frame: with many items, collecting and packing in one frame would make the
    /// game stutter.
    /// </summary>
    IEnumerator<Wait> PackAndWrite(ICloudSaveBackend cloud, OrderedDictionary<string, string> saves, CloudSaveMetadata metadata, Action<bool> done)
    {
        int upload = ++_uploads;
        yield return Wait.NextFrame;
        byte[] data = CloudSavePayload.Pack(saves, cloud.LogTag);
        if (data.Length > CloudSavePayload.MaxRecommendedBytes)
            CrashReports.Report(new InvalidOperationException("Cloud Save Exceeds 3MB Limit"));
        cloud.Write(data, metadata, done, copy => MayReplace(copy, upload));
    }

    /// <summary>
    /// Whether an upload may replace the cloud save. It may not if a newer upload was faster, if uploads are paused, or if the player has
    /// to decide about the cloud save first.
    /// </summary>
    bool MayReplace(CloudSaveMetadata copy, int upload)
    {
        if (upload < _newest || IsHeldBack() || panel.OrNull()?.MayReplace(copy) == false)
            return false;
        _newest = upload;
        return true;
    }
}
