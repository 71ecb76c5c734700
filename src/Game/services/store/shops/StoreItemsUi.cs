namespace Game;

/// <summary>The saved record of an item on sale. These fields are the saved format: never rename or reorder them.</summary>
public sealed class StoreItemSaveData
{
    public string itemName = "";
    public bool isBought;
}

public sealed class StoreItemSaveDatas
{
    public List<StoreItemSaveData> storeItemSaveDatas = [];
}

/// <param name="item">The item. It is created again whenever the store is opened.</param>
public sealed record StoreItemData(Item item, StoreItemSaveData data);

/// <summary>Sells five Common items for Gold. The items are only renewed when the store is opened.</summary>
public sealed class StoreItemsUi : RenewingShop
{
    public const string Key = "StoreSelectedItems";

    const int ItemsOnSale = 5;

    public List<StoreItemData> itemDatas = [];
    public List<StoreGearItemCard> instantiateds = [];
    public Transform instantiateParent;

    public static StoreItemsUi Build(Ui ui) => ui.Shelf<StoreItemsUi>("Gear Shop", shop =>
    {
        shop.LayHead(ui, "Shelf_Gear");
        shop.instantiateParent = ui.Column(static () => { }, gap: 7, name: "Cards");
        for (int place = 0; place < ItemsOnSale; place++)
            shop.AddCard();
    });

    public void Init()
    {
        Load();
        if (itemDatas.Count == 0 || CheckIfShouldResetItems())
            GetItems();
        SetUis();
    }

    /// <summary>Loads the saved items. If one of them is invalid, the shop stays empty, so that new ones are chosen.</summary>
    public void Load()
    {
        itemDatas.Clear();
        if (SavedText.TryRead(Json.Records, Key, Preferences.GetText(Key), out StoreItemSaveDatas? saved)
            && saved.storeItemSaveDatas is { Count: ItemsOnSale } records && records.TrueForAll(CanBeSold) && LoadCreationTime())
            itemDatas = records.ConvertAll(Roll);
    }

    /// <summary>
    /// Saves the items, or deletes them if their time has run out while the store was open. Otherwise, they would seem new, because the
    /// hero shop renews the saved time, which both shops share.
    /// </summary>
    public void Save()
    {
        if (IsStale())
            Preferences.Delete(Key);
        else
            Preferences.Set(Key, Json.Records.Write(new StoreItemSaveDatas { storeItemSaveDatas = itemDatas.ConvertAll(static one => one.data) }));
        Preferences.FlushLater();
    }

    public void GetItems()
    {
        var common = new InventoryFilterClass();
        common.SetRarityFilter(Rarity.Common);
        var choice = MyTools.Instance.GetItemsFromAllItemsWithFilter(common);
        CustomDebug.Log("setting items");
        itemDatas = [.. Enumerable.Range(0, ItemsOnSale).Select(_ => Roll(new() { itemName = Dice.Pick(choice).Name }))];
        CustomDebug.Log("items count : " + itemDatas.Count);
        WaresDrawn();
    }

    public bool CheckIfShouldResetItems() => IsStale();

    public void SetUis()
    {
        foreach (var (card, entry) in instantiateds.Zip(itemDatas))
            card.Init(this, entry);
    }

    /// <summary>Unused. Adds a card for each item, besides the cards that the layout has built.</summary>
    public void InstantiateUis()
    {
        foreach (var entry in itemDatas)
            AddCard().Init(this, entry);
    }

    /// <summary>Marks an item as bought. This is saved at once, because the store is already hidden and won't save again.</summary>
    public void SetItemAsBought(StoreItemData entry)
    {
        foreach (var one in itemDatas.Where(one => one.item == entry.item))
            one.data.isBought = true;
        Save();
    }

    protected override void Disabled()
    {
        if (itemDatas.Count > 0)
            Save();
    }

    StoreGearItemCard AddCard()
    {
        instantiateds.Add(Instantiate<StoreGearItemCard>(StoreGearItemCard.Template, instantiateParent));
        return instantiateds[^1];
    }

    static StoreItemData Roll(StoreItemSaveData record) => new(new ItemCreator().CreateItem(record.itemName)!, record);

    static bool CanBeSold(StoreItemSaveData? record) => record?.itemName is { } name && Assets.Find<ItemDefinition>(name) is not null;
}
