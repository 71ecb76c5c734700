namespace Game;

// What the card shows and does in the forge: in lists of items to choose from, in slots, and in the selection for salvaging.
partial class ItemCardUi
{
    /// <summary>
    /// Forge level from which mythic items can't be chosen for crafting. <see cref="CraftingPanel"/> already stops improving them
    /// at a lower level.
    /// </summary>
    const int RefusedMythicForgeLevel = 150;

    public SceneObject salvageOverlay, salvageOverlayRemoveBtn, maxedOutOverlay, lockedOverlay;
    public SalvagePanel? salvagePanel;
    public PooledItemCardData? pooledItemCardData;
    public Action<Item>? OnClickSalvage;

    /// <summary>Shows the result of a craft in advance. If the item is null or below legendary, shows question marks instead.</summary>
    public void InitForCraftShowOutcome(Item? item)
    {
        ResetView();
        Button.Interactable = false;
        SetIsSelected();
        if (item is not null)
        {
            this.item = item;
            SetImages();
        }
        bool isKnown = item?.Rarity() >= Rarity.Legendary;
        SetLevelText(isKnown);
        if (isKnown)
            SetStats();
        stats1.Transform.Parent!.Object.SetActive(isKnown);
        Get<ItemCardCombineUi>()!.Init(isKnown);
    }

    public void InitForCombine(Item item)
    {
        DrawInForge(item, AddItemToCombine);
        var rarity = item.Rarity();
        bool isMaxed = item.ForgeLevel() >= (rarity == Rarity.Mythic ? RefusedMythicForgeLevel : CraftingPanel.MostLegendaryForgeLevels);
        // Crafting uses up all items, except a legendary or mythic one in the first slot. Locked items can't be used up.
        bool isUsedUp = EventManager.GetCurrentlySelectedCraftingIndex() != 0 || rarity < Rarity.Legendary;
        bool isRefused = isUsedUp && item.IsLocked();
        Button.Interactable = !isMaxed && !isRefused;
        maxedOutOverlay.SetActive(isMaxed && !isRefused);
        lockedOverlay.SetActive(isRefused);
    }

    /// <summary>Shows an item in the slot of the reforge tab, or an empty card for null.</summary>
    public void InitForReforge(Item? item)
    {
        ResetView();
        if (item is null)
        {
            SetImagesCardEmpty();
            return;
        }
        this.item = item;
        SetImages();
        SetStats();
        SetLevelText(true);
    }

    public void InitForReforgeInInventory(Item item) => DrawInForge(item, ClickOnItemToReforge);

    public void InitForSalvageInInventory(Item item, SalvagePanel salvagePanel, Action<Item>? onSalvageClick, PooledItemCardData data)
    {
        DrawInForge(item, ClickOnItemToSalvage);
        (this.salvagePanel, OnClickSalvage, pooledItemCardData) = (salvagePanel, onSalvageClick, data);
        Button.Interactable = !item.IsLocked();
        lockedOverlay.SetActive(item.IsLocked());
    }

    /// <summary>Shows an item that is already chosen for salvaging, with a button that removes it from the selection.</summary>
    public void InitForSalvage(Item item, SalvagePanel salvagePanel)
    {
        DrawInForge(item, tap: null);
        this.salvagePanel = salvagePanel;
        lockedOverlay.SetActive(item.IsLocked());
        salvageOverlayRemoveBtn.SetActive(true);
    }

    public void AddItemToCombine()
    {
        EventManager.AddItemToCombine(item);
        HidePicker();
    }

    public void ClickOnItemToReforge()
    {
        EventManager.AddItemToReforge(item);
        HidePicker();
    }

    public void ClickOnItemToSalvage()
    {
        OnClickSalvage?.Invoke(item);
        pooledItemCardData?.AddItemToSalvage(!pooledItemCardData.addItemToSalvage);
        AddItemToSalvage(!salvageOverlay.ActiveSelf);
    }

    /// <summary>Marks the item as chosen for salvaging, or removes the mark. Does nothing if the item is locked.</summary>
    public void AddItemToSalvage(bool isItemAdded)
    {
        if (item.IsLocked())
            return;
        salvageOverlay.SetActive(isItemAdded);
        Button.Meaning = isItemAdded ? "Leave out" : null;
        if (isItemAdded)
            selectionOverlay.SetActive(false);
        else
            SetIsSelected();
    }

    public void RemoveFromSalvage() => salvagePanel.OrNull()?.RemoveItem(item);

    public void FindIfItemIsEquippedForAllCharacters() => isEquippedByThisCharacter = item.Wearer() is not null;

    void DrawInForge(Item item, Action? tap)
    {
        ResetView();
        this.item = item;
        FindIfItemIsEquippedForAllCharacters();
        Draw(tap);
    }

    void HidePicker() => GetInParents<ItemSelectPanel_CraftingMenu>(inactive: true)?.Object.SetActive(false);
}
