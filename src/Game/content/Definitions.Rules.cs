/*
 * Checks single definitions for values that contradict each other, point to nothing or repeat
 * another definition. Each Check collects conditions with their messages in a Rules object, some
 * of them in loops over rarities, classes or genders, and closes it with End. Comparisons with
 * others go through Assets.All, so the definitions of a kind, and the items and dungeons they
 * refer to, must be loaded first. Where an id must be unique, the first holder in Assets.All
 * passes and later ones fail.
 */
namespace Game;

// Checks of definitions, each by itself or against others of its kind.

partial class ItemStatBonusSO_Base
{
    /// <summary>
    /// The comparison with Count &gt; 0 is evaluated before "==", so the flag must be set exactly
    /// when ids are listed. An empty list passes the test for unknown ids.
    /// </summary>
    protected override void Check() => new Rules(this)
        .Must(maxBonusAmount > minBonusAmount, "maxBonusAmount must be above minBonusAmount.")
        .Must(!string.IsNullOrEmpty(bonusExplanation) && !string.IsNullOrEmpty(localizedExplanationKey),
            "it needs a bonusExplanation and a localizedExplanationKey.")
        .Must(onlyApplyToSpecificItems == onlyOnSpecificItemIds.Count > 0, "onlyApplyToSpecificItems and onlyOnSpecificItemIds belong together.")
        .Must(onlyOnSpecificItemIds.TrueForAll(id => ItemDatabase.Find(id) is not null), "onlyOnSpecificItemIds contains an id that no item has.")
        .Unlike(this, Assets.All<ItemStatBonusSO_Base>(), Numbers)
        .End();

    /// <summary>
    /// Builds the value by which affixes are compared. Explanations are left out, so two affixes
    /// that differ only in their texts still yield equal values.
    /// </summary>
    static object Numbers(ItemStatBonusSO_Base affix)
    {
        // Other affixes get default values here, so the tuple has the same shape for each kind.
        var more = affix is ItemStatBonusMythicSO mythic ? (mythic.minBonusAmount2, mythic.duration, mythic.cooldown) : default;
        // The item types are joined into a string because lists compare by reference, not by
        // content. Their order therefore matters.
        return (affix.GetType(), affix.minBonusAmount, affix.maxBonusAmount, more, affix.characterClass, string.Join(", ", affix.itemTypes));
    }
}

partial class RetireUpgrade_SO
{
    const double MostDiscount = 70;

    /// <summary>
    /// The sum gives the discount at maxLevel only if the value grows by addition, which is why
    /// ForgeDiscount must use that formula. Starting at 5 with 5 more per level, 12 levels make 65
    /// and pass; 13 make 70 and fail, since the limit is exclusive.
    /// </summary>
    protected override void Check() => new Rules(this)
        .Must(valueCalculationFormula != CalculationFormula.NA && priceCalculationFormula != CalculationFormula.NA,
            "value and price need a formula other than NA.")
        .Must(maxLevel > 0 && basePrice > 0, "basePrice and maxLevel must be above 0.")
        .Must(ID != RetireBonus.ForgeDiscount
                || (valueCalculationFormula == CalculationFormula.Addition && baseValue + valueIncrease * maxLevel < MostDiscount),
            $"it needs the formula Addition, and less than {MostDiscount} per cent at maxLevel. "
                + "Otherwise, salvaging items would pay more than forging them costs.")
        .Unlike(this, Assets.All<RetireUpgrade_SO>(),
            other => (other.baseValue, other.valueIncrease, other.basePrice, other.priceIncrease, other.maxLevel))
        .End();
}

partial class Pack_Random_SO
{
    /// <summary>
    /// The tolerance absorbs rounding when float chances are added. A pack without chances has the
    /// sum 0 and fails.
    /// </summary>
    protected override void Check() => new Rules(this)
        .Must(MathF.Abs(rarityDropChances.Sum(row => row.dropChance) - 100) < .001f, "its rarityDropChances must add up to 100.")
        .Must(packType != PackType.NA, "its packType must be NormalPack or PremiumPack.")
        .Must(dropAmount > 0, "it gives nothing; raise dropAmount.")
        .Must(Assets.All<Pack_Random_SO>().First(other => other.packId == packId) == this,
            $"the packId {packId} is taken; give it another.")
        .Must(getPriceFromRemoteConfig == !string.IsNullOrEmpty(remoteConfigName),
            "it needs both getPriceFromRemoteConfig and remoteConfigName, or neither.")
        .Unlike(this, Assets.All<Pack_Random_SO>(), Numbers)
        .End();

    /// <summary>
    /// Turns the pack's contents into one string, so that lists count by content and order. The
    /// casts give null for other kinds of pack, which then add no currencies and the class NA.
    /// </summary>
    static object Numbers(Pack_Random_SO pack) => string.Join<object>(", ", [
        pack.dropAmount, .. pack.rarityDropChances.Select(row => (row.rarity, row.dropChance)),
        pack.guaranteedRarity, pack.buysRequiredForHigherRarity,
        .. (pack as Pack_Item_Random_SO)?.currencyDropAmounts.Select(row => (row.currencyType, row.amount)) ?? [],
        (pack as Pack_Character_Random_SO)?.guaranteedCharacterClass ?? CharacterClass.NA,
    ]);
}

partial class ItemDropList_SO
{
    protected override void Check()
    {
        // Finds this list itself unless an earlier one has the same items in the same order. The
        // same items in another order are no twin.
        var twin = Assets.All<ItemDropList_SO>().First(other => other.items.SequenceEqual(items));
        var rules = new Rules(this)
            .Must(items.Count > 0, "it is empty; name some items.")
            .Must(twin == this, $"it holds the same items as {twin.Name}; change one of them.");
        // When items are combined, the forge chooses the result from this list. The result can have any rarity below mythic.
        foreach (var rarity in Name == CraftingPanel.Loot ? Enum.GetValues<Rarity>()[..^1] : [])
        {
            // Runs only for the list whose Name is CraftingPanel.Loot; for others the outer loop
            // is empty.
            foreach (var (type, characterClass) in GearRules.Wearables)
            {
                // Each combination of rarity, type and class is a rule of its own, so the message
                // can name exactly what is lacking.
                rules.Must(items.Exists(item => GearRules.Fits(item, type, characterClass, rarity)),
                    $"it has no {rarity} {type} for {characterClass}, so the forge can't make one; add one.");
            }
        }
        rules.End();
    }
}

partial class Pack_Item_Random_SO
{
    /// <summary>
    /// Checks that the first drop list has every rarity that the pack can roll or guarantee: that list is the fallback for the others.
    /// </summary>
    protected override void Check()
    {
        // This override replaces the general pack rules, so they must be called here to stay in
        // force.
        base.Check();
        // ConvertAll makes a new list, so adding guaranteed rarities below leaves
        // rarityDropChances unchanged. Rows with a chance of 0 are included, too.
        var rarities = rarityDropChances.ConvertAll(chance => chance.rarity);
        if (guaranteeRarity)
            rarities.Add(guaranteedRarity);
        if (guaranteeHigherRarityAfterXBuys)
            rarities.Add(guaranteedRarityAfterXBuys);
        var rules = new Rules(this)
            .Must(dropData.HasSoundShares, "dropListUsagePercentages needs a number above 0 for each drop list, and they must add up to 100.")
            .Must(diamondChance.Count == diamondAmount.Count, "diamondChance and diamondAmount need equally many numbers.");
        // A guaranteed rarity is often among the chances already; Distinct keeps it from being
        // checked twice. With chances for common and rare and a guaranteed epic, the first drop
        // list needs items of all three.
        foreach (var rarity in rarities.Distinct())
        {
            rules.Must(dropData.GetDefaultList().Exists(item => item.Get<Rarity>("Rarity") == rarity),
                $"it can contain {rarity} items, but the first of its drop lists has none; add one.");
        }
        rules.End();
    }
}

partial class EnemyGroups_SO
{
    /// <summary>
    /// The count is tested first because reading row 0 of an empty list would throw. In the
    /// comparison with other groups, the order of landscapes and races matters.
    /// </summary>
    protected override void Check() => new Rules(this)
        .Must(enemiesAndWeights.Count > 0 && enemiesAndWeights[0].appearChance is 0 or 100,
            "its first race must always take part, so its chance must be 0 or 100.")
        .Must(enemiesAndWeights.TrueForAll(row => row.weight > 0), "every race needs a weight above 0.")
        .Must(biomes.Count > 0, "it needs a landscape in \"biomes\".")
        .Unlike(this, Assets.All<EnemyGroups_SO>(), group => string.Join(", ", [
            .. group.biomes, .. group.enemiesAndWeights.Select(row => (row.enemyRacialType, row.weight, row.appearChance)),
        ]))
        .End();
}

partial class Character_Names_SO
{
    /// <summary>
    /// Highest allowed number of first names, and also of surnames. Leaderboard entries store the index of a name in one byte.
    /// </summary>
    const int MostNames = 256;

    protected override void Check()
    {
        // Pools the first names of all rows, so a name also counts as a repeat if it stands under
        // another class or gender. Surnames are only counted and may repeat.
        var names = characterNames.SelectMany(row => row.names).ToList();
        int surnames = characterNames.Sum(row => row.surnames.Count);
        // Stays null if no name repeats, hence the "?." in the message.
        var twice = names.GroupBy(name => name).FirstOrDefault(group => group.Count() > 1);
        var rules = new Rules(this)
            .Must(names.Count <= MostNames && surnames <= MostNames,
                $"there are {names.Count} names and {surnames} surnames; no more than {MostNames} of each are possible.")
            .Must(twice is null, $"the name {twice?.Key} is listed twice; remove one.");
        foreach (var (characterClass, gender) in GearRules.Classes.SelectMany(one => new[] { (one, Gender.Male), (one, Gender.Female) }))
        {
            // One row must have both first names and surnames; two rows that each hold one kind
            // don't satisfy the rule.
            rules.Must(characterNames.Exists(row =>
                    row.characterClass == characterClass && row.gender == gender && row is { names.Count: > 0, surnames.Count: > 0 }),
                $"there are no names for a {gender} {characterClass}; add a row.");
        }
        rules.End();
    }
}

partial class Biome_SO
{
    /// <summary>
    /// Both flows are tested with Exists, because the inequality alone would also hold if just one
    /// of them were missing.
    /// </summary>
    protected override void Check() => new Rules(this)
        .Must(biomeType != Biome.NA && environment != SoundEnvironment.NA && !string.IsNullOrEmpty(sceneName),
            "it needs a biomeType, an environment and a sceneName.")
        .Must(dungeonFlow.Exists() && dungeonFlow_Long.Exists() && dungeonFlow != dungeonFlow_Long,
            "dungeonFlow and dungeonFlow_Long must name two different entries of dungeons/flows.json.")
        .End();
}

partial class MainQuest_SO
{
    /// <summary>
    /// The dungeon is looked up in allDungeons, which the campaign's own check requires to equal
    /// the campaign, so an expedition dungeon can't serve here. A quest without itemNames passes
    /// the last rule.
    /// </summary>
    protected override void Check() => new Rules(this)
        .Must(Assets.Get<GlobalVariables>(GlobalVariables.AssetName).allDungeons.Exists(dungeon => dungeon.id == dungeonId),
            $"the campaign has no dungeon {dungeonId}; choose another dungeonId.")
        .Must(Assets.All<MainQuest_SO>().First(other => other.questId == questId) == this, $"the questId {questId} is taken; give it another.")
        .Must(itemNames.TrueForAll(name => Assets.Find<ItemDefinition>(name) is not null), "itemNames contains a name that no item has.")
        .End();
}
