using Tests;

namespace Game.Tests;

// The map: finding a dungeon, the expedition, the mines and the world tiers.
partial class Player
{
    /// <summary>Of the dungeons of tier 2 he wins so many before he has a look at tier 3.</summary>
    const int WinsBeforeTheLastTier = 62;

    /// <summary>Its id, by which he remembers a defeat.</summary>
    const int FirstExpeditionStep = 500;

    /// <summary>The rating that the next step of the expedition asked for when he last looked. None before he has seen its island.</summary>
    double? _expeditionRating;
    int _expeditionStep;

    bool WantsExpeditionStep => _rating >= _expeditionRating
        && (!_defeats.TryGetValue((_expeditionStep, _tier), out var defeat) || _rating >= defeat.rating * 1.15);

    static OfflineEarningsIndicator? ExpeditionMarker => Scenes.Find<OfflineEarningsIndicator>();

    /// <summary>Until the flight is over, and an island that rises has risen.</summary>
    void AwaitMap()
    {
        var map = Shown<MapPanel>();
        var back = map.GetAllInChildren<Button>(inactive: true).Find(static button => button.Name == "Leave Map")!;
        Pause(1);
        Await(() => Reach(back.Object) is not null || Reach(map.chapterInfoPanel.partyButton.Object) is not null);
        if (ExpeditionMarker is not null)
            _expeditionRating ??= 0;
    }

    /// <summary>Pushes the map until the dungeon lies in the middle, and taps it.</summary>
    static void OpenCard(DungeonData_SO dungeon)
    {
        var tile = Scenes.FindAll<MapTile>().Find(tile => tile.dungeonData == dungeon)!.GetInChildren<FingerSelectable>()!.Object;
        for (int push = 0; push < 80; push++)
        {
            var middle = Input.ScreenSize / 2;
            // Behind the camera is towards the player.
            var way = (middle - (Hand.Middle(tile) ?? middle with { Y = 1e4f })) / PhoneFrame.Scale;
            // At the map's edge it never gets there.
            if ((way.Length() < 150 || push > 5) && TryPress(tile) && Scenes.Find<ChapterInfoPanel>() is { } card)
            {
                if (card.dungeonData == dungeon)
                    return;
                Close();
            }
            way = way.Length() < 20 ? new(30, 40) : way * Math.Min(1, 220 / way.Length());
            var grip = Enumerable.Range(0, 9).Select(place => middle + new Vector2(place % 3 - 1, place / 3 - 1) * 60 * PhoneFrame.Scale)
                .FirstOrDefault(static pixel => !Pointer.IsInterfaceAt(pixel), middle);
            Hand.Drag(grip, way with { Y = -way.Y }, seconds: .1);
            Await(static () => Novice.Shown is null && Scenes.Find<Popup_Base>() is null);
            Pause(.2);
        }
        List<SceneObject> over = [];
        Pointer.HitAll(Hand.Middle(tile) ?? default, over);
        throw new Stumble($"{dungeon.Name} can't be tapped at {Hand.Middle(tile)}, under {over.FirstOrDefault()?.Path ?? "nothing"}");
    }

    // ------------------------------------------------------------ the expedition

    OfflineEarningsMenu OpenExpedition()
    {
        var marker = ExpeditionMarker!;
        Await(() => marker.GetAllInChildren<Button>().Exists(static sign => sign.Name != "Expedition Gold" && TryPress(sign.Object)));
        var menu = Shown<OfflineEarningsMenu>();
        var next = NextStep(menu);
        _expeditionRating = next is null ? double.MaxValue : Number(next.ratingText);
        _expeditionStep = FirstExpeditionStep + menu.GetAllInChildren<OfflineEarningsDungeonPanel>().IndexOf(next!);
        return menu;
    }

    static OfflineEarningsDungeonPanel? NextStep(OfflineEarningsMenu menu) =>
        menu.GetAllInChildren<OfflineEarningsDungeonPanel>().Find(static step => step.milestoneObj.ActiveSelf);

    bool TryChooseExpeditionStep()
    {
        var menu = OpenExpedition();
        if (!WantsExpeditionStep)
        {
            Close();
            Pause(1);
            return false;
        }
        Press(NextStep(menu)!.button);
        // What the step after it asks for, he will have to look up.
        _expeditionRating = 0;
        return true;
    }

    void FillExpedition()
    {
        if (_expeditionRating is null)
            return;
        Press(Home.mapButton);
        AwaitMap();
        var menu = OpenExpedition();
        Press(Shown<OfflineEarningsStatusPanel>().detailsButton, pause: 1);
        var details = Shown<OfflineEarningsExpeditionDetailsPanel>();
        TryPress(details.claimBtn.Object);
        Fill(details.heroUis);
        Press(menu, "Close Details");
    }

    /// <summary>With the commonest of those who have nothing to do: rare heroes bring more when they retire.</summary>
    void Fill(IEnumerable<WorkSlotUi> slots)
    {
        foreach (var slot in slots.Where(static slot => slot.plusIcon.Object.ActiveSelf && IsLit(slot.button)))
        {
            if (_idleHeroes == 0 || Reach(slot.button.Object) is null)
                return;
            Press(slot.button);
            if (ReadRoster().Where(static card => card.IsIdle).MinBy(static card => card.Hero.characterRarity) is { } idle)
                Assign(idle.Hero);
            else
                Close();
        }
    }

    // ------------------------------------------------------------ all islands

    static MapOverviewPanel OpenOverview()
    {
        Press(Shown<MapZoomPanel>().zoomOutButton, pause: 1.5);
        return Shown<MapOverviewPanel>();
    }

    void TendMines()
    {
        // The ranking opens with the first island that is won, as the mines do.
        if (IsLocked(Home.rankingButton))
            return;
        Press(Home.mapButton);
        AwaitMap();
        OpenOverview();
        foreach (var island in Scenes.FindAll<OverviewMapIslandIndicatorUi>())
        {
            TryPress(island.stoneIcon);
            if (_idleHeroes == 0 || Number(island.completedDungeonCountText) == 0 && _tier == 1)
                continue;
            Press(island.GetAllInChildren<Button>().Find(button => button.Object != island.stoneIcon)!, pause: 1);
            var panel = Shown<IslandInfoPanel>();
            Fill(panel.islandHeroSlotUis);
            Press(panel, "Back");
            Pause(1);
        }
    }

    /// <summary>After the story tier 2, and tier 3 once most of that is won. Beaten at the door of one, he grows in the one below.</summary>
    void ChooseTier()
    {
        int Wins(int tier) => Marked.Count(dungeon => dungeon.InvasionModeData.highestCompletedTier >= tier);
        int wanted = Wins(2) >= WinsBeforeTheLastTier ? 3 : 2;
        if (Wins(wanted) == 0 && !DaresTo((0, wanted)))
            wanted--;
        if (wanted == _tier)
            return;
        var overview = OpenOverview();
        Press(overview.GetInChildren<ChangeTierButton>()!);
        var picker = Shown<WorldTierPanel>();
        while (picker.containers.FindIndex(static page => page.toggle.IsOn) + 1 is var shown && shown != wanted)
            Press(shown < wanted ? picker.nextButton : picker.previousButton, pause: .8);
        if (!TryPress(picker.changeTierButton.Object))
            Close();
        _tier = wanted;
        Pause(1);
        Press(overview, "Leave Overview");
        AwaitMap();
    }
}
