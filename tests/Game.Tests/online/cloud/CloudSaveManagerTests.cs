/*
 * Checks that a failing, slow or oversized transfer damages neither the cloud save nor the running
 * game. The tests start from a game in the camp, bring a known copy into the cloud where they need
 * one, and then disturb a service or a local file. Afterwards they compare the copy, the reported
 * status and the logged errors. Uploads are watched for only .3 seconds, so a null status can mean
 * skipped as well as still waiting.
 */
namespace Game.Tests;

public sealed class CloudSaveManagerTests
{
    [Theory]
    [InlineData("probe.reachable", "no", null, null)]
    [InlineData("savedGames.initialized", "no", null, "not initialised")]
    [InlineData("savedGames.available", "no", null, "client is not available")]
    [InlineData("savedGames.commit", "never", null, null)]
    [InlineData("account.signedIn", "no", Status.Fail, "GPGS_SAVE_OPEN_ERROR: Failed to open save file. Status: AuthenticationError")]
    [InlineData("savedGames.commit", "fail timeout", Status.Fail, "GPGS_SAVE_WRITE_ERROR: Failed to commit save payload. Status: TimeoutError")]
    public void AnUploadThatFailsLeavesTheCopy(string name, string conduct, Status? status, string? error)
    {
        using var game = CloudSavePayloadTests.InCamp();
        Assert.Equal(Status.Success, Cloud.Upload());
        string copy = File.ReadAllText(Cloud.FilePath);

        // The changed name makes the next upload differ from the copy, so an overwritten file
        // would be noticed.
        Preferences.Set("username", "Another");
        Simulation.Tell(name, conduct);
        Assert.Equal(status, Cloud.Upload());
        Assert.Equal(copy, File.ReadAllText(Cloud.FilePath));
        Assert.Equal(error is null ? 0 : 1, game.Errors.Count);
        // A row without an error has an empty list here, so the null is never passed on.
        Assert.All(game.Errors, logged => Assert.Contains(error!, logged));
    }

    /// <summary>
    /// While a slow upload is under way, the player restores the cloud save,
    /// or a newer upload overtakes it. The slow one must not win in the end.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASlowUploadBringsNoOlderGame(bool isRestored)
    {
        using var game = CloudSavePayloadTests.InCamp();
        Preferences.Set("username", "Chosen");
        // With no time played, this copy is not ahead of the game. Otherwise it would be offered
        // to the player and hold back the uploads.
        Cloud.Hold(Cloud.Members(), secondsPlayed: 0);
        Preferences.Set("username", "Given up");
        Simulation.Tell("savedGames.open", "late 3");
        Assert.Null(Cloud.Upload());
        // The upload under way keeps its delay of three seconds, while the restore or the newer
        // upload is answered at once. The four seconds below let the late answer arrive.
        Simulation.Tell("savedGames.open", null);
        if (isRestored)
        {
            Assert.Equal(Status.Success, Cloud.Restore());
        }
        else
        {
            Preferences.Set("username", "Chosen");
            Assert.Equal(Status.Success, Cloud.Upload());
        }
        World.Advance(seconds: 4);
        Assert.Equal("Chosen", Cloud.Copy()!["username"]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ItemsThatCantBeReadAreNotUploadedAsNone(bool isLocked)
    {
        using var game = CloudSavePayloadTests.InCamp();
        Assert.Equal(Status.Success, Cloud.Upload());
        string copy = File.ReadAllText(Cloud.FilePath);
        Preferences.Flush();
        if (!isLocked)
            File.WriteAllText(Launch.InventoryFile, "damaged");

        // The lock shares the file with nobody, so reading it fails although its content is
        // intact. In the other case the resource is null, which a using statement accepts, and the
        // damaged text is what fails.
        using (isLocked ? new FileStream(Launch.InventoryFile, FileMode.Open, FileAccess.ReadWrite, FileShare.None) : null)
            Assert.Equal(Status.Fail, Cloud.Upload());
        Assert.Equal(copy, File.ReadAllText(Cloud.FilePath));
    }

    [Fact]
    public void AHugeSaveIsReportedAndUploadedAllTheSame()
    {
        using var game = CloudSavePayloadTests.InCamp();
        // Random bytes leave compression nothing to gain, and as Base64 they become 3,333,336
        // characters, which is above the limit. The fixed seed makes the size the same in each
        // run.
        byte[] noise = new byte[2_500_000];
        new Random(1).NextBytes(noise);
        Preferences.Set("username", Convert.ToBase64String(noise));
        Assert.Equal(Status.Success, Cloud.Upload());
        Assert.Equal(["Cloud Save Exceeds 3MB Limit"], Launch.Manager<SimulatedCrashReports>().Calls);
    }

    /// <summary>
    /// The answer after 16 seconds comes too late for the limit of 15 but within the 20 that the
    /// test runs, so it also shows that the callback isn't called a second time. The row without
    /// conduct stores no copy at all and therefore reads an empty one.
    /// </summary>
    [Theory]
    [InlineData("savedGames.open", "fail", "GPGS_LOAD_OPEN_ERROR: Failed to open file for reading. Status: InternalError")]
    [InlineData("savedGames.read", "fail authentication", "GPGS_LOAD_READ_ERROR: Failed to read binary data. Status: AuthenticationError")]
    [InlineData("savedGames.read", "late 16", "[CloudSave] Load: no answer in 15 s")]
    [InlineData("savedGames.read", null, "GPGS_LOAD_EMPTY_ERROR: Read succeeded but data is empty or null.")]
    public void ADownloadThatFailsLeavesTheGame(string name, string? conduct, string error)
    {
        using var game = CloudSavePayloadTests.InCamp();
        if (conduct is not null)
            Cloud.Hold(new Dictionary<string, string> { ["username"] = "Ann" });
        Simulation.Tell(name, conduct);
        List<Status> heard = [];
        EventManager.LoadCloudSave(heard.Add);
        World.Advance(seconds: 20, frame: .1);

        Assert.Equal([Status.Fail], heard);
        Assert.Equal([error], game.Errors);
        Assert.NotEqual("Ann", Preferences.GetText("username"));
    }

    [Fact]
    public void DevelopersGoThereAndBackWithoutTheCloud()
    {
        using var game = CloudSavePayloadTests.InCamp();
        var manager = Launch.Manager<CloudSaveManager>();
        manager.SaveForTestOnEditor();
        Launch.Dress(game.State.allCharacters[0]);
        EventManager.SaveGame(SaveType.SaveAll);

        manager.LoadForTestOnEditor();
        // Reaching three items is the sign that the earlier state is back, because the character
        // was dressed and everything saved after the editor's copy was made.
        Cloud.Until(() => PlayerInventory.Items.Count == 3);
        Assert.Equal(GameState.InMainScene, game.Watch(1)[^1]);
    }
}
