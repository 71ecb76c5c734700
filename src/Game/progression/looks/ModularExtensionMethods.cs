namespace Game;

public static class ModularExtensionMethods
{
    /// <summary>What a body consists of when it wears nothing.</summary>
    public static bool IsBaseBodyPart(this ModularBodyPart part) => part
        is ModularBodyPart.Head or ModularBodyPart.Torso
        or ModularBodyPart.ArmUpperRight or ModularBodyPart.ArmUpperLeft or ModularBodyPart.ArmLowerRight or ModularBodyPart.ArmLowerLeft
        or ModularBodyPart.HandRight or ModularBodyPart.HandLeft or ModularBodyPart.Hips or ModularBodyPart.LegRight or ModularBodyPart.LegLeft;

    /// <summary>What sits on a head.</summary>
    public static bool IsHeadPart(this ModularBodyPart part) => part
        is ModularBodyPart.Hair or ModularBodyPart.Eyebrow or ModularBodyPart.Ear or ModularBodyPart.FacialHair;

    public static bool IsHead(this ModularBodyPart part) => part == ModularBodyPart.Head;
}
