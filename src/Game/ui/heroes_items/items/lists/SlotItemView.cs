namespace Game;

/// <summary>
/// An item as it is seen for one slot of one hero: what the rows of the slot's list and the details below them have in common.
/// </summary>
public abstract class SlotItemView : Component
{
    public SceneObject equippedOnThisHero, equippedOnOtherHero;

    /// <summary>Stays until the slot is filled again: a tap that disarms a hero must not pass unseen.</summary>
    public SceneObject takenOff;
    public Label levelText, upgrateText, statsText;
    public CustomLocalizedText nameText;

    public Item item;
    public Character_Data characterData;
    public EquipmentSlotType slotType;

    /// <summary>Worn by anybody, by this hero, by this hero in this slot.</summary>
    public bool isEquipped, isEquippedByThisCharacter, isEquippedOnSelectedSlot;
    public Character_Data? equippedCharacter;

    /// <summary>By a tap on this view.</summary>
    protected bool wasTakenOff;

    /// <summary>How large and how high the picture before each stat is.</summary>
    protected abstract string StatSpriteTags { get; }

    /// <summary>Works the flags out from nothing.</summary>
    public void FindIfItemIsEquipped()
    {
        equippedCharacter = item.Wearer();
        isEquipped = equippedCharacter is not null;
        isEquippedByThisCharacter = equippedCharacter?.characterId == characterData.characterId;
        isEquippedOnSelectedSlot = isEquippedByThisCharacter && characterData.SlotHolding(item) == slotType;
    }

    /// <summary>All stats that the item has in one line, the highest first.</summary>
    public void SetStats() => statsText.Say(() => string.Concat(item.LeadingStats().Where(static one => one.value != 0).Select(one =>
        $"{StatSpriteTags}<sprite={Writing.SpriteOf(one.stat)} color=#{item.Rarity().ColourCode()}></voffset></size> "
        + $"{one.value.ToStringWithThousandSeperators()} {GetCompareString(one.stat, one.value)}")));

    /// <summary>An arrow for a value that differs from that of the item in the slot.</summary>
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

    /// <summary>A weapon in the hero's other hand says which hand that is.</summary>
    protected void SetWornCaption(CustomLocalizedText caption)
    {
        var slot = characterData.SlotHolding(item);
        if (slot != slotType && slot is EquipmentSlotType.Weapon or EquipmentSlotType.OffhandWeapon)
            caption.Apply(LocalizationTable.Items, slot == EquipmentSlotType.Weapon ? "MainHand" : "OffHand");
        else
            caption.Apply(LocalizationTable.UI, "Equipped");
    }

    /// <summary>All marks in the container's own place.</summary>
    /// <returns>The caption of the mark for this hero.</returns>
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
