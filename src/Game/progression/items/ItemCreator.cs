namespace Game;

/// <summary>Creates items. A creator has no state, so create one wherever it is needed.</summary>
public sealed partial class ItemCreator
{
    // The methods that create an item return null if there is no item with this name or id.

    public Item? CreateAndAddItemToInventory(string item) => CreateAndAddItemToInventory(item, 0);

    /// <param name="customStageMultiplierStage">
    /// Item level of the place where the item is found; 0 for the highest one among the dungeons that the player has completed.
    /// </param>
    public Item? CreateAndAddItemToInventory(string item, float customStageMultiplierStage) =>
        CreateAndAdd(Assets.Find<ItemDefinition>(item), item, customStageMultiplierStage);

    public Item? CreateAndAddItemToInventory(uint item, float customStageMultiplierStage) =>
        CreateAndAdd(ItemDatabase.Find(item), item, customStageMultiplierStage);

    /// <summary>Creates an item without adding it to the inventory.</summary>
    public Item? CreateItem(string item) => Create(Assets.Find<ItemDefinition>(item), 0, true);

    public Item? CreateItem(uint item, float stageMult, bool addAffix) => Create(ItemDatabase.Find(item), stageMult, addAffix);

    Item? CreateAndAdd(ItemDefinition? definition, object wanted, float stage)
    {
        if (definition is null)
        {
            CustomDebug.LogError("Bu isimde bir item yok : " + wanted);
            return null;
        }
        var item = new Item(definition);
        PlayerInventory.Items.Add(item);
        SetItemStatsForFirstTime(item, stage, true);
        EventManager.ContractRequirementIncreased(ContractKind.NewItem, (int)item.Get<Rarity>("Rarity"), "");
        return item;
    }

    Item? Create(ItemDefinition? definition, float stage, bool addAffix)
    {
        if (definition is null)
            return null;
        var item = new Item(definition);
        SetItemStatsForFirstTime(item, stage, addAffix);
        return item;
    }
}
