namespace Game;

public enum ModularArmorType { Helmet, Shoulders, Cloak, Chest, Gloves, Legs, Boots }

/// <summary>What a piece of armour looks like on a hero.</summary>
public class ModularArmor : DataAsset
{
    public ModularArmorType armorType;

    public ColorPropertyLinker[] armorColors =
    [
        new("_Color_Primary"), new("_Color_Secondary"), new("_Color_Leather_Primary"), new("_Color_Leather_Secondary"),
        new("_Color_Metal_Primary"), new("_Color_Metal_Secondary"), new("_Color_Metal_Dark"),
    ];

    /// <summary>Pieces that aren't listed keep what the armour before left on them.</summary>
    public BodyPartLinker[] armorParts = [];
}
