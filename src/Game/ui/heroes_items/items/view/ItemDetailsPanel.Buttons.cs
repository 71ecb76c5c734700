namespace Game;

// The buttons of the item details, and their animations. "Equip" lies in front of "Unequip", and slides away when it is pressed.
partial class ItemDetailsPanel
{
    public SceneObject equipButton, unequipButton;

    /// <summary>Opens the item in the forge. Slides away together with <see cref="equipButton"/>.</summary>
    public SceneObject forgeButton_1;

    /// <summary>A second forge button, behind <see cref="forgeButton_1"/>. Becomes visible when the front button slides away.</summary>
    public SceneObject forgeButton_2;

    /// <summary>Locks the item, so that it can't be salvaged or used up by crafting. To hide this toggle, hide its parent.</summary>
    public Toggle lockToggle;

    /// <summary>The row with the hero's stats.</summary>
    public SceneObject heroBlock;

    /// <summary>The row with all buttons.</summary>
    public SceneObject buttonBlock;

    /// <summary>
    /// The button in the camp that opens the forge. While it is locked, this panel hides its own forge buttons. Null if the panel shows a
    /// result of the forge.
    /// </summary>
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
        // The button can still be pressed while it slides away.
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
        // A mythic affix is faded while the same affix on another worn item counts instead. This may have changed.
        SetTexts();
        SetStats();
        StartRoutine(movement);
    }

    /// <summary>
    /// Starts one animation of a part and stops its other animations, because an older one could hide the part while it slides in.
    /// </summary>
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

    /// <summary>Resets all parts that animations for the previous item have moved or faded.</summary>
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
