/*
 * Checks what a hero has after each way of being initialised: won in play, bought, inspected,
 * loaded from a save or created for a new game. The tests create a hero, raise the matching event
 * or call the initialiser, and then compare its stats, its levels, what it wears and what the
 * player owns. Wearing and owning are checked separately, because some ways fill the slots without
 * adding anything to the inventory. Guild provides the services behind the events and is disposed
 * after each test.
 */
namespace Game.Tests;

public sealed class HeroInitialisationTests : IDisposable
{
    readonly Guild _guild = new();

    public void Dispose() => _guild.Dispose();

    static Character_Data NewHero(CharacterClass characterClass = CharacterClass.Mage, Rarity rarity = Rarity.Legendary) =>
        new CharacterCreator().CreateCharacterForPurchase(characterClass, rarity, -1, 0, null);

    static List<Item> Owned => [.. PlayerInventory.Items.Stacks.Select(stack => stack.Item)];

    /// <summary>
    /// Lists the definition ids in the order of the slots, with null for an empty one. In the
    /// expectations below the first and the last place are the two hands and the fourth is the
    /// cape.
    /// </summary>
    static uint?[] Worn(Character_Data hero) => [.. hero.equippedItems.slotsAndItems.Select(slot => slot.item?.Definition.id)];

    [Fact]
    public void AHeroWonInPlayBringsWhatItsClassStartsWith()
    {
        var hero = NewHero();
        EventManager.InitCharacterAfterGameStarted(hero, null);
        uint[] kinds = Character_Initer.StartingItems[CharacterClass.Mage];
        Assert.Equal([kinds[0], kinds[1], kinds[2], null, null], Worn(hero));
        Assert.Equal(kinds, Owned.Select(item => item.Definition.id));

        Assert.Equal((80, 100), (hero.levelData.maxLevel, hero.levelData.requiredXpAmountToLevelUp));
        Assert.True(hero.upgrades.TrueForAll(upgrade => upgrade.value > 0));
        // The hero must add something of its own to the damage of its equipment. Empty slots count
        // as 0.
        Assert.True(hero.GetStatValue(StatType.Damage) > hero.equippedItems.slotsAndItems.Sum(slot => slot.item?.Get<int>("Damage") ?? 0));
    }

    /// <summary>
    /// Buying fills the slots but leaves the inventory empty. The items become the player's only
    /// with the first InitCharacterAfterGameStarted. The second call must change nothing: no stat
    /// may be added twice, no item replaced and none owned twice.
    /// </summary>
    [Fact]
    public void ABoughtHeroIsInitialisedTwiceAndStaysTheSame()
    {
        var hero = NewHero();
        EventManager.InitCharacterForPurchase(hero, null);
        Assert.Empty(Owned);
        var stats = hero.stats.ConvertAll(stat => (stat.statType, stat.value));
        var worn = hero.equippedItems.slotsAndItems.ConvertAll(slot => slot.item);

        EventManager.InitCharacterAfterGameStarted(hero, null);
        EventManager.InitCharacterAfterGameStarted(hero, null);
        Assert.Equal(8, hero.stats.Count);
        Assert.Equal(stats, hero.stats.ConvertAll(stat => (stat.statType, stat.value)));
        Assert.Equal(worn, hero.equippedItems.slotsAndItems.ConvertAll(slot => slot.item));
        Assert.Equal(worn.OfType<Item>(), Owned);
    }

    [Fact]
    public void ASecondWeaponGoesToTheOtherHand()
    {
        uint dagger = _guild.Smithy.Define("Dagger", characterClass: CharacterClass.Rogue).id;
        uint cape = _guild.Smithy.Define("Cape of Night", category: "Cape", characterClass: CharacterClass.Rogue).id;
        var hero = NewHero(CharacterClass.Rogue);
        // No item has the id 404. It is left out and reported as one error, and the items after it
        // are still handed out. The second dagger finds the first hand taken and goes to the last
        // slot.
        EventManager.InitCharacterAfterGameStarted(hero, [dagger, cape, 404, dagger]);
        Assert.Equal([dagger, null, null, cape, dagger], Worn(hero));
        Assert.Equal([dagger, cape, dagger], Owned.Select(item => item.Definition.id));
        Assert.Single(_guild.Smithy.Errors);
    }

    /// <summary>
    /// Inspection fills in the stats and the level limits only. Neither the hero nor the inventory
    /// of the player receives an item.
    /// </summary>
    [Fact]
    public void AHeroOfAnotherPlayerOnlyGetsItsNumbers()
    {
        var hero = NewHero();
        EventManager.InitCharacterForInspection(hero);
        Assert.Equal((8, 80), (hero.stats.Count, hero.levelData.maxLevel));
        Assert.All(Worn(hero), Assert.Null);
        Assert.Empty(Owned);
    }

    /// <summary>
    /// A saved game holds only the levels of passive skills and training. What they add to the stats is calculated again after loading.
    /// </summary>
    [Theory]
    [InlineData(3, 3)]
    [InlineData(0, 1)]
    [InlineData(-9, 1)]
    public void HeroesOutsideThePartyComeBackFromASaveWithAllTheirStats(int savedLevel, int level)
    {
        // The passive adds 10 to the 2 that a plain hero has, which gives the 12 expected after
        // loading. It has no increase per level, so the level of the skill doesn't matter.
        _guild.Teach(1, new Attack_Passive_SO { statType = StatType.BlockChance, passiveBuffPercentage = 10 }, SkillType.Passive);
        var hero = _guild.Hero();
        EventManager.UpgradeSkill(hero, hero.skillDatas[0]);
        hero.levelData.currentLevel = savedLevel;
        // Levels of 0 and below go into the save as they are. The last two cases expect them to
        // come back as 1.
        hero.upgrades.ForEach(upgrade => upgrade.upgradeLevel = savedLevel);
        var saved = new CharacterSaveDatas();
        saved.CreateSaveData([hero]);

        // Writes the save as text and reads it with a new object, so nothing can survive that
        // isn't in the text.
        var loaded = Assert.Single(new CharacterSaveDatas().LoadData(Json.Records.Write(saved))!);
        _guild.Initer.InitCharacter(loaded, false);
        Assert.Equal(12, loaded.GetStatValue(StatType.BlockChance));
        Assert.Equal([level, level, level], loaded.upgrades.Select(upgrade => upgrade.upgradeLevel));
        Assert.All(loaded.stats, stat => Assert.True(stat.value > 0));
    }

    /// <summary>A new game creates the player's first hero, and three more for the first fight, whom the player doesn't keep.</summary>
    [Fact]
    public void TheStartMakesTheFirstHeroesReady()
    {
        var starter = GameManagerWithoutStart();
        // The team must be ready before InitCharacters, which puts the first hero into the middle
        // of its three places.
        _guild.House.Get<TeamManager>()!.Init();
        starter.InitCharacters();
        var first = Assert.Single(_guild.State.allCharacters);
        Assert.Equal((CharacterClass.Warrior, Rarity.Common, 8), (first.characterClass, first.characterRarity, first.stats.Count));
        Assert.Equal([null, first, null], _guild.State.selectedCharacterGroup);
        Assert.Equal(3, Owned.Count);

        // Prepares what the heroes of the first fight need: two skills for the rogue, and a
        // passive of the mage that applies to the whole party.
        _guild.Teach(1, new() { dealDamage = true }, SkillType.Melee, CharacterClass.Rogue);
        _guild.Teach(2, new(), SkillType.Ultimate, CharacterClass.Rogue);
        var blessing = new Attack_Passive_SO { statType = StatType.BlockChance, passiveBuffPercentage = 10, applyToAllParty = true };
        _guild.Teach(3, blessing, SkillType.Passive, CharacterClass.Mage);
        // The start equips the rogue by this fixed id, so the definition has to carry it before
        // SetFirstStartingScene runs.
        _guild.Smithy.Define("First Dagger", characterClass: CharacterClass.Rogue, damage: 9).id = 0x92DAAF49;
        starter.SetFirstStartingScene();
        var party = _guild.State.selectedCharacterGroup.OfType<Character_Data>().ToList();
        Assert.Equal([CharacterClass.Mage, CharacterClass.Warrior, CharacterClass.Rogue], party.Select(hero => hero.characterClass));
        // All three have 2 + 10 = 12, although only the mage knows the passive. It must therefore
        // be shared before the stats are calculated.
        Assert.All(party, hero => Assert.Equal((8, 12), (hero.stats.Count, hero.GetStatValue(StatType.BlockChance))));
        Assert.Equal((1, 2), (party[2].skillDatas[0].skillLevel, party[2].selectedSkills[3]?.skillId));
        Assert.Equal([0x92DAAF49, null, null, null, 0x92DAAF49], Worn(party[2]));
        // The player still owns just the first hero and its three items, so the equipment of the
        // others didn't reach the inventory.
        Assert.Equal([first], _guild.State.allCharacters);
        Assert.Equal(3, Owned.Count);
    }

    /// <summary>Adds a <see cref="GameManager"/> whose start-up code doesn't run, because the world isn't stepped.</summary>
    GameManager GameManagerWithoutStart()
    {
        // Each manager is given the one it depends on while it is added: the currency manager goes
        // into the save manager, and that into the GameManager.
        var saving = _guild.House.Add<SaveManager>(saving => saving.currencyManager = _guild.House.Get<CurrencyManager>()!);
        _guild.House.Add<TeamManager>();
        return _guild.House.Add<GameManager>(game => game.saveManager = saving);
    }
}
