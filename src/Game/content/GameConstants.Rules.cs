namespace Game;

// Checks what the rest of the game relies on in these tables.
partial class GameConstants
{
    const int MostTraining = 500;
    const int LeastLooks = 41;

    static readonly Rarity[] Rarities = Enum.GetValues<Rarity>();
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

    void CheckHeroes(Rules rules)
    {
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
                $"heroes could train beyond level {MostTraining}, where the prices end; lower levelIncrease or the highest levels.")
            .Must(modularCharacters.Count >= LeastLooks, $"modularCharacters needs {LeastLooks} looks.")
            .Must(modularCharacters.Select((look, place) => look.ID == place + 1).All(fits => fits),
                "each of the modularCharacters must have its place as ID, from 1.")
            .Must(new[] { Gender.Male, Gender.Female }.All(gender => modularCharacters.Exists(look => look.gender == gender)),
                "modularCharacters needs men and women.");
        foreach (var slots in characterEquipmentSlots)
        {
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
            foreach (var (type, characterClass) in GearRules.Wearables)
            {
                rules.Must(ItemDatabase.Definitions.Any(item => GearRules.Fits(item, type, characterClass, rarity)),
                    $"there is no {rarity} {type} for {characterClass}, so forge and packs have nothing to give; add one to the gear.");
            }
        }
    }

    void CheckKindsOfWeapons(Rules rules)
    {
        var weapon = ItemDatabase.FindCategory(ItemCreator.ElementalCategory);
        var names = itemCategoryNamesByEnums.FindAll(row => row.itemType == ItemType.Weapon).ConvertAll(row => row.itemCategoryName);
        rules.Must(weapon is not null && names.FirstOrDefault() == weapon.Name,
                $"the first Weapon of itemCategoryNamesByEnums must be the category {ItemCreator.ElementalCategory}, above all weapons.")
            .Must(names.Contains("Dagger"), "one kind of weapon must be called Dagger, because rogues hold one in each hand.");
        foreach (var kind in Assets.All<ItemCategory>().Where(category => category.parents.Exists(parent => parent == weapon)))
            rules.Must(names.Contains(kind.Name), $"itemCategoryNamesByEnums needs another row for {kind.Name}, else none can be forged.");
    }

    void CheckSlots(Rules rules)
    {
        const string Table = nameof(equipmentSlotTypeItemTypeByCharacterClasses);
        var slots = equipmentSlotTypeItemTypeByCharacterClasses;
        int mainHand = slots.FindIndex(row => row.slotType == EquipmentSlotType.Weapon);
        rules.Must(mainHand >= 0 && mainHand < slots.FindIndex(row => row.slotType == EquipmentSlotType.OffhandWeapon),
                $"{Table}: Weapon must come before OffhandWeapon, because the first fitting row counts.")
            .Must(!slots.Exists(row => row.slotType == EquipmentSlotType.TwoHandedSecondHand),
                $"{Table}: take TwoHandedSecondHand out, else mages put a second staff on.")
            .Must(slots.Find(row => row.slotType == EquipmentSlotType.Misc).characterClassess is { Count: 4 },
                $"{Table}: Misc is for all classes and for NA, because capes have none.");
    }

    void CheckAffixes(Rules rules)
    {
        const string Reason = "fights ask for them by number";
        var ordinary = itemStatBonusSO_Bases.Where(affix => affix is not ItemStatBonusMythicSO);
        var mythic = itemStatBonusSO_Bases.OfType<ItemStatBonusMythicSO>();
        rules.Must(ordinary.Select(affix => affix.id).Order().SequenceEqual(Enumerable.Range(1, 28)),
                $"ordinary affixes must have the ids 1 to 28, each once, because {Reason}.")
            .Must(mythic.Select(affix => affix.id).Order().SequenceEqual(Enumerable.Range(100, 39)),
                $"mythic affixes must have the ids 100 to 138, each once, because {Reason}.");
        foreach (var (type, characterClass) in GearRules.Wearables)
        {
            foreach (var (kind, affixes) in new[] { ("ordinary", ordinary), ("mythic", mythic) })
            {
                rules.Must(affixes.Any(affix => FitsAlways(affix, type, characterClass)),
                    $"no {kind} affix fits every {type} for {characterClass}; let one.");
            }
        }
    }

    /// <summary>Checks what fights rely on in mythic affixes, and in the poison that some of them apply.</summary>
    void CheckAffixesInFights(Rules rules)
    {
        rules.Must(statusEffectSOs.Exists(static effect =>
            effect is StatusEffect_Timed_Damage_SO { statusEffect: StatusEffect.Poison, duration: > 0 }),
            "Poison needs a duration of its own: affixes apply it without an attack.");
        foreach (var affix in itemStatBonusSO_Bases.OfType<ItemStatBonusMythicSO>())
        {
            float shortest = !affix.setTimeFromBonus ? affix.duration : affix.bonusIndexForTimer == 0 ? affix.minBonusAmount : affix.minBonusAmount2;
            string? need = affix.id switch
            {
                MythicAffix.Matador when !affix.isStackable => "be stackable, or its charge is never taken back",
                MythicAffix.Obsession when affix.isTimed => "be untimed, or its critical chance is never taken back",
                MythicAffix.Echo when !affix.isTimed || shortest < 1 => "last a second at least, or its repeats are repeated",
                _ when affix.spawnParticle && affix.particle is null => "name the particle that it spawns",
                _ when affix.useAffixTimer && shortest <= 1 => "last more than a second to time its particle, which fades for one",
                _ when affix.attackSO is not (null or Attack_Particle_SO
                {
                    useTimeForHitEvent: true, shakeWithAnimationEvent: false, shakeWithTime: false, dealDamage: true, damagePercentage: >= 0,
                }) => "strike with an effect that deals damage and goes by its hitTime, for a strike has no move",
                _ => null,
            };
            rules.Must(need is null, $"{affix.Name} must {need}.");
        }
    }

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
        foreach (var biome in biomes.Where(biome => biome.biomeType != Biome.OfflineEarnings))
        {
            int groups = enemySpawnGroups.Count(group => group.biomes.Contains(biome.biomeType));
            rules.Must(groups is >= 4 and <= 8, $"{groups} enemySpawnGroups live in {biome.Name}; there must be 4 to 8.");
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
            var peoples = enemySpawnGroups.FindAll(group => group.biomes.Contains(landscape.Key) && group.enemiesAndWeights.Count > 0)
                .GroupBy(static group => group.enemiesAndWeights[0].enemyRacialType).ToList();
            foreach (var groups in peoples)
            {
                float share = (float)landscape.Count() / dungeons.Count / peoples.Count / groups.Count();
                foreach (var group in groups)
                {
                    var leader = group.overrideBoss ? group.overrideBossRacialType : groups.Key;
                    shares[leader] = shares.GetValueOrDefault(leader) + share;
                }
            }
        }
        var last = dungeons.MaxBy(static dungeon => dungeon.id)?.bosses.FirstOrDefault();
        foreach (var bosses in allEnemies.enemies.Where(static enemy => enemy is { IsBoss: true, onlySpawnAsSurpriseBoss: false })
            .GroupBy(static boss => boss.enemyRacialType))
        {
            float share = shares.GetValueOrDefault(bosses.Key) / bosses.Count();
            if (bosses.Key == last?.enemyRacialType)
                rules.Must(share == 0, $"{last.Name} ends the story, but invasions that a {bosses.Key} leads bring her before; let others lead them.");
            else
                rules.Must(share > 0, $"no invasion is led by a {bosses.Key}; give them a group in enemySpawnGroups.");
            rules.Must(share <= Most, $"{bosses.First().Name} leads {share:0%} of the invaded dungeons; let a {bosses.Key} lead fewer groups.");
        }
    }

    void CheckWorld(Rules rules)
    {
        rules.OneForEach(nameof(retireUpgrades), retireUpgrades, upgrade => upgrade.ID, Enumerable.Range(0, 24))
            .OneForEach(nameof(tierImages), tierImages, row => row.tier, Tiers)
            .OneForEach(nameof(tierModifiers), tierModifiers, row => row.tier, Tiers)
            .OneForEach(nameof(biomes), biomes, biome => biome.biomeType,
                [Biome.Deep_Dungeons, Biome.Grasslands, Biome.Cemetery, Biome.OfflineEarnings])
            .Must(tierModifiers.TrueForAll(row => row.tier == 1 || row.tierModifiers.Select(one => one.id).Intersect([1, 3]).Count() == 2),
                "tierModifiers: tiers 2 and 3 need the modifiers 1 (gold) and 3 (armour).")
            .Must(islandNames.Select((row, place) => row.islandIndex == place).All(fits => fits),
                "islandNames must stand in the order of their islandIndex.")
            .Must(islandNames.TrueForAll(row => row.islandName.Split(' ').Length is 2 or 3),
                "islandNames: a name must have two or three words; the screen has room for no more.")
            .Must(Flags.Length > 0 && Flags.All(flag => flag.Name.Length == 2 && flag.Name == flag.Name.ToUpperInvariant()),
                "Flags must be named after countries, such as \"flags/PL\".");
        foreach (int tier in Tiers)
        {
            rules.Must(dropPercentageList_SO.GetListByTier(tier) is { Count: >= 5 and <= 8 },
                $"{dropPercentageList_SO.Name}: tier {tier} needs 5 to 8 drop tables.");
        }
    }
}
