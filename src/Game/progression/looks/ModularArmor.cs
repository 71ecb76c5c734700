namespace Game;

public enum ModularArmorType { Helmet, Shoulders, Cloak, Chest, Gloves, Legs, Boots }

/// <summary>How a piece of armour looks on a hero.</summary>
public class ModularArmor : DataAsset
{
    public ModularArmorType armorType;

    public ColorPropertyLinker[] armorColors =
    [
        new("_Color_Primary"), new("_Color_Secondary"), new("_Color_Leather_Primary"), new("_Color_Leather_Secondary"),
        new("_Color_Metal_Primary"), new("_Color_Metal_Secondary"), new("_Color_Metal_Dark"),
    ];

    /// <summary>Body parts that this armour changes. All others keep what the previous armour showed.</summary>
    public BodyPartLinker[] armorParts = [];
}
