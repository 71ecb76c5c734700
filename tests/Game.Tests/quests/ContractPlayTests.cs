/*
 * Plays the real game through its screens and checks that contracts are fulfilled on the way. Each
 * test starts a game, accepts contracts of chosen kinds and then acts like a player: he fights,
 * shops, enhances, combines or claims rewards. Progress is read from StillOpen or from the
 * contracts themselves. The contracts must be accepted before the action, since they count what
 * happens from then on.
 */
using Tests;
using static Game.ContractKind;
using static Game.Tests.Shopper;

namespace Game.Tests;

/// <summary>The player fulfils contracts by playing. The contracts are random, as in the game.</summary>
public sealed class ContractPlayTests
{
    /// <summary>
    /// Offers contracts of these kinds and marks them as active without a press of a button.
    /// Callers rely on the order: the contract at index 0 belongs to the first kind.
    /// </summary>
    static List<Contract_Data_Base> Accept(params int[] kinds)
    {
        var contracts = ContractTests.Offer(kinds);
        contracts.ForEach(static contract => contract.isActive = true);
        return contracts;
    }

    /// <summary>
    /// The query runs anew whenever it is read, so it shows the present state. It also lists the
    /// bonus contract, which no test asks for by itself.
    /// </summary>
    static IEnumerable<int> StillOpen => EventManager.GetActiveContracts().Where(static one => !one.isCompleted).Select(static one => one.id);

    [Theory]
    [InlineData("Quest Summary")]
    [InlineData("Quest Menu")]
    public void TheDungeonInAContractFollowsTheLanguageWhileItIsShown(string screen)
    {
        using var game = RealGame.InCamp();
        var contract = (Contract_FinishDungeon_Data)Accept(NamedDungeon)[0];
        // The camp was built before the contract was accepted, so its panel has to read the
        // contracts again.
        Scenes.Find<QuestPanel>()!.Init();
        if (screen == "Quest Menu")
            Hand.Press("Quests");
        // The language changes while the text is on the screen. The expected names are looked up
        // afterwards, so they are in the new language as well.
        Locales.Selected = Texts.Of("tr");
        string place = Localizer.GetLocalizedString(LocalizationTable.Dungeons, contract.dungeonLocationRequiredToFinish);
        string name = Localizer.GetLocalizedString(LocalizationTable.Dungeons, contract.dungeonNameRequiredToFinish);
        // The summary in the camp only has room for the place.
        Assert.Contains(screen == "Quest Menu" ? $"“{place} - {name}”" : $"“{place}”", Hand.Read(screen));
    }

    [Fact]
    public void AQuestsRewardFulfilsTheContractBelowIt()
    {
        // Quests of other dungeons are removed, so that the win below leads to the quest whose
        // reward is claimed.
        using var game = RealGame.InCamp(prepare: static () => QuestBook.Instance.line.RemoveAll(quest => quest.dungeonId != 0));
        // The contract is random, so it is set to a single Common hero, which the reward of the
        // quest can fulfil.
        var contract = (Contract_CollectHero_Data)Accept(NewHero)[0];
        (contract.rarity, contract.amountToCollect) = (Rarity.Common, 1);
        Shortcut.Win(game.State.allDungeons[0]);
        HeroTour.Walk("Quests", "Main Quest/Foot/Claim");
        SeeReveal();
        HeroTour.Walk("Contracts");
        World.Advance(1);
        // A completed contract can't be given back, so this button must have gone without the menu
        // being opened again.
        Assert.Null(Hand.TryFind("Give back"));
        Hand.Press(Scenes.Find<QuestMenuPanel>()!.panels.Find(row => row.contract == contract)!.claimButton);
        Assert.True(contract.isClaimed);
    }

    /// <summary>
    /// The tab "Contracts" must scroll to the first contract, even if it is already selected because some contracts are in view.
    /// </summary>
    [Fact]
    public void TheirTabLeadsToTheirBeginningEachTime()
    {
        using var game = RealGame.InCamp();
        HeroTour.Walk("Quests", "Tabs/Contracts");
        World.Advance(1);
        var page = Scenes.Find<QuestMenuPanel>()!.scrollRect.Content;
        float beginning = page.AnchoredPosition.Y;
        Hand.Wheel("Contracts Section", 1);
        World.Advance(1);
        // The page must have moved by at least 50, but not up to its very top. The contracts are
        // then partly in view and their tab is still selected, which is the case under test.
        Assert.InRange(page.AnchoredPosition.Y, 1, beginning - 50);
        HeroTour.Walk("Tabs/Contracts");
        World.Advance(1);
        Assert.Equal(beginning, page.AnchoredPosition.Y, 1f);
    }

    [Fact]
    public void RunsFulfilThoseOfTheDungeonsAndWithThemTheBonus()
    {
        using var game = RealGame.BeforeDungeon();
        Delver.HireVeterans();
        var contracts = Accept(KilledEnemy, NamedDungeon, NamedDungeonInTime, AnyDungeon, NamedBoss, OpenedChest, UsedUltimate, NewItem);
        // These runs take half a minute each, so the ultimate is ready once at most.
        contracts.OfType<Contract_UseUltimate_Data>().Single().ultimateAmountToUse = 2;
        var delver = new Delver(static () => World.Step(.05));
        // Stops as soon as nothing is open. Eight runs are the limit, so a contract that can't be
        // fulfilled makes the test fail instead of running on.
        for (int runs = 0; runs < 8 && StillOpen.Any(); runs++)
        {
            // The value from each open contract serves as the index of a dungeon, and the highest
            // is played first. If they give 0, 3 and 2, dungeon 3 is next. The appended 1 is the
            // lowest choice.
            int wanted = contracts.Where(static one => !one.isCompleted).Select(static one => one.ShouldShowGoToMapButton()).Append(1).Max();
            Delver.MatchStrength(game.State.allDungeons[wanted]);
            delver.Enter(game.State.allDungeons[wanted]);
            var run = game.Run;
            List<SceneObject> toTap =
            [
                .. Scenes.FindAll<InGameUltimateUI>().Select(static card => card.UltimateButton),
                .. Scenes.FindAll<ChestInGame>().Select(static chest => chest.Object),
            ];
            delver.Until(() =>
            {
                // Things may be destroyed during the run, and others may be out of reach. The
                // first are left out by the comparison with null, the second by OfType, which
                // drops empty positions.
                foreach (var pixel in toTap.Where(static thing => thing != null).Select(Hand.Reach).OfType<Vector2>())
                    Hand.Tap(pixel);
                World.Advance(.4, frame: .05);
                return run.dungeonCompleted;
            }, "the run is decided");
            delver.GoHome();
        }
        Assert.Empty(StillOpen);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void TheStoreFulfilsThoseOfChestsHeroesAndItems()
    {
        using var game = RealGame.InCamp();
        var items = (Contract_CollectItem_Data)Accept(NewItem, StoreChest, NewHero)[0];
        Earn(gold: 1000);
        Open(StoreOpenState.Gear);
        Press(Store.storeItemsUi.instantiateds[0].buyButton);
        SeeReveal();
        // The bought item counts at once, but the contract wants more than one and so stays open
        // to the end of this test.
        Assert.Equal(1, items.currentItemAmount);
        Open(StoreOpenState.Heroes);
        WatchVideo(game, Store.storeHeroesUi.instantiatedList[0].freeButton.Get<Button>());
        // The free hero has fulfilled NewHero. The bonus stays open as long as other contracts do.
        Assert.Equal([Bonus, NewItem, StoreChest], StillOpen);
        Open(StoreOpenState.GearChest);
        WatchVideo(game, Chest("Wooden Chest").adButton);
        Assert.Equal([Bonus, NewItem], StillOpen);
    }

    [Fact]
    public void EnhancingAndCombiningFulfilTheirs()
    {
        using var game = RealGame.InCamp();
        var contracts = Accept(EnhancedItem, CombinedItem);
        HeroTour.FinishQuests();
        Earn(gold: 1_000_000);
        HeroTour.Walk([.. HeroTour.Ways["WornItem"]]);
        // Keeping the button pressed enhances again and again, so one long press is enough for the
        // whole contract.
        Hand.Hold(Hand.Reach("Enhance")!.Value, seconds: 8);
        Assert.True(contracts[0].isCompleted);

        // This is the shortest way back to the camp.
        Scenes.Load("MainScene");
        game.WaitForCamp();
        // Gives the forge a stock of equal items, enough to combine them in several rounds.
        for (int i = 0; i < 60; i++)
            HeroTour.Find(CharacterClass.Mage, ItemType.Weapon, Rarity.Common);
        ForgeTour.Walk("Forge");
        // The forge is already open, so the first step of the way is left out. Auto-fill picks the
        // other items, and the loop ends early once the contract is fulfilled.
        for (int combines = 0; combines < 12 && !contracts[1].isCompleted; combines++)
            ForgeTour.Walk([.. ForgeTour.Base(Rarity.Common)[1..], "Auto-fill", "Craft Button", "Skip", "Continue"]);
        // Both accepted contracts are done, yet the bonus is still open: two are not enough for
        // it.
        Assert.Equal([Bonus], StillOpen);
        Assert.Empty(game.Errors);
    }
}
