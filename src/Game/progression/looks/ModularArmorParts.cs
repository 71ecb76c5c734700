namespace Game;

/// <summary>Lists the body parts that each type of armour covers. Types that aren't listed cover none.</summary>
public static class ModularArmorParts
{
    public static readonly IReadOnlyDictionary<ModularArmorType, ModularBodyPart[]> PartsByType = new Dictionary<ModularArmorType, ModularBodyPart[]>
    {
        [ModularArmorType.Helmet] =
            [ModularBodyPart.HeadAttachment, ModularBodyPart.Helmet, ModularBodyPart.HeadCovering, ModularBodyPart.Hat, ModularBodyPart.Mask],
        [ModularArmorType.Cloak] = [ModularBodyPart.BackAttachment],
        [ModularArmorType.Chest] =
        [
            ModularBodyPart.Torso, ModularBodyPart.ArmUpperLeft, ModularBodyPart.ArmUpperRight,
            ModularBodyPart.ShoulderAttachmentLeft, ModularBodyPart.ShoulderAttachmentRight, ModularBodyPart.TorsoAttachment,
        ],
        [ModularArmorType.Gloves] =
        [
            ModularBodyPart.ElbowAttachmentLeft, ModularBodyPart.ElbowAttachmentRight, ModularBodyPart.ArmLowerLeft,
            ModularBodyPart.ArmLowerRight, ModularBodyPart.HandLeft, ModularBodyPart.HandRight,
        ],
        [ModularArmorType.Boots] =
        [
            ModularBodyPart.KneeAttachmentLeft, ModularBodyPart.KneeAttachmentRight, ModularBodyPart.LegLeft,
            ModularBodyPart.LegRight, ModularBodyPart.Hips, ModularBodyPart.HipsAttachment,
        ],
    };

    public static IReadOnlyList<ModularBodyPart> GetBodyParts(ModularArmorType armorType) => PartsByType.GetValueOrDefault(armorType) ?? [];

    public static bool HasParts(ModularArmorType armorType) => PartsByType.ContainsKey(armorType);

    /// <summary>Returns a new list of all body parts that this type of armour covers, each with its first variant.</summary>
    public static List<BodyPartLinker> Create(ModularArmorType armorType) =>
        [.. GetBodyParts(armorType).Select(part => new BodyPartLinker(part))];
}
