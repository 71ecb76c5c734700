using Game;

namespace Desktop.Tests;

/// <summary>Builds heroes for the gallery, dressed in the same way as in the game.</summary>
static class Wardrobe
{
    static readonly (EquipmentSlotType slot, string piece)[] Worn =
    [
        (EquipmentSlotType.Helm, "Helm"), (EquipmentSlotType.Chest, "Chest"), (EquipmentSlotType.Gloves, "Gloves"),
        (EquipmentSlotType.Boots, "Boots"), (EquipmentSlotType.Misc, "Cape"),
    ];

    /// <summary>Loads the models of heroes and armour, and no other content of the game.</summary>
    public static void Open()
    {
        Figures.Register();
        Assets.LoadContent(Path.Combine(AppContext.BaseDirectory, "content", "models"), typeof(Figures).Assembly);
        Assets.Add(new GameConstants
        {
            Name = "Game Constants",
            modularCharacters = [.. Assets.All<ModularCharacter_SO>()],
            nakedBodyPartSO = [.. Worn.Select(worn =>
                new NakedBodyPartSO { equipmentSlotType = worn.slot, modularArmor = Assets.Get<ModularArmor>("Bare " + worn.piece) })],
        });
    }

    /// <param name="armour">
    /// Class and rarity, such as "Warrior Epic". "Warrior Epic 2" is the second version of that armour. Null leaves the body bare.
    /// </param>
    /// <param name="without">Names of pieces that the hero doesn't wear, such as "Helm".</param>
    /// <param name="isFar">If true, the model has less detail, as in a fight, where the camera is far away.</param>
    public static Animator Hero(int look, string? armour = null, Vector3 place = default, float turn = 0,
        string? weapon = null, string? offHand = null,
        string without = "", bool isFar = false)
    {
        var holder = new SceneObject($"Hero {look}");
        holder.Transform.Position = place;
        holder.Transform.Rotation = Euler(0, turn, 0);
        var hero = new Character_Data { modularCharacterId = look };
        foreach (var (slot, piece) in Worn)
            hero.equippedItems.slotsAndItems.Add(new(slot) { item = armour is null || without.Contains(piece) ? null : Armour(armour, piece) });
        hero.equippedItems.slotsAndItems.Add(new(EquipmentSlotType.Weapon) { item = Weapon(weapon) });
        hero.equippedItems.slotsAndItems.Add(new(EquipmentSlotType.OffhandWeapon) { item = Weapon(offHand) });
        var model = EngineObject.Instantiate(Assets.Get<Template>("figures/Warrior"), holder.Transform);
        holder.Add<CharacterItemSetter>().Init(hero, model.Get<CharacterLimbs>()!, shouldDestroyUnusedParts: true, () => { });
        model.Get<MeshCombiner>()!.IsFar = isFar;
        return model.Get<Animator>()!;
    }

    static Item Armour(string armour, string piece)
    {
        string[] words = armour.Split(' ');
        string name = $"{words[0]} {words[1]} {piece}{(words.Length > 2 ? " " + words[2] : "")}";
        return new(new ItemDefinition { Name = name }.With("ModularArmor", Assets.Get<ModularArmor>(name)));
    }

    static Item? Weapon(string? name) =>
        name is null ? null : new(new ItemDefinition { Name = name }.With("InGamePrefab", Assets.Get<Template>("figures/hand/" + name)));
}
