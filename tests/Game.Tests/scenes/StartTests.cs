using Tests;

namespace Game.Tests;

public sealed class StartTests
{
    [Fact]
    public void ANewPlayerBeginsInTheMiddleOfAFight()
    {
        using var game = new Launch(isReturning: false);
        Assert.Equal([GameState.NA], game.Watch(4.2));
        Assert.Equal([GameState.NA, GameState.LoadingGameScene, GameState.InGameScene], game.Watch(1));

        Assert.Empty(game.Errors);
        Assert.Equal(("Meadow", true), (Scenes.ActiveName, game.State.isFirstFightScene));
        Assert.Same(game.State.firstGameStartDungeon, game.State.currentDungeon_SO);
        Assert.Equal([CharacterClass.Mage, CharacterClass.Warrior, CharacterClass.Rogue],
            game.State.selectedCharacterGroup.Select(hero => hero!.characterClass));
        Assert.Equal([CharacterClass.Warrior], game.State.allCharacters.Select(hero => hero.characterClass));

        var worn = game.State.selectedCharacterGroup[2]!.equippedItems;
        Assert.Equal((Launch.Dagger, Launch.Dagger),
            (worn.GetItemBySlot(EquipmentSlotType.Weapon)!.Definition.id, worn.GetItemBySlot(EquipmentSlotType.OffhandWeapon)!.Definition.id));
        Assert.False(PlayerInventory.Items.Contains(worn.GetItemBySlot(EquipmentSlotType.Weapon)));

        // These are the ids of the chosen skills. Learning has already filled the slots, and a
        // skill that is still in a slot isn't chosen again. The Mage shows 52 instead of 57.
        Assert.Equal(["52 56 53 55", "4 1 2 5", "34 31 32 35"],
            game.State.selectedCharacterGroup.Select(hero => string.Join(' ', hero!.selectedSkills.Select(skill => skill?.skillId))));
    }

    [Fact]
    public void AReturningPlayerComesToTheCampAndIsSaved()
    {
        using var game = new Launch();
        Assert.Equal([GameState.NA, GameState.LoadingMainScene, GameState.InMainScene], game.Watch(3));

        Assert.Empty(game.Errors);
        Assert.Equal(("MainScene", MainMenuState.Normal), (Scenes.ActiveName, game.State.mainMenuState));
        Assert.Equal(Clock.UtcNow, ServerTimeManager.Instance.serverTime, TimeSpan.FromSeconds(1.1));
        Assert.All((string[])["characterSaveDatas", "dungeonSaveDatas", "currencySaveDatas", "generalSaveData",
            "timerSaveDatas", "retireUpgradeSaveDatas"],
            key => Assert.True(Preferences.Has(key), key));

        EventManager.StartDungeon(game.State.allDungeons[0]);
        Assert.Equal([GameState.LoadingGameScene, GameState.InGameScene], game.Watch(.6));
        Assert.Equal("Meadow", Scenes.ActiveName);
    }

    /// <summary>Starts the game with its real content, for a new player and for one who has finished the first fight.</summary>
    [Theory]
    [InlineData(Lesson.Place.TheCamp - 1, GameState.InGameScene)]
    [InlineData(Lesson.Place.TheCamp, GameState.InMainScene)]
    public void TheRealContentStartsWithoutAComplaint(int tutorialStep, GameState state)
    {
        List<string> complaints = [];
        void AddLine(LogLevel level, string text) =>
            complaints.AddRange(level == LogLevel.Info && text.StartsWith("[CloudSave] ", StringComparison.Ordinal) ? [] : [text]);
        using var world = World.Start();
        (GlobalVariables.instance, GameConstants.Instance) = (null, null!);
        Log.Written += AddLine;
        try
        {
            Preferences.Set("TutorialStep_0", tutorialStep);
            Simulation.Tell("consent.answer", "accept");
            GameStart.Begin(Shortcut.Content);
            // The first fight begins with a cut-scene.
            World.Advance(state == GameState.InGameScene ? 20 : 4);
            World.Quit();
        }
        finally
        {
            Log.Written -= AddLine;
        }
        Assert.Empty(complaints);
        Assert.Equal(state, GlobalVariables.Instance.gameState);
        var hero = Assert.Single(GlobalVariables.Instance.allCharacters);
        Assert.Equal(3, hero.equippedItems.slotsAndItems.Count(slot => PlayerInventory.Items.Contains(slot.item)));
        // These steps of the expedition unlock a place for another hero.
        var steps = OfflineEarningsManager.Instance.dungeons;
        Assert.Equal([500, 503, 507], steps.FindAll(step => step.reward == OfflineEarningsRewardType.CharacterSlot)
            .Select(step => step.dungeonSO.id));
        Assert.True(steps[0].dungeonSO.isUnlocked);
    }

    [Fact]
    public void AFailureOnTheWayLeadsToTheCampAndNotNowhere()
    {
        using var game = new Launch(isReturning: false, prepare: game => game.Tables.biomes[0].biomeType = Biome.Cemetery);
        World.Advance(5);
        Assert.Contains("no biome is listed for Grasslands", Assert.Single(game.Errors));
        Assert.Equal(("MainScene", GameState.InMainScene), (Scenes.ActiveName, game.State.gameState));
    }

    [Fact]
    public void WithoutTheCloudTheFightBeginsALittleLater()
    {
        using var game = new Launch(isReturning: false);
        EngineObject.Destroy(Launch.Manager<CloudSavePanel>());
        Assert.Equal([GameState.NA], game.Watch(4.2));
        Assert.Equal("[CloudSave] Startup: CloudSavePanel not found in the scene, no startup restore prompt", Assert.Single(game.Errors));
        Assert.Equal([GameState.NA, GameState.LoadingGameScene, GameState.InGameScene], game.Watch(1));
    }

    [Fact]
    public void AnotherSaveTakesThePlaceOfThisOne()
    {
        using var game = new Launch();
        World.Advance(3);
        var hero = game.State.allCharacters[0];
        hero.levelData.currentLevel = 30;
        uint sword = Launch.Dress(hero).Id;
        Launch.Finish(EventManager.SaveGameAsync(SaveType.SaveAll));

        hero.levelData.currentLevel = 2;
        Launch.Dress(hero);
        Clock.Scale = 0;
        Launch.Manager<GameManager>().ReloadGame();
        World.Advance(.6);
        Assert.Empty(game.Errors);
        Assert.Equal((30, sword), (game.State.allCharacters[0].levelData.currentLevel,
            game.State.allCharacters[0].equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!.Id));
        Assert.Equal((1f, GameState.InMainScene), (Clock.Scale, game.State.gameState));
    }

    [Fact]
    public void MissingContentIsNamedBeforeAnythingStarts()
    {
        using var world = World.Start();
        Kinds.ForgetContent();
        var error = Assert.Throws<ContentException>(static () => GameStart.Begin());
        Assert.Equal(["Global Variables", "Game Constants", "Save Settings"], error.Problems.Select(problem => problem.Split('"')[1]));
    }

    [Fact]
    public void TheMomentOfClosingIsTheSameInAnotherTimeZone()
    {
        using var game = new Launch();
        var closed = Clock.UtcNow;
        World.Pause(true);
        Assert.StartsWith("-", Preferences.GetText("LastCloseTime"));
        Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("Later", TimeSpan.FromHours(9), null, null);
        World.Pause(false);
        Assert.Equal(closed, game.State.lastCloseTime);
        Assert.Equal(default, PackedDate.ReadUtc("yesterday"));
    }

    [Fact]
    public void StandInsForServicesNeverAnswerInsideTheCall()
    {
        using var game = new Launch();
        game.Watch(.1);
        DateTime? told = null;
        EventManager.OpenNetworkStatusPanelForTimeFetch(time => told = time);
        Assert.Null(told);
        World.Step(1 / 60.0);
        Assert.Equal(Clock.UtcNow, told);
        Assert.Throws<MissingHandlerException>(() => EventManager.AllEnemiesDied());
    }

    [Theory]
    [InlineData(true, 4.2, GameState.LoadingMainScene)]
    [InlineData(false, 5.9, GameState.NA)]
    public void ScenesThatOnlyPlaySomethingLeadToTheCamp(bool tellsState, double seconds, GameState state)
    {
        using var game = new CoreGame();
        Scenes.Describe("MainScene", () => { });
        var end = new SceneObject("End");
        end.Add(tellsState ? typeof(FirstScene) : typeof(LoadMainScene));
        World.Advance(seconds);
        Assert.Equal("", Scenes.ActiveName);
        World.Advance(.2);
        Assert.Equal(("MainScene", state), (Scenes.ActiveName, game.State.gameState));
    }
}
