/*
 * Checks the screen that follows a run: who stands on it, its words, the experience and gold it
 * reports, and the buttons that lead away. Most tests play a run to its end with game.Lose or
 * game.Win and wait for the result, while others open the screen directly through EventManager.
 * The rewards are booked when the run ends, and the screen only counts them up afterwards. The
 * tests therefore compare what was paid with what is shown, also when the player skips, hides or
 * closes the screen.
 */
using static Game.CharacterClass;

namespace Game.Tests;

public sealed class ResultTests
{
    /// <summary>
    /// Searched anew on each use and also among hidden objects, because the menu is read before it
    /// opens, too. The result is only valid while a dungeon is loaded.
    /// </summary>
    static DungeonClearMenu Menu => Scenes.Find<DungeonClearMenu>(inactive: true)!;

    /// <summary>
    /// The extra 1.3 seconds let the screen finish opening, so that its texts and buttons can be
    /// used.
    /// </summary>
    static void LoseAndLook(RealGame game)
    {
        game.Lose();
        game.WaitForResult();
        World.Advance(1.3);
    }

    /// <summary>
    /// NA is an empty slot. With a gap in the middle, the cards move together, but the stands keep
    /// the gap. A single hero takes the middle place in both, even if he was chosen for the last
    /// slot.
    /// </summary>
    [Theory]
    [InlineData(new[] { Warrior, NA, Mage }, new[] { Warrior, Mage, NA }, new[] { Warrior, NA, Mage })]
    [InlineData(new[] { NA, NA, Rogue }, new[] { NA, Rogue, NA }, new[] { NA, Rogue, NA })]
    public void CardsCloseRanksAndStandsKeepTheirSlots(CharacterClass[] party, CharacterClass[] cards, CharacterClass[] stands)
    {
        using var game = RealGame.InDungeon(party);
        // A hidden card counts as an empty slot, and its hero isn't read.
        Assert.Equal(cards, Scenes.Find<InGameHeroesMenu>()!.heroInGamePanels.Select(static card =>
            card.Object.ActiveSelf ? card.Hero!.characterClass : NA));
        LoseAndLook(game);
        Assert.Equal(stands, Menu.stage.characterSpawnPositions.Select(static spot =>
            spot.Object.GetInChildren<PlayableCharacter_InHeroDetailsPanel>()?.characterSO.characterClass ?? NA));
        // The panels follow the stands, not the cards: a panel is hidden exactly where no hero
        // stands, and names the class of the hero elsewhere.
        Assert.All(Menu.heroPanels.Zip(stands), static pair =>
            Assert.True(pair.Second == NA ? !pair.First.Object.ActiveSelf : Hand.Read(pair.First.Object).Contains($"{pair.Second}")));
        Assert.Contains("Failed", Hand.Texts());
        Assert.Null(Scenes.Find<InGameHeroesMenu>());
        // There is no loot, so the button doesn't offer to claim any.
        Assert.Equal("Continue", Hand.Read("Claim loot"));

        Hand.Tap("Summary");
        var summary = Scenes.Find<DungeonSummaryUi>()!;
        // Everyone fell, so the number of rows and the number of lost heroes both equal the size
        // of the party.
        Assert.Equal(party.Count(static hero => hero != NA), summary.damageTakenUis.Count(static row => row.Object.ActiveSelf));
        Assert.Equal(($"{party.Count(static hero => hero != NA)}", false), (summary.heroesLostText.Text, summary.tapDamageObj.ActiveSelf));
        Hand.Tap("Claim loot");
        Hand.Tap("Base Camp");
        game.Until(() => game.State.gameState == GameState.InMainScene);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void AStandComesWithItsHeroAndNothingPointsIntoTheFightAnyMore()
    {
        using var game = RealGame.InDungeon([Warrior, Mage, Rogue]);
        EventManager.OpenEndGameUi(isCompleted: true, isInvaded: false);
        // Looks at every single frame, starting before the first step, because a stand without its
        // hero or a leftover marker might be visible for just one frame.
        for (int frame = 0; frame < 60; frame++)
        {
            // Stones without an animated hero are the failure. A place that has neither is fine
            // while the stage is still filling.
            Assert.All(Menu.stage.characterSpawnPositions, static spot => Assert.True(
                spot.Object.GetInChildren<AnimatorController>() is not null || !spot.Children.Any(static part => part.Object.Name == "Stones")));
            Assert.Null(Scenes.Find<MarkerLayer>());
            World.Step(1 / 60.0);
        }
        Assert.All(Menu.stage.characterSpawnPositions, static spot => Assert.Contains(spot.Children, static part => part.Object.Name == "Stones"));
    }

    [Theory]
    [InlineData(true, "Driven out!")]
    [InlineData(false, "The invaders remain")]
    public void AnInvasionHasItsOwnWordsAndTheFirstLessonsLeadHome(bool isWon, string words)
    {
        using var game = RealGame.InDungeon();
        var invasion = game.State.currentDungeon_SO!.InvasionModeData;
        (invasion.isInvaded, invasion.highestCompletedTier) = (true, 1);
        // These events return a value, and with several handlers the value of the last one counts.
        // Adding a handler is therefore enough to override the game's own answer.
        EventManager.OnGetCurrentTutorialId += static () => Tutorial.Starting;
        // The result also chooses the lesson: a victory is at the second quest, a defeat one step
        // before it.
        EventManager.OnGetCurrentTutorialStep += () => new() { index = Lesson.Place.ToTheSecondQuest - (isWon ? 0 : 1) };
        EventManager.OpenEndGameUi(isWon, isInvaded: true);
        World.Advance(1.3);
        Assert.Equal(["Invasion", words], Hand.Texts().Take(2));
        Assert.Same(Menu.mapDetailsTierIndicatorInvaded, Menu.tierIndicator.Sprite);

        // Kept in a variable, because after the taps the game may hold another run. Only at the
        // later lesson does "Again" destroy this one.
        var run = game.Run;
        Hand.Tap("Claim loot");
        Hand.Tap("Again");
        World.Advance(1);
        Assert.Equal(isWon, run.IsDestroyed);
    }

    [Fact]
    public void ExperienceIsPaidOnceHoweverThePlayerLooksAtIt()
    {
        using var game = RealGame.InDungeon([Warrior, Mage, Rogue]);
        var party = game.State.selectedCharacterGroup.ConvertAll(static hero =>
            Fight.Wear(Fight.Wear(hero!, Affix.Experience, 10), Affix.ExperienceOfEnemies, 2));
        (game.State.currentDungeon_SO!.dungeonDifficulty, game.State.currentDungeon_SO.id) = (16, 5);
        // Fixed answers replace the real counts and bonuses, so that the experience comes out the
        // same whatever the dungeon contains.
        EventManager.OnGetSpawnedEnemyCount += static () => 60;
        EventManager.OnGetKilledEnemyAmount += static () => 30;
        EventManager.OnGetRetireUpgradeValue += static (id, _) => id == 12 ? 10 : 0;
        EventManager.OnGetCommunityEventRewardBonusAmount += static id => id == 1 ? .2f : 0;
        // Keeps a list per hero instead of a sum, so that a second payment would be seen.
        var paid = party.ToDictionary(static hero => hero, static _ => new List<float>());
        EventManager.OnAddXp += (hero, amount) => paid[hero].Add(amount);
        game.Lose();
        // The heroes earn 587.4 experience, which is rounded up to a multiple of 4. The first two levels need 100 and 282.
        Assert.All(paid.Values, static payments => Assert.Equal([588f], payments));
        // 588 - 100 - 282 leaves 206, which is two new levels for each of the three heroes, six in
        // total.
        Assert.Equal((3, 6), (Menu.LevelUpsCompletedCount, Menu.TotalLevelsGained));
        game.WaitForResult();
        World.Advance(1.3);
        var panels = Menu.heroPanels;
        // The levels are already paid, but the panels still start from the old one, as they only
        // replay the gain.
        Assert.All(panels, static panel => Assert.Contains("Lv 1", Hand.Read(panel.rarityCalssLevelText.Object)));

        // The first panel counts to the end, the second one is skipped at once, and the third one is hidden after a few steps.
        panels[1].SkipXp();
        game.Until(() => panels[2].xpText.Text == "+20 XP");
        // Hiding a panel stops its counting, so it has to jump to the final amount instead of
        // staying at 20.
        panels[2].Object.SetActive(false);
        panels[2].Object.SetActive(true);
        Assert.Equal(["+20 XP", "+588 XP", "+588 XP"], panels.Select(static panel => panel.xpText.Text));
        World.Advance(3.5);
        // Coming back from the summary must neither start the counting again nor pay anything.
        for (int looks = 0; looks < 2; looks++)
        {
            Hand.Tap("Summary");
            Hand.Tap("Back");
            World.Advance(.3);
        }
        Assert.All(panels, panel =>
        {
            Assert.Equal("+588 XP", panel.xpText.Text);
            Assert.Contains("Lv 3", Hand.Read(panel.rarityCalssLevelText.Object));
            // Of the 588, 206 are left after two levels, and the third one needs 519, so the
            // slider stands at about .397.
            Assert.Equal(206 / 519f, panel.slider.Value, .001f);
        });
        Hand.Tap("Claim loot");
        Assert.All(paid.Values, static payments => Assert.Single(payments));
        // The party's rating already includes the new levels, so calculating the stats again doesn't change it.
        double rating = game.State.GetPartyRating();
        party.ForEach(EventManager.CalculateCharacterStats);
        Assert.Equal(game.State.GetPartyRating(), rating);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ClosingTheWindowWhileExperienceIsCountedLosesNone()
    {
        using var folder = new SaveFolder();
        // The inner game is closed while the panel still shows the old level. The folder outlives
        // both games, so the next one loads what was saved at that moment.
        using (var game = RealGame.InDungeon(folder: folder))
        {
            game.Win();
            game.WaitForResult();
            World.Advance(1.3);
            Assert.Contains("Cleared!", Hand.Texts());
            Assert.Contains("Lv 1", Hand.Read(Menu.heroPanels[1].rarityCalssLevelText.Object));
        }
        using var next = RealGame.BeforeDungeon(folder: folder);
        Assert.InRange(next.State.allCharacters[0].levelData.currentLevel, 2, 3);
    }

    [Fact]
    public void AVideoMultipliesTheGoldOfARunThatIsWorthIt()
    {
        using var game = RealGame.InDungeon();
        LoseAndLook(game);
        // The offer needs a video that is ready to be shown.
        game.Until(EventManager.IsRewardedAdReady);
        Hand.Tap("Claim loot");
        var offer = Menu.endGameGoldMultiplierButton;
        // Sets the offer up anew for every try, so each one rolls the dice again, and counts how
        // often the button appears. A null means that the run brought no gold.
        int Offers(double? gold, int tries = 1) => Enumerable.Range(0, tries).Count(_ =>
        {
            offer.Init(gold is { } amount ? new() { amount = amount } : null);
            return offer.button.ActiveSelf;
        });
        // The ranges lie around 60 percent for an offer and 20 percent for a tripling, with room
        // for chance.
        Assert.InRange(Offers(50, tries: 500), 260, 340);
        Assert.InRange(Enumerable.Range(0, 1000).Count(_ => offer.DecideMultiplier() == 3), 160, 240);
        game.Remote("EndGameGoldMultiplierAppearChance", "100");
        // With the chance at 100 percent, only the amount decides: 49 is too little, and 50 is
        // enough in all 200 tries.
        Assert.Equal([0, 0, 200], [Offers(null), Offers(49), Offers(50, tries: 200)]);

        // The multiplier is random, so the offer is repeated until it triples.
        do
            Offers(1000);
        while (offer.multiplierHeaderText.Text != "x3");
        double before = EventManager.GetCurrency(CurrencyType.Gold).amount;
        Hand.Tap(offer.watchAdButton);
        game.Until(() => !offer.watchAdButton.ActiveSelf);
        // The run's own 1000 aren't part of the offer's payment. Tripling them adds the missing
        // 2000, while the label shows the total of 3000.
        Assert.Equal(before + 2000, EventManager.GetCurrency(CurrencyType.Gold).amount);
        Assert.Equal("<sprite=0>" + Writing.Short(3000), offer.goldAmountAfterAdText.Text);
        Assert.Equal(("9 left today", 1), (Hand.Read(offer.adRemainingText.Object), offer.adLimiter.CurrentWatchCount));

        // During the first tutorials, no video is offered, because they continue in the camp.
        EventManager.OnGetCurrentTutorialStep += static () => new() { index = Lesson.Place.ToTheSecondQuest - 1 };
        Assert.Equal(0, Offers(1000));
        Assert.Empty(game.Errors);
    }
}
