namespace Game;

/// <summary>Armour and a weapon that belong together. The pieces have the ids behind that of the set, in this order.</summary>
public struct GearSet
{
    public int id;
    public CharacterClass characterClass;
    public Rarity rarity;

    /// <summary>Above 0, so much more damage and less health; below 0 the reverse. Sets of one class and rarity differ by it.</summary>
    public float temper;
    public string helm, gloves, chest, boots, weapon;

    /// <summary>The weapon's model.</summary>
    public string weaponLook;

    /// <summary>None for classes without one.</summary>
    public string? shield, shieldLook;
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

    /// <summary>The model of what is held in the hand, or the armour look.</summary>
    public string look;
}

/// <summary>Shares of damage, defence and health, at item level 1 and before the item's rarity.</summary>
public struct GearShare
{
    public ItemType itemType;
    public float damage, defence, health;
}

/// <summary>A model for the hand, and the kind of item that it stands for.</summary>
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

/// <summary>Items that can be worn. Their numbers follow from type, class and temper; the rest is the same for all.</summary>
public sealed partial class Gear : AssetTable
{
    public List<GearShare> types = [];
    public List<ClassShare> classes = [];
    public List<HandLook> hands = [];

    /// <summary>Follows the name of every armour look: " 2" is the second cut.</summary>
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
        var lean = classes.Find(lean => lean.characterClass == piece.characterClass);
        var item = new ItemDefinition { Name = piece.name, id = piece.id, category = isHeld ? CategoryOf(piece.look) : Armour(piece.itemType) }
            .With("Rarity", piece.rarity)
            .With("CharacterClass", piece.characterClass)
            .With("StageMultiplier", 1f)
            .With("Level", 1)
            .With("BaseDamage", Round(share.damage * lean.damage * (1 + piece.temper)))
            .With("BaseDefence", Round(share.defence * lean.defence))
            .With("BaseHealth", Round(share.health * lean.health * (1 - piece.temper)))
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
        ?? throw new ContentException($"{look} is no look for the hand; add it to \"hands\" with its category.");

    /// <summary>Named after their types; whatever is left is a cape.</summary>
    static ItemCategory Armour(ItemType type) => Assets.Get<ItemCategory>(type == ItemType.Misc ? "Cape" : type.ToString());

    static float Round(float value) => MathF.Round(value, 2);
}
