namespace Game;

/// <summary>A cell in a list of items. Shows its item either as a card or as a row.</summary>
public sealed class PooledItemCardView : CellView
{
    public static readonly Template Card = Ui.Template<PooledItemCardView>("Item Card", static (ui, cell) =>
        (cell.ItemCardUI = cell.Object.Add<ItemCardUi>()).Lay(ui));

    public ItemCardUi? ItemCardUI;
    public ItemListUi? ItemListUI;

    /// <summary>Builds a list of cards with four columns.</summary>
    public static PooledList Grid(Ui ui) => ui.List(Card, 4, ItemCardUi.Width, ItemCardUi.Height, gap: 7, new(0, 0, 8, 12));

    public override void SetData(CellData data)
    {
        base.SetData(data);
        var entry = (PooledItemCardData)data;
        switch (entry.inventoryFilter)
        {
            case InventoryFilter.ForReforge:
                ItemCardUI!.InitForReforgeInInventory(entry.item);
                break;
            case InventoryFilter.ForSalvage:
                SetForSalvage(ItemCardUI!, entry, entry.salvagePanel!);
                break;
            case InventoryFilter.ForCombine:
                ItemCardUI!.InitForCombine(entry.item);
                break;
            default:
                ItemListUI.OrNull()?.Init(entry.item, entry.characterData!, entry.slotType);
                ItemCardUI.OrNull()?.Init(entry.item, entry.characterData, entry.slotType);
                break;
        }
    }

    public override void UpdateView()
    {
        if (Data is PooledItemCardData entry)
            ItemCardUI.OrNull()?.AddItemToSalvage(entry.addItemToSalvage);
    }

    static void SetForSalvage(ItemCardUi card, PooledItemCardData entry, SalvagePanel panel)
    {
        if (entry.isActive)
            card.InitForSalvageInInventory(entry.item, panel, entry.onClickSalvage, entry);
        else
            card.InitForSalvage(entry.item, panel);
        // Marks chosen items only in the list to choose from. In the list of chosen items, every card would have the mark.
        card.AddItemToSalvage(entry.isActive && panel.items.Contains(entry.item));
    }
}
