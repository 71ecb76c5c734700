namespace Game;

// An item is the player's from the moment it drops. What falls in the dungeon is only its show.
partial class DropManager
{
    /// <summary>Game seconds between two of many items.</summary>
    const float BetweenItems = .35f;

    /// <summary>The modifier of a world tier that raises loot, and by how much less than it says it does so for items.</summary>
    const int TierLoot = 1;
    const float TierLootDamping = 1.3f;

    /// <summary>A boss rolls with a larger die: even a chance of 100 can fail.</summary>
    const int Die = 100, BossDie = 110;

    public void CreateItemDrop(Transform? transform, CreateDropType createDropType, DropFrom dropFrom)
    {
        if (dungeon_SO?.DropPercentageSO is not { dropRateDict.Count: > 0 } table)
            return;
        float chance = ItemChance(table, dropFrom);
        switch (createDropType)
        {
            case CreateDropType.Boss:
                for (int left = Successes(Dice.Range(2, 5), BossDie); left > 0; left--)
                    PickAnItemAndDrop(transform);
                break;
            case CreateDropType.BossExtraDrop:
                DropOneByOne(Successes(Dice.Range(20, 40), BossDie));
                break;
            case CreateDropType.BossInvadedT1 or CreateDropType.BossInvadedT2 or CreateDropType.BossInvadedT3:
                DropOneByOne(Dice.Range(2, 5) + (createDropType - CreateDropType.BossInvadedT1));
                break;
            default:
                if (Successes(1, Die) > 0)
                    PickAnItemAndDrop(transform);
                break;
        }

        int Successes(int tries, int die) => Enumerable.Range(0, tries).Count(_ => Dice.Range(0, die) <= chance);

        void DropOneByOne(int count) => StartRoutine(OneByOne(count, BetweenItems, transform, PickAnItemAndDrop));
    }

    public void PickAnItemAndDrop(Transform? transform)
    {
        if (transform == null)
            CustomDebug.LogWarning("[DropManager] PickAnItemAndDrop called with null transform");
        else
            PickAnItemAndDrop(transform.Position);
    }

    public void PickAnItemAndDrop(Vector3 position)
    {
        if (new RandomItemPicker().PickRandomItem(dungeon_SO!.DropPercentageSO, dungeon_SO.ItemCategoriesToDropInDungeons) is not { } item)
            return;
        var rarity = item.Get<Rarity>("Rarity");
        if (item.Get<Template>("ItemDropGameobject") is { } show)
        {
            var drop = EffectStock.Take(show, position, Quaternion.Identity);
            drop.GetInChildren<ItemDropParticleTrigger>()?.SetRarity(rarity);
            drop.GetInChildren<Drop_Item>()?.Init();
        }
        EventManager.AddItemNotification(item);
        EventManager.ItemDropInGame(item);
        droppedItems.Add(item);
        if (rarity == Rarity.Mythic)
            AchievmentsManager.Instance.OrNull()?.DropMythicItemInDungeon();
    }

    /// <summary>Per cent.</summary>
    internal static float ItemChance(DropPercentage_SO table, DropFrom from)
    {
        float chance = table.itemDropFromAndDropPercentages.Find(row => row.itemDropFrom == from).dropPercentage;
        chance += chance / 100 * (float)RetireBonus.Get(RetireBonus.ItemChance);
        chance += chance * (GameConstants.Instance.GetTierModifier(EventManager.GetInvasionTier(), TierLoot) / TierLootDamping / 100);
        var debug = DebugOptions.Current;
        return debug.ItemDropRateMultiplierEnabled ? chance * debug.ItemDropRateMultiplier : chance;
    }
}
