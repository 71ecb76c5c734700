namespace Game;

/// <summary>
/// Creates the party of an invented player, by the rules of the game. The real player's random numbers, inventory and upgrades aren't
/// touched.
/// </summary>
/// <param name="strength">How far the party's owner has come in the game, from 0 to 1.</param>
/// <param name="kinds">Cache of the item definitions that fit a type, class and rarity.</param>
sealed class RivalParty(int seed, double strength, Dictionary<(ItemType, CharacterClass, Rarity), List<ItemDefinition>> kinds)
{
    readonly Random _random = new(seed);
    uint _items;

    static GameConstants Tables => GameConstants.Instance;

    /// <summary>Returns the party in the form in which a player would post it to a leaderboard.</summary>
    public Dictionary<string, string> Describe()
    {
        string country = Any(Tables.Flags).Name;
        var classes = GearRules.Classes.ToArray();
        _random.Shuffle(classes);
        if (_random.Next(4) == 0)
            classes[0] = Any(GearRules.Classes);
        int size = strength < .1 && _random.Next(5) == 0 ? 2 : GlobalVariables.PartySize;
        List<Character_Data?> party = [.. classes.Select((one, slot) => slot < size ? MakeHero(one) : null)];
        PostedParty.Complete(party);
        return ScoreMetadata.Of(party.Sum(static hero => hero?.GetHeroPower() ?? 0), country, party);
    }

    T Any<T>(IReadOnlyList<T> list) => list[_random.Next(list.Count)];

    /// <summary>Returns a number between the limits. It grows with the party's strength and is a little random.</summary>
    double Grown(double least, double most, double spread = .1) =>
        double.Lerp(least, most, Math.Clamp(strength + spread * (2 * _random.NextDouble() - 1), 0, 1));

    Rarity DrawRarity() => (Rarity)Math.Round(Grown((int)Rarity.Common + .2, (int)Rarity.Mythic, spread: .24));

    Character_Data MakeHero(CharacterClass characterClass)
    {
        var (look, rarity) = (Any(Tables.modularCharacters), DrawRarity());
        var names = Tables.characterNames.characterNames.FindLast(row => row.characterClass == characterClass && row.gender == look.gender);
        int level = (int)Grown(8, Tables.rarityCharacterMaxLevels[(int)rarity]);
        int training = (int)(level * Grown(2.5, Tables.upgradeLevelIncreaseForCharacterLevels.Find(row => row.rarity == rarity).levelIncrease));
        var hero = new Character_Data
        {
            isOfAnotherPlayer = true,
            characterClass = characterClass,
            characterRarity = rarity,
            characterName = $"{Any(names.names)}<br>{Any(names.surnames)}",
            modularCharacterId = look.ID,
            // Posted parties don't contain this number, so other players' games read it as 0.
            stageCharacterCreatedAt = 0,
            levelData = { currentLevel = level },
            upgrades = [.. Enum.GetValues<UpgradeType>().Select(type => new Upgrade(training, type))],
        };
        hero.equippedItems.Init(hero);
        new CharacterCreator().SetSkillDatas(hero);
        Learn(hero, points: level);
        foreach (var slot in hero.equippedItems.slotsAndItems.Where(static slot => slot.slotType != EquipmentSlotType.TwoHandedSecondHand))
            slot.item = MakeItem(characterClass, slot.slotType);
        return hero;
    }

    void Learn(Character_Data hero, int points)
    {
        for (; points > 0; points--)
        {
            // Learns a new skill or raises a known one. If both are possible, a new skill is twice as likely.
            var open = hero.skillDatas.FindAll(skill => EventManager.IsSkillUnlockable(hero, skill));
            var known = hero.skillDatas.FindAll(static skill => skill.skillLevel > 0);
            Any(known.Count == 0 || open.Count > 0 && _random.Next(3) > 0 ? open : known).skillLevel++;
        }
        var usable = hero.skillDatas.Where(static skill => skill is { skillLevel: > 0, skillType: not SkillType.Passive })
            .OrderByDescending(static skill => skill.skillLevel).ToList();
        var slots = hero.selectedSkills;
        for (int slot = 0; slot < slots.Count; slot++)
            slots[slot] = usable.Find(skill => skill.isUltimate == (slot == Skills.UltimateSlot) && !slots.Contains(skill));
    }

    Item? MakeItem(CharacterClass characterClass, EquipmentSlotType slot)
    {
        var type = GearRules.TypeIn(slot, characterClass);
        var rarity = DrawRarity();
        var fitting = kinds.GetValueOrDefault((type, characterClass, rarity)) ?? (kinds[(type, characterClass, rarity)] =
            [.. ItemDatabase.Definitions.Where(kind => GearRules.Fits(kind, type, characterClass, rarity))]);
        if (fitting.Count == 0)
            return null;

        var (item, creator) = (new Item(Any(fitting), ++_items), new ItemCreator());
        item.Set("StageMultiplier", (float)Grown(20, 190, spread: .06));
        item.Set("Level", creator.CalculateItemLevelFromStageMultiplier(item));
        item.Set("Upgrade", (int)Grown(1, Tables.GetItemMaxEnhanceLevel(item), spread: .25));
        // The element isn't posted with a party. But it must be set, or it would be chosen with the player's random numbers.
        if (item.HasAttribute("ElementType"))
            item.Set("ElementType", ElementType.Normal);
        item.Set("ItemBonusStats", DrawAffixes(item, rarity).ToJson());
        creator.SetStats(item);
        EventManager.RecalculateItemStats(item);
        return item;
    }

    ItemBonusStats DrawAffixes(Item item, Rarity rarity)
    {
        var (affixes, rolls) = (new ItemBonusStats(), RarityRolls.Of(rarity));
        var ordinary = rolls.MostAffixes > 0 ? Tables.OrdinaryAffixesFor(item) : [];
        for (int left = _random.Next(rolls.LeastAffixes, rolls.MostAffixes + 1); left > 0; left--)
            Add(ordinary, ItemBonusStats.GetDivisor(rarity));
        if (rarity == Rarity.Mythic)
            Add(Tables.MythicAffixesFor(item), 1);
        return affixes;

        void Add(List<ItemStatBonusSO_Base> fitting, float divisor)
        {
            if (fitting.Count == 0)
                return;
            affixes.statids.Add((fitting.Find(static affix => affix.onlyApplyToSpecificItems) ?? Any(fitting)).id);
            affixes.statValues.Add(MathF.Round(_random.NextSingle() / divisor, 3));
        }
    }
}
