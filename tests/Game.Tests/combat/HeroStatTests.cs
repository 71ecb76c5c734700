/*
 * Checks how the stats of a hero are calculated from its level, training, equipment, passive
 * skills and the upgrades bought by retiring heroes. Most tests change some of these sources on a
 * hero from Guild, raise CalculateCharacterStats and compare the results with exact numbers.
 * Changing a source alone isn't enough, because the stats are stored and only follow with the next
 * calculation. Timed bonuses are the exception: they act on the stored value at once. Other tests
 * cover the previews, which must agree with what a real change leads to.
 */
namespace Game.Tests;

public sealed class HeroStatTests : IDisposable
{
    readonly Guild _guild = new();

    public void Dispose() => _guild.Dispose();

    /// <summary>
    /// Builds a passive skill without an id or a class. With the default of NA it belongs to no
    /// element, which decides whether it counts for the hero itself.
    /// </summary>
    static Skill_Data Passive(StatType stat, float percent, ElementType element = ElementType.NA, int level = 1, float perLevel = 0) => new()
    {
        skillType = SkillType.Passive,
        skillLevel = level,
        skill_SO = new Attack_Passive_SO
        {
            statType = stat,
            passiveBuffPercentage = percent,
            percentageIncreaseOnLevelUp = perLevel,
            elementType = element,
        },
    };

    static (double, double, double) MainStats(Character_Data hero) =>
        (hero.GetStatValue(StatType.Damage), hero.GetStatValue(StatType.Defence), hero.GetStatValue(StatType.Health));

    /// <summary>
    /// Offers the upgrades and then loads a save in which each offered one has level 1, so each
    /// value counts exactly once.
    /// </summary>
    void SetRetireUpgrades(params (int id, double value)[] upgrades)
    {
        foreach (var (id, value) in upgrades)
            _guild.OfferUpgrade(id, value);
        _guild.Retired.Load(_guild.Tables.retireUpgrades.ConvertAll(upgrade => new RetireUpgradeSaveData { ID = upgrade.ID, level = 1 }));
    }

    /// <summary>
    /// Forges an item with just these numbers and puts it on. The affixes are JSON with two
    /// parallel lists: the id of a bonus, and which share of its maxBonusAmount the item has. The
    /// stats of the hero don't change until they are calculated again.
    /// </summary>
    Item Wear(Character_Data hero, EquipmentSlotType slot, int damage = 0, int defence = 0, int health = 0, string affixes = "")
    {
        var item = _guild.Smithy.Forge();
        item.Set("Damage", damage);
        item.Set("Defence", defence);
        item.Set("Health", health);
        item.Set("ItemBonusStats", affixes);
        hero.equippedItems.EquipItem(slot, item);
        return item;
    }

    [Fact]
    public void EverythingThatAHeroHasAddsUp()
    {
        // With these limits, the weapon has 1 * 8 of bonus 16 and .5 * 12 = 6 of bonus 11, and the
        // boots have another 6 of bonus 11.
        _guild.Tables.itemStatBonusSO_Bases =
            [new ItemStatBonusSO { id = 16, maxBonusAmount = 8 }, new ItemStatBonusSO { id = 11, maxBonusAmount = 12 }];
        SetRetireUpgrades((1, 7), (2, 1000), (4, 30), (5, 4));
        var hero = _guild.Hero(rarity: Rarity.Epic);
        hero.levelData.currentLevel = 10;
        hero.upgrades.ForEach(upgrade => upgrade.value = 15);
        hero.activePassiveSkills = [Passive(StatType.Damage, 5), Passive(StatType.Defence, 5), Passive(StatType.Health, 5)];
        Wear(hero, EquipmentSlotType.Weapon, damage: 100, defence: 20, health: 70, affixes: """{"statids":[16,11],"statValues":[1,0.5]}""");
        var boots = Wear(hero, EquipmentSlotType.Boots, damage: 20, defence: 100, health: 50, affixes: """{"statids":[11],"statValues":[0.5]}""");

        EventManager.CalculateCharacterStats(hero);
        Assert.Equal((189, 199, 526), MainStats(hero));

        // The preview with the boots that are already worn must equal the current value. The one
        // with null shows the hero without boots while it still wears them, and taking them off
        // really must lead to the same 168. That is 21 less, although the boots themselves state
        // only 20, so other bonuses build on them.
        Assert.Equal(189, EventManager.GetCharacterStatForCompare(hero, boots, EquipmentSlotType.Boots, StatType.Damage));
        double barefoot = EventManager.GetCharacterStatForCompare(hero, null, EquipmentSlotType.Boots, StatType.Damage);
        hero.equippedItems.EquipItem(EquipmentSlotType.Boots, null);
        EventManager.CalculateCharacterStats(hero);
        Assert.Equal((168, 168), (barefoot, hero.GetStatValue(StatType.Damage)));

        // Nothing but the class changes. The upgrade worth 1000 counts for the damage of a Mage
        // and was left out for the class before.
        hero.characterClass = CharacterClass.Mage;
        EventManager.CalculateCharacterStats(hero);
        Assert.Equal(1210, hero.GetStatValue(StatType.Damage));
    }

    /// <summary>
    /// The values that the other tests build on: 2 damage, 2 defence and 68 health, then the rest.
    /// The second check fixes their order to that of StatType, which Skip(3) in the next test
    /// relies on.
    /// </summary>
    [Fact]
    public void APlainHeroHasPlainStats()
    {
        var hero = _guild.Hero();
        Assert.Equal([2, 2, 68, 2, 50, 1, 2, 1], hero.stats.Select(stat => stat.value));
        Assert.Equal(Enum.GetValues<StatType>(), hero.stats.Select(stat => stat.statType));
    }

    [Fact]
    public void OtherStatsGrowByPercentages()
    {
        // The limit of each bonus equals its id and the item has the full share, so the sums show
        // which bonus went where. The last stat is 1 + 18 + 4 = 23, for example, from bonus 18 and
        // upgrade 6.
        _guild.Tables.itemStatBonusSO_Bases = [.. new[] { 4, 5, 6, 17, 18 }.Select(id => new ItemStatBonusSO { id = id, maxBonusAmount = id })];
        SetRetireUpgrades((9, 1), (3, 2), (14, 3), (6, 4), (8, 100));
        var hero = _guild.Hero();
        Wear(hero, EquipmentSlotType.Weapon, affixes: """{"statids":[4,5,6,17,18],"statValues":[1,1,1,1,1]}""");
        EventManager.CalculateCharacterStats(hero);
        // One stat counts in hundredths, so 7 points raise it from 1 to 1.07. Rounding removes the
        // tiny errors of binary fractions. The 100 of upgrade 8 must not appear, because it needs
        // a passive as in the next test.
        Assert.Equal([8, 58, 1.07, 19, 23], hero.stats.Skip(3).Select(stat => Math.Round(stat.value, 9)));
    }

    [Fact]
    public void PassivesOfAnElementOnlyCountWhenTheyComeFromOthers()
    {
        SetRetireUpgrades((8, 3));
        var hero = _guild.Hero();
        hero.activePassiveSkills = [Passive(StatType.BlockChance, 40, ElementType.Fire), Passive(StatType.DodgeChance, 40)];
        EventManager.CalculateCharacterStats(hero);
        // Neither the hero's own passive of 40 for fire nor the upgrade of 3 counts yet.
        Assert.Equal(2, hero.GetStatValue(StatType.BlockChance));

        // At level 2 this gives 1 + 2 * 2 = 5. Now that an elemental passive comes from another
        // hero, the 3 of the upgrade is added as well.
        hero.passiveSkillsFromOtherPartyMembers = [Passive(StatType.BlockChance, 1, ElementType.Fire, level: 2, perLevel: 2)];
        EventManager.CalculateCharacterStats(hero);
        Assert.Equal(2 + 5 + 3, hero.GetStatValue(StatType.BlockChance));
    }

    [Theory]
    [InlineData(12.5, 12)]
    [InlineData(13.5, 14)]
    public void HalvesGoToTheEvenNeighbour(double sum, double damage)
    {
        var hero = _guild.Hero();
        // The rest of the calculation adds 1, so the sum before rounding is exactly the given one.
        // Rounding halves up would turn 12.5 into 13 and not 12.
        hero.upgrades[0].value = sum - 1;
        EventManager.CalculateCharacterStats(hero);
        Assert.Equal(damage, hero.GetStatValue(StatType.Damage));
    }

    [Fact]
    public void TheNextStepOfTrainingCanBeSeenBefore()
    {
        var hero = _guild.Hero(CharacterClass.Rogue, Rarity.Legendary);
        for (int i = 0; i < 20; i++)
            EventManager.Upgrade(hero);
        // Asks after 20 steps of training what the 21st would bring. The values must differ from
        // the current ones and equal those after the step was really taken. A stat that training
        // doesn't raise gives 0.
        var seen = (Ask(StatType.Damage), Ask(StatType.Defence), Ask(StatType.Health));
        Assert.Equal(0, Ask(StatType.BlockChance));
        EventManager.CalculateCharacterStats(hero);
        Assert.NotEqual(MainStats(hero), seen);
        EventManager.Upgrade(hero);
        EventManager.CalculateCharacterStats(hero);
        Assert.Equal(MainStats(hero), seen);

        double Ask(StatType stat) => EventManager.GetStatValueAfterUpgrade(hero, stat);
    }

    /// <summary>
    /// A stat other than damage, defence and health gives 0 and reports one error, but doesn't
    /// throw.
    /// </summary>
    [Fact]
    public void OnlyMainStatsCanBeCompared()
    {
        Assert.Equal(0, EventManager.GetCharacterStatForCompare(_guild.Hero(), null, EquipmentSlotType.Boots, StatType.CriticalStrikeChance));
        Assert.Equal(["Boyle bir stat bulunamadi"], _guild.Smithy.Errors);
    }

    [Theory]
    [InlineData(Rarity.Common, 69)]
    [InlineData(Rarity.Rare, 72)]
    [InlineData(Rarity.Epic, 84)]
    [InlineData(Rarity.Legendary, 101)]
    [InlineData(Rarity.Mythic, 122)]
    public void RarityDecidesWhereAHeroBegins(Rarity rarity, double power) =>
        Assert.Equal(power, new Character_Data { characterRarity = rarity }.GetBaseHeroPower());

    [Fact]
    public void ATimedPercentageStaysUntilItIsTakenBack()
    {
        // All heroes of the first fight have the id -1. The bonus must still affect only one of them.
        Character_Data hero = _guild.Hero(), other = _guild.Hero();
        hero.characterId = other.characterId = -1;
        // The same flag works differently for the two stats: 20 raises the attack speed from 1 to
        // 1.2, while 1.5 is added to the damage as it is, 2 + 1.5 = 3.5. Both must survive the
        // calculation that follows.
        EventManager.AddTimedItemBonusStatToStat(StatType.AttackSpeed, hero, 20, true);
        EventManager.AddTimedItemBonusStatToStat(StatType.Damage, hero, 1.5f, true);
        EventManager.CalculateCharacterStats(hero);
        EventManager.CalculateCharacterStats(other);
        Assert.Equal((1.2, 3.5), (hero.GetStatValue(StatType.AttackSpeed), hero.GetStatValue(StatType.Damage)));
        Assert.Equal((1, 2), (other.GetStatValue(StatType.AttackSpeed), other.GetStatValue(StatType.Damage)));

        // Takes back the same amounts that were added. The stats are right at once, without
        // another calculation.
        EventManager.RemoveTimedItemBonusStatFromStat(StatType.AttackSpeed, hero, 20, true);
        EventManager.RemoveTimedItemBonusStatFromStat(StatType.Damage, hero, 1.5f, true);
        Assert.Equal((1, 2), (hero.GetStatValue(StatType.AttackSpeed), hero.GetStatValue(StatType.Damage)));
    }

    [Fact]
    public void APlainTimedBonusLastsUntilTheNextCalculation()
    {
        var hero = _guild.Hero();
        // Without the percentage flag only the stored value changes: 2 + 10 - 3 = 9. The bonus
        // isn't remembered, so the next calculation returns to 2.
        EventManager.AddTimedItemBonusStatToStat(StatType.Defence, hero, 10, false);
        EventManager.RemoveTimedItemBonusStatFromStat(StatType.Defence, hero, 3, false);
        Assert.Equal(9, hero.GetStatValue(StatType.Defence));
        EventManager.CalculateCharacterStats(hero);
        Assert.Equal(2, hero.GetStatValue(StatType.Defence));
    }
}
