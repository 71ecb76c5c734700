namespace Game;

/// <summary>The places on a fighter's model where weapons, attacks and effects go.</summary>
public sealed class CharacterLimbs : Component
{
    public SceneObject root, leftHand, chest, head, weapon;

    /// <summary>The models of what is held hang here.</summary>
    public SceneObject weaponSlot, offHandSlot;
    public SceneObject rightHand, jaw;

    /// <summary>Metres by which a long or huge figure juts out further than others. It and its foes keep that much more distance.</summary>
    public float Overhang { get; set; }

    /// <summary>Metres that the figure stands behind its body, when its head juts out further than any distance makes room for.</summary>
    public float Setback { get; set; }
}

/// <summary>The parts of a fighter's model that light up when it is hit and take the colour of its state.</summary>
public sealed class Character_Object_References : Component
{
    public List<Renderer> shader = [];
}

/// <summary>Marks a fighter's model. It has nothing to do.</summary>
public sealed class CharacterAnimatorController : Component;
