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

    /// <summary>If false, uploads are paused. This isn't saved, so it is true again after a restart.</summary>
    public bool shouldSaveToCloud = true;

    /// <summary>The screen that offers the cloud save to the player. While it is open, nothing is uploaded.</summary>
    public CloudSavePanel? panel;

    ICloudSaveBackend? backend;

    /// <summary>Counts uploads and restored cloud saves. The current count is the number of the latest one.</summary>
    int _uploads;

    /// <summary>Lowest number that an upload must have to replace the cloud save. Older uploads may still be running.</summary>
    int _newest;

    /// <param name="callback">Gets the result of the upload. Not called if the upload is skipped.</param>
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
    /// Gets the result. After a success, the callback must reload the game at once, because the memory still holds the old game.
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

    // The next methods are for developers. They save and restore like the cloud save, but use the preference store instead of the cloud.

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
        // Save first, so that the upload contains the latest changes.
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
    /// Returns whether an upload may replace the cloud save. Returns false if the upload is outdated, if uploads are paused, or if the
    /// player has to decide about the cloud save first.
    /// </summary>
    bool MayReplace(CloudSaveMetadata copy, int upload)
    {
        if (upload < _newest || IsHeldBack() || panel.OrNull()?.MayReplace(copy) == false)
            return false;
        _newest = upload;
        return true;
    }
}
