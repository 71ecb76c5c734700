/*
 * Checks the markers above the dungeons: their pictures, texts and icons, which of them are
 * visible, and where a tap on one leads. A Traveller supplies the game, and each test sets up
 * wins, quests, invasions or an event before it opens the map. Later changes are raised as events
 * or made while the overview is open, and the markers have to follow. Marker finds only what is
 * shown, so null means that a dungeon has no marker at that moment.
 */
using Tests;
using static Game.Tests.Traveller;

namespace Game.Tests;

/// <summary>Tests what the markers above the dungeons show.</summary>
public sealed class MarkerTests
{
    /// <summary>
    /// Every dungeon is unlocked. For pins, none is completed. For badges, a dungeon is completed
    /// if its first follower is on the same island, so the last dungeon of an island stays open and
    /// keeps the island from being won.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATapOnAPinOrABadgeOpensItsOwnDungeonWhateverStandsInFront(bool isPin)
    {
        using var player = new Traveller();
        Shortcut.KnowTheMap(islands: 6);
        // No island is won completely, so there are no markers of invasions that could cover a badge.
        foreach (var dungeon in player.Dungeons)
            (dungeon.isUnlocked, dungeon.isCompleted) = (true, !isPin && dungeon.nextDungeons.FirstOrDefault()?.islandIndex == dungeon.islandIndex);
        player.Open();
        List<string> missed = [];
        foreach (var dungeon in player.Dungeons)
        {
            // Each marker is tapped in the lower part of the window, which shows the
            // map steeply from above, and in the upper part, where the view is flatter.
            foreach (float south in (float[])[-3, 3])
            {
                EventManager.PanMapCameraToPosition(Tile(dungeon.id).Transform.Position + At(0, 0, south), false);
                World.Advance(seconds: .7, frame: .1);
                Hand.Tap(Marker<DungeonMarker>(dungeon.id)!.head.Object);
                if (!player.Card.Object.ActiveSelf || player.Card.dungeonData != dungeon)
                    missed.Add($"{dungeon.id} opens {(player.Card.Object.ActiveSelf ? player.Card.dungeonData.id : "nothing")}");
                // An open card hides the other markers, so it has to be closed before the next
                // tap.
                if (player.Card.Object.ActiveSelf)
                    player.Card.closeButton.OnClick();
            }
        }
        Assert.True(missed.Count == 0, string.Join(", ", missed));
    }

    [Fact]
    public void MarkersTellWonOpenLockedAndQuestsApartAndMakeWayForACard()
    {
        using var player = new Traveller(won: 3);
        Quests(dungeon: 3, chapter: 2, next: 4);
        EventManager.OnGetActiveSideQuestSO += static () => new() { dungeonID = 1 };
        player.Open();
        DungeonIndicatorUI won = Marker<DungeonIndicatorUI>(1)!, quest = Marker<DungeonIndicatorUI>(3)!, next = Marker<DungeonIndicatorUI>(4)!;
        Assert.Equal([won.completedBg, quest.unlockedMainQuestBg, next.lockedMainQuestBg], [won.bg.Sprite, quest.bg.Sprite, next.bg.Sprite]);
        // A marker shows the chapter of its quest: 2 for the current one and 2 + 1 = 3 for the
        // next. The won dungeon has no text.
        Assert.Equal(["", "2", "3"], new[] { won, quest, next }.Select(marker => Hand.Read(marker.Object)));
        Assert.Equal((true, false, true), (won.sideQuestIcon.ActiveSelf, quest.sideQuestIcon.ActiveSelf, quest.mainImgShine.IsPlaying));
        Assert.Null(Marker<DungeonIndicatorUI>(5));

        // Dungeon 4 has a marker because of the next quest, but it is locked, so the tap must not
        // open a card.
        Tap(4);
        Assert.False(player.Card.Object.ActiveSelf);
        Tap(3);
        Assert.Equal([quest], Scenes.FindAll<DungeonMarker>().Where(marker => marker.onScreen.ActiveInHierarchy));
        // This calls the tile directly while the card is open. The click must not replace dungeon
        // 3 on the card.
        Tile(2).OnClick();
        Assert.Equal(3, player.Card.dungeonData.id);
        Press("CloseButton");

        // If the camera is far away, only the open dungeon has an arrow at the edge of the window.
        EventManager.PanMapCameraToPositionFromDungeonSO(player.Dungeons[45], false, false);
        World.Advance(seconds: .2);
        Assert.Equal([quest], Scenes.FindAll<DungeonMarker>());
        // Up.Y is -1 for an arrow that points straight down, so this allows a small tilt.
        Assert.True(quest.offScreenPointer.ActiveInHierarchy && quest.Get<Marker>()!.Pointer!.Up.Y < -.9f);
    }

    [Fact]
    public void AnInvasionMarkerFollowsEveryInvasionAndTheWorldTier()
    {
        using var player = new Traveller();
        player.Game.Conquer(islands: 1);
        // An open quest would lock the upper two tiers, as the end of this test shows.
        HeroTour.FinishQuests();
        player.Open(8, 0);
        var (marker, invasion) = (Marker<DungeonIndicatorInvasionUi>(8)!, player.Dungeons[8].InvasionModeData);
        void Shows(Sprite look, params Sprite[] pips) =>
            Assert.Equal([look, .. pips], [marker.invasionMapIndicatorImg.Sprite, .. marker.tierIndicators.Select(static pip => pip.Sprite)]);
        var (won, open, invaded) = (marker.tierIndicatorCompleted, marker.tierIndicatorUnlocked, marker.tierIndicatorInvaded);
        Shows(marker.mapIndicatorNormal, won, open, open);

        // The event names another dungeon, because this one is only invaded as its neighbour.
        invasion.Invade();
        EventManager.InvasionStarted(player.Dungeons[7]);
        Shows(marker.mapIndicatorInvaded, invaded, open, open);
        Assert.True(Tile(8).navigationMarkerInvasion.ShowsOffScreen);

        // The dungeon isn't won at the second tier yet, so the picture changes, while the first
        // pip still tells of the invasion at the first tier.
        EventManager.SetInvasionTier(2);
        World.Advance(seconds: 1);
        Shows(marker.mapIndicatorNotCompleted, invaded, open, open);
        Assert.False(Tile(8).navigationMarkerInvasion.ShowsOffScreen);

        // This dungeon is won at the second tier, invaded again, and then won at the first tier.
        Press("Overview");
        // The overview is open during these steps, so the marker has to catch up when the map
        // returns.
        player.Dungeons[8].DungeonCompleted();
        invasion.Invade();
        EventManager.SetInvasionTier(1);
        player.Dungeons[8].DungeonCompleted();
        Press("Zoom In");
        Shows(marker.mapIndicatorNormal, won, invaded, open);

        Quests(dungeon: 30, chapter: 12);
        // Quests only adds handlers and raises no event, so the marker is refreshed by hand. The
        // lock then hides the invasion at the second tier.
        marker.Refresh();
        Shows(marker.mapIndicatorNormal, won, marker.tierIndicatorLocked, marker.tierIndicatorLocked);
    }

    [Fact]
    public void AnArrowAtTheEdgeLeadsToItsInvasion()
    {
        using var player = new Traveller();
        player.Game.Conquer(islands: 1);
        player.Dungeons[2].InvasionModeData.Invade();
        player.Open(45, 0);
        // The view starts at dungeon 45, so the arrow has to move it. Unlike a tap on a marker
        // above its dungeon, this opens no card.
        Press("Show Invasion");
        Assert.Equal((2, false), (player.LooksAt, player.Card.Object.ActiveSelf));

        // A tap on a marker that is above its dungeon opens the dungeon's card.
        Hand.Tap(Marker<DungeonIndicatorInvasionUi>(2)!.head.Object);
        Assert.Equal(player.Dungeons[2], player.Card.dungeonData);
    }

    /// <summary>
    /// Moves the map until a marker lies over the expedition's arrow. Markers are round, so the arrow may still be visible beside one.
    /// </summary>
    [Theory, Trait("Speed", "Slow")]
    [InlineData(true)]
    [InlineData(false)]
    public void APinIsTappedInsteadOfAnArrowOnlyWhereItHidesIt(bool hides)
    {
        using var player = new Traveller();
        player.Game.Conquer(islands: 6);
        player.Dungeons.ForEach(static dungeon => dungeon.InvasionModeData.Invade());
        player.Open(0, 0);
        DungeonMarker? pin = null;
        Vector2 arrow = default;
        for (int place = 0; pin is null; place++)
        {
            // Tries 25 places around each dungeon, from -2 to 2 on both axes. Place 37, for
            // example, belongs to tile 37 / 25 = 1 and has the offsets 37 % 5 - 2 = 0 and 7 % 5 -
            // 2 = 0.
            EventManager.PanMapCameraToPosition(Tile(place / 25).Transform.Position + At(place % 5 - 2, 0, place / 5 % 5 - 2), false);
            World.Advance(seconds: .3, frame: .1);
            arrow = Hand.Reach("Expedition Arrow") ?? default;
            // Takes the markers whose head has the arrow's pixel within its rectangle and which
            // come later among their siblings, so that they are drawn over the arrow.
            var there = Scenes.FindAll<DungeonMarker>().FindAll(pin => pin.head.Object.ActiveInHierarchy
                && pin.head.Contains(new(PhoneFrame.ToCanvas(arrow), 0))
                && pin.Transform.SiblingIndex > Find<OfflineEarningsIndicator>().Transform.SiblingIndex);
            // Exactly one marker may lie there, or the tap could meet another one. Less than 14
            // pixels from its middle, the round head hides the arrow. More than 34 pixels away,
            // the pixel is in a corner that the circle leaves free.
            if (there is [var only] && Vector2.Distance(Hand.PixelOf(only.head.Object), arrow) is var far && (hides ? far < 14 : far > 34))
                pin = only;
        }
        Hand.Tap(arrow);
        World.Advance(seconds: 1, frame: .1);
        Assert.Equal((hides, !hides), (player.Card.Object.ActiveSelf, Find<OfflineEarningsMenu>().Object.ActiveSelf));
        if (hides)
            Assert.Equal(pin.dungeonData, player.Card.dungeonData);
    }

    [Fact]
    public void AnArrowAtTheEdgeLeadsToADungeonThatIsStillToWin()
    {
        using var player = new Traveller(won: 16);
        player.Open(0, 0);
        Press("Show Dungeon");
        Assert.Equal((16, false), (player.LooksAt, player.Card.Object.ActiveSelf));
    }

    [Theory]
    [InlineData(4)]
    [InlineData(18)]
    public void ArrowsThatPointTheSameWayAreFewAndCanAllBePressed(int invaded)
    {
        using var player = new Traveller();
        player.Game.Conquer(islands: 1);
        // Takes the last dungeons of the first island: 14 to 17 if 4 are invaded, and 0 to 17 if
        // 18 are.
        player.Dungeons[(18 - invaded)..18].ForEach(static dungeon => dungeon.InvasionModeData.Invade());
        player.Open(67, 0);
        var arrows = Scenes.FindAll<Button>().FindAll(static button => button.Name is "Show Invasion" or "Expedition Arrow");
        // Four invasions and the expedition make five arrows. With 18 invasions, there must still
        // be no more than that.
        Assert.Equal(5, arrows.Count);
        Assert.All(arrows, static arrow => Assert.Equal(Hand.PixelOf(arrow.Object), Hand.Reach(arrow.Object)));
    }

    [Fact]
    public void AnEventMarksWhereItCounts()
    {
        using var player = new Traveller();
        player.Game.Conquer(islands: 1);
        var (goblins, humans) = (player.Dungeons[20], player.Dungeons[18]);
        player.Dungeons[0].InvasionModeData.Invade();
        (bool, bool, bool) Marked(DungeonData_SO dungeon) =>
            (EventTargets.Marks(dungeon), EventTargets.Concerns(dungeon), EventTargets.MarksIsland(dungeon.islandIndex));
        Assert.Equal((false, false, false), Marked(goblins));

        CommunityEvent(2, island: 1);
        Assert.Equal([(true, true, true), (false, false, false)], [Marked(goblins), Marked(player.Dungeons[0])]);
        CommunityEvent(4, island: 0);
        // Both dungeons are on the event's island, but only dungeon 0 is invaded. So dungeon 1 is
        // concerned without being marked.
        Assert.Equal([(true, true, true), (false, true, true)], [Marked(player.Dungeons[0]), Marked(player.Dungeons[1])]);
        CommunityEvent(5, people: EnemyRacialType.Troll);
        // This event counts for a people instead of an island. Dungeon 18 isn't marked, but its
        // island is, because dungeon 20 lies there too.
        Assert.Equal([(true, true, true), (false, false, true)], [Marked(goblins), Marked(humans)]);
        CommunityEvent(6, people: EnemyRacialType.Troll);
        Assert.Equal((false, false, false), Marked(goblins));

        CommunityEvent(4, island: 0);
        player.Open(0, 0);
        Assert.Equal([0], Scenes.FindAll<DungeonIndicatorInvasionUi>().Where(marker => marker.communityEventIcon.ActiveSelf)
            .Select(marker => marker.dungeonData!.id));
    }
}
