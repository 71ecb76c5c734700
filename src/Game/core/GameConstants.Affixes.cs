namespace Game;

partial class GameConstants
{
    /// <summary>Id of the affix that new items never get.</summary>
    const int ReservedAffix = 1;

    /// <summary>Returns a random ordinary affix that fits the item, or null if none does.</summary>
    public ItemStatBonusSO_Base? GetRandomItemBonusStat(Item item)
    {
        var fitting = OrdinaryAffixesFor(item);
        return fitting.Count > 0 ? Dice.Pick(fitting) : null;
    }

    /// <summary>
    /// Returns a random mythic affix that fits the item, or null if none does. An affix that is reserved for certain items takes
    /// precedence.
    /// </summary>
    public ItemStatBonusSO_Base? GetRandomItemBonusStatMythic(Item item)
    {
        var fitting = MythicAffixesFor(item);
        foreach (var affix in fitting)
            CustomDebug.Log($"[GameConstants] GetRandomItemBonusStatMythic: {affix.Name} is valid for item {item.Name}");

        if (fitting.Find(affix => affix.onlyApplyToSpecificItems) is { } own)
        {
            CustomDebug.Log("[GameConstants] GetRandomItemBonusStatMythic: "
                + $"Found a bonus stat that only applies to specific items for item {item.Name}");
            return own;
        }
        return fitting.Count > 0 ? Dice.Pick(fitting) : null;
    }

    internal List<ItemStatBonusSO_Base> OrdinaryAffixesFor(Item item) =>
        itemStatBonusSO_Bases.FindAll(affix => affix is not ItemStatBonusMythicSO && Fits(affix, item));

    internal List<ItemStatBonusSO_Base> MythicAffixesFor(Item item) =>
        itemStatBonusSO_Bases.FindAll(affix => affix is ItemStatBonusMythicSO && IsAllowedOn(affix, item) && Fits(affix, item));

    internal ItemStatBonusSO_Base? FindAffix(int id)
    {
        foreach (var affix in itemStatBonusSO_Bases)
        {
            if (affix.id == id)
                return affix;
        }
        return null;
    }

    static bool IsAllowedOn(ItemStatBonusSO_Base affix, Item item) =>
        !affix.onlyApplyToSpecificItems || affix.onlyOnSpecificItemIds.Contains(item.Definition.id);

    static bool Fits(ItemStatBonusSO_Base affix, Item item) =>
        affix.id != ReservedAffix
        && (affix.itemTypes.Count == 0 || affix.itemTypes.Contains(ItemType.NA)
            || affix.itemTypes.Contains(MyTools.Instance.GetItemType(item.Category)))
        && (affix.elementTypeRequired == ElementType.NA
            || (item.HasAttribute("ElementType") && item.Get<ElementType>("ElementType") == affix.elementTypeRequired))
        && (affix.characterClass == CharacterClass.NA || affix.characterClass == item.Get<CharacterClass>("CharacterClass"));
}
