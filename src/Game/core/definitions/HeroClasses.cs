namespace Game;

/// <summary>A hero class with its models.</summary>
public class Character_Class_Data_SO : DataAsset
{
    // Notes for content authors. The game doesn't use them.
    public int classId;
    public string className;

    public CharacterClass characterClass;

    /// <summary>Address of the hero's model, to which his looks and armour are added.</summary>
    public string classPrefabAddressable;

    /// <summary>Template of the hero as a fighter in a dungeon.</summary>
    public Template classInGameObj;

    public CharacterClass CharacterClass => characterClass;
    public string ClassPrefabAddressable => classPrefabAddressable;
    public Template ClassInGameObj => classInGameObj;
}

public class Character_Classes_SO : DataAsset
{
    public List<Character_Class_Data_SO> classDatas = [];

    public List<Character_Class_Data_SO> ClassDatas => classDatas;
}

/// <summary>The equipment slots of a hero class.</summary>
public class CharacterEquipmentSlots_SO : DataAsset
{
    public CharacterClass characterClass;
    public List<EquipmentSlotType> equipmentSlots = [];

    public CharacterClass CharacterClass => characterClass;
    public List<EquipmentSlotType> EquipmentSlots => equipmentSlots;
}

/// <summary>A kind of stat, with its name and description.</summary>
public class Stat_SO : DataAsset
{
    public string statName;
    public StatType statEnum;
    public double baseStatValue;
    public string statDescription;

    public string StatName => statName;
    public double BaseStatValue => baseStatValue;
}
