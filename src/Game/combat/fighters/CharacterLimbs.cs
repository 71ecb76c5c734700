namespace Game;

/// <summary>Holds the parts of a fighter's model to which weapons, attacks and effects are attached.</summary>
public sealed class CharacterLimbs : Component
{
    public SceneObject root, leftHand, chest, head, weapon;

    /// <summary>Parent for the model of the weapon in the right hand.</summary>
    public SceneObject weaponSlot;

    /// <summary>Parent for the model of the weapon or shield in the left hand.</summary>
    public SceneObject offHandSlot;
    public SceneObject rightHand, jaw;

    /// <summary>Extra distance in metres between this fighter and his opponents, because his head extends far forward.</summary>
    public float Overhang { get; set; }

    /// <summary>Metres by which the model is moved back from the fighter's position, because its head extends too far forward.</summary>
    public float Setback { get; set; }
}

/// <summary>Holds the parts of a fighter's model that flash when he is hit, and that are tinted by status effects.</summary>
public sealed class Character_Object_References : Component
{
    public List<Renderer> shader = [];
}

/// <summary>Empty component on the model of each fighter.</summary>
public sealed class CharacterAnimatorController : Component;
