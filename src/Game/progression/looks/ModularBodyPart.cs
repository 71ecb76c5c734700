namespace Game;

public enum Gender { Male, Female, Neutral }

/// <summary>The body parts that a hero's model consists of.</summary>
public enum ModularBodyPart
{
    Helmet, HeadAttachment, Head, Hat, Mask, HeadCovering, Hair, Eyebrow, Ear, FacialHair, BackAttachment, Torso,
    ShoulderAttachmentRight, ShoulderAttachmentLeft, ArmUpperRight, ArmUpperLeft, ElbowAttachmentRight, ElbowAttachmentLeft,
    ArmLowerRight, ArmLowerLeft, HandRight, HandLeft, HipsAttachment, Hips, KneeAttachmentRight, KneeAttachmentLeft,
    LegRight, LegLeft, TorsoAttachment,
}

/// <summary>One variant of a body part.</summary>
public class BodyPartLinker
{
    public ModularBodyPart bodyType;

    /// <summary>Index of the variant. Below 0, the body part is hidden.</summary>
    public int partID;

    public BodyPartLinker() { }

    public BodyPartLinker(ModularBodyPart bodyType, int partID = 0) => (this.bodyType, this.partID) = (bodyType, partID);
}

/// <summary>A colour for one of a material's properties. Transparent black by default.</summary>
public class ColorPropertyLinker
{
    public string property;
    public Colour color;

    public ColorPropertyLinker() { }

    public ColorPropertyLinker(string property, Colour color = default) => (this.property, this.color) = (property, color);
}
