namespace Game;

/// <summary>Base class of the rows in the list of items for one slot, and of the details below that list.</summary>
public abstract class SlotItemView : Component
{
    public SceneObject equippedOnThisHero, equippedOnOtherHero;

    /// <summary>The mark on an item that was just taken off. Hidden when the slot is filled again.</summary>
    public SceneObject takenOff;
    public Label levelText, upgrateText, statsText;
    public CustomLocalizedText nameText;

    public Item item;
    public Character_Data characterData;
    public EquipmentSlotType slotType;

    /// <summary>Whether any hero wears the item.</summary>
    public bool isEquipped;

    /// <summary>Whether this hero wears the item, no matter in which slot.</summary>
    public bool isEquippedByThisCharacter;

    /// <summary>Whether this hero wears the item in this slot.</summary>
    public bool isEquippedOnSelectedSlot;

    /// <summary>The hero who wears the item, or null.</summary>
    public Character_Data? equippedCharacter;

    /// <summary>Whether the player has just taken the item off by tapping this row.</summary>
    protected bool wasTakenOff;

    /// <summary>Text tags that set the size and the vertical position of the icon before each stat.</summary>
    protected abstract string StatSpriteTags { get; }

    /// <summary>Updates the fields that say who wears the item.</summary>
    public void FindIfItemIsEquipped()
    {
        equippedCharacter = item.Wearer();
        isEquipped = equippedCharacter is not null;
        isEquippedByThisCharacter = equippedCharacter?.characterId == characterData.characterId;
        isEquippedOnSelectedSlot = isEquippedByThisCharacter && characterData.SlotHolding(item) == slotType;
    }

    /// <summary>Shows the item's stats in one line, the highest first.</summary>
    public void SetStats() => statsText.Say(() => string.Concat(item.LeadingStats().Where(static one => one.value != 0).Select(one =>
        $"{StatSpriteTags}<sprite={Writing.SpriteOf(one.stat)} color=#{item.Rarity().ColourCode()}></voffset></size> "
        + $"{one.value.ToStringWithThousandSeperators()} {GetCompareString(one.stat, one.value)}")));

    /// <summary>Returns an arrow up if the value is higher than that of the item in the slot, or an arrow down if it is lower.</summary>
    public string GetCompareString(StatType statType, int statValue) =>
        characterData.equippedItems.GetItemBySlot(slotType)?.Stat(statType) is not { } worn || worn == statValue ? ""
        : (worn < statValue ? Writing.UpArrow : Writing.DownArrow) + " ";

    public void SetEquippedImages()
    {
        equippedOnThisHero.SetActive(isEquippedByThisCharacter);
        equippedOnOtherHero.SetActive(isEquipped && !isEquippedByThisCharacter);
        wasTakenOff &= !isEquipped && characterData.equippedItems.GetItemBySlot(slotType) is null;
        takenOff.SetActive(wasTakenOff);
    }

    protected void Take(Item item, Character_Data characterData, EquipmentSlotType slotType)
    {
        Wearing.SetItemSlotTypeIfNotGiven(ref slotType, item);
        (this.item, this.characterData, this.slotType) = (item, characterData, slotType);
        wasTakenOff = false;
        FindIfItemIsEquipped();
    }

    /// <summary>Writes that the hero wears the item. If he holds it in his other hand, writes which hand that is.</summary>
    protected void SetWornCaption(CustomLocalizedText caption)
    {
        var slot = characterData.SlotHolding(item);
        if (slot != slotType && slot is EquipmentSlotType.Weapon or EquipmentSlotType.OffhandWeapon)
            caption.Apply(LocalizationTable.Items, slot == EquipmentSlotType.Weapon ? "MainHand" : "OffHand");
        else
            caption.Apply(LocalizationTable.UI, "Equipped");
    }

    /// <summary>Builds the marks that say who wears the item. They lie in the same place, because only one is visible at a time.</summary>
    /// <returns>The text of the mark for this hero.</returns>
    protected CustomLocalizedText LayWornMarks(Ui ui)
    {
        CustomLocalizedText caption = null!;
        equippedOnThisHero = Mark("Worn", Theme.Better, style => caption = ui.Localized(style));
        equippedOnOtherHero = Mark("Worn by Another", Theme.Quiet, style => ui.Label("OnOtherHero", style));
        takenOff = Mark("Taken Off", Theme.Wounded, style => ui.Label("TakenOff", style));
        return caption;

        SceneObject Mark(string name, Colour colour, Func<Lettering, Component> words)
        {
            var mark = ui.Layer(Pieces.Inset, name);
            ui.Within(mark.Transform, () => words(Text.Small.Of(colour).Sized(12)).Fill(new(2, 2, 0, 0)));
            return mark.Hidden();
        }
    }
}
