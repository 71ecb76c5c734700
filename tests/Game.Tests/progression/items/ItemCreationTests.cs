/*
 * Checks how ItemCreator makes items from a definition: their stage, level, element, affixes and
 * the stats that follow. CreateItem returns an item without storing it, while
 * CreateAndAddItemToInventory also adds it to the inventory and reports it to the contracts.
 * SetStats works out a loaded item again, and CreateNewBonusStat and ApplyNewBonusStatForReroll
 * offer and then apply a replacement affix. Much of this is random, so many tests check ranges or
 * leave just one possible affix in the tables.
 */
namespace Game.Tests;

public sealed class ItemCreationTests : IDisposable
{
    readonly Smithy _smithy = new();
    readonly ItemCreator _creator = new();

    public void Dispose() => _smithy.Dispose();

    void Affixes(params ItemStatBonusSO_Base[] affixes) => _smithy.Tables.itemStatBonusSO_Bases = [.. affixes];

    [Fact]
    public void FiveHundredEpicWeaponsStayWithinTheirRarity()
    {
        // The third affix is for mythic items, so an epic one must not get id 100.
        Affixes(new ItemStatBonusSO { id = 7 }, new ItemStatBonusSO { id = 8 }, new ItemStatBonusMythicSO { id = 100 });
        _smithy.Define("Thorn", Rarity.Epic, damage: 12, health: 7);
        for (int i = 0; i < 500; i++)
            Assert.NotNull(_creator.CreateAndAddItemToInventory("Thorn", 50));

        var items = PlayerInventory.Items.Stacks.Select(stack => stack.Item).ToList();
        Assert.Equal(500, items.Count);
        Assert.Equal(Enumerable.Repeat((9, 2.0), 500), _smithy.Contracts);
        Assert.All(items, item =>
        {
            float stage = item.Get<float>("StageMultiplier"), multiplier = item.Get<float>("ElementalMultiplier");
            // Level 50 stands for a stage of 100, give or take 2.5 percent. The item's level is
            // half the stage, cut to a whole number: 48.75 becomes 48 and 51.25 becomes 51.
            Assert.InRange(stage, 97.5f, 102.5f);
            Assert.InRange(item.Get<int>("Level"), 48, 51);
            // The definition's 7 is multiplied by 2 for an epic item and by the stage. The
            // whole-number Health is this value cut off, not rounded.
            Assert.Equal(7 * 2f * stage, item.Get<float>("BaseHealth"));
            Assert.Equal((int)item.Get<float>("BaseHealth"), item.Get<int>("Health"));

            var affixes = ItemBonusStats.Of(item);
            Assert.InRange(affixes.statids.Count, 1, 2);
            Assert.All(affixes.statids, id => Assert.InRange(id, 7, 8));
            // The best roll shrinks with the rarity's divisor, here to 1 / 1.7, about 0.59.
            Assert.All(affixes.statValues, roll => Assert.InRange(roll, 0, 1 / 1.7f));

            // NA means that no element has been decided yet, which must not be left on a finished
            // item.
            Assert.NotEqual(ElementType.NA, item.Get<ElementType>("ElementType"));
            bool hasElement = item.Get<ElementType>("ElementType") != ElementType.Normal;
            if (hasElement)
                Assert.InRange(multiplier, 1.04f, 1.08f);
            // An element raises the damage but not the health checked above.
            Assert.Equal(12 * 2f * stage * (hasElement ? multiplier : 1), item.Get<float>("BaseDamage"));
        });
        // Between 5 and 16 percent of the items have an element. The range is wide because each
        // one is drawn at random.
        Assert.InRange(items.Count(item => item.Get<ElementType>("ElementType") != ElementType.Normal), 25, 80);
    }

    /// <summary>If no level is given, the strength of an item depends on the best dungeon that the player has won.</summary>
    [Theory]
    [InlineData(0, false, .6f, 1.8f)]
    [InlineData(0, true, 39, 41)]
    [InlineData(30, true, 58.5f, 61.5f)]
    [InlineData(250, false, 187.5f, 212.5f)]
    public void TheStageFollowsTheDungeon(float level, bool hasCompletedOne, float least, float most)
    {
        // Levels 20 and 5 belong to the dungeons that may be won, 90 to one that is not. With no
        // level given, the highest won one counts: 2 × 20 = 40, within 2.5 percent. A given level
        // of 30 takes precedence and leads to about 60, but 250 leads to about 200, so the
        // doubling does not go on for high levels.
        var dungeons = _smithy.Game.Campaign(1, 2, 3);
        (dungeons[0].itemLevelToDrop, dungeons[1].itemLevelToDrop, dungeons[2].itemLevelToDrop) = (20, 5, 90);
        (dungeons[0].isCompleted, dungeons[1].isCompleted) = (hasCompletedOne, hasCompletedOne);
        var kind = _smithy.Define("Cap");
        for (int i = 0; i < 50; i++)
        {
            var item = _creator.CreateItem(kind.id, level, false)!;
            Assert.InRange(item.Get<float>("StageMultiplier"), least, most);
            // Half of a stage below 2 would be cut to 0, so the level is kept at 1 or more.
            Assert.InRange(item.Get<int>("Level"), Math.Max((int)(least / 2), 1), Math.Max((int)(most / 2), 1));
        }
        Assert.Empty(PlayerInventory.Items.Stacks);
        Assert.Empty(_smithy.Contracts);
    }

    [Fact]
    public void AMythicItemEndsWithItsMythicAffixAndPresetOnesCount()
    {
        Affixes(new ItemStatBonusSO { id = 7 }, new ItemStatBonusMythicSO { id = 100 });
        // The preset affixes have a roll of 0, which has to be replaced by a real one; the lower
        // bound of float.Epsilon below would catch a 0 that was kept.
        _smithy.Define("Crown", Rarity.Mythic, affixes: """{"statids":[5,6],"statValues":[0,0]}""");
        var affixes = ItemBonusStats.Of(_creator.CreateItem("Crown")!);
        // The mythic affix comes last, after the preset ones and the one that was drawn.
        Assert.Equal([5, 6, 7, 100], affixes.statids);
        Assert.All(affixes.statValues.Take(3), roll => Assert.InRange(roll, float.Epsilon, 1 / 1.3f));
    }

    [Theory]
    [InlineData(1000, true)]
    [InlineData(-1000, false)]
    public void AWonPityRollMakesAnAffixPerfect(int failuresBefore, bool isPerfect)
    {
        Affixes(new ItemStatBonusSO { id = 7 });
        // The stored number of failures raises the chance of a perfect roll: 1000 makes it certain
        // and -1000 rules it out.
        Preferences.Set("ItemAffixPerfectChance", failuresBefore);
        float roll = _creator.CreateNewBonusStat(_smithy.Forge(Rarity.Rare)).statValues[0];
        // An exact comparison works because a perfect roll is this very quotient.
        Assert.Equal(isPerfect, roll == 1 / ItemBonusStats.GetDivisor(Rarity.Rare));
    }

    [Fact]
    public void AnItemThatNoAffixFitsGoesWithout()
    {
        Affixes(new ItemStatBonusSO { id = 7, characterClass = CharacterClass.Mage });
        _smithy.Define("Crown", Rarity.Mythic, damage: 3);
        var item = _creator.CreateAndAddItemToInventory("Crown")!;
        // A missing affix must not stop the rest of the work: the damage is still calculated.
        Assert.Empty(ItemBonusStats.Of(item).statids);
        Assert.NotEqual(0, item.Get<int>("Damage"));

        Assert.Empty(_creator.CreateNewBonusStat(item).statids);
        // Index 0 does not exist in the empty list, and the offer is empty too; the result must be
        // empty instead of an exception.
        Assert.Empty(_creator.ApplyNewBonusStatForReroll(item, new(), 0).statids);
    }

    [Fact]
    public void ALoadedItemIsWorkedOutAnewAndAlwaysTheSame()
    {
        Affixes(new ItemStatBonusSO { id = Affix.WeaponDamage, maxBonusAmount = 10 });
        var item = _smithy.Forge(Rarity.Common, stage: 2, damage: 50, defence: .3f);
        item.Set("ElementType", ElementType.Fire);
        item.Set("ElementalMultiplier", 1.2f);
        item.Set("ItemBonusStats", """{"statids":[2],"statValues":[1]}""");
        // The second round must give the same numbers, so the base values are worked out from the
        // definition and not from the previous result.
        for (int i = 0; i < 2; i++)
        {
            _creator.SetStats(item);
            // Damage is 50 × stage 2 × element 1.2 = 120, plus 10 percent from the affix, so 132.
            // Defence would be 0.3 × 2 = 0.6 and is raised to 1, but a stat that the definition
            // lacks stays 0.
            Assert.Equal((132f, 1f, 0f), (item.Get<float>("BaseDamage"), item.Get<float>("BaseDefence"), item.Get<float>("BaseHealth")));
            Assert.Equal((132, 1, 0), (item.Get<int>("Damage"), item.Get<int>("Defence"), item.Get<int>("Health")));
        }
    }

    [Fact]
    public void AnElementFromOlderTimesGetsTheMiddleMultiplier()
    {
        var item = _smithy.Forge(Rarity.Legendary, damage: 10);
        // No ElementalMultiplier is set, so SetStats has to supply one. It uses a fixed value, not
        // a random one, and keeps the element.
        item.Set("ElementType", ElementType.Cold);
        _creator.SetStats(item);
        Assert.Equal(1.115f, item.Get<float>("ElementalMultiplier"), 1e-6f);
        Assert.Equal(ElementType.Cold, item.Get<ElementType>("ElementType"));
    }

    [Fact]
    public void AReforgedAffixReplacesOneAndChangesTheDamage()
    {
        Affixes(new ItemStatBonusSO { id = Affix.WeaponDamage, maxBonusAmount = 10 });
        var item = _smithy.Forge(Rarity.Rare, stage: 10, damage: 10);
        item.Set("ElementType", ElementType.Normal);
        item.Set("ItemBonusStats", """{"statids":[5,6],"statValues":[0.5,0.25]}""");
        _creator.SetStats(item);
        string before = item.Get<string>("ItemBonusStats")!;

        var offer = _creator.CreateNewBonusStat(item);
        Assert.Equal([Affix.WeaponDamage], offer.statids);
        // An offer is only a proposal: the item's own text must not change until it is applied.
        Assert.Equal(before, item.Get<string>("ItemBonusStats"));

        // Replaces the random roll so that the damage can be foretold: 0.5 × 10 gives 5 percent.
        offer.statValues[0] = .5f;
        // The last argument is the index of the affix to replace, here that of id 6.
        Assert.Equal([5, Affix.WeaponDamage], _creator.ApplyNewBonusStatForReroll(item, offer, 1).statids);
        Assert.Equal([.5f, .5f], ItemBonusStats.Of(item).statValues);
        // The base damage goes from 150 to 150 × 1.05 = 157.5 at once, but Damage follows only
        // with RecalculateItemStats, which cuts it to 157.
        Assert.Equal((157.5f, 150), (item.Get<float>("BaseDamage"), item.Get<int>("Damage")));
        EventManager.RecalculateItemStats(item);
        Assert.Equal(157, item.Get<int>("Damage"));
    }

    [Fact]
    public void AnUnknownItemIsNeitherMadeNorAnnounced()
    {
        Assert.Null(_creator.CreateAndAddItemToInventory("Excalibur"));
        Assert.Null(_creator.CreateAndAddItemToInventory(4711, 5));
        Assert.Null(_creator.CreateItem("Excalibur"));
        // Three calls leave two messages, so CreateItem returns null without logging anything.
        Assert.Equal(["Bu isimde bir item yok : Excalibur", "Bu isimde bir item yok : 4711"], _smithy.Errors);
        Assert.Empty(PlayerInventory.Items.Stacks);
        Assert.Empty(_smithy.Contracts);
    }
}
