namespace Game;

/// <summary>
/// Recreates the heroes of a party that was posted to the leaderboard. The heroes and their items aren't added to the player's own.
/// Unknown items and affixes are left out.
/// </summary>
static class PostedParty
{
    /// <summary>Returns the three slots of the party. Empty slots and heroes of an unknown class or rarity are null.</summary>
    /// <param name="isOwn">
    /// Whether this is the player's own party. Its heroes then also get the bonuses of the player's retire upgrades.
    /// </param>
    public static List<Character_Data?> SetCharacters(List<CharacterSaveDataWithItems?> posted, bool isOwn = false)
    {
        List<Character_Data?> party = [.. Enumerable.Range(0, GlobalVariables.PartySize)
            .Select(slot => posted.ElementAtOrDefault(slot) is { } hero ? Rebuild(hero, isOwn) : null)];
        Complete(party);
        return party;
    }

    /// <summary>Calculates the heroes' stats, including the bonuses of their passive skills.</summary>
    public static void Complete(List<Character_Data?> party)
    {
        var heroes = party.OfType<Character_Data>().ToList();
        heroes.ForEach(EventManager.InitCharacterForInspection);
        foreach (var hero in heroes)
        {
            foreach (var skill in hero.skillDatas.Where(static skill => skill is { skillType: SkillType.Passive, skillLevel: not 0 }))
                EventManager.SetPassiveBonuses(hero, skill, party);
        }
    }

    static Character_Data? Rebuild(CharacterSaveDataWithItems posted, bool isOwn)
    {
        var saved = posted.CharacterData;
        if (!GearRules.Classes.Contains((CharacterClass)saved.characterClass) || !Enum.IsDefined((Rarity)saved.characterRarity))
            return null;
        var looks = GameConstants.Instance.modularCharacters;
        var hero = new Character_Data
        {
            isOfAnotherPlayer = !isOwn,
            characterId = saved.characterId,
            characterClass = (CharacterClass)saved.characterClass,
            levelData = new() { currentLevel = Math.Max(1, saved.characterLevel), currentXpAmount = saved.xpAmount },
            characterName = saved.characterName,
            characterRarity = (Rarity)saved.characterRarity,
            skillPoints = saved.skillPoints,
            modularCharacterId = (looks.Find(look => look.ID == saved.modularCharacterId) ?? looks[0]).ID,
            stageCharacterCreatedAt = saved.stageCharacterCreatedAt,
            skillResetUsedAmount = saved.skillResetUsedAmount,
            upgrades = [.. Enum.GetValues<UpgradeType>().Select(type =>
                new Upgrade(Math.Max(1, saved.upgradeSaveDatas.Find(one => one.upgradeType == (int)type).upgradeLevel), type))],
        };
        hero.equippedItems.Init(hero);
        foreach (var worn in saved.equippedItemsSaveDatas)
            Equip(hero, worn, posted.DeepItemsData.Find(record => record.itemId == worn.itemId));
        SetSkillDatas(hero, saved);
        return hero;
    }

    /// <param name="record">
    /// The item's posted values. If null, the id in <paramref name="worn"/> is taken as the id of an item definition.
    /// </param>
    static void Equip(Character_Data hero, CharacterEquippedItemSaveData worn, ItemSaveData? record)
    {
        if (ItemDatabase.Find(record?.itemDefinitionId ?? worn.itemId) is not { } kind)
            return;
        var item = new Item(kind, worn.itemId);
        foreach (var attribute in item.Attributes)
        {
            if (record?.attributes.Find(saved => saved.name == attribute.Name) is not { } saved)
                continue;
            CustomDebug.Log($"[Debug] Overriding attribute {attribute.Name} to value {saved.value}");
            attribute.TrySet(saved.value is ItemBonusStats affixes ? Known(affixes).ToJson() : saved.value);
        }
        ItemLevels.Mend(item);

        var type = (EquipmentSlotType)worn.slotType;
        if (hero.equippedItems.slotsAndItems.Find(slot => slot.slotType == type) is not { } place)
        {
            CustomDebug.LogError($"[Debug] Could not find SlotType: {type} in your character's equipment list.");
            return;
        }
        // Posted data can contain anything, so skip items that don't belong in this slot, for example a helmet in the hand.
        if (GearRules.TypeOf(kind) != GearRules.TypeIn(type, hero.characterClass))
            return;
        place.item = item;
        CustomDebug.Log($"[Debug] Successfully equipped {item.Name} to slot structure {type}");
    }

    static ItemBonusStats Known(ItemBonusStats affixes)
    {
        var known = affixes.statids.Zip(affixes.statValues).Where(static one => GameConstants.Instance.FindAffix(one.First) is not null).ToList();
        return new() { statids = known.ConvertAll(static one => one.First), statValues = known.ConvertAll(static one => one.Second) };
    }

    static void SetSkillDatas(Character_Data hero, CharacterSaveData saved)
    {
        new CharacterCreator().SetSkillDatas(hero);
        foreach (var learned in saved.skillSaveDatas)
            Find(learned.skillId)?.skillLevel = learned.skillLevel;
        foreach (var selected in saved.selectedSkillSaveDatas.Where(selected => (uint)selected.skillSlot < hero.selectedSkills.Count))
            hero.selectedSkills[selected.skillSlot] = Find(selected.skillId);

        Skill_Data? Find(int id) => hero.skillDatas.Find(skill => skill.skillId == id);
    }
}
