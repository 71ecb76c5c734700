/*
 * Lays out the item picker: a header, a row of tools, the list of cards and, below it, the salvage
 * buttons. The picker starts hidden, and Open shows it after choosing the filter, the sort order
 * and whether the salvage buttons appear. GetItems then fills the count, the cards and the
 * "nothing here" notice.
 */
namespace Game;

partial class ItemSelectPanel_CraftingMenu
{
    /// <summary>
    /// Also sets where the list starts: 6 below the tools row, so 44 under the head.
    /// </summary>
    const float ToolsHeight = 38;

    internal static ItemSelectPanel_CraftingMenu Build(Ui ui) => ui.Screen<ItemSelectPanel_CraftingMenu>("Item Picker", picker =>
    {
        ui.WideBackdrop();
        ui.BackButton(picker);
        picker.headerText = ui.TabHeader();
        // Assigned inside the row's callback, and needed at the end to build the filter panel.
        RectTransform filterButton = null!;
        ui.Row(() =>
        {
            ui.Label("Items", Text.Value.Of(Theme.Quiet));
            picker.itemCountText = ui.CountPill();
            ui.Space();
            filterButton = ui.Box("Filter Buttons", static () => { }).Wide(124).Tall(ToolsHeight);
        }, name: "Tools").Top(ToolsHeight, ScreenParts.BelowHead, Theme.Margin + 2);

        // The list of cards shrinks to make room for the salvage buttons below it.
        ui.Column(() =>
        {
            picker.ScrollRectController = PooledItemCardView.Grid(ui);
            picker.salvageContainer = ui.Column(() => picker.LaySalvageButtons(ui), padding: new(Theme.Margin, Theme.Margin, 8, 13),
                name: "Salvage Buttons").Object;
        }, gap: 0).Fill(new(0, 0, ScreenParts.BelowHead + ToolsHeight + 6, 0));
        // The list gets its cards from GetData, which returns pooledItemsData.
        picker.ScrollRectController.Provider = picker;

        picker.noItemsObj = ui.Column(() =>
        {
            ui.Picture(Signs.Armour, 72, Theme.Edge);
            ui.Label("Nothing here yet", Text.Heading);
            ui.Label("No matching items. The filter may hide some, such as equipped ones.", Text.Sentence);
        }, gap: 12, name: "No Items").At(Anchor.MiddleCenter, 0, 0, 260, 180).Hidden();
        picker.inventoryFilterAndSortPanel = InventoryFilterAndSortPanel.Build(ui, filterButton);
    }, hidden: true);

    void LaySalvageButtons(Ui ui)
    {
        ui.Shade(Pieces.Sheet);
        selectedCountText = ui.Localized(Text.Gold).Named("Chosen Count");
        ui.Row(() =>
        {
            // Adds only the items that pass the current filter, and skips locked ones.
            ui.Button("Select all", SalvageAll);
            ui.Button("Clear", ClearAllSelectedForSalvage);
            // Hands over the selection before closing, because Disabled drops the picker's list.
            ui.Button("Accept", OnClickAcceptForSalvage, Theme.Confirm);
        });
    }
}
