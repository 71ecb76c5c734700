namespace Game;

/// <summary>A named piece of armour that a model always wears.</summary>
public class ItemHolder : DataAsset
{
    public string itemName;
    public ModularArmor modularArmor;
}
