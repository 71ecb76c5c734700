namespace Game;

/// <summary>Simulates the cloud. Each saved game is a file in <see cref="World.OutsideFolder"/>.</summary>
public sealed class SimulatedSavedGames() : StandIn("savedGames"), ISavedGames
{
    public SimulatedAccount account;

    public bool IsInitialized => Told.IsOn("savedGames.initialized", true);

    public bool IsAvailable => Told.IsOn("savedGames.available", true);

    public void Open(string name, Action<SavedGameStatus, SavedGame?> done) =>
        Load("open", name, kept => done(SavedGameStatus.Success, new(name, kept.description ?? "", kept.played)), status => done(status, null));

    public void Read(SavedGame game, Action<SavedGameStatus, byte[]?> done) =>
        Load("read", game.Name, kept => done(SavedGameStatus.Success, kept.data), status => done(status, null));

    public void Commit(SavedGame game, byte[] data, Action<SavedGameStatus> done) => Serve("commit", () =>
    {
        bool isWritten = FileOf(game.Name).Write(new() { description = game.Description, played = game.TotalTimePlayed, data = data });
        done(isWritten ? SavedGameStatus.Success : SavedGameStatus.InternalError);
    }, done);

    static OutsideFile<Kept> FileOf(string name) => new(name + ".json");

    void Load(string call, string name, Action<Kept> found, Action<SavedGameStatus> failed) => Serve(call, () =>
    {
        Kept kept;
        try
        {
            kept = FileOf(name).Read() ?? new();
        }
        catch (UnreadableFileException error)
        {
            Log.Error(error.Message);
            failed(SavedGameStatus.InternalError);
            return;
        }
        found(kept);
    }, failed);

    void Serve(string call, Action works, Action<SavedGameStatus> failed) => Answer(call, () =>
    {
        if (!IsInitialized || !IsAvailable)
            failed(SavedGameStatus.InternalError);
        else if (!account.IsSignedIn)
            failed(SavedGameStatus.AuthenticationError);
        else
            works();
    }, kind => failed(kind switch
    {
        "timeout" => SavedGameStatus.TimeoutError,
        "authentication" => SavedGameStatus.AuthenticationError,
        _ => SavedGameStatus.InternalError,
    }));

    sealed class Kept
    {
        public string? description;
        public TimeSpan played;
        public byte[]? data;
    }
}
