namespace Game;

// These fields are the saved format: never rename or reorder them. Entries of the leaderboard are made from these records, too.

public sealed class ItemAttributeSaveData
{
    public string name = "";
    public object? value;
}

public sealed class ItemSaveData
{
    public List<ItemAttributeSaveData> attributes = [];
    public uint itemDefinitionId;
    public uint itemId;
}

/// <summary>
/// Saves and loads the player's items as text. Attributes with the same value as in the item's definition are left out. The stats of
/// equipment are left out, too, because they are calculated again when the game is loaded.
/// </summary>
public sealed partial class InventorySaverCustom
{
    const string Key = SaveManager.InventoryName;

    static readonly HashSet<string> CalculatedStats = ["Damage", "Health", "Defence", "BaseDamage", "BaseHealth", "BaseDefence"];

    public string CreateSaveData() => Json.General.Write(Describe());

    /// <summary>
    /// Returns records of the items as they are now. Converting the records to text takes much longer, but may run on another thread.
    /// </summary>
    internal List<ItemSaveData> Describe()
    {
        Preferences.Set("ItemsLastRecalculatedVersion", typeof(InventorySaverCustom).Module.ModuleVersionId.ToString());
        Preferences.Set(AffixesAreRolls, 1);
        var equipable = Assets.Find<ItemCategory>("Equipable");
        var saved = new List<ItemSaveData>(PlayerInventory.Items.Stacks.Count);
        foreach (var stack in PlayerInventory.Items.Stacks)
        {
            // Items that haven't changed keep their last record, because a player can have thousands of items.
            stack.Item.Description ??= Describe(stack.Item, equipable?.Contains(stack.Item.Category) == true
                ? static attribute => attribute.IsChanged && !CalculatedStats.Contains(attribute.Name)
                : static attribute => attribute.IsChanged);
            saved.Add((ItemSaveData)stack.Item.Description);
        }
        return saved;
    }

    /// <summary>Returns a record with all attributes, even those that are the same in the item's definition.</summary>
    public ItemSaveData CreateItemSaveData(Item item) => Describe(item, _ => true);

    /// <summary>Returns the saved item, or null if the game no longer has its definition.</summary>
    public Item? CreateItem(ItemSaveData itemSaveData)
    {
        if (ItemDatabase.Find(itemSaveData.itemDefinitionId) is not { } definition)
            return null;
        var item = new Item(definition, itemSaveData.itemId);
        foreach (var attribute in item.Attributes)
        {
            if (itemSaveData.attributes.Find(saved => saved.name == attribute.Name) is { } saved && !attribute.TrySet(saved.value))
                CustomDebug.LogError($"{item}: the saved \"{saved.name}\" can't be {saved.value}; it stays {attribute.Value}.");
        }
        return item;
    }

    /// <summary>Adds the saved items to the inventory and migrates old ones.</summary>
    public void LoadData(string json)
    {
        if (SavedText.TryRead(Json.General, Key, json, out List<ItemSaveData>? saved))
        {
            CustomDebug.Log("loading saved items : " + saved.Count);
            SavedText.TakeEach(Key, json, saved, record =>
            {
                if (CreateItem(record) is { } item)
                    PlayerInventory.Items.Add(item);
                else
                    SavedText.Skip(Key, json, $"an item of the kind {record.itemDefinitionId}, which is not in the game");
            });
        }
        else if (json.Length > 0)
        {
            EventManager.LoadFailed();
        }
        BringUpToDate(MyTools.Instance.GetItemsFromInventoryWithFilter());
    }

    static ItemSaveData Describe(Item item, Func<ItemAttribute, bool> isWanted) => new()
    {
        itemDefinitionId = item.Definition.id,
        itemId = item.Id,
        attributes = [.. item.Attributes.Where(isWanted)
            .Select(attribute => new ItemAttributeSaveData { name = attribute.Name, value = attribute.Value })],
    };
}
