namespace Game;

/// <summary>
/// Lets the player choose which items a list shows, and in which order. The list is updated when the player closes this panel.
/// </summary>
public sealed partial class InventoryFilterAndSortPanel : Component
{
    /// <summary>Button outside of this panel that opens it.</summary>
    public SceneObject dropdownBtn;

    /// <summary>Button that closes this panel. Visible instead of <see cref="dropdownBtn"/> while the panel is open.</summary>
    public SceneObject dropdownCloseBtn;

    public Toggle wornToggle;

    /// <summary>Text that explains why some check boxes are disabled.</summary>
    public SceneObject fixedNote;

    /// <summary>The filter that is being edited. If null, the first change to the filter creates it.</summary>
    public InventoryFilterClass? inventoryFilter;

    /// <summary>The filter that a reset returns to. If null, a reset creates a filter.</summary>
    public InventoryFilterClass? startingFilter;
    public InventorySortType sortType = InventorySortType.Level;

    /// <summary>If true, the player can't change which types of items are shown.</summary>
    public bool ignoreTypeFilter;

    /// <summary>If true, the player can't change which rarities are shown.</summary>
    public bool ignoreRarityFilter;

    /// <summary>If true, the player can't change for which classes items are shown.</summary>
    public bool ignoreClassFilter;

    /// <summary>
    /// Decides what a reset shows if there is no <see cref="startingFilter"/>: all items with affixes if true, otherwise all items that no
    /// hero wears.
    /// </summary>
    public bool isForReforge;

    Action<InventoryFilterClass?, InventorySortType>? onClose;

    InventoryFilterClass Edited => inventoryFilter ??= new();

    protected override void Enabled() => SetDropdown(isOpen: true);

    /// <summary>
    /// Runs when the panel or the list behind it is hidden. Hides the panel itself, so that it doesn't reappear together with the list.
    /// </summary>
    protected override void Disabled()
    {
        Object.SetActive(false);
        SetDropdown(isOpen: false);
    }

    /// <summary>Sets the method that is called when the player closes the panel. The current filter and order stay.</summary>
    public void Init(Action<InventoryFilterClass?, InventorySortType> onCloseAction) => Bind(onCloseAction, starting: null, fixedBy: null);

    /// <summary>
    /// Ticks the boxes that match the player's filter. If this filter is null or <paramref name="resetPlayerFilter"/> is true, resets the
    /// boxes instead.
    /// </summary>
    public void InitAndResetFilter(Action<InventoryFilterClass?, InventorySortType> onCloseAction, InventoryFilterClass? playerFilter,
        bool resetPlayerFilter)
    {
        Bind(onCloseAction, playerFilter, fixedBy: null);
        if (playerFilter is not null && !resetPlayerFilter)
        {
            Edit(playerFilter);
            return;
        }
        // ResetFilter changes the current filter. A new one is set first, because the old one may still be used elsewhere.
        inventoryFilter = new();
        ResetFilter();
    }

    /// <summary>Lets the player edit this filter, and ticks the boxes that match it. Boxes for fixed values are disabled.</summary>
    public void Show(InventoryFilterClass filter, InventorySortType order)
    {
        Edit(filter);
        Order(order);
        wornToggle.SetSilently(filter.showEquippedItems || !filter.useEquippedItemsFilter);
    }

    /// <summary>
    /// Lets the player edit a filter. If it already limits the rarities, types or classes, he can't change that limit. Doesn't update the
    /// boxes.
    /// </summary>
    public void InitIgnoringFilters(Action<InventoryFilterClass?, InventorySortType> onCloseAction, InventoryFilterClass filter)
    {
        Bind(onCloseAction, filter, fixedBy: filter);
        inventoryFilter = filter;
    }

    /// <summary>Resets the filter. The order of the list and the boxes for fixed values stay as they are.</summary>
    public void ClearFilter()
    {
        var order = sortType;
        ResetFilter();
        Show(Edited, order);
    }

    /// <summary>
    /// Selects the order by level and clears all other boxes, which removes their values from the current filter unless they are fixed.
    /// Then returns to <see cref="startingFilter"/>.
    /// </summary>
    public void ResetFilter()
    {
        foreach (var (place, box) in GetAllInChildren<Toggle>(inactive: true).Index())
            box.IsOn = place == 0;
        inventoryFilter = startingFilter;
        if (startingFilter is null)
        {
            Edited.SetShowEquippedItems(isForReforge);
            Edited.useBonusStatAffixFilter = isForReforge;
        }
    }

    public void RarityToggle(FilterRarityToggle filterRarityToggle)
    {
        if (!ignoreRarityFilter)
            Edited.SetRarityFilter(AddOrRemove(Edited.rarity, filterRarityToggle.rarity, filterRarityToggle.toggle));
    }

    public void CharacterClassToggle(FilterClassToggle filterClassToggle)
    {
        if (!ignoreClassFilter)
            Edited.SetClassFilter(AddOrRemove(Edited.characterClass, filterClassToggle.characterClass, filterClassToggle.toggle));
    }

    public void ItemTypeToggle(FilterItemToggle filterItemToggle)
    {
        if (!ignoreTypeFilter)
            Edited.SetItemTypeFilter(AddOrRemove(Edited.itemType, filterItemToggle.itemType, filterItemToggle.toggle));
    }

    public void SortTypeToggle(SortTypeToggle sortTypeToggle)
    {
        if (sortTypeToggle.toggle.IsOn)
            sortType = sortTypeToggle.sortType;
    }

    public void IncludeEquippedToggle(Toggle toggle) => Edited.SetShowEquippedItems(toggle.IsOn);

    public void OnClose()
    {
        Object.SetActive(false);
        onClose?.Invoke(inventoryFilter, sortType);
    }

    void Bind(Action<InventoryFilterClass?, InventorySortType> onCloseAction, InventoryFilterClass? starting, InventoryFilterClass? fixedBy)
    {
        (onClose, startingFilter) = (onCloseAction, starting);
        ignoreTypeFilter = fixedBy is { useTypeFilter: true };
        ignoreRarityFilter = fixedBy is { useRarityFilter: true };
        ignoreClassFilter = fixedBy is { useClassFilter: true };
    }

    void Edit(InventoryFilterClass filter)
    {
        inventoryFilter = filter;
        Tick<FilterRarityToggle>(box => filter.rarity.Contains(box.rarity), ignoreRarityFilter);
        Tick<FilterClassToggle>(box => filter.characterClass.Contains(box.characterClass), ignoreClassFilter);
        Tick<FilterItemToggle>(box => filter.itemType.Contains(box.itemType), ignoreTypeFilter);
        fixedNote.SetActive(ignoreRarityFilter || ignoreTypeFilter);
    }

    void Order(InventorySortType order)
    {
        sortType = order;
        Tick<SortTypeToggle>(box => box.sortType == order, isFixed: false);
    }

    void Tick<T>(Predicate<T> isOn, bool isFixed) where T : FilterBox
    {
        foreach (var box in GetAllInChildren<T>(inactive: true))
        {
            box.toggle.SetSilently(isOn(box));
            box.toggle.Interactable = !isFixed;
        }
    }

    void SetDropdown(bool isOpen)
    {
        dropdownBtn.SetActive(!isOpen);
        dropdownCloseBtn.SetActive(isOpen);
    }

    static List<T> AddOrRemove<T>(List<T> values, T value, Toggle box)
    {
        if (!box.IsOn)
            values.Remove(value);
        else if (!values.Contains(value))
            values.Add(value);
        return values;
    }
}

/// <summary>Base class for check boxes of the filter panel.</summary>
public abstract class FilterBox : Component
{
    public Toggle toggle;
}

public sealed class FilterRarityToggle : FilterBox
{
    public Rarity rarity;
}

public sealed class FilterClassToggle : FilterBox
{
    public CharacterClass characterClass;
}

public sealed class FilterItemToggle : FilterBox
{
    public ItemType itemType;
}

public sealed class SortTypeToggle : FilterBox
{
    public InventorySortType sortType;
}
