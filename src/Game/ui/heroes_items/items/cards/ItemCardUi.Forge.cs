namespace Game;

// The card in the forge: in its pickers, its slots and its selection for salvage.
partial class ItemCardUi
{
    /// <summary>From here on the picker refuses a mythic item. The forge's own limit is lower, and grows.</summary>
    const int RefusedMythicForgeLevel = 150;

    public SceneObject salvageOverlay, salvageOverlayRemoveBtn, maxedOutOverlay, lockedOverlay;
    public SalvagePanel? salvagePanel;
    public PooledItemCardData? pooledItemCardData;
    public Action<Item>? OnClickSalvage;

    /// <summary>What a craft will give. Only a legendary or mythic item is known beforehand.</summary>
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
        // Forging keeps a legendary or mythic base. Everything else is used up, which a lock forbids.
        bool isUsedUp = EventManager.GetCurrentlySelectedCraftingIndex() != 0 || rarity < Rarity.Legendary;
        bool isRefused = isUsedUp && item.IsLocked();
        Button.Interactable = !isMaxed && !isRefused;
        maxedOutOverlay.SetActive(isMaxed && !isRefused);
        lockedOverlay.SetActive(isRefused);
    }

    /// <summary>The slot of the reforge tab. Its tap is the layout's.</summary>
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

    /// <summary>An item that is chosen for salvage already.</summary>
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

    /// <summary>A locked item never shows as chosen.</summary>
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
