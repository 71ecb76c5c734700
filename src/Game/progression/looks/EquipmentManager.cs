namespace Game;

/// <summary>Puts armour on the model that it sits on.</summary>
public sealed class EquipmentManager : Component
{
    /// <summary>Worn over everything else.</summary>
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

    /// <summary>Changes only the pieces that the armour names.</summary>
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
