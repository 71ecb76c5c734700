namespace Game;

public static class ModularExtensionMethods
{
    /// <summary>Returns whether the part belongs to a body without armour.</summary>
    public static bool IsBaseBodyPart(this ModularBodyPart part) => part
        is ModularBodyPart.Head or ModularBodyPart.Torso
        or ModularBodyPart.ArmUpperRight or ModularBodyPart.ArmUpperLeft or ModularBodyPart.ArmLowerRight or ModularBodyPart.ArmLowerLeft
        or ModularBodyPart.HandRight or ModularBodyPart.HandLeft or ModularBodyPart.Hips or ModularBodyPart.LegRight or ModularBodyPart.LegLeft;

    /// <summary>Returns whether the part is shown on a head, such as hair.</summary>
    public static bool IsHeadPart(this ModularBodyPart part) => part
        is ModularBodyPart.Hair or ModularBodyPart.Eyebrow or ModularBodyPart.Ear or ModularBodyPart.FacialHair;

    public static bool IsHead(this ModularBodyPart part) => part == ModularBodyPart.Head;
}
