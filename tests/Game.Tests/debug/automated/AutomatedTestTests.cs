/*
 * Runs the automated tester, which taps its way through the real interface, and checks that it
 * advances through the campaign, is not held up by popups or tutorials, and leaves the game usable
 * when stopped. Developer starts the game and presses the panel's start and stop buttons, and the
 * tests then wait for changes in the game's state. Single taps are tried in a bare world without
 * the game, where the tester's TryTap is started as a routine.
 */
using static Game.Tests.Developer;
using static Game.Tests.Traveller;

namespace Game.Tests;

public class AutomatedTestTests
{
    static AutomatedTest Tester => Find<AutomatedTest>();

    [Fact]
    public void ItGoesFromTheCampThroughADungeonAndBackRoundAfterRound()
    {
        using var developer = new Developer();
        var game = developer.Game;
        var hero = Party.Single();
        EventManager.IncreaseCurrency(CurrencyType.Gold, 150);
        // The tester has to find this helmet and put it on the hero by itself, which is checked a
        // few seconds after the start.
        var visor = new ItemCreator().CreateAndAddItemToInventory("Bloodsworn Visor");
        (Options.GodMode, Options.HeroDamageMultiplierEnabled, Options.HeroDamageMultiplier) = (true, true, 100);
        developer.Do("StartAutomatedTest");
        Assert.Empty(LayoutCheck.Of(Find<TestButtonReferences_MainScene>().Object).FindAll(static fault => fault.Contains("TestButton")));
        game.Until(() => hero.equippedItems.GetItemBySlot(EquipmentSlotType.Helm) == visor, seconds: 7);
        game.Until(static () => State.allDungeons[2].isCompleted, seconds: 500);
        game.Until(static () => State.gameState == GameState.InMainScene);

        Assert.Empty(game.Errors);
        Assert.DoesNotContain(developer.Said, static line => line.StartsWith("[AutomatedUITapTester]"));
        Assert.True(Find<QuestManager>().mainQuestDatas[0].isClaimed);
        Assert.True(Training.Level(hero) > 1 && hero.selectedSkills[0] is not null);
        // Each of the three dungeons was entered exactly once, so no round was lost or repeated.
        Assert.Equal(
            """Automated test data : {"dungeonDataList":[{"dungeonId":0,"enteredCount":1},{"dungeonId":1,"enteredCount":1},"""
            + """{"dungeonId":2,"enteredCount":1}]}""",
            developer.Said.FindLast(static line => line.StartsWith("Automated")));

        developer.Do("StopAutomatedTest");
        // A tester that was still running would have left the camp within this time, and the
        // button could not be reached.
        World.Advance(seconds: 20, frame: .1);
        Assert.NotNull(Hand.Reach("Heroes"));
    }

    [Fact]
    public void NeitherAPopupNorATutorialThatBecomesDueHoldsItUp()
    {
        using var developer = new Developer();
        var game = developer.Game;
        // Marks the invasion tutorial as not yet seen. Init has to follow, so that the manager
        // takes up the changed value.
        Preferences.Set(TutorialManager.PerTutorialKey(Tutorial.Invasion), 0);
        Find<TutorialManager>().Init();
        (Options.GodMode, Options.HeroDamageMultiplierEnabled, Options.HeroDamageMultiplier) = (true, true, 100);
        developer.Do("StartAutomatedTest", "UnlockIsland_1", "OpenExpeditionClaimPanel");
        game.Until(static () => Scenes.Find<Popup_Base>() is not null);
        game.Until(static () => State.gameState == GameState.InGameScene, seconds: 60);
        // Winning the first island makes the tutorial due, but it must not start while the tester
        // runs. After the stop it does, so it was held back and not lost.
        Assert.Null(EventManager.GetCurrentTutorialStep());

        developer.Do("StopAutomatedTest");
        game.Lose();
        game.Until(static () => EventManager.GetCurrentTutorialId() == Tutorial.Invasion);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheSwitchOfTheTutorialsIsAfterwardsAsItWasBefore(bool wereOff)
    {
        using var developer = new Developer();
        var tutorials = Find<TutorialManager>();
        tutorials.deactivateTutorial = wereOff;
        developer.Do("StopAutomatedTest");
        Assert.Equal(wereOff, tutorials.deactivateTutorial);
        // The second start must not remember the switch that the first one has set. Otherwise
        // stopping would leave the tutorials off although they were on before.
        developer.Do("StartAutomatedTest", "StartAutomatedTest");
        Assert.True(tutorials.deactivateTutorial);
        developer.Do("StopAutomatedTest");
        Assert.Equal(wereOff, tutorials.deactivateTutorial);
    }

    [Fact]
    public void ATapLeavesItsDotAndGoesToWhateverCoversTheButton()
    {
        using var world = World.Start();
        var tester = new SceneObject("Tester").Add<AutomatedTest>();
        var ui = Ui.Canvas("Canvas");
        List<string> pressed = [];
        // The cover is created later and lies on top, so it takes the first tap. Once it is
        // hidden, the same tap reaches the button below.
        var meant = ui.Button("Meant", () => pressed.Add("Meant")).At(100, 200, 80, 40).Object;
        var cover = ui.Button("Cover", () => pressed.Add("Cover")).Fill().Object;
        Tap(meant.Rect);
        cover.SetActive(false);
        Tap(meant.Rect);
        // A tap outside the window hits nothing, so the button itself is pressed.
        Tap(meant.At(-500, 200, 80, 40).Rect);
        Assert.Equal(["Cover", "Meant", "Meant"], pressed);
        // The dot is at the button's last place, even though that is outside the window.
        Assert.Equal(Hand.PixelOf(meant), Hand.PixelOf(Hand.Find("DebugTapDot")));

        // Without a target nothing is pressed and nothing fails.
        Tap(null);
        Assert.Equal(3, pressed.Count);

        void Tap(RectTransform? target)
        {
            World.Advance(seconds: .1);
            tester.StartRoutine(tester.TryTap(target));
            World.Advance(seconds: .1);
        }
    }

    [Fact]
    public void EntriesAreCountedWhileItRests()
    {
        using var developer = new Developer();
        for (int i = 0; i < 2; i++)
            developer.Game.Enter(RealGame.SmallDungeon());
        // Entries are counted without the tester being started, and the same dungeon entered twice
        // makes one record with a count of 2.
        Assert.Equal(2, Assert.Single(Tester.automatedTestData.dungeonDataList).enteredCount);
    }
}
