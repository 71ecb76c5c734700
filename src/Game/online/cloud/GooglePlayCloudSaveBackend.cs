namespace Game;

/// <summary>Stores the cloud save as a saved game of the player's platform account.</summary>
public sealed class GooglePlayCloudSaveBackend : ICloudSaveBackend
{
    public const string SaveName = "save";

    public string LogTag => "GPGS";

    static ISavedGames Client => Outside.Service<ISavedGames>();

    public void FetchMetadata(Action<CloudSaveMetadata?> done) => Open(game => done(Describe(game)), _ => done(null));

    public void Read(Action<byte[]?> done)
    {
        Open(game => Client.Read(game, (status, data) =>
        {
            if (status != SavedGameStatus.Success)
                Fail($"GPGS_LOAD_READ_ERROR: Failed to read binary data. Status: {status}");
            else if (data is null or [])
                Fail("GPGS_LOAD_EMPTY_ERROR: Read succeeded but data is empty or null.");
            else
                done(data);
        }), status => Fail($"GPGS_LOAD_OPEN_ERROR: Failed to open file for reading. Status: {status}"));

        void Fail(string message)
        {
            LogError(message);
            done(null);
        }
    }

    /// <summary>Uploads a save. If the platform's service isn't available, neither callback is called.</summary>
    public void Write(byte[] data, CloudSaveMetadata metadata, Action<bool> done, Func<CloudSaveMetadata, bool> mayReplace)
    {
        if (!Client.IsInitialized)
        {
            LogError("GPGS_SAVE_ERROR: The platform's games service is not initialised.");
            return;
        }
        if (!Client.IsAvailable)
        {
            LogError("GPGS_SAVE_ERROR: The saved-games client is not available. Enable saved games for this game in the platform's console.");
            return;
        }
        Open(game =>
        {
            if (mayReplace(Describe(game)))
                Client.Commit(game with { Description = metadata.Description, TotalTimePlayed = metadata.TotalTimePlayed }, data, Committed);
        }, status => Fail($"GPGS_SAVE_OPEN_ERROR: Failed to open save file. Status: {status}"));

        void Committed(SavedGameStatus status)
        {
            if (status == SavedGameStatus.Success)
                done(true);
            else
                Fail($"GPGS_SAVE_WRITE_ERROR: Failed to commit save payload. Status: {status}");
        }

        void Fail(string message)
        {
            LogError(message);
            done(false);
        }
    }

    static CloudSaveMetadata Describe(SavedGame game) => new(game.Description, game.TotalTimePlayed);

    static void Open(Action<SavedGame> opened, Action<SavedGameStatus> failed) => Client.Open(SaveName, (status, game) =>
    {
        if (status == SavedGameStatus.Success && game is not null)
            opened(game);
        else
            failed(status);
    });

    static void LogError(string message) => CloudSaveLog.Report(message);
}
