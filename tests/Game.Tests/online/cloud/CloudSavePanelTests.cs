/*
 * Checks when the player is offered a cloud save, how long the first launch waits for it, and that
 * no upload replaces it before the player has decided. The simulated cloud gets a copy, the game
 * looks for it by itself or through Cloud.Look, and the tests then tap through the screens. While
 * an offer is open on a first launch, the game stays in the state NA; a choice, closed screens or
 * a missing answer let it go on.
 */
namespace Game.Tests;

public sealed class CloudSavePanelTests
{
    static CloudSavePanel Panel => Cloud.Panel;

    static bool IsDecisionShown => Hand.Reach("Keep this device's save") is not null;

    /// <summary>
    /// The copy has 600 seconds, so 569 local ones leave it 31 ahead and it is offered, while a
    /// lead of exactly 30 is not enough. The last row is 600 ahead but has no description, so it
    /// isn't offered either. The clock's scale is zero to keep the local time from growing past the
    /// border. The single byte is no readable save, so the offer can't depend on its content.
    /// </summary>
    [Theory]
    [InlineData(569, "savetime:then", true)]
    [InlineData(570, "savetime:then", false)]
    [InlineData(0, "", false)]
    public void OnlyACopyThatIsAheadIsOffered(int local, string description, bool isShown)
    {
        using var game = CloudSavePayloadTests.InCamp();
        Cloud.Hold([1], 600, description);
        (Clock.Scale, game.State.totalPlayTimeFloat) = (0, local);
        Cloud.Look();
        Assert.Equal(isShown, Panel.cloudSavePanel.ActiveSelf);
    }

    /// <summary>All times are seconds since the game began to look for a cloud save, which is 2.35 seconds after the launch.</summary>
    [Theory]
    [InlineData(.2, 2, null)]
    [InlineData(2.5, 2.5, null)]
    [InlineData(3.5, 3.55, 3.0)]
    public void TheFirstLaunchWaitsForTheCloudButNotForLong(double answer, double offer, double? fight)
    {
        // An answer after .2 seconds is still held back until 2, one after 2.5 is shown at once,
        // and one after 3.5 finds the fight begun at 3 and appears during it. The invariant format
        // keeps the decimal point in every culture.
        using var game = FirstLaunch(() => Simulation.Tell("savedGames.open", FormattableString.Invariant($"late {answer + 2.3}")));
        double? offered = null, begun = null;
        while (Clock.RealTime < 8)
        {
            World.Step(1 / 60.0);
            begun ??= game.State.isFirstFightScene ? Clock.RealTime - 2.35 : null;
            if (offered is not null || !Panel.cloudSavePanel.ActiveSelf)
                continue;
            offered = Clock.RealTime - 2.35;
            Assert.Equal(fight is null ? GameState.NA : GameState.InGameScene, game.State.gameState);
        }
        // An offer during the fight may come a little later: for the last row, anything from 3.49
        // to 3.8 seconds passes.
        Assert.InRange(offered!.Value, offer - .06, offer + (fight is null ? .06 : .25));
        // Both nulls become -1, so a row without a fight passes only if none began within the
        // eight seconds.
        Assert.Equal(fight ?? -1, begun ?? -1, tolerance: .06);
        Assert.True(IsDecisionShown);
    }

    [Theory]
    [InlineData("account.signIn", "fail")]
    [InlineData("account.signIn", "never")]
    [InlineData("savedGames", "fail")]
    [InlineData("savedGames", "never")]
    public void WithoutAnAnswerTheFirstFightBegins(string name, string conduct)
    {
        using var game = FirstLaunch(() => Simulation.Tell(name, conduct));
        // The search begins at 2.35 seconds and the game waits three more, so the fight is due at
        // 5.35.
        Assert.Equal(GameState.InGameScene, game.Watch(6.2)[^1]);
        Assert.False(Panel.IsOffering);
    }

    [Fact]
    public void KeepingThisGameIsAskedTwiceAndOnceInALaunch()
    {
        using var game = FirstLaunch();
        // The offer is due at 4.35 seconds, so it is open by now.
        World.Advance(seconds: 5);
        Assert.Empty(LayoutCheck.Of(Panel.Object));
        Hand.Tap("Keep this device's save");
        Assert.False(IsDecisionShown);
        Hand.Tap("Back");
        Assert.Equal([GameState.NA], game.Watch(1));
        Hand.Tap("Keep this device's save");
        Hand.Tap("Go On");

        Assert.Equal((GameState.InGameScene, true), (game.Watch(1)[^1], game.State.isFirstFightScene));
        Assert.Equal(CanvasOrder.CloudSave, Panel.Get<Canvas>()!.SortingOrder);
        Cloud.Look();
        Assert.False(Panel.IsOffering);
        Assert.Equal(Status.Success, Cloud.Upload());
    }

    [Fact]
    public void ScreensThatCloseWithoutAChoiceDontHoldTheStart()
    {
        using var game = FirstLaunch();
        World.Advance(seconds: 5);
        // Hides the screen directly, so that neither choice is recorded.
        Panel.cloudSavePanel.SetActive(false);
        World.Advance(seconds: .6);
        Assert.True(game.State.isFirstFightScene);
    }

    [Fact]
    public void TheCopyOnOfferIsNeverUploadedOver()
    {
        using var game = CloudSavePayloadTests.InCamp();
        World.Advance(seconds: 3);
        Cloud.Hold(Cloud.Members());
        string copy = File.ReadAllText(Cloud.FilePath);

        // The upload is still checking the network when the cloud save is offered.
        Simulation.Tell("probe.get", "late 1");
        EventManager.SaveToCloud(static _ => { });
        Cloud.Look();
        World.Advance(seconds: 1);
        Simulation.Tell("probe.get", null);
        Assert.Null(Cloud.Upload());

        // The download fails only after a second, so the upload of .3 seconds below falls into the
        // middle of it.
        Simulation.Tell("savedGames.read", "late 1 fail");
        Hand.Tap("Load the cloud save");
        Hand.Tap("Go On");
        Assert.Null(Cloud.Upload());
        Cloud.WaitForDownload();
        Assert.Null(Cloud.Upload());
        Hand.Tap("Cancel");
        Assert.False(Panel.IsOffering);
        // Cancelling closes the screens but decides nothing, so the copy stays protected from
        // uploads.
        Assert.Null(Cloud.Upload());
        Assert.Equal(copy, File.ReadAllText(Cloud.FilePath));
    }

    /// <summary>
    /// A cloud save with more progress is found while an upload waits for the
    /// service, or only by the upload itself. It must not be overwritten.
    /// </summary>
    [Theory]
    [InlineData("savedGames.open", "late 2", true)]
    [InlineData("savedGames.commit", "late 2", true)]
    [InlineData("savedGames.open", "works", false)]
    public void AnUploadOnItsWayReplacesNoCopyThatIsAhead(string name, string conduct, bool isSignInLate)
    {
        using var game = CloudSavePayloadTests.InCamp();
        World.Advance(seconds: 3);
        Cloud.Hold(Cloud.Members());
        string copy = File.ReadAllText(Cloud.FilePath);

        Simulation.Tell(name, conduct);
        EventManager.SaveToCloud(static _ => { });
        World.Advance(seconds: .1);
        // The upload has already taken on its delay. Withdrawing it now lets the search for a copy
        // be answered first, while the upload is still waiting.
        Simulation.Tell(name, null);
        if (isSignInLate)
            Cloud.Look();
        World.Advance(seconds: 4);
        Assert.True(IsDecisionShown);
        Assert.Equal(copy, File.ReadAllText(Cloud.FilePath));

        Hand.Tap("Keep this device's save");
        Hand.Tap("Go On");
        // The player's choice lifts the protection, and the changed file proves that the upload
        // really went through.
        Assert.Equal(Status.Success, Cloud.Upload());
        Assert.NotEqual(copy, File.ReadAllText(Cloud.FilePath));
    }

    [Fact]
    public void ARetryCanSucceedAndASecondRestoreDoesNothing()
    {
        using var game = FirstLaunch(() => Simulation.Tell("savedGames.read", "fail"));
        var members = Cloud.Members();
        (members["username"], members["TutorialStep_0"]) = ("Ann", "36");
        // Replaces the single byte from FirstLaunch, which could be offered but not loaded. It has
        // to happen before the game starts looking at 2.35 seconds.
        Cloud.Hold(members);
        World.Advance(seconds: 5);
        Cloud.ChooseIt();
        Assert.Equal([GameState.NA], game.Watch(1));

        Simulation.Tell("savedGames.read", null);
        Hand.Tap("Retry");
        Cloud.WaitForDownload();
        Assert.Equal((GameState.InMainScene, false, "Ann"),
            (game.Watch(1)[^1], game.State.isFirstFightScene, BackendSessionManager.instance!.displayname));
        Assert.Null(Scenes.Find<Splash>());
        Assert.Single(Scenes.Find<SoundtrackManager>()!.audioSourcesSoundtrack, source => source.IsPlaying);

        // Calls the handler directly, because its screen is already closed. A late second tap must
        // not open the offer again.
        Panel.OnClickRetryFromFailPanel();
        Assert.False(Panel.IsOffering);
        Assert.Equal(Status.Success, Cloud.Upload());
    }

    [Theory]
    [InlineData(true, "works")]
    [InlineData(true, "late 5")]
    [InlineData(false, "works")]
    [InlineData(false, "late 5.9")]
    public void WhenNoCopyOfTheItemsCanBeReadTheCloudsComesUnasked(bool isReturning, string signIn)
    {
        using var folder = new SaveFolder();
        uint sword;
        using (var earlier = CloudSavePayloadTests.InCamp(folder))
        {
            sword = Launch.Dress(earlier.State.allCharacters[0]).Id;
            EventManager.SaveGame(SaveType.SaveAll);
            Cloud.Upload();
        }
        // The pattern also covers files whose names go on after the extension, so that none of
        // them can supply the items.
        foreach (string file in Directory.GetFiles(folder, "InventorySaveData.dat*"))
            File.WriteAllText(file, "damaged");

        using var game = new Launch(folder, prepare: _ =>
        {
            // Usually, the preference store no longer holds the items, because their own file has been written.
            Preferences.Delete(Cloud.Items);
            Preferences.Set("TutorialStep_0", isReturning ? Lesson.Place.TheCamp : 0);
            Simulation.Tell("account.signIn", signIn);
        });
        Assert.Equal(0, PlayerInventory.Items.Count);
        Cloud.Until(() => PlayerInventory.Items.Count > 0);

        Assert.Equal(GameState.InMainScene, game.Watch(2)[^1]);
        // The same id proves that the sword came from the cloud and is not a new one. Nothing was
        // tapped on the way.
        Assert.Equal(sword, game.State.allCharacters[0].equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!.Id);
        Assert.False(Panel.IsOffering);
    }

    /// <summary>Starts a new game for a player whose cloud save is far ahead.</summary>
    static Launch FirstLaunch(Action? tell = null) => new(isReturning: false, prepare: _ =>
    {
        // The default of 600 seconds played puts the copy far ahead of a new game. The faults are
        // told before the launch, so they already apply to its first search.
        Cloud.Hold([1]);
        tell?.Invoke();
    });
}
