using Tests;
using static Game.Tests.Traveller;

namespace Game.Tests;

/// <summary>Tests the expedition's island and screens in the real game, by tapping.</summary>
public sealed class ExpeditionScreenTests : IDisposable
{
    const string Revealed = "IsOfflineEarningsIslandUnlocked";

    readonly RealGame _game = RealGame.InCamp();

    static OfflineEarningsManager Expedition => OfflineEarningsManager.Instance;

    static OfflineEarningsExpeditionDetailsPanel Details => Scenes.Find<OfflineEarningsExpeditionDetailsPanel>()!;

    static bool CanMoveMap => !Scenes.Find<MapCameraConstraints>()!.disableMovement;

    static double Gold => Shortcut.Money(CurrencyType.Gold);

    public void Dispose()
    {
        _game.Dispose();
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void TheIslandRisesOnceWhenTheMapOpensAfterItsDungeonIsWon()
    {
        List<CameraShakeOptions> shakes = [];
        EventManager.OnShakeCamera += shakes.Add;
        var island = Scenes.Find<OfflineEarningsIsland_MapObj>(inactive: true)!;
        var land = island.GetInChildren<MeshRenderer>(inactive: true)!.Transform;
        Press("Map", seconds: 2);
        _game.State.allDungeons[island.requiredDungeonIdToUnlock].DungeonCompleted();
        Press("Leave Map", seconds: 2);
        Assert.False(Preferences.Has(Revealed));

        Press("Map", seconds: 0);
        _game.Until(() => island.isUnlocked);
        World.Step(1 / 60.0);
        Assert.True(land.Position.Y < -4);
        World.Advance(seconds: 2);
        Assert.Equal((false, null, new Vector3(15.8f, 0, -3.5f)), (CanMoveMap, Hand.Reach("Leave Map"), Scenes.Find<MapController>()!.Focus));
        Assert.Equal((.25f, 6.2f), (Assert.Single(shakes).amplitude, shakes[0].duration));

        _game.Until(() => Hand.Reach("Expedition Sign") is not null, seconds: 4);
        Assert.Equal((true, 0, "Idle"), (CanMoveMap, land.Position.Y, Hand.Read("Expedition Sign")));
        Press("Leave Map", seconds: 2);
        Press("Map", seconds: 0);
        _game.Until(() => land.Object.ActiveInHierarchy);
        World.Advance(seconds: .5);
        Assert.Equal(0, land.Position.Y);
        World.Advance(seconds: 2);
        Assert.Equal((1, 1, 1), (shakes.Count, Preferences.GetInt(Revealed), Preferences.GetInt("OfflineEarningsIndicatorOpenedBefore")));
    }

    [Fact]
    public void TheLadderShowsEachStepAndLeadsToItsCardAndBack()
    {
        OpenMap(stepsWon: 4);
        Press("Expedition Tile");
        var menu = Scenes.Find<OfflineEarningsMenu>()!;
        var rows = menu.GetAllInChildren<OfflineEarningsDungeonPanel>();
        Assert.Equal(["Completed", "Completed", "Completed", "Completed", "Stage 5", "Locked"],
            rows.Take(6).Select(row => row.headerText.tmpUi!.PlainText));
        Assert.Equal((10, -1026, -456), (rows.Count, menu.lineRendererBg.Points[1].Y, menu.lineRendererProgress.Points[1].Y));
        Assert.Equal([9], rows.Index().Where(row => row.Item.buttonImg.Sprite == row.Item.buttonSprite_HardLocked).Select(row => row.Index));
        Assert.Equal((false, false), (rows[5].button.Interactable, CanMoveMap));
        World.Advance(seconds: 1);
        Assert.Equal([1, 0], Enumerable.Range(503, 2).Select(id => Preferences.GetInt("OfflineEarningsDungeonUnlockIndicatorTweenPlayed" + id)));
        Assert.Empty(LayoutCheck.Of(menu.Object));

        // This card is only within reach because the list has scrolled to it.
        Press("Stage 5/Card");
        Assert.Same(Expedition.Dungeons[4].dungeonSO, Scenes.Find<ChapterInfoPanel>()!.dungeonData);
        Scenes.Find<OfflineEarningsTile>()!.OnClick();
        World.Advance(seconds: 1);
        Assert.False(menu.Object.ActiveSelf);

        Press("CloseButton");
        Press("Expedition Sign");
        Press("Expedition Menu/Header/CloseButton");
        Assert.Equal((true, false, 10),
            (CanMoveMap, menu.Object.ActiveSelf, menu.GetAllInChildren<OfflineEarningsDungeonPanel>(inactive: true).Count));
    }

    [Theory]
    [InlineData("Overview")]
    [InlineData("Leave Map")]
    public void AHastyTapOnTheWayToTheLadderLeavesTheMapWorking(string control)
    {
        OpenMap(stepsWon: 1);
        var place = Hand.Reach(control)!.Value;
        Press("Expedition Sign", seconds: .1);
        Hand.Tap(place);
        World.Advance(seconds: 2, frame: .05);
        Press("Expedition Menu/Header/CloseButton");
        Assert.Equal((true, false), (CanMoveMap, Scenes.Find<MapController>()!.indicatorCamera.Object.ActiveSelf));
        Assert.NotNull(Hand.Reach("Leave Map"));
    }

    [Fact]
    public void AHeroIsSentOffFromASlotAndItsGoldIsClaimed()
    {
        OpenMap(stepsWon: 1);
        Press("Expedition Sign");
        Press("Details");
        Assert.Equal(["Empty Slot", "Locked Stage 4", "Locked Stage 8"], Details.heroUis.Select(Words));
        Assert.Equal((null, null, null), (Hand.Reach("Hero Slot 1"), Hand.Reach("Claim"), Hand.Reach("ExpeditionDouble")));

        _game.SendFirstHeroTo("Hero Slot 0");
        World.Advance(seconds: 30, frame: .1);
        Assert.Matches(@"^\w+ Lv1 \+5(\.\d)?%$", Words(Details.heroUis[0]));
        Assert.Equal((false, true), (CanMoveMap, MarkerLayer.AreShown));

        double before = Gold, waiting = Expedition.GetAccumulatedGold();
        Press("Claim", seconds: 0);
        Assert.InRange(Gold - before, Math.Max(1, waiting), waiting + 1);
        Assert.Equal("0", Details.totalAccumulatedGoldText.PlainText);

        Press("Close Details");
        Assert.Null(Scenes.Find<OfflineEarningsExpeditionDetailsPanel>());
        Assert.Matches(@"^\ds$", Hand.Read("Status/Time"));
    }

    [Fact]
    public void AVideoDoublesTheClaimUntilItsLimitIsReached()
    {
        OpenMap(stepsWon: 1);
        Press("Expedition Sign");
        Press("Details");
        for (int watched = 0; watched < 3; watched++)
        {
            double before = Gold;
            Expedition.ExpeditionData.accumulatedGold = 500;
            _game.Until(() => Hand.Reach("ExpeditionDouble") is not null);
            Press("ExpeditionDouble", seconds: 5);
            Assert.Equal(before + 1000, Gold);
        }
        Expedition.ExpeditionData.accumulatedGold = 500;
        World.Advance(seconds: 5);
        Assert.Equal((false, true), (Details.doubleRewardBtn.CanBeUsed, Details.claimBtn.CanBeUsed));
    }

    [Fact]
    public void TheMarkerOffersTheGoldAfterAMinute()
    {
        OpenMap(stepsWon: 1);
        Expedition.ExpeditionData.accumulatedSeconds = 58;
        Expedition.AddCharacterToOfflineEarnings(_game.State.allCharacters[0], 0);
        Assert.Equal(("58s", null), (Hand.Read("Expedition Sign"), Hand.TryFind("Expedition Gold")));
        World.Advance(seconds: 3.1);

        double before = Gold;
        Press("Expedition Gold", seconds: 0);
        Assert.Equal((true, null, "0s"), (Gold > before, Hand.TryFind("Expedition Gold"), Hand.Read("Expedition Sign")));
    }

    static string Words(WorkSlotUi slot) => slot.infoText.tmpUi!.PlainText.ReplaceLineEndings(" ");

    void OpenMap(int stepsWon)
    {
        Preferences.Set(Revealed, 1);
        foreach (var step in Expedition.Dungeons.Take(stepsWon))
            step.dungeonSO.DungeonCompleted();
        Press("Map", seconds: 2);
        EventManager.PanMapCameraToPositionFromDungeonSO(Expedition.Dungeons[0].dungeonSO, closeUp: false, lerp: false);
        World.Advance(seconds: 1);
    }
}
