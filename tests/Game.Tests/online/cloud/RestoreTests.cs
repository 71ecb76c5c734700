using Tests;

namespace Game.Tests;

/// <summary>Restores the cloud save in the real game, with all managers that save something.</summary>
public sealed class RestoreTests
{
    /// <summary>Keys of records that change by themselves as time passes.</summary>
    static readonly string[] ChangingKeys = ["LastCloseTime", "islandStoneManagerLastCloseTime", "generalSaveData"];

    [Fact]
    public void AGameWhoseFolderIsWipedComesBackAsItWasAfterItsLastRun()
    {
        using SaveFolder outside = new(), lost = new(), wiped = new();
        OrderedDictionary<string, string> uploaded;
        using (var game = new RealGame(lost, outside: outside))
        {
            game.WaitForCamp();
            game.State.totalPlayTimeFloat = 4000;
            game.Enter(RealGame.SmallDungeon());
            game.Win();
            game.WaitForResult();
            game.Run.EndDungeon();
            Cloud.Until(() => File.Exists(Cloud.FilePath));
            uploaded = Cloud.Members();
        }

        using var again = new RealGame(wiped, isReturning: false, seed: 8, outside: outside);
        again.Until(() => Hand.Reach("Load the cloud save") is not null);
        Assert.Contains(Hand.Texts(), text => text.Contains("a folder on this device"));
        Assert.Empty(LayoutCheck.CutOff(Cloud.Panel));
        Cloud.ChooseIt();
        again.WaitForCamp();

        Assert.Empty(again.Errors);
        Assert.True(again.State is { isFirstFightScene: false, totalPlayTimeFloat: > 4000, allDungeons: [{ isCompleted: true }, ..] });
        Assert.All([Cloud.Items, "characterSaveDatas", "currencySaveDatas", "MainQuestDatas", "username"],
            key => Assert.Equal(uploaded[key], Cloud.Members()[key]));
    }

    [Theory]
    [InlineData("camp")]
    [InlineData("loading")]
    [InlineData("fight")]
    [InlineData("result")]
    public void NothingOfTheOldGameIsWrittenAfterARestore(string place)
    {
        using var game = RealGame.InCamp();
        var copy = SaveEverything();
        var old = PlayOn(game, place);
        Assert.True(old.Count(member => member.Value != copy[member.Key]) >= 16, "The old game must differ widely, or nothing is shown.");

        Cloud.Hold(copy);
        Assert.Equal(Status.Success, Cloud.Restore());
        game.WaitForCamp();

        Assert.Empty(game.Errors);
        Assert.Equal(GameManager.MainScene, Scenes.ActiveName);
        Assert.All(SaveEverything().Where(member => !ChangingKeys.Contains(member.Key)),
            member => Assert.Equal(copy[member.Key], member.Value));
        Assert.Equal(0, EventManager.GetNotificationAmount(InGameNotificationType.QuestComplete));
    }

    [Fact]
    public void AnEmptyTextGivesAFreshRecord()
    {
        using var game = RealGame.InCamp();
        var fresh = SaveEverything();
        var old = PlayOn(game, "camp");

        Cloud.Hold(old.ToDictionary(member => member.Key, member => member.Key == "TutorialStep_0" ? member.Value : ""));
        Assert.Equal(Status.Success, Cloud.Restore());
        game.WaitForCamp();

        Assert.Empty(game.Errors);
        Assert.Equal((1, 3), (game.State.allCharacters.Count, PlayerInventory.Items.Count));
        Assert.Empty(game.State.packBoughtCounts);
        Assert.All(SaveEverything().Where(member => old[member.Key] != fresh[member.Key]), member => Assert.NotEqual(old[member.Key], member.Value));
        Assert.All(["currencySaveDatas", "dungeonSaveDatas", "TicketSaveDatas", "timerSaveDatas", "MainQuestDatas"],
            key => Assert.Equal(fresh[key], Cloud.Members()[key]));
    }

    [Fact]
    public void TicketsComeBackForTheTimeThatTheCopyHasWaited()
    {
        using var game = RealGame.InCamp();
        for (int i = 0; i < 5; i++)
            EventManager.SpendTicket(TicketType.OfflineEarnings);
        Cloud.Hold(SaveEverything());
        ServerTimeManager.Instance.serverTime += TimeSpan.FromHours(3.5);

        Cloud.Restore();
        game.WaitForCamp();
        Assert.Equal(3, EventManager.GetCurrentTicketCount(TicketType.OfflineEarnings));
    }

    [Fact]
    public void TheOldGamesLessonDoesNotHoldBackAQuestOfTheCopy()
    {
        OrderedDictionary<string, string> copy;
        using (var earlier = RealGame.InCamp())
        {
            earlier.State.allDungeons.Take(10).ToList().ForEach(static dungeon => dungeon.DungeonCompleted());
            copy = SaveEverything();
        }
        using var game = new RealGame(isReturning: false, prepare: () => Cloud.Hold(copy));
        game.Until(static () => Hand.Reach("Load the cloud save") is not null);
        Cloud.ChooseIt();
        Assert.Equal(SideQuestManager.Rescue, EventManager.GetActiveSideQuestData()?.questID);
    }

    /// <summary>Makes all managers save, as at the end of the program. Returns the entries that an upload would contain then.</summary>
    static OrderedDictionary<string, string> SaveEverything()
    {
        World.Quit();
        return Cloud.Members();
    }

    /// <summary>Changes as many records as possible, and stops while something is still waiting to be saved.</summary>
    static OrderedDictionary<string, string> PlayOn(RealGame game, string place)
    {
        game.Conquer(islands: 1);
        var hero = HeroTour.Hire(CharacterClass.Mage, Rarity.Epic);
        OfflineEarningsManager.Instance.AddCharacterToOfflineEarnings(hero, 0);
        EventManager.IncreaseCurrency(CurrencyType.Gold, 500);
        EventManager.IncreaseRetireUpgradeLevel(RetireBonus.Health);
        EventManager.SpendTicket(TicketType.OfflineEarnings);
        EventManager.GetAllContracts().ForEach(static contract => contract.isActive = true);
        EventManager.ContractCompleted(EventManager.GetAllContracts()[0]);
        TimerManager.Instance.StartTimer("Old", 1000, shouldSave: true);
        game.State.packBoughtCounts.Add(new() { packId = 1, boughtCount = 2 });
        AnalyticsManager.Instance.Open10ChestsFromStore();
        BackendSessionManager.instance!.UpdateUsername("Old");
        Scenes.Find<DailyRewardManager>()!.DebugAddDays(1);
        if (place == "camp")
        {
            EventManager.OpenInAppStorePanel(default);
            Scenes.Find<SettingsPanel>(inactive: true)!.Object.SetActive(true);
            game.State.gameSettingsData.isScreenShakeOn = false;
            var limiter = Scenes.FindAll<AdLimiter>(inactive: true).First(static limiter => limiter.timerId == "ExpeditionDouble");
            limiter.Transform.SetParent(SceneObject.Find("Main Canvas")!.Transform, keepWorldPlace: false);
            limiter.Object.SetActive(true);
            limiter.OnAdWatched();
        }
        else if (place != "loading")
        {
            game.Enter(RealGame.SmallDungeon());
        }
        if (place == "result")
        {
            game.Win();
            game.WaitForResult();
        }
        World.Advance(seconds: 1);
        if (place == "loading")
            EventManager.StartDungeon(game.State.allDungeons[1]);
        EventManager.SaveGame(SaveType.SaveAll);
        return Cloud.Members();
    }
}
