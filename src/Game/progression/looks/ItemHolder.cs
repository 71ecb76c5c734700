namespace Game;

/// <summary>A named piece of armour for <see cref="EquipmentManager.equipmentSlots"/>.</summary>
public class ItemHolder : DataAsset
{
    public string itemName;
    public ModularArmor modularArmor;
}
