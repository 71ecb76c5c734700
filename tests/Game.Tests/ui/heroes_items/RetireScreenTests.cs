/*
 * Checks how heroes are retired for medals and how those medals buy Legacy upgrades. The first
 * three tests go through the retire screens, with and without a video, and compare money, items
 * and work places before and after. The last two open the upgrade tree, where Node finds the node
 * of an upgrade and the overlay shows its price or the reason why it can't be bought.
 */
using static Game.Tests.HeroCamp;
using static Tests.Shortcut;

namespace Game.Tests;

public sealed class RetireScreenTests
{
    static RetireUpgradesPanel Tree => Screens.retireUpgradesPanel;

    /// <summary>
    /// Single fails if an upgrade has no node in the tree or more than one.
    /// </summary>
    static RetireUpgradeUi Node(int id) => Tree.retireUpgradeUis.Single(node => node.upgradeID == id);

    [Fact]
    public void ARetiredHeroLeavesItsItemsAndMedalsAndTheFarewellEndsInTheCamp()
    {
        using var camp = new HeroCamp();
        var hero = Join(Hire(CharacterClass.Rogue, Rarity.Epic, 30), 0);
        var dagger = hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!;
        // The payout is worked out before the hero retires, because it depends on him.
        double payout = MyTools.Instance.CalculateRetireCurrencyAmountToGive(hero);
        List<CurrencyType> flown = [];
        EventManager.OnPlayClaimCurrencyParticle += (_, currency) => flown.Add(currency);
        Open("Retire");
        Tap("Column/Retire", "Not yet");
        Assert.Contains(hero, State.allCharacters);

        var saves = Saves();
        Tap("Column/Retire", "Confirm");
        // Confirm has already retired him, so this second call must not pay again: the medals
        // still equal one payout.
        Screens.retireHeroPanel.RetireHero(withAds: false);
        Assert.Equal((payout, null, null), (Money(CurrencyType.Medal), Party[0], dagger.Wearer()));
        Assert.Equal([Starter], State.allCharacters);
        Assert.Contains(dagger, MyTools.Instance.GetItemsFromInventoryWithFilter());
        Assert.Contains(SaveType.SaveAll, saves);
        // The screen can't be closed while the farewell is running.
        Assert.Null(Hand.Reach("CloseButton"));

        World.Advance(seconds: 1.5);
        Assert.NotEqual(0, Scenes.Find<QuestRewardParticle>()!.rewardBursts[(int)CurrencyType.Medal].Get<ParticleSystem>()!.Count);
        World.Advance(seconds: 1.5);
        Assert.Equal([CurrencyType.Medal], flown);
        // When the next hero retires, the screen must be complete again.
        Hire(CharacterClass.Mage);
        Open("Retire");
        Tap("Column/Retire");
    }

    [Fact]
    public void AVideoAddsAFifthAndWorkersLeaveTheirPlaces()
    {
        using var camp = new HeroCamp();
        var (miner, traveller) = (Hire(CharacterClass.Mage, Rarity.Rare, 20), Hire(CharacterClass.Rogue));
        EventManager.AssignCharacterToIslandMine(miner.characterId, 0, 1);
        OfflineEarningsManager.Instance.AddCharacterToOfflineEarnings(traveller, 0);
        double payout = MyTools.Instance.CalculateRetireCurrencyAmountToGive(miner);
        Action watched = null!;
        // The handler is replaced and not added to, so a video ends only when the test calls
        // watched.
        EventManager.OnShowRewardedAd = (reward, _) => watched = reward;
        Open("Roster");
        Tap(CardOf(miner));
        Tap("Tabs/Training", "Row/Retire", "Retire with a video", "Watch and retire", "Not yet");
        // The window was closed with "Not yet" while the video was running, so its end must not
        // retire the hero.
        watched();
        Assert.Contains(miner, State.allCharacters);

        // This is the second of three videos, which is why one is left when the next hero is about
        // to retire.
        Tap("Retire with a video", "Watch and retire");
        watched();
        World.Advance(seconds: 3);
        // The video adds a fifth, so a payout of 100 would become 120. Six decimals are compared
        // because of rounding.
        Assert.Equal(payout * 1.2, Money(CurrencyType.Medal), 6);
        Assert.Equal([-1, -1, -1], EventManager.GetIslandMineAssignedCharacterIds(0));
        Assert.Equal([Starter, traveller], Screens.heroSelectPanel.Characters);

        Tap(CardOf(traveller));
        Tap("Tabs/Training", "Row/Retire", "Retire with a video");
        // Both videos count towards the limit, although their button had disappeared when they ended.
        Assert.EndsWith("1/3", Hand.Read("Watch and retire/Left"));
        Tap("Not yet", "Column/Retire", "Confirm");
        World.Advance(seconds: 3);
        Assert.True(OfflineEarningsManager.Instance.AreHeroSlotsEmpty());
        Tap("CloseButton", "CloseButton", "Heroes");
    }

    [Fact]
    public void WhoHasBoughtNoAdvertsReadsNothingOfVideos()
    {
        using var camp = new HeroCamp();
        Join(Hire(CharacterClass.Rogue), 0);
        // The button with the bonus stays, and only its words change.
        State.isNoAdsBought = true;
        Open("Retire");
        Assert.StartsWith("Retire +", Hand.Read("Retire with a video"));
        Tap("Retire with a video");
        Assert.StartsWith("Retire", Hand.Read("Watch and retire"));
    }

    [Fact]
    public void BuyingAnUpgradeLightsItsLinesAtOnceAndRaisesStatsWhenTheTreeCloses()
    {
        using var camp = new HeroCamp();
        // The money covers one level and leaves 2, too little for the next, so the buy button must
        // go dark after one purchase.
        SetMoney(CurrencyType.Medal, EventManager.GetRetireUpgradeCost(RetireBonus.FighterDamage, -1) + 2);
        double damage = Starter.GetStatValue(StatType.Damage);
        Open("LegacyUpgrade");
        // Both lists are sorted, so this proves that each upgrade has exactly one node, whatever
        // their order.
        Assert.Equal(GameConstants.Instance.retireUpgrades.Select(static one => one.ID)
            .Order(), Tree.retireUpgradeUis.Select(static node => node.upgradeID).Order());
        int Lit() => Tree.GetAllInChildren<Polyline>().Count(static line => line.Colour == Colour.FromHtml("#A6884B"));
        Assert.Equal((0, true), (Lit(), Tree.upgradeAvailableObj.ActiveSelf));

        var saves = Saves();
        // No node is tapped first, so the tree must open with FighterDamage already chosen.
        Tap("Window/Buy");
        Assert.Equal([SaveType.SaveCurrencies, SaveType.SaveRetire], saves);
        Assert.Equal((2, 1, "1"), (Money(CurrencyType.Medal), Lit(), Node(RetireBonus.FighterDamage).levelText.Text));
        Assert.Equal((false, false), (Tree.buffOverlayPanel.buyButton.Interactable, Tree.upgradeAvailableObj.ActiveSelf));
        // The level is bought and saved, but the hero's stats wait until the tree is closed.
        Assert.Equal(damage, Starter.GetStatValue(StatType.Damage));
        Tap("CloseButton", "CloseButton");
        Assert.Equal(damage + EventManager.GetRetireUpgradeValue(RetireBonus.FighterDamage, 1), Starter.GetStatValue(StatType.Damage));
    }

    [Fact]
    public void AnUpgradeThatIsNotForSaleSaysWhy()
    {
        using var camp = new HeroCamp();
        // There are medals enough for any price here, so the reason shown must be another one.
        SetMoney(CurrencyType.Medal, 1e9);
        EventManager.OnGetMainQuest += static () => new(new() { index = 11 }, new());
        // These three dungeons are the 3 in "Clear 3/10 dungeons in tier II".
        State.allDungeons.Take(3).ToList().ForEach(static dungeon => dungeon.InvasionModeData.highestCompletedTier = 2);
        EventManager.GetRetireUpgrade(RetireBonus.MovementSpeed)!.level = 20;
        EventManager.OpenRetireUpgradesPanel();
        World.Advance(seconds: .1);
        var overlay = Tree.buffOverlayPanel;
        foreach (var (id, onLock, why) in ((int, string, string)[])
        [
            (RetireBonus.DodgeChance, "Chapter 12", "Reach chapter XII"),
            (RetireBonus.ForgeDiscount, "Tier II ×10", "Clear 3/10 dungeons in tier II"),
            (RetireBonus.MovementSpeed, "", "Maxed out"),
        ])
        {
            Node(id).OnClick();
            Assert.Equal((onLock, why, false), (Hand.Read(Node(id).lockImg), Hand.Read(overlay.lockedText), Shows(overlay.buyButton)));
            // A locked upgrade still explains its next level, while a maxed one has none to
            // explain.
            Assert.Equal(onLock != "", Shows(overlay.NextLevelExplanationText));
        }
    }
}
