namespace Game;

// The buttons for putting on lie over those for taking off, and slide away to uncover them.
partial class ItemDetailsPanel
{
    public SceneObject equipButton, unequipButton;

    /// <summary>The first one moves with the equip button.</summary>
    public SceneObject forgeButton_1, forgeButton_2;

    /// <summary>Its parent is hidden with it.</summary>
    public Toggle lockToggle;

    /// <summary>The rows that hold the hero's stats with the item, and all buttons.</summary>
    public SceneObject heroBlock, buttonBlock;

    /// <summary>Knows whether the forge is open yet. None in the forge itself.</summary>
    public LockedButton? craftingPanelLockedButton;

    bool LeadsToForge => !IsInspected && ForgeShortcut.IsOpen(craftingPanelLockedButton);

    public void SetButtons()
    {
        bool isWorn = IsItemEquippedOnThisCharacter();
        buttonBlock.SetActive(!IsInspected);
        unequipButton.SetActive(!IsInspected && isWorn);
        equipButton.SetActive(!IsInspected && !isWorn && selectedCharacter is not null);
        equipButton.Get<Button>()!.Interactable = selectedCharacter is { } hero && item.Fits(hero);
        forgeButton_1.SetActive(LeadsToForge && !isWorn);
        forgeButton_2.SetActive(LeadsToForge);
        forgeButton_2.Transform.Parent!.Object.SetActive(LeadsToForge);
    }

    public void ActivateAllButtons()
    {
        unequipButton.SetActive(true);
        equipButton.SetActive(true);
        forgeButton_1.SetActive(LeadsToForge);
    }

    public void OnClickEquip()
    {
        // The button can still be hit while it slides away.
        if (IsItemEquippedOnThisCharacter())
            return;
        itemOwnerCharacter = selectedCharacter;
        selectedCharacter!.PutOn(item, slotType);
        equippedPanel.SetActive(true);
        WearerChanged(TweensOnEquip());
        AnalyticsManager.Instance.ItemEquip(item.Rarity());
    }

    public void OnClickUnequip()
    {
        if (!IsItemEquippedOnThisCharacter())
            return;
        selectedCharacter!.TakeOff(item);
        itemOwnerCharacter = null;
        statsComparePanel.SetActive(true);
        CompareHeroStats();
        ShowWornItem();
        WearerChanged(TweensOnUnequip());
    }

    public void OnClickGoToForge() => ForgeShortcut.Take(this, item);

    public void OnLockToggleValueChanged(bool value)
    {
        item.Set("LockedForSalvage", value);
        EventManager.SaveGame(SaveType.SaveInventory);
        EventManager.ItemSalvageLockChanged(item, value);
    }

    public IEnumerator<Wait> TweensOnEquip()
    {
        yield return Wait.EndOfFrame;
        Move(equipButton, "EquipButtonMoveOut");
        Move(compareItemPanel, "ItemCardMoveIn");
        if (compareItemPanel.ActiveSelf)
            Move(thisItemPanel, "ItemPanelMoveIn");
        Move(compareSeperator, "SeperatorMoveIn");
        Move(statsComparePanel, "StatsPanelMoveOut");
        Move(equippedPanel, "EquippedPanelMoveIn");
        Move(forgeButton_1, "ForgeButtonMoveOut");
    }

    public IEnumerator<Wait> TweensOnUnequip()
    {
        yield return Wait.EndOfFrame;
        if (ShouldCompareItems())
        {
            Move(compareItemPanel, "ItemCardMoveOut");
            Move(thisItemPanel, "ItemPanelMoveOut");
            Move(compareSeperator, "SeperatorMoveOut");
        }
        Move(equipButton, "EquipButtonMoveIn");
        Move(statsComparePanel, "StatsPanelMoveIn");
        Move(equippedPanel, "EquippedPanelMoveOut");
        Move(forgeButton_1, "ForgeButtonMoveIn");
    }

    void WearerChanged(IEnumerator<Wait> movement)
    {
        SetEquipIndicator();
        ActivateAllButtons();
        // An affix that something else outdoes is faded.
        SetTexts();
        SetStats();
        StartRoutine(movement);
    }

    /// <summary>Whatever else moved the part stops: it would hide it on its way in.</summary>
    static void Move(SceneObject part, string id)
    {
        if (!part.ActiveSelf)
            return;
        foreach (var tween in part.GetAll<TweenComponent>())
        {
            tween.Pause();
            if (tween.id == id)
                tween.Restart();
        }
    }

    /// <summary>Undoes what the last item's movements have left.</summary>
    void PutPartsBack()
    {
        ReadOnlySpan<SceneObject> parts =
            [equipButton, forgeButton_1, compareItemPanel, compareSeperator, thisItemPanel, statsComparePanel, equippedPanel];
        foreach (var part in parts)
        {
            foreach (var tween in part.GetAll<TweenComponent>())
                tween.Pause();
            (part.Rect.AnchoredPosition, part.Get<CanvasGroup>()!.Opacity) = (default, 1);
        }
    }
}
