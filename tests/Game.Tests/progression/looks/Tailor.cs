/*
 * Loads the real figures and armour into a test game and builds heroes from them. Dress makes the
 * hero's data, puts a model below a new scene object and lets a CharacterItemSetter join the two;
 * Change alters the data later and announces it. Both turn names into items through ItemOf. The
 * assets are shared by the whole process, so the constructor must have run before the static
 * methods are used, and Dispose clears them for later tests.
 */
namespace Game.Tests;

/// <summary>Dresses heroes with the looks and the armour of the game.</summary>
sealed class Tailor : IDisposable
{
    readonly CoreGame _game = new();

    public Tailor()
    {
        string content = Path.Combine(AppContext.BaseDirectory, "content", "models");
        Model.ReadAll(content);
        Figures.Register();
        Effects.Register();
        Assets.LoadContent(content, typeof(Figures).Assembly);
        // Looks and bare pieces are taken from the assets, so both tables can be filled just after
        // the content is loaded.
        _game.Tables.modularCharacters = [.. Assets.All<ModularCharacter_SO>()];
        // These pieces are shown where a slot for armour is empty, one for each of the five slots.
        _game.Tables.nakedBodyPartSO =
        [
            Bare(EquipmentSlotType.Helm, "Helm"), Bare(EquipmentSlotType.Chest, "Chest"), Bare(EquipmentSlotType.Gloves, "Gloves"),
            Bare(EquipmentSlotType.Boots, "Boots"), Bare(EquipmentSlotType.Misc, "Cape"),
        ];
    }

    public static ModularCharacterManager Rig() => EngineObject.Instantiate(Assets.Get<Template>("figures/Warrior")).Get<ModularCharacterManager>()!;

    /// <summary>Creates a hero with this look and these items. All other slots are empty.</summary>
    public static CharacterItemSetter Dress(int look, params (EquipmentSlotType slot, string? item)[] worn) => Dress(look, isFighter: false, worn);

    public static CharacterItemSetter Dress(int look, bool isFighter, params (EquipmentSlotType slot, string? item)[] worn)
    {
        var hero = new Character_Data { modularCharacterId = look };
        EquipmentSlotType[] slots =
        [
            EquipmentSlotType.Helm, EquipmentSlotType.Chest, EquipmentSlotType.Gloves, EquipmentSlotType.Boots, EquipmentSlotType.Misc,
            EquipmentSlotType.Weapon, EquipmentSlotType.Shield, EquipmentSlotType.OffhandWeapon,
        ];
        foreach (var slot in slots)
            hero.equippedItems.slotsAndItems.Add(new(slot) { item = ItemOf(Array.Find(worn, item => item.slot == slot).item) });
        var holder = new SceneObject("Hero");
        var model = EngineObject.Instantiate(Assets.Get<Template>("figures/Warrior"), holder.Transform);
        var setter = holder.Add<CharacterItemSetter>();
        // A fighter's unused pieces are destroyed, as this flag goes to shouldDestroyUnusedParts.
        // The callback makes the test fail if anything ever calls it.
        setter.Init(hero, model.Get<CharacterLimbs>()!, isFighter, () => Assert.Fail("nobody runs this"));
        return setter;
    }

    public static void Change(CharacterItemSetter hero, EquipmentSlotType slot, string? item)
    {
        // The item must be in place before the event is raised, because the event names just the
        // hero and the slot.
        hero.characterdata.equippedItems.EquipItem(slot, ItemOf(item));
        EventManager.CharacterEquippedItemsChanged(hero.characterdata, slot);
    }

    /// <summary>Creates an item that shows this piece. Armour is found by its name, a thing for the hand by its address.</summary>
    static Item? ItemOf(string? name)
    {
        if (name is null)
            return null;
        var kind = new ItemDefinition { Name = name };
        return new(name.StartsWith("figures/", StringComparison.Ordinal)
            ? kind.With("InGamePrefab", Assets.Get<Template>(name))
            : kind.With("ModularArmor", Assets.Get<ModularArmor>(name)));
    }

    static NakedBodyPartSO Bare(EquipmentSlotType slot, string piece) =>
        new() { equipmentSlotType = slot, modularArmor = Assets.Get<ModularArmor>("Bare " + piece) };

    public void Dispose()
    {
        // The assets outlive this object, so an empty folder is loaded in their place.
        Assets.LoadContent(Directory.CreateDirectory(Path.Combine(World.DataFolder, "no content")).FullName);
        _game.Dispose();
    }
}
