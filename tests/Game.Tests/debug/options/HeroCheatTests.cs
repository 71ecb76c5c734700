using static Game.Tests.Developer;

namespace Game.Tests;

/// <summary>
/// Checks the actions that create, train and equip heroes and hand out items and money. Nearly
/// every test starts a `Developer`, notes a value such as the wallet or the number of item stacks,
/// runs actions by name and compares the new state with the noted one. Some go on into a dungeon,
/// to show that the result also holds in a fight. `Worn` and `Newest` read the live party and
/// inventory at each access, so they reflect whatever the last action did.
/// </summary>
public class HeroCheatTests
{
    /// <summary>
    /// `OfType` drops the empty slots, whose item is null, so the count is that of items and not of
    /// slots.
    /// </summary>
    static List<Item> Worn => [.. Party.SelectMany(static hero => hero.equippedItems.slotsAndItems).Select(static slot => slot.item).OfType<Item>()];

    /// <summary>
    /// Relies on new items being appended as the last stack, and throws if the inventory is empty.
    /// </summary>
    static Item Newest => PlayerInventory.Items.Stacks[^1].Item;

    /// <summary>
    /// One roll is read against two separate tables: at level 10, a roll of 32.9 gives a Common
    /// hero but a Rare item. At level 9 even the lowest roll, 0, stays Common.
    /// </summary>
    [Theory]
    [InlineData(9, 0, Rarity.Common, Rarity.Common)]
    [InlineData(10, 32.9f, Rarity.Common, Rarity.Rare)]
    [InlineData(25, 20, Rarity.Rare, Rarity.Rare)]
    [InlineData(50, 25, Rarity.Epic, Rarity.Epic)]
    [InlineData(60, 49, Rarity.Legendary, Rarity.Legendary)]
    [InlineData(77, 50, Rarity.Common, Rarity.Common)]
    [InlineData(83, 19, Rarity.Legendary, Rarity.Mythic)]
    [InlineData(100, 100, Rarity.Common, Rarity.Common)]
    public void TheFirstThresholdAboveTheRollWins(int level, float roll, Rarity hero, Rarity item) =>
        Assert.Equal((hero, item), (new TestTeam(level).HeroRarity(roll), new TestTeam(level).ItemRarity(roll)));

    [Theory]
    [InlineData(0, Rarity.Common, Rarity.Common, 0, 1, 0)]
    [InlineData(100, Rarity.Legendary, Rarity.Mythic, 145, 105, 20)]
    public void ATeamIsDressedTrainedAndFitForAFight(int level, Rarity heroes, Rarity items, int stage, int upgrade, int forged)
    {
        using var developer = new Developer();
        // `CreateTeam` reads this level, so it has to be set first.
        Options.CreateTeam_ItemLvl = level;
        developer.Do("CreateTeam");
        Assert.Equal([CharacterClass.Warrior, CharacterClass.Rogue, CharacterClass.Mage], Party.Select(static hero => hero.characterClass));
        Assert.All(Party, hero =>
        {
            Assert.Equal((heroes, stage), (hero.characterRarity, hero.stageCharacterCreatedAt));
            // At level 0 the heroes stay at level 1 with training 1; above that, training goes
            // right up to each hero's cap.
            Assert.Equal(level > 0, hero.levelData.currentLevel > 1);
            Assert.Equal(level > 0 ? Training.Cap(hero) : 1, Training.Level(hero));
            Assert.Contains(hero.skillDatas, static skill => skill.skillLevel > 0);
        });
        // The count matters because `Assert.All` below would also pass on an empty list.
        Assert.Equal(20, Worn.Count);
        Assert.All(Worn, item =>
            Assert.Equal((items, upgrade, forged), (item.Rarity(), item.Get<int>("Upgrade"), item.Get<int>("ForgeLevelUpgradeLevel"))));
        developer.Game.Enter(RealGame.SmallDungeon());
        // Nothing wins the fight for the team: it must clear the dungeon by its own strength
        // within 90 seconds.
        developer.Game.Until(() => developer.Game.Run.dungeonCompleted, seconds: 90);
        Assert.Empty(developer.Game.Errors);
    }

    [Fact]
    public void HeroesGetLevelsSkillsCompanyAndMoney()
    {
        using var developer = new Developer();
        var hero = Party.Single();
        developer.Do("AddOneLevelToSelectedCharacters");
        Assert.Equal(2, hero.levelData.currentLevel);
        developer.Do("UnlockAndAssignAllSkills");
        Assert.All(hero.skillDatas, static skill => Assert.Equal(1, skill.skillLevel));
        // Skills are unlocked even without enough points, so the balance drops below zero.
        Assert.True(hero.skillPoints < 0);
        // Four different skills are expected with the ultimate last. A skill assigned twice would
        // be dropped by `Distinct` and make the list too short.
        Assert.Equal([false, false, false, true], hero.selectedSkills.Distinct().Select(static skill => skill!.isUltimate));
        developer.Do("MakeSelectedCharactersMaxLevel");
        Assert.Equal(hero.levelData.maxLevel, hero.levelData.currentLevel);

        developer.Do("AddAHero");
        Assert.True(State.allCharacters is [_, { characterClass: CharacterClass.Warrior, characterRarity: Rarity.Epic, stats.Count: > 0 }]);

        var before = Wallet();
        developer.Do("GetGold", "GetGem", "GetGem", "GetMedal", "GetMedal", "GetMedal", "GetDarizavare");
        // The list follows the order of the enum. The actions run once, twice, three times and
        // once, so a mix-up between gems and medals would show as 2e7 against 3e7.
        Assert.Equal([1e11, 2e7, 3e7, 1e7], Wallet().Zip(before, static (now, then) => now - then));

        double power = hero.GetHeroPower();
        developer.Do("MaxRetireUpgrades");
        Assert.Equal(Assets.All<RetireUpgrade_SO>().Sum(static upgrade => upgrade.maxLevel),
            Scenes.Find<RetireManager>()!.retireUpgrades.Sum(static upgrade => upgrade.level));
        Assert.True(hero.GetHeroPower() > power);

        static double[] Wallet() => [.. Enum.GetValues<CurrencyType>().Select(static currency => EventManager.GetCurrency(currency).amount)];
    }

    [Fact]
    public void ItemsAreGivenRaisedAndRepaired()
    {
        using var developer = new Developer();
        int owned = PlayerInventory.Items.Stacks.Count;
        developer.Do("AddAllItems");
        Assert.Equal(owned + ItemDatabase.Definitions.Count(), PlayerInventory.Items.Stacks.Count);

        double rating = State.GetPartyRating();
        // Run twice to show that a second run doesn't push items beyond 200 and 20.
        developer.Do("MakeAllEquippedItemsMaxLevel", "MakeAllEquippedItemsMaxLevel");
        Assert.All(Worn, static item => Assert.Equal((200, 20), (item.Get<int>("Upgrade"), item.Get<int>("ForgeLevelUpgradeLevel"))));
        Assert.True(State.GetPartyRating() > rating);

        Options.MythicAffixId = 111;
        developer.Do("AddMythicItemWithSelectedBonusStatId");
        Assert.Equal((Rarity.Mythic, 111), (Newest.Rarity(), ItemBonusStats.Of(Newest).statids[3]));

        developer.Do("CreateCorruptedHelmOnNewSaveAndAutoRepair");
        // The action logs numbered steps. The numbers of the second must differ from the first,
        // and those of the fourth must equal the first again, which proves the repair.
        var steps = developer.Said.FindAll(static line => line.StartsWith("[NewSaveCorruptTest] "));
        Assert.Contains("3) Detected corruption -> BaseDefence", steps[2]);
        Assert.NotEqual(Numbers(steps[0]), Numbers(steps[1]));
        Assert.Equal(Numbers(steps[0]), Numbers(steps[3]));

        // Cuts off the step's label so that only the values are compared; a line without
        // `BaseDef=` throws.
        static string Numbers(string line) => line[line.IndexOf("BaseDef=")..];
    }

    [Fact]
    public void AHundredItemsDropOnlyInADungeon()
    {
        using var developer = new Developer();
        int owned = PlayerInventory.Items.Stacks.Count;
        (Options.ItemDropRateMultiplierEnabled, Options.ItemDropRateMultiplier) = (true, 100);
        // Run in the camp first, where it must give nothing: the final count is 100 higher, not
        // 200.
        developer.Do("Drop100ItemsInDungeon");
        developer.Game.Enter(RealGame.SmallDungeon());
        developer.Game.Truce();
        developer.Do("Drop100ItemsInDungeon");
        World.Advance(seconds: 3);
        Assert.Equal(owned + 100, PlayerInventory.Items.Stacks.Count);
        Assert.Empty(developer.Game.Errors);
    }
}
