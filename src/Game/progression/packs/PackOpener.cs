/*
 * Gives items and money to the player. Item names, rolled or listed, go through CreateNewItem,
 * ready-made items go directly into the inventory, and money goes through GiveCurrency. The
 * helpers append to the result that the public method created, and leave saving to that method,
 * which does it once after its last change.
 */
namespace Game;

/// <summary>
/// Opens packs and other rewards: gives their contents to the player, saves them, and returns them for display. An opener has no state, so
/// create one wherever it is needed.
/// </summary>
public sealed partial class PackOpener
{
    public PackItemResult OpenRandomItemPack(Pack_Item_Random_SO pack, int openCount)
    {
        var result = new PackItemResult();
        for (int i = 0; i < openCount; i++)
        {
            // Count first, then roll, because the guarantee for every n-th pack looks at the count
            // including this pack.
            IncreasePackBoughtCount(pack);
            foreach (var (rarity, count) in DecideRarityDropAmounts(pack))
            {
                for (int item = 0; item < count; item++)
                    CreateNewItem(GetRandomItemFromRarity(rarity, pack.dropData).Name, result);
            }
        }
        foreach (var currency in pack.currencyDropAmounts)
        {
            // Covers all opened packs at once, so this loop stands outside the one above: a fixed
            // amount of 50 with 3 packs gives one entry of 150. Diamonds given by chance are
            // rolled per pack and summed, so the amount can be 0.
            double amount = GetAmount(pack, currency, openCount);
            GiveCurrency(currency.currencyType, amount, result);
            AnalyticsManager.Instance.ResourceFlow(currency.currencyType, amount, "Pack", "PackOpen");
        }
        EventManager.SaveGame(SaveType.SaveCurrencies);
        EventManager.SaveGame(SaveType.SaveGeneral);
        EventManager.SaveGame(SaveType.SaveInventory);
        return result;
    }

    /// <summary>
    /// A name that occurs twice in the list gives two items.
    /// </summary>
    public PackItemResult OpenItemPack(List<string> itemNames)
    {
        var result = new PackItemResult();
        foreach (string item in itemNames)
            CreateNewItem(item, result);
        EventManager.SaveGame(SaveType.SaveInventory);
        return result;
    }

    /// <summary>
    /// The items already exist, so the same objects are put into the inventory and the result
    /// without the item creator.
    /// </summary>
    public PackItemResult OpenItemPackWithCreatedItem(List<Item> items, bool addItemNotification)
    {
        var result = new PackItemResult();
        foreach (var item in items)
        {
            PlayerInventory.Items.Add(item);
            result.selectedItems.Add(item);
            if (addItemNotification)
                EventManager.AddItemNotification(item);
        }
        EventManager.SaveGame(SaveType.SaveInventory);
        return result;
    }

    public PackItemResult OpenCurrencyPack(CurrencyType currency, double amount)
    {
        var result = new PackItemResult();
        GiveCurrency(currency, amount, result);
        EventManager.SaveGame(SaveType.SaveCurrencies);
        return result;
    }

    static void CreateNewItem(string name, PackItemResult result)
    {
        if (CreateItem(name, result.selectedItems) is { } item)
            EventManager.AddItemNotification(item);
    }

    /// <summary>
    /// Returns null if the creator gives no item; the name is then left out of the list, and
    /// CreateNewItem sends no notification.
    /// </summary>
    static Item? CreateItem(string name, List<Item> created)
    {
        var item = new ItemCreator().CreateAndAddItemToInventory(name);
        if (item is not null)
            created.Add(item);
        return item;
    }

    static void GiveCurrency(CurrencyType currency, double amount, PackItemResult result)
    {
        result.currencyDroppedAmounts.Add(new() { currencyType = currency, amount = amount });
        EventManager.IncreaseCurrency(currency, amount);
    }
}
