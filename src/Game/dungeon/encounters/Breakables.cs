namespace Game;

/// <summary>A vase that breaks when it is tapped.</summary>
public class VaseBreak : Component
{
    public List<Body> vaseRigidbodyParts = [];
    public SceneObject vaseWhole;

    /// <summary>Parent of the pieces, switched off until they are needed.</summary>
    public SceneObject vasePieced;
    public bool isBroken;
}

/// <summary>Breaks the vases that a tap reaches, and scatters the pieces of others. Sits on the effect of the tap.</summary>
public class VaseBreakOnTap : Component
{
    /// <summary>Switched on while it is armed.</summary>
    public SphereCollider sphereCollider;
    public bool isInited;
    public string _tagVase = Marks.VaseTag, _tagVaseBroken = Marks.VasePieceTag;
}

/// <summary>Decoration that breaks when a blow hits it.</summary>
public class DestructibleProp : Component
{
    public List<Body> propRigidbodyParts = [];
    public SceneObject propWhole, propPieces;
    public float explosionForce = 150, explosionRadius = 2, upwardsModifier;

    /// <summary>Takes the pieces away after <see cref="destroyDelay"/> real seconds.</summary>
    public bool autoDestroyPieces = true;
    public float destroyDelay = 8;
    public SoundClip? breakSfx;
    public float breakSfxVolume = 1;
    public bool isBroken;
}
