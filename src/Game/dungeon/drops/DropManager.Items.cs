namespace Game;

// Items are in the inventory from the moment they drop. What falls in the dungeon only shows them.
partial class DropManager
{
    /// <summary>Game seconds between two items that are shown one by one.</summary>
    const float BetweenItems = .35f;

    /// <summary>Index of the world tier's modifier for loot.</summary>
    const int TierLoot = 1;

    /// <summary>Divisor that weakens the world tier's modifier for items.</summary>
    const float TierLootDamping = 1.3f;

    /// <summary>Upper limit (exclusive) of the random number that is compared with a chance in per cent.</summary>
    const int RollLimit = 100;

    /// <summary>
    /// Upper limit (exclusive) of the random number for a boss's loot. Above 100, so that even a chance of 100 per cent can fail.
    /// </summary>
    const int BossRollLimit = 110;

    public void CreateItemDrop(Transform? transform, CreateDropType createDropType, DropFrom dropFrom)
    {
        if (dungeon_SO?.DropPercentageSO is not { dropRateDict.Count: > 0 } table)
            return;
        float chance = ItemChance(table, dropFrom);
        switch (createDropType)
        {
            case CreateDropType.Boss:
                for (int left = Successes(Dice.Range(2, 5), BossRollLimit); left > 0; left--)
                    PickAnItemAndDrop(transform);
                break;
            case CreateDropType.BossExtraDrop:
                DropOneByOne(Successes(Dice.Range(20, 40), BossRollLimit));
                break;
            case CreateDropType.BossInvadedT1 or CreateDropType.BossInvadedT2 or CreateDropType.BossInvadedT3:
                DropOneByOne(Dice.Range(2, 5) + (createDropType - CreateDropType.BossInvadedT1));
                break;
            default:
                if (Successes(1, RollLimit) > 0)
                    PickAnItemAndDrop(transform);
                break;
        }

        int Successes(int tries, int limit) => Enumerable.Range(0, tries).Count(_ => Dice.Range(0, limit) <= chance);

        // Creates all items at once and only shows them one by one, because a victory may end the invasion that decides what drops.
        void DropOneByOne(int count)
        {
            var items = new Queue<Item>(Enumerable.Range(0, count).Select(_ => CreateItem()).OfType<Item>());
            StartRoutine(OneByOne(items.Count, BetweenItems, transform, place => Show(items.Dequeue(), place)));
        }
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
        if (CreateItem() is { } item)
            Show(item, position);
    }

    /// <summary>Adds a random item to the inventory. Returns null if none could be chosen.</summary>
    Item? CreateItem()
    {
        if (new RandomItemPicker().PickRandomItem(dungeon_SO!.DropPercentageSO, dungeon_SO.ItemCategoriesToDropInDungeons) is not { } item)
            return null;
        EventManager.AddItemNotification(item);
        droppedItems.Add(item);
        if (item.Rarity() == Rarity.Mythic)
            AchievmentsManager.Instance?.DropMythicItemInDungeon();
        return item;
    }

    static void Show(Item item, Vector3 position)
    {
        if (item.Get<Template>("ItemDropGameobject") is { } show)
        {
            var drop = EffectStock.Take(show, position, Quaternion.Identity);
            drop.GetInChildren<ItemDropParticleTrigger>()?.SetRarity(item.Rarity());
            drop.GetInChildren<Drop_Item>()?.Init();
        }
        EventManager.ItemDropInGame(item);
    }

    /// <summary>Returns the chance of an item, in per cent.</summary>
    internal static float ItemChance(DropPercentage_SO table, DropFrom from)
    {
        float chance = table.itemDropFromAndDropPercentages.Find(row => row.itemDropFrom == from).dropPercentage;
        chance += chance / 100 * (float)RetireBonus.Get(RetireBonus.ItemChance);
        chance += chance * (GameConstants.Instance.GetTierModifier(EventManager.GetInvasionTier(), TierLoot) / TierLootDamping / 100);
        var debug = DebugOptions.Current;
        return debug.ItemDropRateMultiplierEnabled ? chance * debug.ItemDropRateMultiplier : chance;
    }
}
