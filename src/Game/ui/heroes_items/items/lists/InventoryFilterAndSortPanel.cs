namespace Game;

/// <summary>Lets the player tick which items a picker lists, and in which order. The ticks change the filter in place.</summary>
public sealed partial class InventoryFilterAndSortPanel : Component
{
    /// <summary>They lie outside of the panel, in one place.</summary>
    public SceneObject dropdownBtn, dropdownCloseBtn;

    public Toggle wornToggle;

    /// <summary>Says why some boxes do nothing.</summary>
    public SceneObject fixedNote;

    /// <summary>The one that is being edited, and the one that a reset returns to. None for a fresh one.</summary>
    public InventoryFilterClass? inventoryFilter, startingFilter;
    public InventorySortType sortType = InventorySortType.Level;

    /// <summary>The picker has fixed this: its boxes do nothing.</summary>
    public bool ignoreTypeFilter, ignoreRarityFilter, ignoreClassFilter;

    /// <summary>The picker lists whatever has affixes, worn or not. Others begin with all that nobody wears.</summary>
    public bool isForReforge;

    Action<InventoryFilterClass?, InventorySortType>? onClose;

    InventoryFilterClass Edited => inventoryFilter ??= new();

    protected override void Enabled() => SetDropdown(isOpen: true);

    /// <summary>Also when its picker goes: it must not come back with it.</summary>
    protected override void Disabled()
    {
        Object.SetActive(false);
        SetDropdown(isOpen: false);
    }

    /// <summary>Goes on with the filter and the order that it has.</summary>
    public void Init(Action<InventoryFilterClass?, InventorySortType> onCloseAction) => Bind(onCloseAction, starting: null, fixedBy: null);

    /// <summary>Shows the player's filter, or begins anew when there is none or it is to be reset.</summary>
    public void InitAndResetFilter(Action<InventoryFilterClass?, InventorySortType> onCloseAction, InventoryFilterClass? playerFilter,
        bool resetPlayerFilter)
    {
        Bind(onCloseAction, playerFilter, fixedBy: null);
        if (playerFilter is not null && !resetPlayerFilter)
        {
            Edit(playerFilter);
            return;
        }
        // A reset clears the filter at hand, which must be nobody's.
        inventoryFilter = new();
        ResetFilter();
    }

    /// <summary>Edits this filter from now on, and ticks what it asks for. Boxes that would do nothing can't be pressed.</summary>
    public void Show(InventoryFilterClass filter, InventorySortType order)
    {
        Edit(filter);
        Order(order);
        wornToggle.SetSilently(filter.showEquippedItems || !filter.useEquippedItemsFilter);
    }

    /// <summary>What this filter asks for already can't be changed. The boxes stay as they are.</summary>
    public void InitIgnoringFilters(Action<InventoryFilterClass?, InventorySortType> onCloseAction, InventoryFilterClass filter)
    {
        Bind(onCloseAction, filter, fixedBy: filter);
        inventoryFilter = filter;
    }

    /// <summary>The player's reset. The order of the list isn't a filter, and what the picker itself asks for stays.</summary>
    public void ClearFilter()
    {
        var order = sortType;
        ResetFilter();
        Show(Edited, order);
    }

    /// <summary>Only the first box stays on, which is the order by level. Each that goes off takes its tick from the filter at hand.</summary>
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
            Edited.SetRarityFilter(Ticked(Edited.rarity, filterRarityToggle.rarity, filterRarityToggle.toggle));
    }

    public void CharacterClassToggle(FilterClassToggle filterClassToggle)
    {
        if (!ignoreClassFilter)
            Edited.SetClassFilter(Ticked(Edited.characterClass, filterClassToggle.characterClass, filterClassToggle.toggle));
    }

    public void ItemTypeToggle(FilterItemToggle filterItemToggle)
    {
        if (!ignoreTypeFilter)
            Edited.SetItemTypeFilter(Ticked(Edited.itemType, filterItemToggle.itemType, filterItemToggle.toggle));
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

    static List<T> Ticked<T>(List<T> values, T value, Toggle box)
    {
        if (!box.IsOn)
            values.Remove(value);
        else if (!values.Contains(value))
            values.Add(value);
        return values;
    }
}

/// <summary>A box of the filter panel.</summary>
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
