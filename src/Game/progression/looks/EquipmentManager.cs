namespace Game;

/// <summary>Shows armour on the hero's model to which this component belongs.</summary>
public sealed class EquipmentManager : Component
{
    /// <summary>Armour that <see cref="Init"/> puts on. Currently empty for all models.</summary>
    public ItemHolder[] equipmentSlots = [];

    public ModularCharacterManager characterManager;
    public FigurePart[]? combinables;

    public ItemHolder[] EquipmentSlots => equipmentSlots;

    public void Init()
    {
        characterManager = Get<ModularCharacterManager>()!;
        foreach (var item in equipmentSlots)
            EquipItem(item, combineMeshes: false);
    }

    public void EquipItem(ItemHolder itemToEquip, bool combineMeshes) => EquipItem(itemToEquip.modularArmor, combineMeshes);

    /// <summary>Shows a piece of armour on the model. Body parts that the armour doesn't list stay as they are.</summary>
    public void EquipItem(ModularArmor item, bool combineMeshes)
    {
        characterManager = characterManager.OrNull() ?? Get<ModularCharacterManager>()!;
        bool hasHidden = false;
        foreach (var part in item.armorParts)
        {
            if (part.partID < 0)
            {
                characterManager.DeactivatePart(part.bodyType);
                hasHidden = true;
                continue;
            }
            characterManager.ActivatePart(part.bodyType, part.partID);
            characterManager.SetPartColor(part.bodyType, part.partID, item.armorColors);
            if (combineMeshes)
                GetPartAndUpdateMeshCombine(part.bodyType, part.partID);
        }
        if (hasHidden && combineMeshes)
            UpdateAllCombinables();
    }

    public void GetPartAndUpdateMeshCombine(ModularBodyPart bodyPart, int partId) =>
        characterManager.GetPartFromID(bodyPart, partId)?.Get<FigurePart>()?.UpdateStatus();

    public void UpdateAllCombinables()
    {
        combinables ??= [.. GetAllInChildren<FigurePart>(inactive: true)];
        foreach (var part in combinables)
            part.OrNull()?.UpdateStatus();
    }
}
