namespace Game;

/// <summary>
/// Shows and hides the body parts of a hero's model, which contains every variant
/// of each part. ModularCharacterManager.Groups.cs lists where the variants are.
/// </summary>
public sealed partial class ModularCharacterManager : Component
{
    const float SameColour = 9.9999994e-11f;

    /// <summary>Body parts that a male model without armour consists of.</summary>
    public List<BodyPartLinker> maleBaseBody = [];

    /// <summary>Body parts that a female model without armour consists of.</summary>
    public List<BodyPartLinker> femaleBaseBody = [];

    /// <summary>Material that every variant gets when the model is prepared.</summary>
    public Material characterMaterial;

    public List<SceneObject> allParts = [];
    public bool isInitialized;
    public Gender characterGender;

    /// <summary>The variants of each body part for the current gender.</summary>
    public Dictionary<ModularBodyPart, SceneObject[]> characterBody = [];

    /// <summary>Index of the current variant of each body part. Body parts without an entry are hidden.</summary>
    public Dictionary<ModularBodyPart, int> activeParts = [];

    /// <summary>Renderers whose materials are used again for parts with the same colours.</summary>
    public List<Renderer> activePartMaterials = [];

    public bool IsInitialized => isInitialized;
    public Gender CharacterGender => characterGender;
    public Material CharacterMaterial => characterMaterial;

    public Dictionary<ModularBodyPart, SceneObject[]> GetCharacterBody() => characterBody;

    public List<Renderer> GetAllActivePartMats() => activePartMaterials;

    protected override void Enabled()
    {
        if (isInitialized)
            InitializeDictionaries();
    }

    // ------------------------------------------------------------ showing and hiding

    public void ActivatePart(ModularBodyPart bodyPart, int partID)
    {
        if (GetPartFromID(bodyPart, partID) is not { } part)
            return;
        GetPartFromPartType(bodyPart)?.SetActive(false);
        activeParts[bodyPart] = partID;
        part.SetActive(true);
        if (bodyPart.IsHead() || bodyPart.IsHeadPart())
            OfferMaterial(part);
    }

    public void DeactivatePart(ModularBodyPart bodyPart)
    {
        if (!activeParts.Remove(bodyPart, out int partID) || GetPartFromID(bodyPart, partID) is not { } part)
            return;
        activePartMaterials.Remove(part.Get<Renderer>()!);
        part.SetActive(false);
    }

    public SceneObject? GetPartFromID(ModularBodyPart partType, int partID)
    {
        if (characterBody.TryGetValue(partType, out var variants))
            return variants[partID].OrNull();
        Log.Error(partType + " returned null in ModularManager.GetBodyPart()", this);
        return null;
    }

    /// <summary>Returns the current variant of a body part, or null if the body part has none.</summary>
    public SceneObject? GetPartFromPartType(ModularBodyPart bodyPart) =>
        activeParts.TryGetValue(bodyPart, out int partID) ? GetPartFromID(bodyPart, partID) : null;

    /// <summary>Shows or hides the basic body parts. Those with another variant than the first, for example armour, don't change.</summary>
    public void ToggleBaseBodyDisplay(bool isVisible)
    {
        if (characterGender == Gender.Neutral)
            return;
        foreach (var part in characterGender == Gender.Male ? maleBaseBody : femaleBaseBody)
        {
            if (activeParts.TryGetValue(part.bodyType, out int shown) && shown == 0)
                GetPartFromID(part.bodyType, 0)?.SetActive(isVisible);
        }
    }

    /// <summary>
    /// Changes the gender of the model. Visible parts keep the index of their
    /// variant. Eyebrows stay hidden until the hero's looks are set again.
    /// </summary>
    public void SwapGender(Gender bodyGender)
    {
        characterGender = bodyGender;
        foreach (var (bodyPart, partID) in activeParts.ToArray())
        {
            GetPartFromID(bodyPart, partID)?.SetActive(false);
            if (bodyPart == ModularBodyPart.Eyebrow)
                activeParts.Remove(bodyPart);
        }
        SetupCharacterBodyDictionary();
        foreach (var (bodyPart, partID) in activeParts)
            GetPartFromID(bodyPart, partID)?.SetActive(true);
    }

    /// <summary>
    /// Destroys the hidden parts of the current gender at the end of the frame. Only for models that never change clothes.
    /// </summary>
    public IEnumerator<Wait> DestroyUnusedParts()
    {
        yield return Wait.EndOfFrame;
        foreach (var bodyPart in Enum.GetValues<ModularBodyPart>())
        {
            foreach (var part in characterBody[bodyPart])
            {
                if (part.Exists() && !part.ActiveInHierarchy)
                    Destroy(part);
            }
        }
    }

    // ------------------------------------------------------------ materials

    /// <summary>Sets the colours of a part. Parts with the same colours share one material.</summary>
    public void SetPartColor(ModularBodyPart bodyPart, int partID, ColorPropertyLinker[] colors)
    {
        if (GetPartFromID(bodyPart, partID)?.Get<Renderer>() is not { } renderer)
            return;
        renderer.SharedMaterial = activePartMaterials.Find(other => HasColours(other, colors))?.SharedMaterial
            ?? Coloured(renderer.SharedMaterial!, colors);
        OfferMaterial(renderer.Object);
    }

    static Material Coloured(Material original, ColorPropertyLinker[] colors)
    {
        var material = new Material(original);
        foreach (var colour in colors)
            material.Set(colour.property, colour.color);
        return material;
    }

    static bool HasColours(Renderer renderer, ColorPropertyLinker[] colors)
    {
        if (renderer.SharedMaterial is not { } material)
        {
            Log.Info("name : " + renderer.Object.Name);
            return false;
        }
        return Array.TrueForAll(colors, colour => Distance(material.GetColour(colour.property), colour.color) < SameColour);
    }

    /// <summary>Returns the squared distance between two colours, over all four channels.</summary>
    static float Distance(Colour one, Colour other) =>
        new Vector4(one.R - other.R, one.G - other.G, one.B - other.B, one.A - other.A).LengthSquared();

    /// <summary>Adds the part's renderer to <see cref="activePartMaterials"/>, unless it is already there.</summary>
    void OfferMaterial(SceneObject part)
    {
        if (part.Get<Renderer>() is { } renderer && !activePartMaterials.Contains(renderer))
            activePartMaterials.Add(renderer);
    }

    public void SetAllPartsMaterial(Material material)
    {
        foreach (var part in allParts)
        {
            if (part.OrNull()?.Get<Renderer>() is { } renderer)
                renderer.SharedMaterial = material;
        }
    }

    public void SetMats() => SetAllPartsMaterial(characterMaterial);

    // ------------------------------------------------------------ tables

    public void InitializeDictionaries()
    {
        SetupCharacterBodyDictionary();
        SetupActivePartsDictionary();
    }

    void SetupCharacterBodyDictionary()
    {
        characterBody.Clear();
        foreach (var group in Groups.Where(static group => group.Gender == Gender.Neutral))
            characterBody[group.Part] = group.Variants(this);
        foreach (var group in Groups.Where(group => group.Gender == characterGender && characterGender != Gender.Neutral))
            characterBody[group.Part] = group.Variants(this);
    }

    void SetupActivePartsDictionary()
    {
        maleBaseBody.Clear();
        femaleBaseBody.Clear();
        foreach (var (bodyPart, variants) in characterBody)
        {
            int shown = Array.FindLastIndex(variants, static variant => variant.Exists() && variant.ActiveSelf);
            if (shown >= 0)
                activeParts[bodyPart] = shown;
            if (!bodyPart.IsBaseBodyPart())
                continue;
            maleBaseBody.Add(new(bodyPart));
            femaleBaseBody.Add(new(bodyPart));
        }
    }

    // ------------------------------------------------------------ preparing a model

    /// <summary>Prepares a newly built model: collects the variants of every body part, and shows only a bare body.</summary>
    public void SetupNewCharacter(Gender characterGender, Material characterMaterial)
    {
        this.characterMaterial = characterMaterial;
        CollectParts(isNew: true);
        this.characterGender = characterGender;
        InitializeDictionaries();
        foreach (var part in characterGender == Gender.Male ? maleBaseBody : femaleBaseBody)
        {
            GetPartFromID(part.bodyType, part.partID)?.SetActive(true);
            activeParts[part.bodyType] = 0;
        }
    }

    /// <summary>Prepares a model again. Everything that is visible stays visible.</summary>
    public void SetupExistingCharacter(Gender characterGender, Material characterMaterial)
    {
        (this.characterGender, this.characterMaterial) = (characterGender, characterMaterial);
        CollectParts(isNew: false);
        InitializeDictionaries();
    }

    public void ClearAll() => SetupNewCharacter(characterGender, characterMaterial);

    void CollectParts(bool isNew)
    {
        var nodes = new Dictionary<string, Transform>();
        FindNodes(Transform, nodes);
        // Both genders use the same beards, which must only be listed once.
        var seen = new HashSet<SceneObject>();
        allParts.Clear();
        activeParts.Clear();
        foreach (var group in Groups)
        {
            ref var variants = ref group.Variants(this);
            if (group.Node is { } name)
            {
                variants = nodes.TryGetValue(name, out var node)
                    ? [.. node.Children.Select(static child => child.Object)]
                    : throw new InvalidOperationException($"{Object.Path} has no node \"{name}\"; a hero's model needs all of them.");
            }
            foreach (var part in variants)
            {
                if (characterMaterial is not null && part.Get<Renderer>() is { } renderer)
                    renderer.SharedMaterial = characterMaterial;
                if (isNew)
                    part.SetActive(false);
                if (seen.Add(part))
                    allParts.Add(part);
            }
        }
        isInitialized = true;
    }

    /// <summary>
    /// Collects all active nodes by their names. If several nodes have the same name, only the first one in the tree is used.
    /// </summary>
    static void FindNodes(Transform at, Dictionary<string, Transform> nodes)
    {
        if (!at.Object.ActiveSelf)
            return;
        nodes.TryAdd(at.Object.Name, at);
        foreach (var child in at.Children)
            FindNodes(child, nodes);
    }
}
