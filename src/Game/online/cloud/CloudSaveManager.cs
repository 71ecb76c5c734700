using System.Text;

namespace Game;

/// <summary>Uploads the save after every run, and fetches that copy back when it is asked to. Nothing is tried twice here.</summary>
public sealed class CloudSaveManager : Component
{
    const string EditorTestKey = "CloudSaveTestForEditor", EditorTag = "EDITOR";

    /// <summary>Real seconds. The player can do nothing while a download is waited for, so one that never ends has failed.</summary>
    internal const float PatienceForDownload = 15;

    /// <summary>False pauses uploads until the next launch.</summary>
    public bool shouldSaveToCloud = true;

    /// <summary>The copy that it offers must not be uploaded over.</summary>
    public CloudSavePanel? panel;

    ICloudSaveBackend? backend;

    /// <summary>Uploads are numbered as they begin. Of those that are on their way, only one that is newer than the copy may replace it.</summary>
    int _uploads, _newest;

    /// <param name="callback">Hears nothing of an upload that is skipped.</param>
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

    /// <param name="callback">Must reload the game when it hears of a success. It is called in the frame of the commit.</param>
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
            // What has set out before is the game that was given up.
            _newest = ++_uploads;
        CloudSaveLog.Log("Load: " + (isApplied ? "SUCCESS, cloud save applied" : "FAILED (see errors above)"));
        callback?.Invoke(isApplied ? Status.Success : Status.Fail);
    }

    public void GetCloudSaveMetadata(Action<CloudSaveMetadata?> callback) => backend!.FetchMetadata(callback);

    public void SetIfShouldSaveToCloud(bool shouldSave) => shouldSaveToCloud = shouldSave;

    // For developers: the same way there and back, through the preference store instead of the cloud.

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
        // Since the last flush the player may have bought something, and only its price was saved.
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

    /// <summary>In a frame of its own: with many items, collecting and packing together would be seen as a jolt.</summary>
    IEnumerator<Wait> PackAndWrite(ICloudSaveBackend cloud, OrderedDictionary<string, string> saves, CloudSaveMetadata metadata, Action<bool> done)
    {
        int upload = ++_uploads;
        yield return Wait.NextFrame;
        byte[] data = CloudSavePayload.Pack(saves, cloud.LogTag);
        if (data.Length > CloudSavePayload.MaxRecommendedBytes)
            CrashReports.Report(new InvalidOperationException("Cloud Save Exceeds 3MB Limit"));
        cloud.Write(data, metadata, done, copy => MayReplace(copy, upload));
    }

    /// <summary>Since the upload began, a newer one may have come first, or the copy have gone on offer. Or this launch has yet to hear of it.</summary>
    bool MayReplace(CloudSaveMetadata copy, int upload)
    {
        if (upload < _newest || IsHeldBack() || panel.OrNull()?.MayReplace(copy) == false)
            return false;
        _newest = upload;
        return true;
    }
}
