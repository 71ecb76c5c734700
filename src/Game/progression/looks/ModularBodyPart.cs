namespace Game;

public enum Gender { Male, Female, Neutral }

/// <summary>The pieces that a hero's model is put together from.</summary>
public enum ModularBodyPart
{
    Helmet, HeadAttachment, Head, Hat, Mask, HeadCovering, Hair, Eyebrow, Ear, FacialHair, BackAttachment, Torso,
    ShoulderAttachmentRight, ShoulderAttachmentLeft, ArmUpperRight, ArmUpperLeft, ElbowAttachmentRight, ElbowAttachmentLeft,
    ArmLowerRight, ArmLowerLeft, HandRight, HandLeft, HipsAttachment, Hips, KneeAttachmentRight, KneeAttachmentLeft,
    LegRight, LegLeft, TorsoAttachment,
}

/// <summary>One variant of one piece.</summary>
public class BodyPartLinker
{
    public ModularBodyPart bodyType;

    /// <summary>Below 0, the piece is hidden.</summary>
    public int partID;

    public BodyPartLinker() { }

    public BodyPartLinker(ModularBodyPart bodyType, int partID = 0) => (this.bodyType, this.partID) = (bodyType, partID);
}

/// <summary>A value for one of a material's named colours. Clear black unless told otherwise.</summary>
public class ColorPropertyLinker
{
    public string property;
    public Colour color;

    public ColorPropertyLinker() { }

    public ColorPropertyLinker(string property, Colour color = default) => (this.property, this.color) = (property, color);
}
