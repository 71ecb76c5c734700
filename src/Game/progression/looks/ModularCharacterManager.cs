namespace Game;

/// <summary>
/// Sits on a hero's model, which carries every variant of every piece, and knows which of them are shown.
/// ModularCharacterManager.Groups.cs lists where the variants lie.
/// </summary>
public sealed partial class ModularCharacterManager : Component
{
    const float SameColour = 9.9999994e-11f;

    // What a body consists of when it wears nothing.
    public List<BodyPartLinker> maleBaseBody = [], femaleBaseBody = [];

    /// <summary>Given to every variant when the model is prepared.</summary>
    public Material characterMaterial;

    public List<SceneObject> allParts = [];
    public bool isInitialized;
    public Gender characterGender;

    /// <summary>The variants of every piece for the present gender.</summary>
    public Dictionary<ModularBodyPart, SceneObject[]> characterBody = [];

    /// <summary>The variant that each piece shows; none for pieces that are hidden.</summary>
    public Dictionary<ModularBodyPart, int> activeParts = [];

    /// <summary>Whose materials may be shared with newly coloured pieces.</summary>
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

    /// <summary>The variant that is shown.</summary>
    public SceneObject? GetPartFromPartType(ModularBodyPart bodyPart) =>
        activeParts.TryGetValue(bodyPart, out int partID) ? GetPartFromID(bodyPart, partID) : null;

    /// <summary>Hides or shows the bare body, as far as no armour has taken its place.</summary>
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

    /// <summary>Keeps the number of every shown variant. Eyebrows stay hidden until the look sets them again.</summary>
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

    /// <summary>For models that never change clothes. Waits for the end of the frame.</summary>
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

    /// <summary>Pieces of the same colours end up with the same material.</summary>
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

    /// <summary>Squared, over all four channels.</summary>
    static float Distance(Colour one, Colour other) =>
        new Vector4(one.R - other.R, one.G - other.G, one.B - other.B, one.A - other.A).LengthSquared();

    /// <summary>Once is enough, however often a hero changes clothes.</summary>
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
        // What both genders share comes first.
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

    /// <summary>Collects the variants of a model that has just been built, and shows nothing but a bare body.</summary>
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

    /// <summary>Collects the variants and leaves shown what is shown.</summary>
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
        // Both genders have the same beards.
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

    /// <summary>The first active one of each name, from top to bottom.</summary>
    static void FindNodes(Transform at, Dictionary<string, Transform> nodes)
    {
        if (!at.Object.ActiveSelf)
            return;
        nodes.TryAdd(at.Object.Name, at);
        foreach (var child in at.Children)
            FindNodes(child, nodes);
    }
}
