namespace Game.Tests;

public sealed class PauseMenuTests : IDisposable
{
    readonly RealGame _game = RealGame.InDungeon(dungeon: static () => RealGame.SmallDungeon(TileKind.Room));

    public PauseMenuTests()
    {
        _game.Truce();
        World.Advance(3.2);
    }

    static PauseMenu Menu => Scenes.Find<PauseMenu>(inactive: true)!;

    public void Dispose() => _game.Dispose();

    static void Pause() => Hand.Tap("Status Panel/Pause");

    [Fact]
    public void ItStopsTheRunUntilItIsResumedBegunAnewOrLeft()
    {
        Pause();
        Assert.Empty(LayoutCheck.Of(Menu.Object));
        Assert.Equal((0, "3s", Menu.enemyTextToCopy.Text), (Clock.Scale, Menu.elapsedTimeText!.PlainText, Menu.enemyText.Text));
        Hand.Tap("Settings");
        Hand.Tap("Fast");
        Assert.Empty(PostVolume.All);
        Hand.Tap("CloseButton");
        Assert.Equal(0, Clock.Scale);
        Hand.Tap("Resume");
        Assert.Equal(1, Clock.Scale);

        var first = _game.Run;
        Pause();
        Hand.Tap("Start over");
        _game.Until(() => first == null);
        World.Advance(3);
        Assert.Equal((1, GameState.InGameScene), (Clock.Scale, _game.State.gameState));

        int left = 0;
        EventManager.OnReturnToMainMenuFromPauseMenu += () => left++;
        Pause();
        Hand.Tap("Leave");
        _game.WaitForCamp();
        Assert.Equal((1, 1), (Clock.Scale, left));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void WhoeverFallsInTheFrameOfTheTapIsCounted()
    {
        string before = Menu.enemyTextToCopy.Text;
        Menu.Open();
        _game.Enemies[0].Die();
        World.Advance(.1);
        Assert.NotEqual(before, Menu.enemyText.Text);
        Assert.Equal(Menu.enemyTextToCopy.Text, Menu.enemyText.Text);
    }

    [Theory]
    [InlineData(Tutorial.Starting, Lesson.Place.ToTheSecondQuest - 1, false)]
    [InlineData(Tutorial.Starting, Lesson.Place.ToTheSecondQuest, true)]
    [InlineData(Tutorial.Invasion, 3, true)]
    public void TheFirstLessonsCantBeWalkedOutOf(int tutorial, int index, bool isFree)
    {
        EventManager.OnGetCurrentTutorialId += () => tutorial;
        EventManager.OnGetCurrentTutorialStep += () => new() { index = index };
        Pause();
        Assert.Equal((isFree, isFree), (Menu.returnToMenuButton.CanBeUsed, Menu.retryDungeon.CanBeUsed));
    }

    [Fact]
    public void AWonRunCantBeBegunAnewAndItsResultEndsThePause()
    {
        _game.Win();
        Menu.Open();
        Assert.Equal((true, false), (Menu.returnToMenuButton.CanBeUsed, Menu.retryDungeon.CanBeUsed));
        _game.WaitForResult();
        Assert.Equal((1, false), (Clock.Scale, Menu.Object.ActiveSelf));
    }

    [Fact]
    public void TheCardTellsTheKindOfRunAndItsTiers()
    {
        var card = Scenes.Find<PauseMenuLocationIndicator>(inactive: true)!;
        var dungeon = _game.State.allDungeons[5];
        var invasion = dungeon.InvasionModeData;
        EventManager.OnIsTierUnlocked += static tier => tier <= 2;
        (bool isQuest, bool isInMode, bool isInvaded, int highest, Sprite look, SceneObject icon)[] table =
        [
            (false, false, false, 0, card.stageBgNormal, card.normalIcon),
            (true, false, false, 0, card.stageBgMainQuest, card.mainQuestIcon),
            (false, true, false, 0, card.stageBgNotCompleted, card.normalIcon),
            (false, true, false, 1, card.stageBgMainQuest, card.normalIcon),
            (true, true, true, 2, card.stageBgInvasion, card.invasionIcon),
        ];
        foreach (var row in table)
        {
            EventManager.OnGetMainQuest += () => row.isQuest ? new(new() { dungeonId = dungeon.id, index = 4 }, new()) : null;
            (invasion.isInInvasionMode, invasion.isInvaded, invasion.highestCompletedTier, invasion.lastCompletedTier) =
                (row.isInMode, row.isInvaded, row.highest, 0);
            card.Show(dungeon);
            Assert.Equal((row.look, true, row.isQuest),
                (card.stageBg.Sprite, row.icon.ActiveSelf, card.dungeonName.tmpUi!.Text.EndsWith("Chapter IV")));
        }

        invasion.lastCompletedTier = 1;
        card.Show(dungeon);
        Assert.Equal([card.mapDetailsTierIndicatorCompleted, card.mapDetailsTierIndicatorInvaded, card.mapDetailsTierIndicatorLocked],
            card.tierIndicators.Select(static mark => mark.Get<Image>()!.Sprite));
        card.Show(OfflineEarningsManager.Instance.dungeons[0].dungeonSO);
        Assert.Equal((card.stageBgOfflineEarnings, false), (card.stageBg.Sprite, card.uiToCloseForOfflineEarnings[0].ActiveSelf));
    }
}
