namespace Game;

/// <summary>
/// A set of armour with its weapon. The ids of its items follow the set's own id, in this order: helm, gloves, chest, boots, weapon,
/// shield.
/// </summary>
public struct GearSet
{
    public int id;
    public CharacterClass characterClass;
    public Rarity rarity;

    /// <summary>
    /// Share by which damage is raised and health lowered: 0.1 is 10% more damage and 10% less health, -0.1 the reverse. It must differ
    /// between sets of one class and rarity.
    /// </summary>
    public float temper;
    public string helm, gloves, chest, boots, weapon;

    /// <summary>Name of the weapon's model.</summary>
    public string weaponLook;

    /// <summary>Name of the shield. Null for classes without one.</summary>
    public string? shield;

    /// <summary>Name of the shield's model. Null for classes without a shield.</summary>
    public string? shieldLook;
}

/// <summary>One item by itself, such as a cape.</summary>
public struct GearPiece
{
    public uint id;
    public string name;
    public CharacterClass characterClass;
    public Rarity rarity;
    public float temper;
    public ItemType itemType;

    /// <summary>Name of the model that the hero holds. For armour, the name of its <see cref="ModularArmor"/>.</summary>
    public string look;
}

/// <summary>Basic damage, defence and health of one type of item. Class, temper, rarity and item level change them.</summary>
public struct GearShare
{
    public ItemType itemType;
    public float damage, defence, health;
}

/// <summary>A model that heroes hold, with the category of its items.</summary>
public struct HandLook
{
    public string model;
    public ItemCategory category;
}

public struct ClassShare
{
    public CharacterClass characterClass;
    public float damage, defence, health;
}

/// <summary>Makes items that heroes wear. Their damage, defence and health follow from type, class and temper.</summary>
public sealed partial class Gear : AssetTable
{
    public List<GearShare> types = [];
    public List<ClassShare> classes = [];
    public List<HandLook> hands = [];

    /// <summary>Suffix for the names of the armour's looks: " 2" stands for the second design.</summary>
    public string cut = "";
    public List<GearSet> sets = [];
    public List<GearPiece> pieces = [];

    readonly List<ItemDefinition> _made = [];

    protected override int Turn => 1;

    protected override IEnumerable<DataAsset> Make()
    {
        foreach (var set in sets)
        {
            Add(1, set.helm, ItemType.Helm);
            Add(2, set.gloves, ItemType.Gloves);
            Add(3, set.chest, ItemType.Chest);
            Add(4, set.boots, ItemType.Boots);
            Add(5, set.weapon, ItemType.Weapon, set.weaponLook);
            if (set.shield is not null)
                Add(6, set.shield, ItemType.Shield, set.shieldLook);

            void Add(int place, string name, ItemType type, string? look = null) => _made.Add(Create(new()
            {
                id = (uint)(set.id + place),
                name = name,
                characterClass = set.characterClass,
                rarity = set.rarity,
                temper = set.temper,
                itemType = type,
                look = look ?? $"{set.characterClass} {set.rarity} {type}{cut}",
            }));
        }
        _made.AddRange(pieces.ConvertAll(Create));
        return _made;
    }

    ItemDefinition Create(GearPiece piece)
    {
        bool isHeld = piece.itemType is ItemType.Weapon or ItemType.Shield;
        var share = types.Find(share => share.itemType == piece.itemType);
        var ofClass = classes.Find(ofClass => ofClass.characterClass == piece.characterClass);
        var item = new ItemDefinition { Name = piece.name, id = piece.id, category = isHeld ? CategoryOf(piece.look) : Armour(piece.itemType) }
            .With("Rarity", piece.rarity)
            .With("CharacterClass", piece.characterClass)
            .With("StageMultiplier", 1f)
            .With("Level", 1)
            .With("BaseDamage", Round(share.damage * ofClass.damage * (1 + piece.temper)))
            .With("BaseDefence", Round(share.defence * ofClass.defence))
            .With("BaseHealth", Round(share.health * ofClass.health * (1 - piece.temper)))
            .With("Damage", 0)
            .With("Defence", 0)
            .With("Health", 0)
            .With("Upgrade", 1)
            .With("ForgeLevelUpgradeLevel", 0)
            .With("ItemBonusStats", "")
            .With("AffixRerollCount", 0)
            .With("RerolledAffixIndex", -1)
            .With("LockedForSalvage", false)
            .With("IsDroppedBefore", false)
            .With("IconRef", new AssetReference(isHeld ? $"icons/items/{piece.look} {piece.rarity}" : $"icons/armour/{piece.look}"))
            .With("ItemDropGameobject", Assets.Find<Template>("drops/Item"));
        if (isHeld)
            item.With("InGamePrefab", Assets.Find<Template>($"figures/hand/{piece.look} {piece.rarity}"));
        else
            item.With("ModularArmor", Assets.Find<ModularArmor>(piece.look));
        if (piece.itemType == ItemType.Weapon)
            item.With("ElementType", ElementType.NA).With("ElementalMultiplier", 1f);
        return item;
    }

    ItemCategory CategoryOf(string look) => hands.Find(hand => hand.model == look).category
        ?? throw new ContentException($"the model {look} is not listed in \"hands\"; add it there with its category.");

    /// <summary>Returns the category of a type of armour. It has the type's name, except for capes, whose type is Misc.</summary>
    static ItemCategory Armour(ItemType type) => Assets.Get<ItemCategory>(type == ItemType.Misc ? "Cape" : type.ToString());

    static float Round(float value) => MathF.Round(value, 2);
}
