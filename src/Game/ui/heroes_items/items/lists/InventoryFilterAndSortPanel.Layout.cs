namespace Game;

partial class InventoryFilterAndSortPanel
{
    /// <summary>Builds the panel, which is hidden at first. Call this after building the list that the panel has to cover.</summary>
    /// <param name="buttonPlace">Area that is filled by the buttons that open and close the panel.</param>
    public static InventoryFilterAndSortPanel Build(Ui ui, RectTransform buttonPlace) =>
        ui.Popup<InventoryFilterAndSortPanel>("Filter Panel", panel =>
        {
            ui.Within(buttonPlace, () =>
            {
                panel.dropdownBtn = ui.Button("Filter", () => panel.Object.SetActive(true), sign: Signs.Search, height: 38).Fill().Object;
                panel.dropdownCloseBtn = ui.Button("Filter", panel.OnClose, sign: Signs.Close, height: 38).Named("Close Filter").Fill().Hidden();
            });
            Ui.Pressable(panel.Transform.GetChild(0), panel.OnClose).Sinks = false;
            ui.Here.Object.Get<LineGroup>()!.Spacing = 7;

            Section(ui, "Sort by", 3, () => panel.LayOrders(ui));
            Section(ui, "Rarity", 3, () => panel.LayRarities(ui));
            Section(ui, "Class", 3, () => panel.LayClasses(ui));
            Section(ui, "Item type", 4, () => panel.LayTypes(ui));
            panel.fixedNote = ui.Label("Materials: same rarity and type", Text.Sentence).Hidden();
            panel.wornToggle = ui.Switch("Show equipped items", _ => panel.IncludeEquippedToggle(panel.wornToggle));
            ui.Row(() =>
            {
                ui.Button("Clear filter", panel.ClearFilter);
                ui.Button("Show items", panel.OnClose, Theme.Confirm);
            });
        }, width: 376, hidden: true);

    static void Section(Ui ui, string title, int columns, Action boxes)
    {
        const float Room = 336, Gap = 5;
        ui.Label(title, Text.Label.Of(Theme.Gold), Anchor.MiddleLeft);
        ui.Grid(columns, (Room - (columns - 1) * Gap) / columns, 33, boxes, Gap, name: title);
    }

    static T Box<T>(Ui ui, string name, LocalizedString words, Sprite? sign, Colour lit, Action<T> changed) where T : FilterBox, new()
    {
        T box = null!;
        var toggle = ui.Tick(name, _ => changed(box), lit, () => ui.Row(() =>
        {
            if (sign is not null)
                ui.Picture(sign, 14, outline: 1);
            ui.Localized(Text.Label.Of(Theme.White).Sized(14)).Apply(words.Table, words.Key);
        }, gap: 3).Fill(new(4, 4, 0, 3))).SaysWhy("The chosen slot sets this");
        return box = toggle.Object.Add<T>(made => made.toggle = toggle);
    }

    void LayOrders(Ui ui)
    {
        var group = ui.Here.Object.Add<ToggleGroup>();
        foreach (var order in (ReadOnlySpan<InventorySortType>)[InventorySortType.Level, InventorySortType.Rarity, InventorySortType.Power,
            InventorySortType.Level_Reverse, InventorySortType.Rarity_Reverse, InventorySortType.Power_Reverse])
        {
            var box = Box<SortTypeToggle>(ui, $"{order}", new(LocalizationTable.UI, ScreenParts.Orders[(int)order]), null, Theme.Travel,
                SortTypeToggle);
            (box.sortType, box.toggle.Group) = (order, group);
            box.toggle.SetSilently(order == sortType);
        }
    }

    void LayRarities(Ui ui)
    {
        foreach (var rarity in Enum.GetValues<Rarity>())
            Box<FilterRarityToggle>(ui, $"{rarity}", rarity.Word(), Emblems.Stud(Theme.Rarity[(int)rarity]), Theme.Rarity[(int)rarity],
                RarityToggle).rarity = rarity;
    }

    void LayClasses(Ui ui)
    {
        foreach (var row in GameConstants.Instance.characterSmallClassIcons)
        {
            Box<FilterClassToggle>(ui, $"{row.characterClass}", row.characterClass.Word(), row.characterSmallClassIcon, Theme.Confirm,
                CharacterClassToggle)
                .characterClass = row.characterClass;
        }
    }

    void LayTypes(Ui ui)
    {
        foreach (var row in GameConstants.Instance.itemCategoryImages)
            Box<FilterItemToggle>(ui, $"{row.itemType}", new(LocalizationTable.UI, $"ItemType_{row.itemType}"), row.sprite, Theme.Confirm,
                ItemTypeToggle).itemType = row.itemType;
    }
}
