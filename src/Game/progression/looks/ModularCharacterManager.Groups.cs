/*
 * Ties each body part and gender to a field with its variants and to the model node whose children
 * fill that field. CollectParts goes through Groups to fill the fields, and
 * SetupCharacterBodyDictionary then copies the neutral groups and those of the current gender into
 * characterBody, where parts are looked up for showing and hiding. Each body part therefore has
 * either one neutral group or both a male and a female one. A new ModularBodyPart needs a group
 * too, because DestroyUnusedParts looks up every enum value in characterBody and throws if one is
 * missing.
 */
namespace Game;

partial class ModularCharacterManager
{
    // All variants of each body part. CollectParts finds them among the model's nodes.
    public SceneObject[] maleHelmetParts = [], maleHeadParts = [], maleEyebrowParts = [], maleFacialHairParts = [], maleTorsoParts = [];
    /// <summary>
    /// The position in an array is the partID that armour and looks refer to: partID 2 is the third
    /// child of the node. Reordering a node's children therefore changes what existing armour
    /// shows.
    /// </summary>
    public SceneObject[] maleArmUpperRightParts = [], maleArmUpperLeftParts = [], maleArmLowerRightParts = [], maleArmLowerLeftParts = [];
    /// <summary>
    /// Variant 0 of a base body part is the bare one, which SetupNewCharacter shows, so it must
    /// come first under its node.
    /// </summary>
    public SceneObject[] maleHandRightParts = [], maleHandLeftParts = [], maleHipsParts = [], maleLegRightParts = [], maleLegLeftParts = [];

    /// <summary>
    /// SwapGender keeps the index, so a man with torso 3 gets femaleTorsoParts[3]. GetPartFromID
    /// doesn't check the upper bound, so a shorter female array would throw there. The facial hair
    /// array holds the same objects as the male one, which is why CollectParts adds to allParts
    /// only what it hasn't seen.
    /// </summary>
    public SceneObject[] femaleHelmetParts = [], femaleHeadParts = [], femaleEyebrowParts = [], femaleFacialHairParts = [], femaleTorsoParts = [];
    /// <summary>
    /// Upper arms change with chest armour but lower arms with gloves, as ModularArmorParts lists
    /// them, so the two can come from different pieces of armour.
    /// </summary>
    public SceneObject[] femaleArmUpperRightParts = [], femaleArmUpperLeftParts = [], femaleArmLowerRightParts = [], femaleArmLowerLeftParts = [];
    /// <summary>
    /// Both genders' arrays are filled whatever the current gender is. SwapGender relies on this:
    /// it only rebuilds characterBody and doesn't search the model again.
    /// </summary>
    public SceneObject[] femaleHandRightParts = [], femaleHandLeftParts = [], femaleHipsParts = [], femaleLegRightParts = [], femaleLegLeftParts = [];

    /// <summary>
    /// These arrays and the attachments below serve both genders, so a swap hides and then shows
    /// the same object.
    /// </summary>
    public SceneObject[] hatParts = [], maskParts = [], headCoveringParts = [], hairParts = [], earParts = [], headAttachmentParts = [];
    /// <summary>
    /// Shoulder attachments belong to chest armour in ModularArmorParts; the type Shoulders has no
    /// entry there and covers nothing.
    /// </summary>
    public SceneObject[] backAttachmentParts = [], shoulderAttachmentRightParts = [], shoulderAttachmentLeftParts = [];
    public SceneObject[] elbowAttachmentRightParts = [], elbowAttachmentLeftParts = [], hipsAttachmentParts = [];
    /// <summary>
    /// Node names must match the model letter for letter, including "Attachement" for the knees, or
    /// CollectParts throws.
    /// </summary>
    public SceneObject[] kneeAttachmentRightParts = [], kneeAttachmentLeftParts = [];

    /// <summary>
    /// Variants of parts that are attached to the torso. CollectParts doesn't find them: the code that builds a model sets this list.
    /// </summary>
    public SceneObject[] torsoAttachmentParts = [];

    /// <summary>
    /// Returns the field itself by reference, not just its array, so that CollectParts can put a
    /// new array into it. Returning by value would leave the model's fields empty. The model is a
    /// parameter, which lets one static Groups table serve all models. characterBody holds the
    /// arrays and not these references, so it must be rebuilt after CollectParts has replaced them,
    /// as both setup methods do.
    /// </summary>
    internal delegate ref SceneObject[] Variants(ModularCharacterManager of);

    /// <summary>
    /// The variants of one body part for one gender. In a model, they are the children of the node with the name <paramref name="Node"/>.
    /// If this name is null, other code collects the variants.
    /// </summary>
    internal readonly record struct Group(ModularBodyPart Part, Gender Gender, string? Node, Variants Variants);

    /// <summary>All groups of variants, in the order in which CollectParts goes through them.</summary>
    internal static readonly Group[] Groups =
    [
        new(ModularBodyPart.Helmet, Gender.Male, "Male_Head_No_Elements", static of => ref of.maleHelmetParts),
        new(ModularBodyPart.Head, Gender.Male, "Male_Head_All_Elements", static of => ref of.maleHeadParts),
        new(ModularBodyPart.Eyebrow, Gender.Male, "Male_01_Eyebrows", static of => ref of.maleEyebrowParts),
        new(ModularBodyPart.FacialHair, Gender.Male, "Male_02_FacialHair", static of => ref of.maleFacialHairParts),
        new(ModularBodyPart.Torso, Gender.Male, "Male_03_Torso", static of => ref of.maleTorsoParts),
        new(ModularBodyPart.ArmUpperRight, Gender.Male, "Male_04_Arm_Upper_Right", static of => ref of.maleArmUpperRightParts),
        new(ModularBodyPart.ArmUpperLeft, Gender.Male, "Male_05_Arm_Upper_Left", static of => ref of.maleArmUpperLeftParts),
        new(ModularBodyPart.ArmLowerRight, Gender.Male, "Male_06_Arm_Lower_Right", static of => ref of.maleArmLowerRightParts),
        new(ModularBodyPart.ArmLowerLeft, Gender.Male, "Male_07_Arm_Lower_Left", static of => ref of.maleArmLowerLeftParts),
        new(ModularBodyPart.HandRight, Gender.Male, "Male_08_Hand_Right", static of => ref of.maleHandRightParts),
        new(ModularBodyPart.HandLeft, Gender.Male, "Male_09_Hand_Left", static of => ref of.maleHandLeftParts),
        new(ModularBodyPart.Hips, Gender.Male, "Male_10_Hips", static of => ref of.maleHipsParts),
        new(ModularBodyPart.LegRight, Gender.Male, "Male_11_Leg_Right", static of => ref of.maleLegRightParts),
        new(ModularBodyPart.LegLeft, Gender.Male, "Male_12_Leg_Left", static of => ref of.maleLegLeftParts),

        new(ModularBodyPart.Helmet, Gender.Female, "Female_Head_No_Elements", static of => ref of.femaleHelmetParts),
        new(ModularBodyPart.Head, Gender.Female, "Female_Head_All_Elements", static of => ref of.femaleHeadParts),
        new(ModularBodyPart.Eyebrow, Gender.Female, "Female_01_Eyebrows", static of => ref of.femaleEyebrowParts),
        // Female models use the same beards as male ones.
        new(ModularBodyPart.FacialHair, Gender.Female, "Male_02_FacialHair", static of => ref of.femaleFacialHairParts),
        new(ModularBodyPart.Torso, Gender.Female, "Female_03_Torso", static of => ref of.femaleTorsoParts),
        new(ModularBodyPart.ArmUpperRight, Gender.Female, "Female_04_Arm_Upper_Right", static of => ref of.femaleArmUpperRightParts),
        new(ModularBodyPart.ArmUpperLeft, Gender.Female, "Female_05_Arm_Upper_Left", static of => ref of.femaleArmUpperLeftParts),
        new(ModularBodyPart.ArmLowerRight, Gender.Female, "Female_06_Arm_Lower_Right", static of => ref of.femaleArmLowerRightParts),
        new(ModularBodyPart.ArmLowerLeft, Gender.Female, "Female_07_Arm_Lower_Left", static of => ref of.femaleArmLowerLeftParts),
        new(ModularBodyPart.HandRight, Gender.Female, "Female_08_Hand_Right", static of => ref of.femaleHandRightParts),
        new(ModularBodyPart.HandLeft, Gender.Female, "Female_09_Hand_Left", static of => ref of.femaleHandLeftParts),
        new(ModularBodyPart.Hips, Gender.Female, "Female_10_Hips", static of => ref of.femaleHipsParts),
        new(ModularBodyPart.LegRight, Gender.Female, "Female_11_Leg_Right", static of => ref of.femaleLegRightParts),
        new(ModularBodyPart.LegLeft, Gender.Female, "Female_12_Leg_Left", static of => ref of.femaleLegLeftParts),

        new(ModularBodyPart.Hat, Gender.Neutral, "HeadCoverings_Base_Hair", static of => ref of.hatParts),
        new(ModularBodyPart.Mask, Gender.Neutral, "HeadCoverings_No_FacialHair", static of => ref of.maskParts),
        new(ModularBodyPart.HeadCovering, Gender.Neutral, "HeadCoverings_No_Hair", static of => ref of.headCoveringParts),
        new(ModularBodyPart.Hair, Gender.Neutral, "All_01_Hair", static of => ref of.hairParts),
        new(ModularBodyPart.Ear, Gender.Neutral, "Elf_Ear", static of => ref of.earParts),
        new(ModularBodyPart.HeadAttachment, Gender.Neutral, "Helmet", static of => ref of.headAttachmentParts),
        new(ModularBodyPart.BackAttachment, Gender.Neutral, "All_04_Back_Attachment", static of => ref of.backAttachmentParts),
        new(ModularBodyPart.ShoulderAttachmentRight, Gender.Neutral, "All_05_Shoulder_Attachment_Right",
            static of => ref of.shoulderAttachmentRightParts),
        new(ModularBodyPart.ShoulderAttachmentLeft, Gender.Neutral, "All_06_Shoulder_Attachment_Left",
            static of => ref of.shoulderAttachmentLeftParts),
        new(ModularBodyPart.ElbowAttachmentRight, Gender.Neutral, "All_07_Elbow_Attachment_Right", static of => ref of.elbowAttachmentRightParts),
        new(ModularBodyPart.ElbowAttachmentLeft, Gender.Neutral, "All_08_Elbow_Attachment_Left", static of => ref of.elbowAttachmentLeftParts),
        new(ModularBodyPart.HipsAttachment, Gender.Neutral, "All_09_Hips_Attachment", static of => ref of.hipsAttachmentParts),
        new(ModularBodyPart.KneeAttachmentRight, Gender.Neutral, "All_10_Knee_Attachement_Right", static of => ref of.kneeAttachmentRightParts),
        new(ModularBodyPart.KneeAttachmentLeft, Gender.Neutral, "All_11_Knee_Attachement_Left", static of => ref of.kneeAttachmentLeftParts),
        new(ModularBodyPart.TorsoAttachment, Gender.Neutral, null, static of => ref of.torsoAttachmentParts),
    ];
}
