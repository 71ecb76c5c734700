/*
 * Compares the content tables of GameConstants with what other code takes for granted about them:
 * which keys they hold, how many rows, in what order and within what ranges. Check makes one Rules
 * object and hands it to the topic checks in turn; each adds conditions that must hold, with
 * messages that tell whoever edits the content what to change. The checks only read the tables, so
 * their order among themselves doesn't matter, but End must come after them. Some of them look
 * beyond the tables, at the item database and at the assets for enemies, categories and dungeons.
 */
namespace Game;

// Checks what the rest of the game relies on in these tables.
partial class GameConstants
{
    /// <summary>
    /// Highest training level that a hero may reach, as the product of his level and the increase
    /// for his rarity. An increase of 5 with a maximum level of 100 gives 500 and just passes;
    /// level 101 gives 505 and fails.
    /// </summary>
    const int MostTraining = 500;
    const int LeastLooks = 41;

    /// <summary>
    /// GetValues sorts by value, so this runs from the lowest rarity to the highest. CheckItems
    /// relies on that when it takes the first three.
    /// </summary>
    static readonly Rarity[] Rarities = Enum.GetValues<Rarity>();
    /// <summary>
    /// The range leaves out the member with the lowest value, so the tables below need no row for
    /// it. A new member with a still lower value would push the wrong one out; the same goes for
    /// Elements.
    /// </summary>
    static readonly ItemType[] ItemTypes = Enum.GetValues<ItemType>()[1..];
    static readonly ElementType[] Elements = Enum.GetValues<ElementType>()[1..];
    static readonly int[] Tiers = [1, 2, 3];

    protected override void Check()
    {
        var rules = new Rules(this);
        CheckHeroes(rules);
        CheckItems(rules);
        CheckAffixes(rules);
        CheckAffixesInFights(rules);
        CheckEnemies(rules);
        CheckWorld(rules);
        rules.End();
    }

    /// <summary>
    /// Checks the tables about heroes. Must and OneForEach hand back the Rules, so the conditions
    /// form one chain; each condition states what is right, and its message is for the case that it
    /// is false.
    /// </summary>
    void CheckHeroes(Rules rules)
    {
        // Two lists here have no key column and are tied to other data by position. The maximum
        // level of a rarity is found with the enum's value as index, so the order of
        // rarityCharacterMaxLevels counts. A look's ID must be its zero-based place plus one: the
        // third look has ID 3, and a look inserted in the middle shifts all that follow.
        rules.OneForEach(nameof(characterClasses), characterClasses.classDatas, data => data.characterClass, GearRules.Classes)
            .OneForEach(nameof(characterSmallClassIcons), characterSmallClassIcons, row => row.characterClass, GearRules.Classes)
            .OneForEach(nameof(characterEquipmentSlots), characterEquipmentSlots, slots => slots.characterClass, GearRules.Classes)
            .OneForEach(nameof(characterRarityLevelBadges), characterRarityLevelBadges, row => row.rarity, Rarities)
            .OneForEach(nameof(characterSlotRarityOutlineAndAccents), characterSlotRarityOutlineAndAccents, row => row.rarity, Rarities)
            .OneForEach(nameof(upgradeLevelIncreaseForCharacterLevels), upgradeLevelIncreaseForCharacterLevels, row => row.rarity, Rarities)
            .OneForEach(nameof(statusEffectSOs), statusEffectSOs, effect => effect.statusEffect, Enum.GetValues<StatusEffect>()[1..])
            .Must(textRarityColorCodes.Count == Rarities.Length, "textRarityColorCodes needs a colour for each rarity.")
            .Must(rarityCharacterMaxLevels.Count == Rarities.Length && rarityCharacterMaxLevels.TrueForAll(level => level > 1),
                "rarityCharacterMaxLevels needs five levels above 1, one for each rarity.")
            .Must(upgradeLevelIncreaseForCharacterLevels.TrueForAll(
                    row => row.levelIncrease * rarityCharacterMaxLevels[(int)row.rarity] <= MostTraining),
                $"heroes could be trained beyond level {MostTraining}; lower upgradeLevelIncreaseForCharacterLevels or rarityCharacterMaxLevels.")
            .Must(modularCharacters.Count >= LeastLooks, $"modularCharacters needs {LeastLooks} looks.")
            .Must(modularCharacters.Select((look, place) => look.ID == place + 1).All(fits => fits),
                "the IDs of modularCharacters must be 1, 2, 3 and so on, in this order.")
            .Must(new[] { Gender.Male, Gender.Female }.All(gender => modularCharacters.Exists(look => look.gender == gender)),
                "modularCharacters needs men and women.");
        foreach (var slots in characterEquipmentSlots)
        {
            // The order is part of the rule, because SequenceEqual compares place by place:
            // swapping Helm and Gloves fails although nothing is missing. Only the sixth slot
            // depends on the class.
            EquipmentSlotType[] wanted =
            [
                EquipmentSlotType.Helm, EquipmentSlotType.Gloves, EquipmentSlotType.Chest, EquipmentSlotType.Boots,
                EquipmentSlotType.Weapon, GearRules.OtherHandOf(slots.characterClass), EquipmentSlotType.Misc,
            ];
            rules.Must(slots.equipmentSlots.SequenceEqual(wanted), $"{slots.Name}: its slots must be {string.Join(", ", wanted)}.");
        }
    }

    void CheckItems(Rules rules)
    {
        // DistinctBy comes first because Weapon has several rows in itemCategoryNamesByEnums, one
        // for each kind of weapon. Combining needs percentages only for the three lowest rarities.
        rules.OneForEach(nameof(itemCategoryNamesByEnums), itemCategoryNamesByEnums.DistinctBy(row => row.itemType), row => row.itemType, ItemTypes)
            .OneForEach(nameof(itemCategoryImages), itemCategoryImages, row => row.itemType, ItemTypes)
            .OneForEach(nameof(itemMaxLevels), itemMaxLevels, row => row.rarity, Rarities)
            .OneForEach(nameof(combinePercentages), combinePercentages, row => row.baseItemRarity, Rarities[..3])
            .OneForEach(nameof(currencyImages), currencyImages, row => row.currencyType, Enum.GetValues<CurrencyType>())
            .OneForEach(nameof(statIcons), statIcons, row => row.statType, Enum.GetValues<StatType>())
            .OneForEach(nameof(nakedBodyPartSO), nakedBodyPartSO, row => row.equipmentSlotType,
                [EquipmentSlotType.Helm, EquipmentSlotType.Gloves, EquipmentSlotType.Chest, EquipmentSlotType.Boots, EquipmentSlotType.Misc])
            .Must(controlledRandomValues.Exists(row => row.randomName == "ItemAffixPerfectChance"),
                "controlledRandomValues needs a row \"ItemAffixPerfectChance\".");
        CheckKindsOfWeapons(rules);
        CheckSlots(rules);
        foreach (var rarity in Rarities)
        {
            // Tries every rarity with every wearable pair of type and class. Forecast picks its
            // finds with the same GearRules.Fits, so a gap here can also leave a dungeon's drop
            // without candidates.
            foreach (var (type, characterClass) in GearRules.Wearables)
            {
                rules.Must(ItemDatabase.Definitions.Any(item => GearRules.Fits(item, type, characterClass, rarity)),
                    $"there is no {rarity} {type} for {characterClass}, so forge and packs have nothing to give; add one to items/gear.json.");
            }
        }
    }

    void CheckKindsOfWeapons(Rules rules)
    {
        var weapon = ItemDatabase.FindCategory(ItemCreator.ElementalCategory);
        // Keeps the order of the table, since the first name has a meaning of its own: it must be
        // that of the category above all kinds of weapons.
        var names = itemCategoryNamesByEnums.FindAll(row => row.itemType == ItemType.Weapon).ConvertAll(row => row.itemCategoryName);
        rules.Must(weapon is not null && names.FirstOrDefault() == weapon.Name,
                $"the first Weapon of itemCategoryNamesByEnums must be the category of all weapons, whose id is {ItemCreator.ElementalCategory}.")
            .Must(names.Contains("Dagger"), "one kind of weapon must be called Dagger, because rogues hold one in each hand.");
        // Looks at direct children of the weapon category only; a kind nested one level deeper
        // isn't asked for. Names must match exactly, including upper and lower case.
        foreach (var kind in Assets.All<ItemCategory>().Where(category => category.parents.Exists(parent => parent == weapon)))
            rules.Must(names.Contains(kind.Name), $"itemCategoryNamesByEnums needs a row for {kind.Name}, or the forge can't make any.");
    }

    void CheckSlots(Rules rules)
    {
        const string Table = nameof(equipmentSlotTypeItemTypeByCharacterClasses);
        var slots = equipmentSlotTypeItemTypeByCharacterClasses;
        int mainHand = slots.FindIndex(row => row.slotType == EquipmentSlotType.Weapon);
        // FindIndex gives -1 for a missing row, so this one condition covers three mistakes: no
        // Weapon row (-1 >= 0 fails), no OffhandWeapon row (0 < -1 fails) and the wrong order (2 <
        // 1 fails).
        rules.Must(mainHand >= 0 && mainHand < slots.FindIndex(row => row.slotType == EquipmentSlotType.OffhandWeapon),
                $"{Table}: Weapon must come before OffhandWeapon, because the first fitting row counts.")
            .Must(!slots.Exists(row => row.slotType == EquipmentSlotType.TwoHandedSecondHand),
                $"{Table}: remove TwoHandedSecondHand, or mages could hold two staffs.")
            .Must(slots.Find(row => row.slotType == EquipmentSlotType.Misc).characterClassess is { Count: 4 },
                $"{Table}: the row for Misc needs all classes and NA, because capes have no class.");
    }

    void CheckAffixes(Rules rules)
    {
        const string Reason = "the code finds them by their ids";
        // The C# type of an affix, not its id, decides whether it is ordinary or mythic. Both
        // queries are lazy and run again at each use below.
        var ordinary = itemStatBonusSO_Bases.Where(affix => affix is not ItemStatBonusMythicSO);
        var mythic = itemStatBonusSO_Bases.OfType<ItemStatBonusMythicSO>();
        // Comparing the sorted ids with the full range finds gaps, duplicates and strangers at
        // once: 1, 2, 2, 4 differs from 1, 2, 3, 4 at the third place. Whoever adds an affix must
        // raise the count here; the second argument of Range is a count, so 100 with 39 ends at
        // 138.
        rules.Must(ordinary.Select(affix => affix.id).Order().SequenceEqual(Enumerable.Range(1, 28)),
                $"ordinary affixes must have the ids 1 to 28, each once, because {Reason}.")
            .Must(mythic.Select(affix => affix.id).Order().SequenceEqual(Enumerable.Range(100, 39)),
                $"mythic affixes must have the ids 100 to 138, each once, because {Reason}.");
        // Requires a fallback of both kinds for each wearable pair, so that even an item without
        // an element has at least one affix to choose from.
        foreach (var (type, characterClass) in GearRules.Wearables)
        {
            foreach (var (kind, affixes) in new[] { ("ordinary", ordinary), ("mythic", mythic) })
            {
                rules.Must(affixes.Any(affix => FitsAlways(affix, type, characterClass)),
                    $"no {kind} affix fits every {type} for {characterClass}; add {type} to the itemTypes of one.");
            }
        }
    }

    /// <summary>Checks what fights rely on in mythic affixes, and in the poison that some of them apply.</summary>
    void CheckAffixesInFights(Rules rules)
    {
        rules.Must(statusEffectSOs.Exists(static effect =>
            effect is StatusEffect_Timed_Damage_SO { statusEffect: StatusEffect.Poison, duration: > 0 }),
            "the status effect Poison needs a duration, because some affixes cause it without an attack.");
        foreach (var affix in itemStatBonusSO_Bases.OfType<ItemStatBonusMythicSO>())
        {
            // The shortest time that the affix can last. With setTimeFromBonus the time is one of
            // the rolled bonuses, so its lower bound counts: if bonusIndexForTimer is 1 and
            // minBonusAmount2 is 3, the result is 3, whatever duration says.
            float shortest = !affix.setTimeFromBonus ? affix.duration : affix.bonusIndexForTimer == 0 ? affix.minBonusAmount : affix.minBonusAmount2;
            // The first matching arm wins, so an affix gets one complaint at a time, and one with
            // a special id that passes its own arm still goes through the general ones. Each text
            // continues the sentence "... must", and null means that all is well. An affix without
            // an attackSO passes the last test.
            string? need = affix.id switch
            {
                MythicAffix.Matador when !affix.isStackable => "have isStackable, or its bonus would never end",
                MythicAffix.Obsession when affix.isTimed => "not have isTimed, or its critical chance would never end",
                MythicAffix.Echo when !affix.isTimed || shortest < 1 => "have isTimed and last at least a second",
                _ when affix.spawnParticle && affix.particle is null => "have a particle, because it has spawnParticle",
                _ when affix.useAffixTimer && shortest <= 1 => "last more than a second, because it has useAffixTimer",
                _ when affix.attackSO is not (null or Attack_Particle_SO
                {
                    useTimeForHitEvent: true, shakeWithAnimationEvent: false, shakeWithTime: false, dealDamage: true, damagePercentage: >= 0,
                }) => "have an attackSO like those in combat/strikes.json, with dealDamage and useTimeForHitEvent",
                _ => null,
            };
            rules.Must(need is null, $"{affix.Name} must {need}.");
        }
    }

    /// <summary>
    /// True only if nothing about the item can rule the affix out. An empty itemTypes means any
    /// type and the class NA means any class, while a required element disqualifies, because an
    /// item may have none.
    /// </summary>
    static bool FitsAlways(ItemStatBonusSO_Base affix, ItemType type, CharacterClass characterClass) =>
        affix.id != ReservedAffix && !affix.onlyApplyToSpecificItems && affix.elementTypeRequired == ElementType.NA
        && (affix.itemTypes.Count == 0 || affix.itemTypes.Contains(type))
        && (affix.characterClass == CharacterClass.NA || affix.characterClass == characterClass);

    void CheckEnemies(Rules rules)
    {
        rules.OneForEach(nameof(attackTypeUiImgs), attackTypeUiImgs, row => row.attackType, Enum.GetValues<EnemyAttackType>()[1..])
            .OneForEach(nameof(elementUiProperties), elementUiProperties, row => row.elementType, Elements)
            .OneForEach(nameof(ultiButtonImagesForAttackTypes), ultiButtonImagesForAttackTypes, row => row.uiColor,
                Enum.GetValues<UltiButtinUiColorEnum>()[1..])
            .Must(Elements.All(element => minibossEnemySkillDatas.Exists(row => row.elementType == element)),
                "minibossEnemySkillDatas needs a row for each element.")
            .Must(allEnemies.enemies.Count == Assets.All<Enemy_SO>().Count, $"{allEnemies.Name} must list \"all\" enemies.");
        // OfflineEarnings must exist as a biome, as CheckWorld demands, but needs no groups of
        // enemies. A group that lists several biomes counts in each of them.
        foreach (var biome in biomes.Where(biome => biome.biomeType != Biome.OfflineEarnings))
        {
            int groups = enemySpawnGroups.Count(group => group.biomes.Contains(biome.biomeType));
            rules.Must(groups is >= 4 and <= 8, $"{groups} groups in enemies/groups.json appear in {biome.Name}; there must be 4 to 8.");
        }
        CheckLeadersOfInvasions(rules);
    }

    /// <summary>
    /// Checks which bosses lead invaded dungeons. On average, no boss may lead more than a tenth of them. Every enemy race with a boss must
    /// lead some, except the race of the story's last boss, which must lead none.
    /// </summary>
    void CheckLeadersOfInvasions(Rules rules)
    {
        const float Most = .1f;
        Dictionary<EnemyRacialType, float> shares = [];
        var dungeons = Assets.All<DungeonData_SO>().Where(static dungeon => dungeon.isCampaignMap).ToList();
        foreach (var landscape in dungeons.GroupBy(static dungeon => dungeon.biome))
        {
            // A group belongs to the race of its first enemy. Groups without enemies are dropped
            // before that enemy is read, or the index would throw.
            var peoples = enemySpawnGroups.FindAll(group => group.biomes.Contains(landscape.Key) && group.enemiesAndWeights.Count > 0)
                .GroupBy(static group => group.enemiesAndWeights[0].enemyRacialType).ToList();
            foreach (var groups in peoples)
            {
                // Splits the dungeons evenly: first by landscape, then among the races there, then
                // among a race's groups. With 40 of 100 dungeons, 4 races and 2 groups, each group
                // gets 40 / 100 / 4 / 2 = 0.05. The cast must stay on the first count, because
                // whole numbers would give 0.
                float share = (float)landscape.Count() / dungeons.Count / peoples.Count / groups.Count();
                foreach (var group in groups)
                {
                    // An override moves the group's share to the race of its boss, though the
                    // group still counts among its own race when the shares are split.
                    var leader = group.overrideBoss ? group.overrideBossRacialType : groups.Key;
                    shares[leader] = shares.GetValueOrDefault(leader) + share;
                }
            }
        }
        // The story ends with the campaign dungeon of the highest id. Without one, last is null,
        // no race is exempt and all of them must lead some dungeons.
        var last = dungeons.MaxBy(static dungeon => dungeon.id)?.bosses.FirstOrDefault();
        foreach (var bosses in allEnemies.enemies.Where(static enemy => enemy is { IsBoss: true, onlySpawnAsSurpriseBoss: false })
            .GroupBy(static boss => boss.enemyRacialType))
        {
            // A race's share is divided evenly among its bosses, so a race with 0.15 passes the
            // limit of 0.1 with two bosses (0.075 each) but not with one. Surprise bosses don't
            // count.
            float share = shares.GetValueOrDefault(bosses.Key) / bosses.Count();
            if (bosses.Key == last?.enemyRacialType)
            {
                // Comparing a float with 0 is exact here: a race that leads nothing has no entry
                // and gets the default 0, and every share added is above 0.
                rules.Must(share == 0, $"{last.Name} is the last boss of the story, but some groups in enemies/groups.json bring her earlier: "
                    + $"their boss is a {bosses.Key}; choose another race with overrideBoss.");
            }
            else
            {
                rules.Must(share > 0, $"no group in enemies/groups.json has a {bosses.Key} as its boss; add one.");
            }
            rules.Must(share <= Most, $"{bosses.First().Name} is the boss of {share:0%} of the invaded dungeons, but {Most:0%} is the most; "
                + $"let fewer groups in enemies/groups.json have a {bosses.Key} as their boss.");
        }
    }

    void CheckWorld(Rules rules)
    {
        // Intersect drops duplicates, so a count of 2 means that modifiers 1 and 3 are both there,
        // not one of them twice. Flags needs its test for length because All is true for an empty
        // array.
        rules.OneForEach(nameof(retireUpgrades), retireUpgrades, upgrade => upgrade.ID, Enumerable.Range(0, 24))
            .OneForEach(nameof(tierImages), tierImages, row => row.tier, Tiers)
            .OneForEach(nameof(tierModifiers), tierModifiers, row => row.tier, Tiers)
            .OneForEach(nameof(biomes), biomes, biome => biome.biomeType,
                [Biome.Deep_Dungeons, Biome.Grasslands, Biome.Cemetery, Biome.OfflineEarnings])
            .Must(tierModifiers.TrueForAll(row => row.tier == 1 || row.tierModifiers.Select(one => one.id).Intersect([1, 3]).Count() == 2),
                "tierModifiers: tiers 2 and 3 need the modifiers 1 (gold) and 3 (armour).")
            .Must(islandNames.Select((row, place) => row.islandIndex == place).All(fits => fits),
                "the rows of islandNames must be in the order of the islands.")
            .Must(islandNames.TrueForAll(row => row.islandName.Split(' ').Length is 2 or 3),
                "islandNames: a name must have two or three words; the screen has room for no more.")
            .Must(Flags.Length > 0 && Flags.All(flag => flag.Name.Length == 2 && flag.Name == flag.Name.ToUpperInvariant()),
                "Flags must be named after countries, such as \"flags/PL\".");
        foreach (int tier in Tiers)
        {
            // The pattern also fails when there is no list for the tier, so a missing tier is
            // reported like one with too few tables.
            rules.Must(dropPercentageList_SO.GetListByTier(tier) is { Count: >= 5 and <= 8 },
                $"{dropPercentageList_SO.Name}: tier {tier} needs 5 to 8 drop tables.");
        }
    }
}
