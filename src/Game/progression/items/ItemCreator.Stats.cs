namespace Game;

// Calculates an item's level, element, damage, defence and health.
partial class ItemCreator
{
    /// <summary>Id of the category of all weapons. Only weapons can have an element.</summary>
    internal const uint ElementalCategory = 1491605235;

    /// <summary>Highest elemental multiplier that counts as no multiplier.</summary>
    const float NoMultiplier = 1.0001f;

    const float LevelBeforeTheFirstVictory = .6f;
    const float HighestStage = 200;

    /// <summary>Rolls all stats of a new item.</summary>
    public void SetItemStatsForFirstTime(Item item, float customStageMultiplierStage, bool addAffix)
    {
        CalculateStageMultiplier(item, customStageMultiplierStage);
        item.Set("Level", CalculateItemLevelFromStageMultiplier(item));
        SetBaseStats(item);
        if (addAffix)
            SetBonusStats(item);
        SetBonusStatsToStats(item);
        SetStatFromBaseStat(item);
    }

    /// <summary>
    /// Calculates a loaded item's stats from its saved rolls. Enhancements aren't
    /// included yet: call <see cref="EventManager.RecalculateItemStats"/> afterwards.
    /// </summary>
    public void SetStats(Item item)
    {
        SetBaseStats(item);
        SetBonusStatsToStats(item);
        SetStatFromBaseStat(item);
        CustomDebug.Log("Setting Stats Again At Start for Item");
    }

    /// <summary>
    /// Rolls the stage multiplier, which says how strong the item is. Does nothing unless the multiplier is still exactly 1, as in the
    /// item's definition.
    /// </summary>
    public void CalculateStageMultiplier(Item item, float customStageMultiplierStage)
    {
        if (item.Get<float>("StageMultiplier") != 1)
            return;
        float stage = 2 * (customStageMultiplierStage != 0 ? customStageMultiplierStage : GetBestItemLevel());
        float spread = Math.Max(stage / 40, .6f);
        item.Set("StageMultiplier", Math.Min(stage, HighestStage) + Dice.Range(-spread, spread));
    }

    public int CalculateItemLevelFromStageMultiplier(Item item) => Math.Max((int)(item.Get<float>("StageMultiplier") * .5f), 1);

    /// <summary>
    /// Calculates a base stat from the item's definition, so that repeated calls give the same result. A stat of 0 stays 0.
    /// </summary>
    public void SetStatWithStageMultiplier(Item item, string statString)
    {
        float value = item.Definition.Get<float>(statString) * RarityRolls.Of(item).BaseStats;
        if (value != 0)
            value = Math.Max(value * item.Get<float>("StageMultiplier"), 1);
        item.Set(statString, value);
    }

    /// <summary>Decides whether a weapon has an element, unless this is already decided. Common weapons never get one.</summary>
    public void SetElementalType(Item item)
    {
        if (!IsElemental(item))
            return;
        if (OldItemShouldBeSetElementalMultiplier(item))
            SetElementalMultiplier(item, true);

        var rolls = RarityRolls.Of(item);
        if (item.Get<float>("ElementalMultiplier") > NoMultiplier || item.Get<ElementType>("ElementType") != ElementType.NA
            || rolls.ElementChance == 0)
            return;

        if (Dice.Range(0f, 100f) > rolls.ElementChance)
        {
            item.Set("ElementType", ElementType.Normal);
            return;
        }
        item.Set("ElementType", (ElementType)Dice.Range((int)ElementType.Fire, (int)ElementType.Poison + 1));
        SetElementalMultiplier(item, false);
    }

    /// <summary>Returns whether the item has an element without a multiplier, as in older versions.</summary>
    public bool OldItemShouldBeSetElementalMultiplier(Item item) =>
        item.Get<ElementType>("ElementType") >= ElementType.Fire && item.Get<float>("ElementalMultiplier") <= NoMultiplier;

    /// <param name="forceMid">Whether to use the middle of the range for the item's rarity, instead of a random value.</param>
    public void SetElementalMultiplier(Item item, bool forceMid)
    {
        var rolls = RarityRolls.Of(item);
        item.Set("ElementalMultiplier",
            forceMid ? (rolls.LeastElement + rolls.MostElement) / 2 : Dice.Range(rolls.LeastElement, rolls.MostElement));
    }

    public void SetElementalMultiplierToDamage(Item item)
    {
        if (IsElemental(item) && item.Get<ElementType>("ElementType") >= ElementType.Fire
            && item.Get<float>("ElementalMultiplier") is > NoMultiplier and var multiplier)
            item.Set("BaseDamage", item.Get<float>("BaseDamage") * multiplier);
    }

    /// <summary>Adds the bonus of the weapon damage affix to the base damage. No other affix changes the base stats.</summary>
    public void SetBonusStatsToStats(Item item)
    {
        if (!MyTools.Instance.DoesItemBonusStatExistsOnItem(item, Affix.WeaponDamage))
            return;
        float damage = item.Get<float>("BaseDamage");
        item.Set("BaseDamage", damage + damage / 100 * MyTools.Instance.GetItemBonusStatValueFromItem(item, Affix.WeaponDamage, 0));
    }

    public void SetStatFromBaseStat(Item item)
    {
        item.Set("Damage", (int)item.Get<float>("BaseDamage"));
        item.Set("Defence", (int)item.Get<float>("BaseDefence"));
        item.Set("Health", (int)item.Get<float>("BaseHealth"));
    }

    void SetBaseStats(Item item)
    {
        SetStatWithStageMultiplier(item, "BaseDamage");
        SetStatWithStageMultiplier(item, "BaseDefence");
        SetStatWithStageMultiplier(item, "BaseHealth");
        SetElementalType(item);
        SetElementalMultiplierToDamage(item);
    }

    static float GetBestItemLevel()
    {
        float best = 0;
        foreach (var dungeon in GlobalVariables.Instance.allDungeons)
        {
            if (dungeon.isCompleted)
                best = Math.Max(best, (float)dungeon.ItemLevelToDrop);
        }
        return best > 0 ? best : LevelBeforeTheFirstVictory;
    }

    static bool IsElemental(Item item) => ItemDatabase.FindCategory(ElementalCategory)?.Contains(item.Category) == true;
}
