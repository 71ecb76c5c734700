using Tests;

namespace Game.Tests;

// Which dungeon he plays, and what he does in it.
partial class Player
{
    /// <summary>Seconds between two looks at a fight.</summary>
    const double Glance = .5;

    /// <summary>Beaten, he comes back when his rating has grown by so much, or after so many other runs.</summary>
    const double GrowthForAnotherTry = 1.06;
    const int RunsForAnotherTry = 2;

    /// <summary>Where he was beaten last, with which rating, and after how many runs.</summary>
    readonly Dictionary<(int dungeon, int tier), (double rating, int runs)> _defeats = [];
    (int dungeon, int tier) _entered;
    double _rating;
    int _runs, _tier = 1;
    bool _hasLost, _hasMetInvaders, _isStoryOver;

    /// <summary>What the markers of the map stand for.</summary>
    static List<DungeonData_SO> Marked => Scenes.FindAll<MapTile>().ConvertAll(static tile => tile.dungeonData).FindAll(static one => one.isUnlocked);

    void EnterDungeon()
    {
        _rating = Number(Home.partyRatingText);
        _isStoryOver = Home.Stage.isCompleted;
        if (!_isStoryOver && DaresTo(Home.Stage) && !WantsExpeditionStep && _hasMetInvaders)
            Press(Home, "PLAY");
        else
            Press(Home.mapButton);
        AwaitMap();
        if (_isStoryOver)
            ChooseTier();
        if (Scenes.Find<ChapterInfoPanel>() is null && !(WantsExpeditionStep && TryChooseExpeditionStep()))
            OpenCard(ChooseDungeon());
        Enter();
    }

    bool DaresTo(DungeonData_SO dungeon) => DaresTo((dungeon.id, _tier));

    bool DaresTo((int dungeon, int tier) where) => !_defeats.TryGetValue(where, out var defeat)
        || _rating >= defeat.rating * GrowthForAnotherTry || _runs >= defeat.runs + RunsForAnotherTry
        // At the very beginning there is little to be had anywhere else.
        || _runs < 12;

    /// <summary>Invaders once in a visit, then onwards. Where he can't go on: invaders, contracts, and the best loot that he can get.</summary>
    DungeonData_SO ChooseDungeon()
    {
        var open = Marked;
        bool IsWon(DungeonData_SO dungeon) => _tier == 1 ? dungeon.isCompleted : dungeon.InvasionModeData.highestCompletedTier >= _tier;
        var invaded = open.FindLast(dungeon => dungeon.InvasionModeData.IsInvadedInCurrentTier && DaresTo(dungeon));
        var next = open.Find(dungeon => !IsWon(dungeon));
        bool isFirstRun = !_hasMetInvaders;
        _hasMetInvaders = true;
        return (isFirstRun ? invaded : null) ?? (next is not null && DaresTo(next) ? next : null) ?? invaded
            ?? open.Find(dungeon => IsWon(dungeon) && _contracted.Remove(dungeon.id))
            ?? open.FindLast(dungeon => IsWon(dungeon) && DaresTo(dungeon) && !_defeats.ContainsKey((dungeon.id, _tier)))
            ?? open.FindLast(IsWon) ?? open[0];
    }

    void Enter()
    {
        var card = Shown<ChapterInfoPanel>();
        Pause(1);
        if (card.enterButton.Object.ActiveSelf)
        {
            Press(card.enterButton);
        }
        else
        {
            // The expedition's ticket is shown with the party.
            Press(card.partyButton, pause: 1);
            Press(Shown<MapHeroSelectPanel>().enterDungeonButtonUi.ticketButton);
        }
        (_entered, _hasLost) = ((card.dungeonData.id, _tier), false);
        _runs++;
    }

    /// <summary>Until the guide speaks or the run is over and left. False outside a dungeon.</summary>
    bool Fight()
    {
        if (Scenes.Find<DungeonClearMenu>() is { } result)
            return Leave(result);
        if (Scenes.Find<InGame_MainCanvas>() is null || Scenes.Find<InGameUltimateUI>() is null && Scenes.Find<HeroInGamePanel>() is null)
            return false;
        Chronicle.Doing = Chronicle.Dungeons;
        var ultimates = Scenes.FindAll<InGameUltimateUI>();
        List<Component> things = [.. Scenes.FindAll<ChestInGame>(), .. Scenes.FindAll<VaseBreak>(), .. Scenes.FindAll<HeroRescueCage>()];
        // Now and then he looks at everything anew.
        for (int glance = 0; glance < 10 && Novice.Shown is null; glance++)
        {
            var pixel = ultimates.Select(static ultimate => Reach(ultimate.OrNull()?.UltimateButton))
                .Concat(things.Where(IsWorthATap).Select(static thing => Reach(thing.Object))).FirstOrDefault(static pixel => pixel is not null);
            if (pixel is not null)
                Hand.Tap(pixel.Value);
            World.Advance(Glance, Frame);
        }
        return Clock.RealTime < SecondsOfAVisit + 600 ? true : throw new TimeoutException($"A run has no end.\n{Delver.Whereabouts()}");
    }

    static bool IsWorthATap(Component thing) =>
        thing.Exists() && thing is ChestInGame { isOpened: false } or VaseBreak { isBroken: false } or HeroRescueCage { isClickable: true };

    bool Leave(DungeonClearMenu result)
    {
        if (Reach(result.claimButton) is null)
            return TryPress(result.dungeonClearLootMenu.skipButton) || TryPress(result.campButton);
        _hasLost = result.bannerGraphic.Sprite == result.bannerImgs[1];
        if (_hasLost)
            _defeats[_entered] = (_rating, _runs);
        Pause(1.5);
        TryPress(result.claimButton);
        Pause(1.5);
        return true;
    }
}
