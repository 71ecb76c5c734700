/*
 * Drives the map of a running game as a player would and checks what then stands in the scene.
 * Each test makes its own Traveller, which starts the game with the first dungeons won, and
 * disposes of it at the end. Quests, preferences and tile positions that matter for an opening are
 * set before Open. Press and Wheel also let game time pass, so the state can be read right after
 * them. Several tests go through many views in one game, so their steps build on each other and
 * can't be reordered.
 */
using Tests;
using static Game.Tests.Traveller;

namespace Game.Tests;

/// <summary>Tests the islands on the map with their dungeons, lines and clouds, and how the mouse moves the map.</summary>
public sealed class MapSceneTests
{
    static bool IsOverview => Find<MapOverviewPanel>().Object.ActiveSelf;

    [Fact]
    public void EveryDungeonHasALandmarkOfItsOwnOnItsIslandWithinReachOfTheCamera()
    {
        using var player = new Traveller();
        player.Open();
        Assert.Equal(player.Dungeons.Count, Islands.Stops.Select(stop => stop.landmark.Model).Distinct().Count());
        var ray = Find<MapCameraRaycast>();
        foreach (var dungeon in player.Dungeons)
        {
            EventManager.PanMapCameraToPositionFromDungeonSO(dungeon, false, false);
            // No frame passes in this loop, so the limits are applied by hand. If they moved the
            // target off the tile, the dungeon would be out of the camera's reach.
            player.Target.Constraint();
            Assert.Equal((Tile(dungeon.id).Transform.Position, dungeon.islandIndex), (player.Target.Transform.Position, ray.Look()));
            Assert.DoesNotContain(Islands.Stops.Skip(dungeon.id + 1),
                stop => Vector2.Distance(stop.landmark.Place, Islands.Stops[dungeon.id].landmark.Place) < 2.2f);
        }
        EventManager.ActivateMapIndicatorCamera(Tile(3).Transform, MapVirtualCameraType.OfflineEarnings);
        EventManager.DeactivateMapIndicatorCamera(default);
        player.Target.Constraint();
        Assert.Equal(At(15.8f, 0, -3.5f), player.Target.Transform.LocalPosition);
        Assert.Equal(EventManager.GetOfflineEarningsMapObjTransform().Position, player.Target.Transform.Position);

        // Cloud i waits for dungeon 17 + 11 i, for example cloud 3 for 17 + 33 = 50.
        Assert.Equal([(0, 17), (1, 28), (2, 39), (3, 50), (4, 61)], Scenes.FindAll<MapCloud>()
            .Select(cloud => (cloud.cloudId, cloud.dungeonSoRequiredToUnlock.id)));
        Assert.Empty(LayoutCheck.Of(player.Map.mapTopBanner.Object).Concat(LayoutCheck.Of(player.Map.overviewPanel.Object))
            .Concat(LayoutCheck.Of(player.Card.Object)));
    }

    [Fact]
    public void LinesLeadFromUnlockedDungeonsToTheNextAndStopShortOfBoth()
    {
        // The first two tiles are moved before the map opens, so that the line between them is 5
        // long and its ends are easy to calculate.
        using var player = new Traveller(won: 1);
        (Tile(0).Transform.Position, Tile(1).Transform.Position) = (default, At(4, 0, 3));
        player.Open();
        // If the second opening drew the lines again, Single in LineOf would fail on the extra
        // one.
        Press("Leave Map", 2);
        player.Open();

        static MapLine LineOf(int id) => Tile(id).GetAllInChildren<MapLine>().Single();
        // The direction is (4, 0, 3) / 5 = (.8, 0, .6). Each end stops .55 short of its tile,
        // which gives (.44, 0, .33) and (4 - .44, 0, 3 - .33) = (3.56, 0, 2.67), both raised by
        // .3.
        Assert.Equal(0, Vector3.Distance(At(.44f, .3f, .33f), LineOf(0).line.Points[0])
            + Vector3.Distance(At(3.56f, .3f, 2.67f), LineOf(0).line.Points[1]), .001f);
        // With one win, dungeon 1 is open but dungeon 2 is not. So the line from 0 has the
        // unlocked material, the line from 1 the locked one, and tile 2 draws none.
        Assert.Equal((Tile(0).unlockedLineMaterial, Tile(1).lockedLineMaterial), (LineOf(0).line.SharedMaterial, LineOf(1).line.SharedMaterial));
        Assert.Empty(Tile(2).instantiatedLineRenderers);
    }

    [Fact]
    public void CloudsPartOnce()
    {
        using var player = new Traveller(won: 18);
        Quests(dungeon: 20, chapter: 9);
        static IEnumerable<int> Clouds() => Scenes.FindAll<MapCloud>().Select(cloud => cloud.cloudId);
        player.Open();
        Assert.Equal([0, 1, 2, 3, 4], Clouds());
        // The parting is stored while the cloud is still in the scene, not after it has gone. The
        // view is on dungeon 18, although the quest leads to dungeon 20.
        Assert.Equal((1, 18), (Preferences.GetInt("cloudOpened:0"), player.LooksAt));
        World.Advance(seconds: 2);
        Assert.Equal([1, 2, 3, 4], Clouds());

        // The scene is loaded anew, so cloud 0 can stay away only because its parting was stored.
        // No time passes between the opening and the check, so the cloud may not even flash up.
        Scenes.Load(GameManager.MainScene);
        World.Advance(seconds: .5);
        EventManager.OpenMapPanel(-1, -1);
        Assert.Equal([1, 2, 3, 4], Clouds());
    }

    [Fact]
    public void InTheOverviewCloudsLieWhereTheyDoOnTheMap()
    {
        using var player = new Traveller(won: 3);
        player.Open();
        static List<Vector3> Clouds() => [.. Scenes.FindAll<CloudBank>()
            .SelectMany(bank => bank.GetAllInChildren<MeshRenderer>()).Select(cloud => cloud.Transform.Position)];
        var onMap = Clouds();
        Press("Overview", 2);
        Assert.True(IsOverview);
        // Assert.All passes on an empty list, so this makes sure that there are clouds to compare.
        Assert.NotEmpty(Clouds());
        Assert.All(Clouds(), cloud => Assert.Contains(onMap, other => Vector3.Distance(cloud, other) < .01f));
    }

    [Fact]
    public void TheRisingIslandShakesTheCameraAndThenLetsTheMapGo()
    {
        using var player = new Traveller(won: 7);
        // This must come after the constructor, which marks the map as known, and before Open.
        // Otherwise, the island would not rise.
        Preferences.Set("IsOfflineEarningsIslandUnlocked", 0);
        player.Open(3);
        Assert.Equal((Islands.Expedition, false), (player.Target.Transform.Position, player.Card.Object.ActiveSelf));
        Wheel(1);
        // While the island rises, a notch of the wheel doesn't move the target, and the way out is
        // not within reach.
        Assert.Equal((Islands.Expedition, null), (player.Target.Transform.Position, Hand.Reach("Leave Map")));
        Assert.NotEqual(0, player.Target.view.Noise!.amplitudeGain);

        player.Game.Until(() => player.Target.CanZoom, seconds: 6);
        Press("Leave Map", 2);
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void TheGroundStaysUnderThePointerAtEveryZoomAndADragSelectsNothing()
    {
        using var player = new Traveller(won: 10);
        player.Open(8, 0);
        // The zooms add up: none, then 9 notches in, then 20 notches out from there. Gaps of .35 s
        // keep the notches at the end of the range from switching to the overview.
        foreach (int notches in (int[])[0, 9, -20])
        {
            Wheel(notches, apart: .35);
            var ground = Tile(8).Transform.Position + At(0, MapTile.Depth, 0);
            Vector2 Seen() => Camera.Main!.WorldToScreen(ground).AsVector2();
            Vector2 from = Seen(), way = new Vector2(70, 110) * (notches == 9 ? -1 : 1);
            // The pointer covers the whole way by frame 20, holds still until frame 23 and is
            // released at the same pixel in frame 24. At frame 10, for example, it is halfway.
            for (int frame = 0; frame <= 24; frame++)
            {
                Input.Feed(from + way * Math.Min(1, frame / 20f), held: frame < 24);
                World.Step(1 / 60.0);
            }
            Assert.Equal(0, Vector2.Distance(from + way, Seen()), .5f);
            Assert.False(player.Card.Object.ActiveSelf);
        }
    }

    [Fact]
    public void TheWheelZoomsAndTwoQuickNotchesBeyondTheEndChangeTheView()
    {
        using var player = new Traveller(won: 3);
        player.Open(1, 0);
        var (target, start) = (player.Target, player.Target.Transform.Position);
        Wheel(1);
        Assert.Equal(0, Vector3.Distance(start + Camera.Main!.Transform.Forward * 2, target.Transform.Position), .001f);
        Wheel(-1);
        Wheel(3, at: Hand.PixelOf(player.Map.mapTopBanner.Object));
        Assert.Equal(0, Vector3.Distance(start, target.Transform.Position), .001f);

        Wheel(12);
        Assert.Equal(target.y_min, target.Transform.LocalPosition.Y, .001f);
        while (target.Transform.LocalPosition.Y < target.y_max - .001f)
            Wheel(-1);
        Wheel(-1);
        World.Advance(seconds: .3);
        // Slow notches beyond the end don't count together. They come .35 s apart, and the first
        // one .1 + .3 s after the notch before, so the map stays and the slider rests at its end.
        Wheel(-4, apart: .35);
        World.Advance(seconds: 1);
        Assert.Equal((false, 1), (IsOverview, MathF.Round(Find<MapZoomPanel>().slider.Value, 2)));

        Wheel(-2, apart: .25);
        World.Advance(seconds: .5);
        Assert.True(IsOverview);
        Assert.Null(Hand.TryFind("Currency Panel"));
        // After a change of view, the wheel must rest before it can change the view
        // again. Neither the camera's flight nor a single long frame counts as rest.
        Wheel(6);
        Input.Feed(OnTheMap, held: false, new(0, 1));
        // This one frame is as long as the gap that kept the notches apart above. The next notch
        // must still count as part of the same turn of the wheel.
        World.Step(.35);
        Wheel(1);
        World.Advance(seconds: 1);
        Assert.True(IsOverview);
        Wheel(2);
        World.Advance(seconds: 1);
        Assert.False(IsOverview);
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void TheSliderZooms()
    {
        using var player = new Traveller();
        player.Open();
        var zoom = Find<MapZoomPanel>();
        Hand.Drag(Hand.PixelOf(zoom.handle), new(0, 80));
        Assert.Equal(1, zoom.CamZoomNormalized, .01f);
        // The drag has left the zoom at 1, so the tap has to change it. The middle of the slider
        // stands for .5.
        Hand.Tap(zoom.slider.Object);
        Assert.Equal(.5f, zoom.CamZoomNormalized, .01f);
    }

    [Fact]
    public void InTheOverviewATapOnTheLandOpensItsIslandUnlessCloudsCoverIt()
    {
        using var player = new Traveller(won: 55);
        Shortcut.KnowTheMap(islands: 5);
        player.Open();
        Press("Overview", seconds: 1.6);
        var panel = player.Map.islandInfoPanel;
        Assert.All(Scenes.FindAll<OverviewMapIsland>(), island =>
        {
            var land = Islands.All[island.islandIndex];
            // A bare object gives the tap its place on the map: the island's middle, moved 40% of
            // the way towards the edge of the land. Land is flat, so its Y is used as Z here.
            Hand.Tap(new SceneObject("North") { Transform = { Position = land.Middle with { Z = float.Lerp(land.Middle.Z, land.Land.Low.Y, .4f) } } });
            World.Advance(seconds: 1);
            Assert.Equal(island.islandIndex < 5, panel.Object.ActiveSelf);
            if (!panel.Object.ActiveSelf)
                return;
            Assert.Equal(island.camLookAt, Find<MapSmall>().indicatorCamera.Follow);
            Press("Back", seconds: 1.6);
        });
    }

    [Fact]
    public void EveryWayBackLeavesTheMapWorking()
    {
        using var player = new Traveller(won: 7, party: [CharacterClass.Warrior]);
        player.Game.State.lastEnteredDungeonId = 4;
        player.Open();
        string[][] ways =
        [
            ["Continue", "CloseButton"], ["Continue", "Party", "CloseButton"], ["Continue", "Leave Map", "Map"],
            ["Continue", "Party", "Slots", "CloseButton", "CloseButton"],
            ["Overview", "Zoom In"], ["Overview", "Leave Overview"], ["Overview", "Continue"],
            ["Overview", "Open Island", "Back", "Zoom In"], ["Overview", "Open Island", "Go to the island"],
        ];
        // All ways run in the same game, so each one also starts from whatever the way before has
        // left behind.
        Assert.All(ways, way =>
        {
            foreach (string step in way)
            {
                if (step == "Slots")
                    Hand.Tap(Find<MapHeroSelectPanel>().heroSlotPanels[1].Object);
                else
                    Press(step, seconds: 1.6);
            }
            // A camera that a closed panel left switched on would turn up here beside the map's
            // own.
            Assert.Equal(["Map Camera"], Camera.All.Select(static camera => camera.Name));
            Assert.All(["Leave Map", "Overview", "Continue", "Settings Button"], static control => Assert.NotNull(Hand.Reach(control)));
            Assert.Equal("Lantern Vale", Hand.Read("Banner/Island"));
            Assert.True(Marker<DungeonIndicatorUI>(4)!.onScreen.ActiveInHierarchy);

            var before = player.Target.Transform.Position;
            Wheel(1);
            Hand.Drag(OnTheMap, new(30, 0), seconds: 1);
            // Zooming in lowers the target, and a drag to the right moves it to the left. So this
            // holds only if both the wheel and the pointer still work.
            Assert.True(player.Target.Transform.Position.X < before.X && player.Target.Transform.Position.Y < before.Y);
            World.Advance(seconds: .5);
            Tap(4);
            // Press needs the button within reach, so this also proves that the tap opened a card.
            // It clears the map for the next way.
            Press("CloseButton");
        });
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void TheMapOpensWhereThePlayerIsWanted()
    {
        using var player = new Traveller();
        Quests(dungeon: 6, chapter: 3);
        player.Open();
        Assert.Equal((0, false), (player.LooksAt, player.Map.continuePanel.ActiveSelf));

        player.Win(4);
        // Dungeons 0 to 3 are won, which opens 4. Dungeon 6 is opened as well, so the first and
        // the last open dungeon differ.
        player.Dungeons[6].UnlockDungeon();
        player.Dungeons[6].isBeforeDungeonUnlocked = true;
        // Without a wish (-1), the map shows the first open dungeon. A wish moves the view there,
        // and the card opens for the won dungeon 2 but not for the locked dungeon 9. Type 0 keeps
        // the card shut.
        foreach (var (asked, type, shown, hasCard) in new[] { (-1, -1, 4, false), (2, -1, 2, true), (9, -1, 9, false), (2, 0, 2, false) })
        {
            player.Open(asked, type);
            Assert.Equal((shown, hasCard), (player.LooksAt, player.Card.Object.ActiveSelf));
        }
        // The card names the last open dungeon, but its button leads to the first one.
        Assert.Equal(("Chapter III", StageBands.MainQuest), (Hand.Read("Continue Card/Names/Chapter"), player.Map.stageBg.Sprite));
        Press("Continue");
        Assert.Equal(4, player.Card.dungeonData.id);

        // If a delegate has several handlers, a call returns the result of the last one. So this
        // null takes the place of the quest set above.
        EventManager.OnGetMainQuest += static () => null;
        player.Game.State.lastEnteredDungeonId = OfflineEarningsManager.Instance.dungeons[0].dungeonSO.id;
        player.Open();
        Assert.Equal(Islands.Expedition, Find<MapController>().Focus);
        // The text beside the button can be pressed, too.
        for (int time = 0; time < 2; time++)
        {
            // The view is moved away first, or the check of the focus would hold even if the tap
            // did nothing. The second round shows that everything works again after the menu was
            // closed.
            EventManager.PanMapCameraToPosition(default, false);
            Hand.Tap(player.Map.biomeText.Object);
            World.Advance(seconds: 1);
            Assert.Equal((Islands.Expedition, false), (Find<MapController>().Focus, player.Card.Object.ActiveSelf));
            Press("Expedition Sign", seconds: 1);
            Assert.True(Find<OfflineEarningsMenu>().IsRunning);
            Press("CloseButton", seconds: 1);
        }
        Assert.Equal((StageBands.Expedition, Theme.OnDark), (player.Map.stageBg.Sprite, player.Map.chapterTextTMP.Colour));
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void TheBannerShowsTheIslandUnderTheCamera()
    {
        using var player = new Traveller();
        player.Game.Conquer(islands: 1);
        // Win skips the 18 completed dungeons of the first island and completes 18, 19 and 20,
        // hence 3/11 below.
        player.Win(21);
        var banner = player.Map.mapTopBanner;
        (string, string, bool) Shown() => (Hand.Read("Banner/Island"), banner.completedVsNotText.Text, banner.nextInvasionObj.ActiveSelf);
        player.Open(20, 0);
        EventManager.InvadeRandomDungeon(0, true);
        Assert.Equal(("Bramble Reach", "3/11", false), Shown());
        Press("Overview");
        Press("Zoom In");
        Assert.Equal(("Bramble Reach", "3/11", false), Shown());
        Press("Leave Map", 2);
        player.Open(20, -1);
        Assert.Equal(("Bramble Reach", "3/11", false), Shown());

        Press("CloseButton");
        EventManager.PanMapCameraToPositionFromDungeonSO(player.Dungeons[8], false, true);
        World.Advance(seconds: 1);
        // The invasion is random, so the number is read from the game. One invaded dungeon, for
        // example, gives 17/18.
        int invaded = EventManager.GetNumberOfInvadedDungeonsInTierOnIsland(0);
        Assert.Equal(("Lantern Vale", $"{18 - invaded}/18", true), Shown());
        Assert.Equal(($"{invaded}", banner.invadedCountBgRed), (banner.invadedCountText.Text, banner.invadedCountBg.Sprite));
        Assert.StartsWith("Next invasion in 11h", Hand.Read("Banner/Next Invasion"));

        Assert.False(banner.tierShine.IsPlaying);
        Press("Overview");
        // The tier changes while the overview is open, so the shine has to start on the way back
        // to the map.
        EventManager.SetInvasionTier(2);
        Press("Zoom In");
        Assert.Equal((true, "Tier II"), (banner.tierShine.IsPlaying, Hand.Read("Banner/Tier")));
    }

    [Fact]
    public void TheOverviewShowsTheNextStageUntilInvasionsBegin()
    {
        using var player = new Traveller(won: 2);
        Quests(dungeon: 2, chapter: 2);
        // The map opens away from the quest, so that Continue has to move the view to dungeon 2.
        player.Open(12, 0);
        Press("Overview");
        var islands = Scenes.FindAll<OverviewMapIsland>();
        // The query runs anew at each comparison and so shows the lines as they are then. If both
        // lines of an island were active, it would report the solid one.
        IEnumerable<string> Lines() =>
            islands.Select(island => island.normalLine.ActiveSelf ? "solid" : island.dashedLine.ActiveSelf ? "dashed" : "").Take(3);
        Assert.Equal(["dashed", "", ""], Lines());
        Assert.Equal("Lantern Vale 2 / 18", Hand.Read(Assert.Single(Scenes.FindAll<OverviewMapIslandIndicatorUi>()).Object));
        Assert.Equal(("Chapter II", null), (Hand.Read("Overview Panel/Stage/Names/Chapter"), Hand.TryFind("Change Tier")));
        Press("Continue");
        Assert.Equal(2, player.LooksAt);

        player.Win(18);
        EventManager.IncreaseDarizavareAmount(0, 1);
        Press("Overview");
        var home = Scenes.FindAll<OverviewMapIslandIndicatorUi>().Single(marker => marker.islandIndex == 0);
        Assert.Equal(["solid", "dashed", ""], Lines());
        Assert.Equal((true, false, null), (home.invadedIcon.ActiveSelf, home.stoneIcon.ActiveSelf, Hand.TryFind("Overview Panel/Stage")));
        // Together with the 1 from above this makes 7, which the claim has to pay out in full.
        EventManager.IncreaseDarizavareAmount(0, 6);
        EventManager.InvasionStarted(player.Dungeons[0]);
        Press("Claim Darizavare");
        Assert.Equal((7, false), (EventManager.GetCurrency(CurrencyType.Darizavare).amount, home.stoneIcon.ActiveSelf));

        Press("Change Tier");
        Assert.True(player.Map.overviewPanel.worldTierPanel.IsRunning);
        Press("CloseButton");
        home.GetInChildren<Button>()!.Clicked.Raise();
        Assert.Equal(0, EventManager.GetCurrentFocusedIslandIndex());
        Assert.Empty(player.Game.Errors);
    }
}
